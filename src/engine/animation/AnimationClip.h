#pragma once
#include "base/Curve.h"
#include "base/Ref.h"
#include "base/fields.h"
#include "engine/scene/Object.h"
#include <vector>

namespace engine {

class SceneObject;

/// Calls an action of the animated object at one moment of a clip. The action gets the value that fits its parameter,
/// or the whole event if it takes an AnimationEvent.
struct AnimationEvent {
    float time = 0;  // seconds
    std::string action;
    std::string text;
    float number = 0;
    Ref<engine::Object> object;

    FIELDS(time, action, text, number, object)
};

/// Animates one number of the animated object or of one of its descendants.
struct AnimationTrack {
    std::string path;   // empty for the animated object itself
    std::string field;  // "Transform.localPosition.y", "UISprite.color.a"
    Curve curve;        // value over time in seconds

    FIELDS(path, field, curve)
};

/// An animation with events. A clip that content refers to but doesn't ship is "plain": it raises the events of
/// PlainEvents.json and lasts as long as these, or half a second.
class AnimationClip final : public Asset {
public:
    /// In seconds.
    float Length() const { return _length; }
    bool Loops() const { return _loops; }
    /// Whether the clip was made up. Its events may have no receiver.
    bool IsPlain() const { return _isPlain; }
    const std::vector<AnimationTrack>& Tracks() const { return _tracks; }
    /// Sorted by time.
    const std::vector<AnimationEvent>& Events() const { return _events; }
    /// Grows with each call of Set.
    int Version() const { return _version; }

    void Set(float length, bool loops, std::vector<AnimationTrack> tracks, std::vector<AnimationEvent> events,
             bool isPlain = false);

private:
    float _length = 0;
    bool _loops = false;
    bool _isPlain = false;
    int _version = 0;
    std::vector<AnimationTrack> _tracks;
    std::vector<AnimationEvent> _events;
};

}  // namespace engine

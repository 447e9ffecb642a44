#pragma once
#include "base/Curve.h"
#include "base/Ref.h"
#include "base/fields.h"
#include "engine/scene/Object.h"
#include <vector>

namespace engine {

class SceneObject;

/// What a clip tells the animated object at one moment: an action, and a value for it. An action gets what it wants of
/// it, or the whole event when it takes one.
struct AnimationEvent {
    float time = 0;  // seconds
    std::string action;
    std::string text;
    float number = 0;
    Ref<engine::Object> object;

    FIELDS(time, action, text, number, object)
};

/// Moves one number of an object below the animated one.
struct AnimationTrack {
    std::string path;   // empty: the animated object itself
    std::string field;  // "Transform.localPosition.y", "UISprite.color.a"
    Curve curve;        // over seconds

    FIELDS(path, field, curve)
};

/// Motion over time, with events on the way. One that content names but does not have is plain: it lasts half a second,
/// or as long as its plain events.
class AnimationClip final : public Asset {
public:
    /// Seconds.
    float Length() const { return _length; }
    bool Loops() const { return _loops; }
    /// Its events are those that somebody could be waiting for; nobody has to.
    bool IsPlain() const { return _isPlain; }
    const std::vector<AnimationTrack>& Tracks() const { return _tracks; }
    /// In order of time.
    const std::vector<AnimationEvent>& Events() const { return _events; }
    /// Grows with each Set.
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

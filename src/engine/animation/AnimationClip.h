#pragma once
#include "base/Curve.h"
#include "base/Ref.h"
#include "base/fields.h"
#include "engine/Object.h"
#include <vector>

namespace engine {

/// What a clip tells the animated object at one moment: an action, and a value for it.
struct AnimationEvent {
    float time = 0; // seconds
    std::string action;
    std::string text;
    float number = 0;
    Ref<engine::Object> object;
    bool hasValue = false;

    FIELDS(time, action, text, number, object)
};

/// Moves one described field, or a part of it, of an object below the animated one.
struct AnimationTrack {
    std::string path;  // empty: the animated object itself
    std::string field; // "Transform.localPosition.y", "UISprite.color.a"
    Curve curve;

    FIELDS(path, field, curve)
};

/// Motion over time, with events on the way. One that content names but does not have lasts half a second, and raises
/// what the plain events say.
class AnimationClip final : public Asset {
public:
    /// Seconds.
    float Length() const { return length; }
    bool Loops() const { return loop; }
    const std::vector<AnimationTrack>& Tracks() const { return tracks; }
    /// In order of time.
    const std::vector<AnimationEvent>& Events() const { return events; }

    void Set(float newLength, bool loops, std::vector<AnimationTrack> newTracks, std::vector<AnimationEvent> newEvents);

    FIELDS(length, loop, tracks, events)

private:
    float length = 0;
    bool loop = false;
    std::vector<AnimationTrack> tracks;
    std::vector<AnimationEvent> events;
};

} // namespace engine

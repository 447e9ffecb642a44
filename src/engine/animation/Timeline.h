#pragma once
#include "base/Event.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Motion.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

struct TimelineClip {
    std::string name;
    double start = 0;
    double end = 0;
    Ref<AnimationClip> clip;  // null for an empty span of time
    Ref<SceneObject> target;  // null for the timeline's own object

    FIELDS(name, start, end, clip, target)
};

struct TimelineTrack {
    std::string name;
    std::vector<TimelineClip> clips;

    FIELDS(name, clips)
};

/// Plays clips on several objects at fixed times, and sends events to its own object. It stops at its end and keeps the
/// last pose.
class Timeline : public Component, public IMoving {
public:
    Timeline();
    ~Timeline() override;

    /// Continues at the current time, or restarts if that is the end.
    void Play();
    void Pause();
    bool IsPlaying() const { return _isPlaying; }
    /// In seconds. Setting the time shows that moment without raising events.
    double Time() const { return _time; }
    void SetTime(double seconds);
    double Duration() const { return _duration; }
    /// Reads the tracks and events again and returns to the start.
    void Rebuild();
    /// The clips of the first track.
    const std::vector<TimelineClip>& Clips() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(tracks, events, playOnStart, loop)
    ACTIONS(Play, Pause)

private:
    struct Span;

    void Move(double seconds, double unscaledSeconds) override;
    /// Returns false if an event has stopped the timeline or set another time.
    bool AdvanceTo(double time);

    std::vector<TimelineTrack> tracks;
    std::vector<AnimationEvent> events;
    bool playOnStart = false;
    bool loop = false;

    std::vector<std::shared_ptr<Span>> _spans;  // sorted by start
    double _duration = 0;
    double _time = 0;
    size_t _nextEvent = 0;
    int _jumps = 0;  // grows with each stop and each change of the time from outside
    bool _isPlaying = false;
};
DESCRIBED_ONCE(Timeline)

}  // namespace engine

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
    Ref<AnimationClip> clip;  // none: only a span of time
    Ref<SceneObject> target;  // none: the timeline's own object

    FIELDS(name, start, end, clip, target)
};

struct TimelineTrack {
    std::string name;
    std::vector<TimelineClip> clips;

    FIELDS(name, clips)
};

/// Plays clips at fixed times on several objects, with events sent to its own. At its end it stops, and stays there.
class Timeline : public Component, public IMoving {
public:
    Timeline();
    ~Timeline() override;

    /// From where it is; from its end it begins again.
    void Play();
    void Pause();
    bool IsPlaying() const { return _isPlaying; }
    /// Seconds. Setting it shows that moment and raises no event.
    double Time() const { return _time; }
    void SetTime(double seconds);
    double Duration() const { return _duration; }
    /// Begins again with what content says now.
    void Rebuild();
    /// Of the first track.
    const std::vector<TimelineClip>& Clips() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(tracks, events, playOnStart, loop)
    ACTIONS(Play, Pause)

private:
    struct Span;

    void Move(double seconds, double unscaledSeconds) override;
    /// False when an event has stopped it or set another time.
    bool AdvanceTo(double time);

    std::vector<TimelineTrack> tracks;
    std::vector<AnimationEvent> events;
    bool playOnStart = false;
    bool loop = false;

    std::vector<std::shared_ptr<Span>> _spans;  // by start
    double _duration = 0;
    double _time = 0;
    size_t _nextEvent = 0;
    int _jumps = 0;  // grows whenever it is stopped, or set to another time
    bool _isPlaying = false;
};
DESCRIBED_ONCE(Timeline)

}  // namespace engine

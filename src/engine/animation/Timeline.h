#pragma once
#include "base/Event.h"
#include "engine/Component.h"
#include "engine/animation/AnimationClip.h"
#include "engine/described.h"

namespace engine {

struct TimelineClip {
    std::string name;
    double start = 0;
    double end = 0;
    Ref<AnimationClip> clip; // none: only a span of time
    Ref<SceneObject> target; // none: the timeline's own object

    FIELDS(name, start, end, clip, target)
};

struct TimelineTrack {
    std::string name;
    std::vector<TimelineClip> clips;

    FIELDS(name, clips)
};

/// Plays clips at fixed times on several objects, with events sent to its own.
class Timeline : public Component {
public:
    void Play();
    void Pause() { _isPlaying = false; }
    bool IsPlaying() const { return _isPlaying; }
    /// Seconds. Setting it raises no event.
    double Time() const { return _time; }
    void SetTime(double seconds);
    double Duration() const;
    /// Begins again with what content says now.
    void Rebuild();
    /// Of the first track.
    const std::vector<TimelineClip>& Clips() const;

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(tracks, events, playOnStart, loop)
    ACTIONS(Play, Pause)

private:
    friend class ClipMotion;

    std::vector<TimelineTrack> tracks;
    std::vector<AnimationEvent> events;
    bool playOnStart = false;
    bool loop = false;
    double _time = 0;
    bool _isPlaying = false;
};
DESCRIBED_ONCE(Timeline)

} // namespace engine

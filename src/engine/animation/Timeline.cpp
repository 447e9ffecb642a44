/*
 * Plays the clips of several tracks by flattening them into one list of spans, sorted by start.
 * Rebuild makes that list, so it must run again after the tracks or events change. Move goes from
 * event to event: AdvanceTo brings the clips to the event's time, then the event is sent, then the
 * rest of the frame follows. A handler may pause, seek or rebuild the timeline meanwhile; each of
 * these raises _jumps, and a running Move that sees a new count gives up the rest of its frame.
 */
#include "engine/animation/Timeline.h"
#include "engine/animation/ClipPlay.h"

namespace engine {

DESCRIBE(Timeline)

namespace {

// The time may fall this far short of an event or of the end and still count as there, because
// added frame times are rarely exact.
constexpr double TimelineTolerance = 1e-4;  // seconds

}  // namespace

/// The playback of one clip of a track.
struct Timeline::Span {
    double start;
    double end;
    Ref<AnimationClip> clip;
    Ref<SceneObject> target;
    bool hasBegun = false;
    ClipPlay play;

    // A time before start shows the clip's first moment and clears hasBegun, so that AdvanceTo
    // begins the clip anew. In a span from 2 to 7, a looping clip of 2 seconds is shown at its
    // second 1 when the time is 5.
    void ShowAt(double time) {
        if (!clip || !target) return;
        hasBegun = time >= start;
        const double within = std::clamp(time, start, end) - start;
        play.Begin(*target, clip,
                   clip->Loops() && clip->Length() > 0 ? std::fmod(within, clip->Length())
                                                       : std::min<double>(within, clip->Length()));
        play.Show();
    }
};

Timeline::Timeline() = default;
Timeline::~Timeline() = default;

void Timeline::OnCreated() { Rebuild(); }

void Timeline::OnEnabled() {
    if (playOnStart || _isPlaying) Play();  // Play may have been called while it was inactive
}

// Pause also clears _isPlaying, so enabling the timeline again goes on only with playOnStart or
// after another Play.
void Timeline::OnDisabled() { Pause(); }

const std::vector<TimelineClip>& Timeline::Clips() const {
    static const std::vector<TimelineClip> none;
    return tracks.empty() ? none : tracks.front().clips;
}

void Timeline::Rebuild() {
    _spans.clear();
    _duration = 0;
    for (const TimelineTrack& track : tracks)
        for (const TimelineClip& clip : track.clips) {
            _duration = std::max(_duration, clip.end);
            const Ref<SceneObject> target = clip.target ? clip.target : Ref<SceneObject>(Object());
            _spans.push_back(std::make_shared<Span>(Span{clip.start, clip.end, clip.clip, target}));
        }
    StableSort(_spans, [](const auto& a, const auto& b) { return a->start < b->start; });
    StableSort(events, [](const AnimationEvent& a, const AnimationEvent& b) { return a.time < b.time; });
    if (!events.empty()) _duration = std::max<double>(_duration, events.back().time);
    ++_jumps;
    _time = 0;
    _nextEvent = 0;
}

void Timeline::Play() {
    if (_time >= _duration - TimelineTolerance) SetTime(0);
    _isPlaying = true;
    if (IsActiveAndEnabled()) StartMoving(MotionPhase::Timelines);
}

void Timeline::Pause() {
    ++_jumps;
    _isPlaying = false;
    StopMoving();
}

void Timeline::SetTime(double seconds) {
    ++_jumps;
    _time = std::clamp(seconds, 0.0, _duration);
    _nextEvent = 0;
    // At time 0 no event is skipped, so that those at the very start are still sent.
    while (_time > 0 && _nextEvent < events.size() && events[_nextEvent].time <= _time + TimelineTolerance)
        ++_nextEvent;
    // Clips after the new time are undone, the latest first. Clips before it keep their final pose.
    for (auto span = _spans.rbegin(); span != _spans.rend(); ++span)
        if ((*span)->start > _time && (*span)->hasBegun) (*span)->ShowAt(_time);
    for (const auto& span : _spans)
        if (span->start <= _time) span->ShowAt(_time);
}

void Timeline::Move(double seconds, double) {
    double target = _time + seconds;
    for (;;) {
        const double end = std::min(target, _duration);
        while (_nextEvent < events.size() && events[_nextEvent].time <= end + TimelineTolerance) {
            const AnimationEvent event = events[_nextEvent];
            if (!AdvanceTo(std::max<double>(event.time, _time))) return;
            // Counted before sending, because a handler that calls SetTime or Rebuild chooses
            // _nextEvent itself.
            ++_nextEvent;
            const int jumps = _jumps;
            SendEvent(Object(), event);
            if (jumps != _jumps) return;
        }
        if (!AdvanceTo(end) || target < _duration - TimelineTolerance) return;
        if (!loop || _duration <= TimelineTolerance) return Pause();
        target = std::fmod(target, _duration);
        SetTime(0);
    }
}

bool Timeline::AdvanceTo(double time) {
    const double from = _time;
    const int jumps = _jumps;
    _time = time;
    const auto spans = _spans;  // a copy, because an event may rebuild the list
    for (const auto& span : spans) {
        if (!span->clip || !span->target || time < span->start || from > span->end) continue;
        if (!std::exchange(span->hasBegun, true)) span->play.Begin(*span->target, span->clip);
        // Only the overlap counts: on the way from 0.9 to 1.1, a span that starts at 1 gets 0.1
        // seconds. A span whose end lies before its start would give a negative number, hence the
        // limit below.
        const double seconds = std::min(time, span->end) - std::max(from, span->start);
        span->play.Advance(std::max(seconds, 0.0), span->clip->Loops());
        if (jumps != _jumps) return false;
    }
    return true;
}

}  // namespace engine

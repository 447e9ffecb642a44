/*
 * Takes over the contents of a clip and brings them into the form that playback relies on.
 */
#include "engine/animation/AnimationClip.h"
#include "base/numbers.h"

namespace engine {

void AnimationClip::Set(float length, bool loops, std::vector<AnimationTrack> tracks,
                        std::vector<AnimationEvent> events, bool isPlain) {
    _length = std::max(length, 0.0f);
    _loops = loops;
    _isPlain = isPlain;
    _tracks = std::move(tracks);
    _events = std::move(events);
    for (AnimationEvent& event : _events)
        event.time = Clamp(event.time, 0.0f, _length);  // later events would never be raised
    // Stable, so events of the same moment keep their order.
    StableSort(_events, [](const AnimationEvent& a, const AnimationEvent& b) { return a.time < b.time; });
    // Makes ClipPlay bind its targets again.
    ++_version;
}

}  // namespace engine

/*
 * Plays named clips, each with a public state and a ClipPlay of its own. Play and CrossFade start
 * an entry and end the others on its layer, or all others; the queued variants wait while the
 * layer is busy, unless told to play now. In each frame Move advances the enabled entries, copies
 * their time into the state and starts the next waiting clip when one ends. Callers may write to a
 * state between moves, so a time that differs from shownTime is taken as a jump.
 */
#include "engine/animation/Animation.h"
#include "engine/animation/ClipPlay.h"

namespace engine {

DESCRIBE(Animation)

float AnimationState::Length() const { return clip ? clip->Length() : 0; }

float AnimationState::NormalizedTime() const { return Length() > 0 ? time / Length() : 0; }

// Playback follows with the next move, which sees that time differs from shownTime. In a clip of 2
// s, a share of 0.25 gives 0.5 s.
void AnimationState::SetNormalizedTime(float share) { time = share * Length(); }

/// A state and the playback of its clip. States are never removed, because callers keep pointers to them.
struct Animation::Entry {
    AnimationState state;
    ClipPlay play;
    float shownTime = 0;  // differs from state.time after somebody has set that
    int frame = 0;        // number of the frame in which it last moved
};

struct Animation::Waiting {
    Entry* entry;
    float fade;
};

Animation::Animation() = default;
Animation::~Animation() = default;

void Animation::OnCreated() {
    if (clip) AddClip(clip, clip->Name());
    for (const Ref<AnimationClip>& one : clips)
        if (one) AddClip(one, one->Name());
}

void Animation::OnEnabled() {
    if (playOnStart && clip) Play();
    // Needed even without playOnStart, because Start doesn't start the motion while the component
    // is inactive.
    StartMoving(MotionPhase::Clips);
}

void Animation::OnDisabled() {
    Stop();
    StopMoving();
}

void Animation::AddClip(Ref<AnimationClip> added, std::string_view name) {
    Entry* entry = Find(name);
    // A known name keeps its entry and gets the new clip, so pointers from State stay valid.
    if (!entry) entry = _entries.emplace_back(std::make_shared<Entry>()).get();
    entry->state.name = name;
    entry->state.clip = std::move(added);
    if (!clip) clip = entry->state.clip;
}

Animation::Entry* Animation::Find(std::string_view name) const {
    const auto entry =
        std::ranges::find(_entries, name, [](const auto& one) -> std::string_view { return one->state.name; });
    return entry == _entries.end() ? nullptr : entry->get();
}

Animation::Entry* Animation::Need(std::string_view name) {
    // An empty name means the default clip or, if that has no entry, the first entry.
    Entry* entry = name.empty() && clip ? Find(clip->Name()) : Find(name);
    if (!entry && name.empty() && !_entries.empty()) entry = _entries.front().get();
    if (!entry) WarnOnce(this, Object().Name() + " has no clip " + std::string(name));
    return entry;
}

AnimationState* Animation::State(std::string_view name) {
    Entry* entry = Find(name);
    return entry ? &entry->state : nullptr;
}

// Playing

void Animation::Start(Entry& entry, float fade, bool stopsAll) {
    for (const auto& other : _entries)
        if (other.get() != &entry && (stopsAll || other->state.layer == entry.state.layer)) End(*other);
    AnimationState& state = entry.state;
    // A stopped state begins at the time its caller has set, or at 0. One that already plays goes
    // on without a new fade, and jumps only if its time was set.
    if (!state.enabled)
        entry.play.Begin(Object(), state.clip, state.time, fade);
    else if (state.time != entry.shownTime)
        entry.play.Jump(state.time);
    entry.play.SetAdditive(state.blendMode == AnimationBlendMode::Additive);
    state.enabled = true;
    state.weight = 1;
    entry.shownTime = state.time;
    if (IsActiveAndEnabled()) StartMoving(MotionPhase::Clips);
}

void Animation::End(Entry& entry) {
    entry.play.End();
    entry.state.enabled = false;
    entry.state.time = entry.state.weight = 0;
}

bool Animation::Play(std::string_view name, PlayMode mode) { return CrossFade(name, 0, mode); }

bool Animation::CrossFade(std::string_view name, float seconds, PlayMode mode) {
    Entry* entry = Need(name);
    if (!entry) return false;
    // A direct start also drops what was queued behind the clips it replaces.
    std::erase_if(_waiting, [&](const Waiting& one) {
        return mode == PlayMode::StopAll || one.entry->state.layer == entry->state.layer;
    });
    Start(*entry, seconds, mode == PlayMode::StopAll);
    return true;
}

void Animation::PlayQueued(std::string_view name, QueueMode mode) { CrossFadeQueued(name, 0, mode); }

void Animation::CrossFadeQueued(std::string_view name, float seconds, QueueMode mode) {
    Entry* entry = Need(name);
    if (!entry) return;
    if (mode == QueueMode::PlayNow || !IsPlayingOn(entry->state.layer))
        Start(*entry, seconds, false);
    else
        _waiting.push_back({entry, seconds});
}

void Animation::Stop(std::string_view name) {
    std::erase_if(_waiting, [&](const Waiting& one) { return name.empty() || one.entry->state.name == name; });
    for (const auto& entry : _entries)
        if (name.empty() || entry->state.name == name) End(*entry);
}

bool Animation::IsPlaying(std::string_view name) const {
    const Entry* entry = Find(name);
    return entry && entry->state.enabled;
}

bool Animation::IsPlaying() const {
    return std::ranges::any_of(_entries, [](const auto& entry) { return entry->state.enabled; });
}

bool Animation::IsPlayingOn(int layer) const {
    return std::ranges::any_of(_entries,
                               [&](const auto& entry) { return entry->state.enabled && entry->state.layer == layer; });
}

void Animation::Move(double seconds, double) {
    ++_frame;
    for (size_t i = 0; i < _entries.size(); ++i) {  // an index, because an event may add clips
        const std::shared_ptr<Entry> entry = _entries[i];
        // A queued clip that has already moved in this frame, with the time its predecessor left
        // over, must not move twice.
        if (entry->state.enabled && entry->frame != _frame) Move(*entry, seconds);
        // An event may have disabled the component.
        if (!IsActiveAndEnabled()) return;
    }
    if (!IsPlaying()) StopMoving();
}

void Animation::Move(Entry& entry, double seconds) {
    AnimationState& state = entry.state;
    entry.frame = _frame;
    if (state.time != entry.shownTime) entry.play.Jump(state.time);
    // Read after the jump above, so that a difference after Advance comes from an event.
    const int jumps = entry.play.Jumps();
    // The rest is the clip time left after the end. At speed 2, a clip of 1 s that stands at 0.9 s
    // and moves by 0.1 s reaches 1.1 and leaves 0.1, which is 0.05 s for the next clip.
    const auto rest = entry.play.Advance(seconds * state.speed, state.clip && state.clip->Loops());
    if (!state.enabled || jumps != entry.play.Jumps()) return;  // an event has stopped or restarted it
    state.time = entry.shownTime = static_cast<float>(entry.play.Time());
    if (!entry.play.IsOver()) return;
    End(entry);
    const auto next =
        std::ranges::find(_waiting, state.layer, [](const Waiting& one) { return one.entry->state.layer; });
    // The layer can still be busy, since callers may change the layer of a playing state.
    if (next == _waiting.end() || IsPlayingOn(state.layer)) return;
    const Waiting waiting = *next;
    _waiting.erase(next);
    Start(*waiting.entry, waiting.fade, false);
    waiting.entry->frame = _frame;
    // A clip of length 0 that queues itself again would loop forever here.
    if (rest && state.speed > 0 && state.Length() > 0) Move(*waiting.entry, *rest / state.speed);
}

}  // namespace engine

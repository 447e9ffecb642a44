#include "engine/sound/Mixer.h"
#include "base/numbers.h"

namespace engine {
namespace {

constexpr size_t RoomTime = AudioClip::Rate * 2;
constexpr float RoomShare = 0.14f;
constexpr size_t EchoLengths[] = {1559, 2203, 1777, 2411};  // in samples, without common divisors

}  // namespace

int Mixer::Start(const AudioClip& clip, const Loudness& loudness, int priority, bool isHeard) {
    Voice voice{.number = 0,
                .priority = priority,
                .samples = isHeard ? clip.Share() : nullptr,
                .count = clip.Count(),
                .pace = static_cast<double>(clip.SamplesPerSecond()) / AudioClip::Rate};
    voice.loudness = loudness;
    voice.left = loudness.left;
    voice.right = loudness.right;
    const std::lock_guard guard(_lock);
    Sweep();
    if (++_lastNumber <= 0) _lastNumber = 1;
    voice.number = _lastNumber;
    voice.hasEnded = voice.count == 0;
    _voices.insert(std::ranges::upper_bound(_voices, priority, {}, &Voice::priority), std::move(voice));
    return _lastNumber;
}

void Mixer::Change(int voice, const Loudness& loudness) {
    const std::lock_guard guard(_lock);
    if (Voice* found = Find(voice)) found->loudness = loudness;
}

void Mixer::Stop(int voice) {
    const std::lock_guard guard(_lock);
    if (Voice* found = Find(voice)) (found->samples ? found->isStopping : found->hasEnded) = true;
}

bool Mixer::Plays(int voice) const {
    const std::lock_guard guard(_lock);
    return const_cast<Mixer*>(this)->Find(voice) != nullptr;
}

bool Mixer::IsSilent() const {
    const std::lock_guard guard(_lock);
    return _voices.empty();
}

Mixer::Voice* Mixer::Find(int voice) {
    const auto found = std::ranges::find(_voices, voice, &Voice::number);
    return found == _voices.end() || found->isStopping || found->hasEnded ? nullptr : &*found;
}

/// Frees ended voices. Fill doesn't call this, because freeing a long piece of music takes time.
void Mixer::Sweep() {
    std::erase_if(_voices, [](const Voice& voice) { return voice.hasEnded; });
}

void Mixer::Pass(double seconds) {
    const std::lock_guard guard(_lock);
    for (Voice& voice : _voices) voice.Move(seconds * AudioClip::Rate * voice.loudness.pitch);
    Sweep();
}

void Mixer::Voice::Move(double samples) {
    place += samples * pace;
    if (place < static_cast<double>(count)) return;
    if (loudness.loops && count > 0)
        place = std::fmod(place, static_cast<double>(count));
    else
        hasEnded = true;
}

void Mixer::Fill(std::span<float> block) {
    const std::lock_guard guard(_lock);
    std::ranges::fill(block, 0.0f);
    _room.assign(block.size() / 2, 0);
    size_t heard = 0;
    for (Voice& voice : _voices) {
        if (voice.hasEnded) continue;
        if (voice.samples && heard++ < Heard)
            voice.Add(block, _room);
        else
            voice.Move(static_cast<double>(block.size() / 2) * voice.loudness.pitch);
        voice.hasEnded |= voice.isStopping;
    }
    AddRoom(block);
    for (float& sample : block) sample = Clamp(sample, -1.0f, 1.0f);
}

void Mixer::Voice::Add(std::span<float> block, std::span<float> room) {
    const AudioClip::Samples& from = *samples;
    const float wantedLeft = isStopping ? 0 : loudness.left, wantedRight = isStopping ? 0 : loudness.right;
    const float stepLeft = (wantedLeft - left) / static_cast<float>(room.size());
    const float stepRight = (wantedRight - right) / static_cast<float>(room.size());
    for (size_t i = 0; i < room.size() && !hasEnded; ++i) {
        const auto at = static_cast<size_t>(place);
        const size_t next = at + 1 < count ? at + 1 : loudness.loops ? 0 : at;
        const float share = static_cast<float>(place - static_cast<double>(at));
        const float sound = Lerp(static_cast<float>(from[at]), static_cast<float>(from[next]), share) / 32768;
        left += stepLeft;
        right += stepRight;
        block[2 * i] += sound * left;
        block[2 * i + 1] += sound * right;
        room[i] += sound * (left + right) / 2 * loudness.room;
        Move(loudness.pitch);
    }
    left = wantedLeft;
    right = wantedRight;
}

float Mixer::Echo::Pass(float sound) {
    const float back = line[at];
    last += (back - last) * 0.45f;
    line[at] = sound + last * 0.72f;
    at = (at + 1) % line.size();
    return back;
}

void Mixer::AddRoom(std::span<float> block) {
    if (std::ranges::any_of(_room, [](float sound) { return sound != 0; })) _roomRings = RoomTime;
    if (_roomRings == 0) return;
    for (size_t i = 0; i < _echoes.size(); ++i) _echoes[i].line.resize(EchoLengths[i]);
    for (size_t i = 0; i < _room.size(); ++i) {
        block[2 * i] += (_echoes[0].Pass(_room[i]) + _echoes[1].Pass(_room[i])) * RoomShare;
        block[2 * i + 1] += (_echoes[2].Pass(_room[i]) + _echoes[3].Pass(_room[i])) * RoomShare;
    }
    _roomRings -= std::min(_roomRings, _room.size());
    if (_roomRings == 0)
        for (Echo& echo : _echoes) echo = {};
}

}  // namespace engine

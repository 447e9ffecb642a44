#pragma once
#include "base/Ptr.h"
#include "engine/scene/Object.h"
#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// A sound with one channel. Its length is known without a sound device.
class AudioClip final : public Asset {
public:
    static constexpr int Rate = 44100;  // samples per second, of all clips that don't say otherwise
    using Samples = std::vector<int16_t>;

    explicit AudioClip(Samples samples);
    /// The samples are made when the clip is first played.
    AudioClip(float seconds, std::function<Samples(size_t count)> make, int rate = Rate);
    /// Decodes a wav or ogg file. Returns null if it can't be read.
    static Ptr<AudioClip> Decode(std::string_view bytes);

    /// In seconds.
    float Length() const { return static_cast<float>(_count) / static_cast<float>(_rate); }
    size_t Count() const { return _count; }
    int SamplesPerSecond() const { return _rate; }
    /// Players of the clip share the samples, because the clip may be unloaded meanwhile.
    const std::shared_ptr<const Samples>& Share() const;

private:
    size_t _count;
    int _rate = Rate;
    mutable std::shared_ptr<const Samples> _samples;
    std::function<Samples(size_t count)> _make;
};

}  // namespace engine

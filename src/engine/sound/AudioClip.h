#pragma once
#include "base/Ptr.h"
#include "engine/Object.h"
#include <memory>
#include <vector>

namespace engine {

/// A sound. Its length is known without any device.
class AudioClip final : public Asset {
public:
    static constexpr int Rate = 44100;

    /// One channel, Rate samples a second.
    explicit AudioClip(std::vector<int16_t> samples) : _samples(std::move(samples)) {}
    /// A file's content: wav, ogg. None when it can't be read.
    static Ptr<AudioClip> Decode(std::string_view bytes);

    /// Seconds.
    float Length() const { return static_cast<float>(_samples.size()) / Rate; }
    const std::vector<int16_t>& Samples() const { return _samples; }

private:
    std::vector<int16_t> _samples;
};

} // namespace engine

#pragma once
#include "base/Ptr.h"
#include "engine/scene/Object.h"
#include <functional>
#include <memory>
#include <vector>

namespace engine {

/// A sound: one channel. Its length is known without any device.
class AudioClip final : public Asset {
public:
    static constexpr int Rate = 44100;  // samples a second
    using Samples = std::vector<int16_t>;

    explicit AudioClip(Samples samples);
    /// Made when it is first heard.
    AudioClip(float seconds, std::function<Samples(size_t count)> make);
    /// A file's content: wav, ogg. None when it can't be read.
    static Ptr<AudioClip> Decode(std::string_view bytes);

    /// Seconds.
    float Length() const { return static_cast<float>(_count) / Rate; }
    size_t Count() const { return _count; }
    /// Whoever plays them keeps them: the clip may be unloaded meanwhile.
    const std::shared_ptr<const Samples>& Share() const;

private:
    size_t _count;
    mutable std::shared_ptr<const Samples> _samples;
    std::function<Samples(size_t count)> _make;
};

}  // namespace engine

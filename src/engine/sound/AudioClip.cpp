#include "engine/sound/AudioClip.h"
#include <SDL2/SDL_audio.h>
#include <vorbis/vorbisfile.h>

namespace engine {
namespace {

/// Converts a complete sound to the format of clips. SDL's audio streams would lose the end of it.
Ptr<AudioClip> Convert(SDL_AudioFormat format, int channels, int rate, std::string_view sound) {
    SDL_AudioCVT work;
    if (SDL_BuildAudioCVT(&work, format, static_cast<Uint8>(channels), rate, AUDIO_S16SYS, 1, AudioClip::Rate) < 0 ||
        sound.size() * static_cast<size_t>(work.len_mult) > std::numeric_limits<int>::max())
        return nullptr;
    std::vector<Uint8> bytes(sound.size() * static_cast<size_t>(work.len_mult));
    std::memcpy(bytes.data(), sound.data(), sound.size());
    work.buf = bytes.data();
    work.len = work.len_cvt = static_cast<int>(sound.size());
    if (work.needed && SDL_ConvertAudio(&work) != 0) return nullptr;
    AudioClip::Samples samples(static_cast<size_t>(work.len_cvt) / sizeof(int16_t));
    if (samples.empty()) return nullptr;
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(int16_t));
    return Make<AudioClip>(std::move(samples));
}

Ptr<AudioClip> DecodeWav(std::string_view bytes) {
    SDL_AudioSpec spec;
    Uint8* sound = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &sound, &size))
        return nullptr;
    const std::unique_ptr<Uint8, void (*)(Uint8*)> owned(sound, SDL_FreeWAV);
    return Convert(spec.format, spec.channels, spec.freq, {reinterpret_cast<const char*>(sound), size});
}

Ptr<AudioClip> DecodeOgg(std::string_view bytes) {
    const auto read = [](void* to, size_t size, size_t count, void* from) {
        auto& rest = *static_cast<std::string_view*>(from);
        const size_t taken = std::min(size * count, rest.size());
        std::memcpy(to, rest.data(), taken);
        rest.remove_prefix(taken);
        return size ? taken / size : 0;
    };
    OggVorbis_File file;
    if (ov_open_callbacks(&bytes, &file, nullptr, 0, {read, nullptr, nullptr, nullptr}) != 0) return nullptr;
    const std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> owned(&file, ov_clear);
    const int channels = ov_info(&file, -1)->channels;
    const int rate = static_cast<int>(ov_info(&file, -1)->rate);
    std::string sound;
    constexpr int BigEndian = std::endian::native == std::endian::big;
    char block[4096];
    int section = 0;
    for (long size; (size = ov_read(&file, block, sizeof block, BigEndian, 2, 1, &section)) != 0;) {
        if (size == OV_HOLE)  // a part of the data is damaged, but the rest can be played
            continue;
        if (size < 0 || ov_info(&file, -1)->channels != channels) return nullptr;
        sound.append(block, static_cast<size_t>(size));
    }
    return Convert(AUDIO_S16SYS, channels, rate, sound);
}

}  // namespace

AudioClip::AudioClip(Samples samples)
    : _count(samples.size()), _samples(std::make_shared<const Samples>(std::move(samples))) {}

AudioClip::AudioClip(float seconds, std::function<Samples(size_t count)> make, int rate)
    : _count(static_cast<size_t>(seconds * static_cast<float>(rate))), _rate(rate), _make(std::move(make)) {}

const std::shared_ptr<const AudioClip::Samples>& AudioClip::Share() const {
    if (!_samples) _samples = std::make_shared<const Samples>(_make(_count));
    return _samples;
}

Ptr<AudioClip> AudioClip::Decode(std::string_view bytes) {
    return bytes.starts_with("OggS") ? DecodeOgg(bytes) : DecodeWav(bytes);
}

}  // namespace engine

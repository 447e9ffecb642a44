#include "engine/sound/AudioSource.h"
#include "base/numbers.h"
#include "engine/sound/Sound.h"

namespace engine {

DESCRIBE(AudioSource)
DESCRIBE(AudioListener)

void AudioSource::PlayAt(const AudioClip* clip, const Vec3& point, float volume) {
    Sound& sound = Sound::Current();
    const auto [left, right] = sound.LoudnessAt(point);
    const float share = Clamp(volume, 0.0f, 1.0f) * sound.listenerVolume;
    if (clip) sound.Start(*clip, {left * share, right * share, 1}, 128);
}

void AudioSource::Play() {
    Stop();
    if (!clip || !IsActiveAndEnabled()) return;
    Sound& sound = Sound::Current();
    _voice = sound.Start(*clip, Loudness(), priority);
    sound.sources.push_back(this);
}

void AudioSource::Stop() {
    if (!_voice) return;
    Sound& sound = Sound::Current();
    sound.mixer.Stop(std::exchange(_voice, 0));
    std::erase(sound.sources, this);
}

bool AudioSource::IsPlaying() const { return _voice && Sound::Current().mixer.Plays(_voice); }

void AudioSource::TellMixer() const { Sound::Current().mixer.Change(_voice, Loudness()); }

engine::Loudness AudioSource::Loudness() const {
    const Sound& sound = Sound::Current();
    const float share = Clamp(volume, 0.0f, 1.0f) * (ignoreListenerVolume ? 1 : sound.listenerVolume);
    const float blend = Clamp(spatialBlend, 0.0f, 1.0f);
    const auto [left, right] = blend > 0 ? sound.LoudnessAt(Transform().Position()) : std::pair(1.0f, 1.0f);
    return {.left = share * Lerp(1.0f, left, blend),
            .right = share * Lerp(1.0f, right, blend),
            .room = Clamp(reverbMix, 0.0f, 1.1f),
            .pitch = Clamp(pitch, 0.01f, 16.0f),
            .loops = loop};
}

void AudioSource::OnEnabled() {
    if (playOnCreation) Play();
}

void AudioSource::OnDisabled() { Stop(); }

// AudioListener

void AudioListener::SetVolume(float share) { Sound::Current().listenerVolume = Clamp(share, 0.0f, 1.0f); }

float AudioListener::Volume() { return Sound::Current().listenerVolume; }

void AudioListener::OnEnabled() { Sound::Current().listeners.push_back(this); }

void AudioListener::OnDisabled() { std::erase(Sound::Current().listeners, this); }

}  // namespace engine

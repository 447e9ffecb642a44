#include "services/audio/AudioService.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/Guard.h"
#include "base/Random.h"
#include "engine/Player.h"
#include "engine/sound/AudioClip.h"
#include "frame/routines/ICoroutineService.h"
#include "services/audio/AudioSettings.h"
#include "services/audio/DontDestroyOnLoad.h"
#include "services/audio/SoundSettings.h"

namespace Diza {

/// One sound. It releases its source when it ends, so that it can't affect later sounds on that source.
class AudioService::AudioHandle final : public IAudioHandle {
public:
    explicit AudioHandle(Ref<engine::AudioSource> source) : _audioSource(std::move(source)) {}

    bool IsValid() const override { return _audioSource && (_waitsForClip || _audioSource->IsPlaying()); }

    void Invalidate() override {
        if (IsValid()) _audioSource->Stop();
        _audioSource = nullptr;
    }

    /// If the clip is null, the source becomes free again.
    void Play(const Ref<engine::AudioClip>& clip) {
        _waitsForClip = false;
        if (!_audioSource || !clip) return;
        _audioSource->SetClip(clip);
        _audioSource->Play();
    }

private:
    Ref<engine::AudioSource> _audioSource;
    bool _waitsForClip = true;
};

void AudioService::Init() {
    _audioSettings = &*_masterAssetSettings.AudioSettings;
    for (Ref<engine::AudioSource>& source : _musicAudioSources) {
        source = AddSource();
        source->SetLoop(_audioSettings->Music.Loop);
        source->SetReverbMix(_audioSettings->Music.ReverbZoneMix);
        source->SetVolume(0);
        source->SetIgnoresListenerVolume(true);  // the listener's volume is the setting for sounds
    }
    _currentMusicSourceIndex = 0;
    SetSoundVolume(SoundSettings::GetVolume(SoundType::Sound));
}

void AudioService::Clear() {
    _audioSettings = nullptr;
    _fading = {};
    _2DAudioSourcesPool.clear();
    if (_audioSourceRoot) _audioSourceRoot->Destroy();
}

engine::AudioSource& AudioService::AddSource() {
    if (!_audioSourceRoot) {
        _audioSourceRoot = engine::SceneObject::Make(RootName);
        _audioSourceRoot->AddComponent<DontDestroyOnLoad>();
    }
    auto& source = _audioSourceRoot->AddComponent<engine::AudioSource>();
    source.SetPlaysOnCreation(false);
    source.SetSpatialBlend(0);
    return source;
}

float AudioService::MusicSourceVolume(float setting) const {
    return Clamp01(setting) * _audioSettings->Music.MusicMasterVolume;
}

void AudioService::SetMusicVolume(float volume) {
    for (const Ref<engine::AudioSource>& source : _musicAudioSources) source->SetVolume(MusicSourceVolume(volume));
    if (volume > 0 && !CurrentMusicSource().IsPlaying()) CurrentMusicSource().Play();
}

void AudioService::SetSoundVolume(float volume) {
    engine::AudioListener::SetVolume(Clamp01(volume) * _audioSettings->SoundMasterVolume);
}

void AudioService::StartBackgroundMusic() {
    _resourcesManager.LoadAsync<engine::AudioClip>(At(_audioSettings->Music.Clips, 0),
                                                   Guard(this, [this](Ref<engine::AudioClip> clip) {
                                                       if (!_audioSettings) return;
                                                       CurrentMusicSource().SetClip(clip);
                                                       FadeMusicIn();
                                                   }));
}

void AudioService::FadeMusicIn() { FadeMusicIn(SoundSettings::GetVolume(SoundType::Music)); }

void AudioService::FadeMusicIn(float volume) {
    CurrentMusicSource().Play();
    _playing = true;
    StopAndFade(volume, nullptr);
}

void AudioService::FadeMusicOut() {
    StopAndFade(0, [this] {
        _playing = false;
        CurrentMusicSource().Stop();
    });
}

void AudioService::StopAndFade(float to, std::function<void()> onComplete) {
    _coroutineService.StopCoroutine(_fading);
    _fading = _coroutineService.StartCoroutine(FadeSound(to, _currentMusicSourceIndex, std::move(onComplete)));
}

engine::Routine AudioService::FadeSound(float to, int sourceIndex, std::function<void()> onComplete) {
    const engine::IClock& clock = engine::Player::Clock();
    const Ref<engine::AudioSource> source = _musicAudioSources.at(sourceIndex);
    const double start = clock.Time();
    const double fadeTime = _audioSettings->Music.FadeTime;
    const float target = MusicSourceVolume(to);

    while (source && clock.Time() - start < fadeTime) {
        source->SetVolume(std::lerp(source->Volume(), target, static_cast<float>((clock.Time() - start) / fadeTime)));
        co_yield engine::NextFrame{};
    }
    if (!source) co_return;  // the source was destroyed by Clear
    source->SetVolume(target);
    if (onComplete) onComplete();
}

void AudioService::SwitchToBattleMusic() {
    SwitchMusicTo(_audioSettings->Music.BattleLoop);
    ++_switchCount;
}

void AudioService::SwitchToRandomMusic() {
    if (_switchCount++ == 0) return;
    if (SoundSettings::GetVolume(SoundType::Music) > 0) FadeMusicIn();
    const auto& clips = _audioSettings->Music.Clips;
    SwitchMusicTo(At(clips, Random::Range(0, static_cast<int>(clips.size()))));
}

void AudioService::SwitchMusicTo(const AudioClipAssetReference& reference) {
    if (reference.IsNone() || !_musicAudioSources.front()) return;
    _resourcesManager.LoadAsync<engine::AudioClip>(
        reference, Guard(this, [this](Ref<engine::AudioClip> clip) { OnNextTrackLoaded(clip); }));
}

void AudioService::OnNextTrackLoaded(const Ref<engine::AudioClip>& clip) {
    if (!_audioSettings || clip == CurrentMusicSource().Clip()) return;

    const int current = _currentMusicSourceIndex;
    const int next = (current + 1) % NumMusicSources;
    _musicAudioSources.at(next)->SetClip(clip);
    if (!_playing) {
        _currentMusicSourceIndex = next;
        FadeMusicIn();
        return;
    }
    _coroutineService.StartCoroutine(
        FadeSound(0, current, [this, current] { _musicAudioSources.at(current)->Stop(); }));
    _musicAudioSources.at(next)->Play();
    _coroutineService.StartCoroutine(
        FadeSound(SoundSettings::GetVolume(SoundType::Music), next, [this, next] { _currentMusicSourceIndex = next; }));
}

Ptr<AudioService::AudioHandle> AudioService::Begin2DSound(const AudioParameters& parameters) {
    if (!_audioSettings) return nullptr;

    std::erase_if(_2DAudioSourcesPool, [](const PooledSource& pooled) { return !pooled.source; });
    auto free =
        std::ranges::find_if(_2DAudioSourcesPool, [](const PooledSource& pooled) { return !pooled.sound->IsValid(); });
    if (free != _2DAudioSourcesPool.end()) {
        free->sound->Invalidate();
    } else if (std::ssize(_2DAudioSourcesPool) < _audioSettings->Sound2D.PoolSize) {
        free = _2DAudioSourcesPool.insert(free, {AddSource(), nullptr});
        free->source->SetPriority(_audioSettings->Sound2D.Priority);
    } else {
        return nullptr;
    }

    engine::AudioSource& source = *free->source;
    source.SetClip(nullptr);
    source.SetPitch(parameters.Pitch);
    source.SetVolume(parameters.Volume * SoundSettings::GetVolume(SoundType::Sound));
    source.SetLoop(parameters.Loop);
    return free->sound = Make<AudioHandle>(source);
}

Ptr<IAudioHandle> AudioService::Play2DSound(const Ref<engine::AudioClip>& audioClip,
                                            const AudioParameters& audioParams) {
    const Ptr<AudioHandle> sound = Begin2DSound(audioParams);
    if (sound) sound->Play(audioClip);
    return sound;
}

Ptr<IAudioHandle> AudioService::Play2DSound(const AudioClipAssetReference& audioClipRef,
                                            const AudioParameters& audioParams) {
    const Ptr<AudioHandle> sound = Begin2DSound(audioParams);
    if (!sound) return nullptr;
    if (audioClipRef.IsNone())
        sound->Play(nullptr);
    else
        _resourcesManager.LoadAsync<engine::AudioClip>(
            audioClipRef, [sound](Ref<engine::AudioClip> clip) { sound->Play(clip); },
            [sound] { sound->Play(nullptr); });
    return sound;
}

}  // namespace Diza

#pragma once
#include "engine/scene/Routine.h"
#include "engine/sound/AudioSource.h"
#include "frame/IAudioService.h"
#include <array>

namespace Diza {

class AudioSettings;
class ICoroutineService;
class IResourcesManager;
class MasterAssetSettings;

/// Plays music on two sources with cross-fading, and sounds on a small pool of sources.
class AudioService final : public Object, public IAudioService {
public:
    static constexpr const char* RootName = "AudioSourcesRoot";
    static constexpr int NumMusicSources = 2;

    AudioService(IResourcesManager& resourcesManager, MasterAssetSettings& settings,
                 ICoroutineService& coroutineService)
        : _resourcesManager(resourcesManager), _masterAssetSettings(settings), _coroutineService(coroutineService) {}

    void Init() override;

    void SwitchToBattleMusic() override;
    void SwitchToRandomMusic() override;
    void SetMusicVolume(float volume) override;
    void FadeMusicIn() override;
    void FadeMusicIn(float volume) override;
    void FadeMusicOut() override;
    void StartBackgroundMusic() override;

    void SetSoundVolume(float volume) override;
    Ptr<IAudioHandle> Play2DSound(const Ref<engine::AudioClip>& audioClip,
                                  const AudioParameters& audioParams = {}) override;
    Ptr<IAudioHandle> Play2DSound(const AudioClipAssetReference& audioClipRef,
                                  const AudioParameters& audioParams = {}) override;

    void Clear() override;

private:
    class AudioHandle;

    struct PooledSource {
        Ref<engine::AudioSource> source;
        Ptr<AudioHandle> sound;  // the last sound played on this source
    };

    engine::AudioSource& AddSource();
    engine::AudioSource& CurrentMusicSource() const { return *_musicAudioSources.at(_currentMusicSourceIndex); }
    float MusicSourceVolume(float setting) const;
    void SwitchMusicTo(const AudioClipAssetReference& reference);
    void OnNextTrackLoaded(const Ref<engine::AudioClip>& clip);
    void StopAndFade(float to, std::function<void()> onComplete);
    engine::Routine FadeSound(float to, int sourceIndex, std::function<void()> onComplete);
    /// Reserves a free source, which then waits for its clip. Returns null if all sources are busy.
    Ptr<AudioHandle> Begin2DSound(const AudioParameters& parameters);

    IResourcesManager& _resourcesManager;
    MasterAssetSettings& _masterAssetSettings;
    ICoroutineService& _coroutineService;

    Ref<AudioSettings> _audioSettings;  // null before Init and after Clear
    Ref<engine::SceneObject> _audioSourceRoot;
    std::array<Ref<engine::AudioSource>, NumMusicSources> _musicAudioSources;
    std::vector<PooledSource> _2DAudioSourcesPool;
    engine::RoutineHandle _fading;
    int _currentMusicSourceIndex = 0;
    int _switchCount = 0;
    bool _playing = false;
};

}  // namespace Diza

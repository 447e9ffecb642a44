#pragma once
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/namespaces.h"

namespace engine {
class AudioClip;
}

namespace Diza {

template <class Kind>
class TypedAssetReference;
using AudioClipAssetReference = TypedAssetReference<struct AudioClipAssetKind>;

struct AudioParameters {
    float Volume = 1;
    float Pitch = 1;
    bool Loop = false;
};

/// Controls one sound that was started.
class IAudioHandle {
public:
    virtual ~IAudioHandle() = default;

    /// Returns true while the sound plays or waits for its clip.
    virtual bool IsValid() const = 0;
    /// Stops this sound, but never a later one on the same source.
    virtual void Invalidate() = 0;
};

/// Plays music and non-positional sounds. Volumes are the player's settings, from 0 to 1.
class IAudioService {
public:
    virtual ~IAudioService() = default;

    virtual void Init() = 0;

    virtual void SwitchToBattleMusic() = 0;
    /// The first call in each run doesn't change the opening music.
    virtual void SwitchToRandomMusic() = 0;
    virtual void SetMusicVolume(float volume) = 0;
    /// Fades to the stored volume.
    virtual void FadeMusicIn() = 0;
    virtual void FadeMusicIn(float volume) = 0;
    virtual void FadeMusicOut() = 0;
    virtual void StartBackgroundMusic() = 0;

    virtual void SetSoundVolume(float volume) = 0;
    /// Returns null if all sources are busy.
    virtual Ptr<IAudioHandle> Play2DSound(const Ref<engine::AudioClip>& audioClip,
                                          const AudioParameters& audioParams = {}) = 0;
    virtual Ptr<IAudioHandle> Play2DSound(const AudioClipAssetReference& audioClipRef,
                                          const AudioParameters& audioParams = {}) = 0;

    virtual void Clear() = 0;
};

}  // namespace Diza

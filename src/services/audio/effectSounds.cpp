#include "services/audio/effectSounds.h"

#include "foundation/logging/DebugLog.h"
#include "services/audio/SoundSettings.h"

namespace Diza {

void GatchaPlayAudio::PlayOn(const Ref<engine::AudioSource>& source, int sourceNumber, int selection) const {
    if (!source)
        return DebugLog::Warning("You are missing an Audio Source {0} to play a sound - Gatcha Ship", sourceNumber);
    if (selection < 0 || selection >= std::ssize(SoundsToPlay))
        return DebugLog::Warning("You are missing an Audio Clip to play a sound on Audio Source {0} - Gatcha Ship",
                                 sourceNumber);

    const Ref<engine::AudioClip>& clip = At(SoundsToPlay, selection);
    if (!clip) return;
    source->SetClip(clip);
    source->Play();
}

void PlaySoundsAtCurrentPosition::PlaySounds() {
    const float volume = SoundSettings::GetVolume(SoundType::Sound);
    for (const Ref<engine::AudioClip>& clip : Clips)
        if (clip) engine::AudioSource::PlayAt(clip.Get(), Transform().Position(), volume);
}

}  // namespace Diza

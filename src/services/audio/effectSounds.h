#pragma once
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

namespace Diza {

/// Plays the sounds of the reward ship. The ship's animation selects them by number.
class GatchaPlayAudio final : public engine::Component {
public:
    void PlaySound_1(int AudioSelection) { PlayOn(AudioSource_1, 1, AudioSelection); }
    void PlaySound_2(int AudioSelection) { PlayOn(AudioSource_2, 2, AudioSelection); }

    Ref<engine::AudioSource> AudioSource_1;
    Ref<engine::AudioSource> AudioSource_2;
    std::vector<Ref<engine::AudioClip>> SoundsToPlay;

    FIELDS(AudioSource_1, AudioSource_2, SoundsToPlay)
    ACTIONS(PlaySound_1, PlaySound_2)

private:
    void PlayOn(const Ref<engine::AudioSource>& source, int sourceNumber, int selection) const;
};

/// Plays all its clips at the position of its object when an animation calls it.
class PlaySoundsAtCurrentPosition final : public engine::Component {
public:
    void PlaySounds();

    std::vector<Ref<engine::AudioClip>> Clips;

    FIELDS(Clips)
    ACTIONS(PlaySounds)
};

}  // namespace Diza

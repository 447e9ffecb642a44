#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

namespace Diza {

struct KeySoundTuple {
    std::string Identifier;
    Ref<engine::AudioClip> Clip;

    FIELDS(Identifier, Clip)
};

/// Plays sounds by key on a source of its own, one at a time.
class SoundsCollection final : public engine::Component {
public:
    /// Stops the sound that is playing. Ignores an unknown key.
    void PlaySound(const std::string& key);
    bool ShouldPlaySound() const;

    void OnCreated() override;

    FIELDS(AudioSource, AudioClipsList)

private:
    Ref<engine::AudioSource> AudioSource;
    std::vector<KeySoundTuple> AudioClipsList;

    OrderedMap<std::string, Ref<engine::AudioClip>> _clips;
};

}  // namespace Diza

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

/// Sounds by key, played one at a time on a source of its own.
class SoundsCollection final : public engine::Component {
public:
    /// Cuts off what is playing. An unknown key does nothing.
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

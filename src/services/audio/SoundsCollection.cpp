#include "services/audio/SoundsCollection.h"

#include "services/audio/SoundSettings.h"

namespace Diza {

void SoundsCollection::OnCreated() {
    for (const KeySoundTuple& sound : AudioClipsList) _clips.Add(sound.Identifier, sound.Clip);
}

void SoundsCollection::PlaySound(const std::string& key) {
    const Ref<engine::AudioClip>* clip = _clips.Find(key);
    if (!clip || !AudioSource || !ShouldPlaySound()) return;
    AudioSource->SetClip(*clip);
    AudioSource->Play();
}

bool SoundsCollection::ShouldPlaySound() const { return SoundSettings::GetVolume(SoundType::Sound) > 0; }

}  // namespace Diza

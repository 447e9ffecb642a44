#include "engine/Player.h"
#include "engine/content/Assets.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "engine/sound/tones.h"
#include "engine/subsystems.h"

namespace engine {

void OpenSound(Player& player) {
    ListClasses<AudioSource, AudioListener>();
    Assets::Know({.kind = AssetKind::Sound,
                  .type = &typeid(AudioClip),
                  .extensions = {".wav", ".ogg"},
                  .decode = [](const AssetFile&, std::string bytes) -> Ptr<Asset> { return AudioClip::Decode(bytes); },
                  .makeUp = [](const std::string& guid) -> Ptr<Asset> { return Tones::MakeClip(guid); }});
    Sound& sound = player.Part<Sound>();
    player.At(FrameStep::Device).Add(&sound, &Sound::PauseWithPlayer);
    player.At(FrameStep::News).Add(&sound, &Sound::Pass);
    player.At(FrameStep::Layout).Add(&sound, &Sound::FollowSources);
}

}  // namespace engine

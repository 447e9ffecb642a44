#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

struct MusicSettings {
    std::vector<AudioClipAssetReference> Clips;  // the first one is played at the start of the game
    AudioClipAssetReference BattleLoop;
    float FadeTime = 0.5f;  // in seconds
    float WaitBetweenSongs = 0.2f;
    float MusicMasterVolume = 0.7f;
    float ReverbZoneMix = 0;
    bool Loop = true;

    FIELDS(Clips, BattleLoop, FadeTime, WaitBetweenSongs, MusicMasterVolume, ReverbZoneMix, Loop)
};

struct Sound2DSettings {
    int Priority = 50;
    int PoolSize = 3;  // maximum number of simultaneous sounds

    FIELDS(Priority, PoolSize)
};

class AudioSettings final : public SettingsBase {
public:
    MusicSettings Music;
    Sound2DSettings Sound2D;
    float SoundMasterVolume = 0.9f;

    FIELDS(Music, Sound2D, SoundMasterVolume)
};

}  // namespace Diza

#pragma once
#include "base/enums.h"
#include "base/format.h"
#include "base/namespaces.h"
#include "engine/storage/KeyValueStore.h"

namespace Diza {

enum class SoundType { Sound, Music };
ENUM_NAMES(SoundType, Sound, Music)

/// The player's two volumes, from 0 to 1. They are saved between runs.
class SoundSettings {
public:
    static constexpr const char* PLAYER_PREFS_KEY = "SoundSettings_Volume_{0}";

    /// Temporarily mutes all sounds without changing the stored volume.
    static inline bool AreSoundsMuted = false;

    static float GetVolume(SoundType type) {
        if (type == SoundType::Sound && AreSoundsMuted) return 0;
        return engine::KeyValueStore::GetFloat(Format(PLAYER_PREFS_KEY, {type}), 1);
    }
    static void SetVolume(SoundType type, float volume) {
        engine::KeyValueStore::SetFloat(Format(PLAYER_PREFS_KEY, {type}), volume);
    }
};

}  // namespace Diza

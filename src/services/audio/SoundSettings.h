#pragma once
#include "base/enums.h"
#include "base/format.h"
#include "base/namespaces.h"
#include "engine/storage/KeyValueStore.h"

namespace Diza {

enum class SoundType { Sound, Music };
ENUM_NAMES(SoundType, Sound, Music)

/// The player's two volumes, 0 to 1. They outlive the run.
class SoundSettings {
public:
    static constexpr const char* PLAYER_PREFS_KEY = "SoundSettings_Volume_{0}";

    /// Silences the sounds for a while; the stored volume stays as it is.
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

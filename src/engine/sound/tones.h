#pragma once
#include "engine/sound/AudioClip.h"

namespace engine {

/// Sounds that nobody has recorded: soft tones in one scale, as the table of looks or their name tells. Music is quiet
/// and goes round.
struct Tones {
    static Ptr<AudioClip> MakeClip(std::string_view name);
};

}  // namespace engine

#pragma once
#include "engine/sound/AudioClip.h"

namespace engine {

/// Generates sounds for which there is no recording: soft tones, chosen by the table of looks or by the sound's name.
/// Music is quiet and loops.
struct Tones {
    static Ptr<AudioClip> MakeClip(std::string_view name);
};

}  // namespace engine

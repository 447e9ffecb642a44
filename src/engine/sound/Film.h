#pragma once
#include "base/Color.h"
#include <string_view>

namespace engine {

/// Plays films. Play returns at once, and the game continues.
struct Film {
    static void Play(std::string_view path, const Color& background = Color::Black);
    static bool IsPlaying();
};

}  // namespace engine

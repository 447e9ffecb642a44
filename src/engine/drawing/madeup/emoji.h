#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

/// The first character of the text in colour, about 136 pixels wide. None when the machine's emoji lack it.
std::optional<Canvas> DrawEmoji(std::string_view text);

}  // namespace engine

#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

/// Draws the first character of the text in colour, about 136 pixels wide. Returns nothing if the machine's emoji font
/// lacks it.
std::optional<Canvas> DrawEmoji(std::string_view text);

/// Whether text shows this character as a coloured picture. False for signs that typefaces have, such as © and ™.
bool IsEmoji(char32_t character);
/// Joiners, variation selectors and skin tones. They alter the emoji before them, which is always drawn in its plain
/// form.
bool IsEmojiModifier(char32_t character);

}  // namespace engine

#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

/// The first character of the text in colour, about 136 pixels wide. None when the machine's emoji lack it.
std::optional<Canvas> DrawEmoji(std::string_view text);

/// Whether a text shows this character as a coloured picture. Signs that typefaces have, such as © and ™, are none.
bool IsEmoji(char32_t character);
/// Joiners, variation selectors and skin tones only alter the emoji before them, which is drawn in its plain form.
bool IsEmojiModifier(char32_t character);

}  // namespace engine

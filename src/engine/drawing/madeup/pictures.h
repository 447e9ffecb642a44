#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Texture;
struct UISpriteData;

/// Makes up pictures from their names. The table of looks comes first, then the surfaces; otherwise the words of the
/// name decide.
struct Pictures {
    /// Places the sprite on a common page with the letters, so that a whole panel can be drawn in one call.
    static UISpriteData Sprite(std::string_view name);
    /// Whether the name has a row in the table of looks or is that of a surface. Other pictures are guessed.
    static bool IsKnown(std::string_view name);
    /// Whether Icon or Picture had to guess this texture from its name.
    static bool IsGuessed(const Texture& texture);
    /// Returns the sprite as a separate texture.
    static Ptr<Texture> Icon(std::string_view name);
    /// Returns a large picture. A guessed one is a landscape in the colour that the name stands for.
    static Ptr<Texture> Picture(std::string_view name, int width = 512, int height = 512);
    /// An emoji, or a drawn symbol in a colour.
    static Ptr<Texture> OfSymbol(std::string_view symbol, const Color& color);
    /// Returns the colour that the name stands for, such as "orange" or "enemy". Other names always get the same colour
    /// of the palette.
    static Color ColorOf(std::string_view name);
};

}  // namespace engine

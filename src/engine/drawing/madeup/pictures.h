#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Texture;
struct UISpriteData;

/// Pictures made up from a name: as the table of looks says, else a surface, else a guess from the name's words.
struct Pictures {
    /// It stands on a common page with the letters, so that a whole panel is drawn at once.
    static UISpriteData Sprite(std::string_view name);
    /// Whether the table of looks has a row for it, or it names a surface. Any other picture is a guess.
    static bool IsKnown(std::string_view name);
    /// Whether Icon or Picture had to guess this texture from its name.
    static bool IsGuessed(const Texture& texture);
    /// The sprite as a texture of its own.
    static Ptr<Texture> Icon(std::string_view name);
    /// The same, large. The guess is a landscape in the colours that the name suggests.
    static Ptr<Texture> Picture(std::string_view name, int width = 512, int height = 512);
    /// An emoji, or a drawn symbol in a colour.
    static Ptr<Texture> OfSymbol(std::string_view symbol, const Color& color);
    /// The colour that a name stands for: "orange" and "enemy" say it, others get one of the palette, always the same.
    static Color ColorOf(std::string_view name);
};

}  // namespace engine

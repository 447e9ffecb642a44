#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Texture;
struct UISpriteData;

/// Whether any of the words stands in a name, both in small letters.
bool HasWord(std::string_view name, std::initializer_list<std::string_view> words);

/// Pictures made up from a name, in the game's own style. They stand on common pages with the letters, so that a whole
/// panel is drawn at once.
struct Pictures {
    /// "button_orange", "panel", "bar", "icon_gold": what a word of the name stands for, else a badge with a caption.
    static UISpriteData Sprite(std::string_view name);
    /// Whether the table of looks has a row for it, or it names a surface. Any other picture is a guess.
    static bool IsKnown(std::string_view name);
    /// The same as a texture of its own.
    static Ptr<Texture> Icon(std::string_view name);
    /// A scene in the colours that the name suggests, with its caption.
    static Ptr<Texture> Picture(std::string_view name, int width = 512, int height = 512);
    /// The colour that a name stands for: "orange" and "enemy" say it, others get one of the palette, always the same.
    static Color ColorOf(std::string_view name);
};

}  // namespace engine

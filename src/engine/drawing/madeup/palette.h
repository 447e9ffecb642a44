#pragma once
#include "base/Color.h"

namespace engine {

constexpr Color Rgb(uint32_t rgb) { return Color::FromPacked(rgb << 8 | 0xFF); }

/// Multiplies the colour: darker for a share below 1, lighter above.
constexpr Color Shaded(const Color& color, float share = 0.75f) {
    return {color.r * share, color.g * share, color.b * share, color.a};
}

/// The colours of the materials in made-up models.
namespace Palette {
inline constexpr Color Wood = Rgb(0x8A5A34), DarkWood = Rgb(0x5E3B24), Leather = Rgb(0x5C3C28);
inline constexpr Color Stone = Rgb(0x9AA1AD), DarkStone = Rgb(0x6C7482), Iron = Rgb(0x3F4654), Steel = Rgb(0xC3CCD8);
inline constexpr Color Leaf = Rgb(0x4E9A4C), Grass = Rgb(0x7DB457), Earth = Rgb(0x8B6A49), Plaster = Rgb(0xE9DCC0);
inline constexpr Color Bone = Rgb(0xF2EAD3), Ink = Rgb(0x1A1820), Gold = Rgb(0xF3B13C);
}  // namespace Palette

}  // namespace engine

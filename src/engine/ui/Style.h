#pragma once
#include "base/Color.h"

/// The game's default look: one palette, one typeface, a few sizes. All generated artwork uses it.
namespace engine::Style {

// Surfaces, from the back to the front.
inline constexpr Color Night = Color::FromPacked(0x141D2BFF);
inline constexpr Color Panel = Color::FromPacked(0x22324AFF);
inline constexpr Color Raised = Color::FromPacked(0x304563FF);  // cards and rows on a panel
inline constexpr Color Sunken = Color::FromPacked(0x182437FF);  // inputs, tracks of bars
inline constexpr Color Edge = Color::FromPacked(0x54709AFF);
inline constexpr Color Shade = Color::FromPacked(0x0A101ABF);  // behind a popup

// Text
inline constexpr Color Text = Color::FromPacked(0xF6EFDFFF);
inline constexpr Color TextDim = Color::FromPacked(0xA9B8CEFF);
inline constexpr Color TextDark = Color::FromPacked(0x2A1D0CFF);  // on gold

// Colours with a meaning.
inline constexpr Color Gold = Color::FromPacked(0xF3B13CFF);  // the main action of a screen; rewards
inline constexpr Color Blue = Color::FromPacked(0x4A8FD9FF);  // other actions; the player's side
inline constexpr Color Green = Color::FromPacked(0x58B368FF);
inline constexpr Color Red = Color::FromPacked(0xD9534AFF);  // enemies, dangers
inline constexpr Color Purple = Color::FromPacked(0x9A6BD8FF);
inline constexpr Color Grey = Color::FromPacked(0x75839AFF);  // disabled

// Sizes, in units of the UI (768 high)
inline constexpr int Radius = 14;      // of panels
inline constexpr int SmallRadius = 9;  // of buttons, cards, bars
inline constexpr int Gap = 12;         // between neighbours
inline constexpr int Margin = 20;      // inside a panel
inline constexpr int RowHeight = 52;   // height of buttons, input fields and rows, large enough for a finger
inline constexpr int TitleSize = 32;
inline constexpr int HeadingSize = 24;
inline constexpr int TextSize = 19;
inline constexpr int SmallSize = 15;

}  // namespace engine::Style

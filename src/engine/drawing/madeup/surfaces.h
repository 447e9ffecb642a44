#pragma once
#include "base/Color.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/ui/UIAtlas.h"
#include <optional>

namespace engine {

/// Pixels per unit of the UI. Made-up pictures have several, to stay sharp on high-resolution displays.
inline constexpr float PictureDensity = 2;

Color Lighter(const Color& color, float share);
Color Darker(const Color& color, float share);

/// A sprite that isn't on a page yet. Its position is relative to the canvas on which it was painted.
struct PaintedSprite : UISpriteData {
    explicit PaintedSprite(const Canvas& canvas, int border = 0, float density = PictureDensity);

    int canvasWidth, canvasHeight;
    std::vector<Texture::Pixel> canvasPixels;
};

/// Made-up pictures for panels, buttons, wells and bars. They stretch between their borders.
struct Surfaces {
    /// Paints a surface such as "button_orange", "panel" or "bar_fill_red". Returns nothing if no word of the name
    /// stands for one.
    static std::optional<PaintedSprite> Find(std::string_view name);
    static bool Knows(std::string_view name);
};

}  // namespace engine

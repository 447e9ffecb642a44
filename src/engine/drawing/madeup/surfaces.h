#pragma once
#include "base/Color.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/ui/UIAtlas.h"
#include <optional>

namespace engine {

/// Pixels for each unit of the UI, so that made-up pictures stay sharp on fine screens.
inline constexpr float PictureDensity = 2;

Color Lighter(const Color& color, float share);
Color Darker(const Color& color, float share);

/// A sprite that stands on no page yet: its place counts from the corner of the canvas that it was painted on.
struct PaintedSprite : UISpriteData {
    explicit PaintedSprite(const Canvas& canvas, int border = 0, float density = PictureDensity);

    int canvasWidth, canvasHeight;
    std::vector<Texture::Pixel> canvasPixels;
};

/// Panels, buttons, wells and bars: made-up pictures that stretch between their borders.
struct Surfaces {
    /// "button_orange", "panel", "bar_fill_red"; none when no word of the name stands for a surface.
    static std::optional<PaintedSprite> Find(std::string_view name);
    static bool Knows(std::string_view name);
};

}  // namespace engine

#pragma once
#include "base/Color.h"
#include "base/vectors.h"
#include "engine/drawing/Texture.h"
#include <span>

namespace engine {

class Font;

/// Signed distances from a point to the edge of a shape, negative inside. The minimum of two distances joins the
/// shapes, the maximum intersects them, and subtracting a number enlarges a shape.
namespace Form {

inline float Circle(Vec2 p, Vec2 center, float radius) { return (p - center).Length() - radius; }
/// A line with round ends.
float Line(Vec2 p, Vec2 a, Vec2 b, float radius);
float Box(Vec2 p, Vec2 center, Vec2 half, float radius = 0);
float Polygon(Vec2 p, std::span<const Vec2> corners);
inline float Polygon(Vec2 p, std::initializer_list<Vec2> corners) {
    return Polygon(p, std::span(corners.begin(), corners.size()));
}
/// The corners of a star that points upwards.
std::vector<Vec2> StarCorners(Vec2 center, int points, float outer, float inner);

}  // namespace Form

/// Gives the same colours as Lerp, but can be inlined for each pixel.
class Gradient {
public:
    Gradient(const Color& from, const Color& to) : _from(from), _change(to + from * -1) {}
    Color At(float share) const { return _from + _change * Clamp01(share); }

private:
    Color _from, _change;
};

/// A small picture for painting shapes with soft edges. Points are in pixels from the bottom left.
class Canvas {
public:
    Canvas(int width, int height);
    Canvas(Canvas&&) = default;
    ~Canvas();

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vec2 Center() const { return {static_cast<float>(_width) / 2, static_cast<float>(_height) / 2}; }

    /// `shape(p)` returns the signed distance in pixels. `paint(p, distance)` returns the colour; the distance it gets
    /// is exact up to `rim` pixels inside the edge.
    template <class Shape, class Paint>
    void FillWithRim(const Shape& shape, float rim, const Paint& paint) {
        for (int y = 0; y < _height; ++y)
            for (int x = 0; x < _width;) {
                Vec2 p(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
                const float distance = shape(p), cover = Clamp01(0.5f - distance);
                // The next pixels are on the same side of the edge. Only half the distance is used, because some shapes
                // return too large a distance.
                const float away = std::max(distance, -distance - rim);
                const int end = std::min(x + 1 + static_cast<int>(Clamp(away / 2 - 1, 0, 1000)), _width);
                for (; cover > 0 && x < end; ++x, ++p.x)
                    Blend(static_cast<size_t>(y) * _width + x, paint(p, distance), cover);
                x = end;
            }
    }
    /// `paint(p)` returns the colour at a point.
    template <class Shape, class Paint>
    void Fill(const Shape& shape, const Paint& paint) {
        FillWithRim(shape, 0, [&](Vec2 p, float) { return paint(p); });
    }
    template <class Shape>
    void Fill(const Shape& shape, const Color& color) {
        Fill(shape, [&](Vec2) -> const Color& { return color; });
    }
    /// Adds a share of a colour with premultiplied alpha.
    void Accumulate(int x, int y, const Color& color, float share) {
        Color& sum = _pixels[static_cast<size_t>(y) * _width + x];
        sum = {sum.r + color.r * share, sum.g + color.g * share, sum.b + color.b * share, sum.a + color.a * share};
    }
    /// Draws another picture with a contour around it.
    void Stamp(const Canvas& picture, Vec2 center, const Color& contour, int contourWidth = 1);
    Canvas Resized(float factor) const;
    /// Makes everything outside the circle transparent.
    void KeepWithin(Vec2 center, float radius);
    /// Used for locked and used things.
    void MakeGrey();
    /// Writes one centred line of text.
    void Write(std::string_view text, const Font& font, int size, Vec2 center, const Color& color);

    std::vector<Texture::Pixel> Pixels() const;

private:
    void Blend(size_t at, const Color& color, float cover) { Cover(at, color.WithAlpha(1) * (color.a * cover)); }
    /// Draws a colour with premultiplied alpha.
    void Cover(size_t at, const Color& color) {
        Color& under = _pixels[at];
        const float rest = 1 - color.a;
        under = {color.r + under.r * rest, color.g + under.g * rest, color.b + under.b * rest,
                 color.a + under.a * rest};
    }

    int _width;
    int _height;
    std::vector<Color> _pixels;  // with premultiplied alpha
};

}  // namespace engine

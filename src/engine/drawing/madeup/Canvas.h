#pragma once
#include "base/Color.h"
#include "base/vectors.h"
#include "engine/drawing/Texture.h"
#include <span>

namespace engine {

class Font;

/// Distances from a point to the edge of a shape: below 0 inside. They combine: min joins, max cuts, minus grows.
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

/// Lerp for each pixel of a picture: the same colours, without a call.
class Gradient {
public:
    Gradient(const Color& from, const Color& to) : _from(from), _change(to + from * -1) {}
    Color At(float share) const { return _from + _change * Clamp01(share); }

private:
    Color _from, _change;
};

/// A small picture that shapes are painted on, with soft edges. Points count pixels from the bottom left.
class Canvas {
public:
    Canvas(int width, int height);
    Canvas(Canvas&&) = default;
    ~Canvas();

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vec2 Center() const { return {static_cast<float>(_width) / 2, static_cast<float>(_height) / 2}; }

    /// `shape`: distance in pixels at a point. `paint`: the colour at a point and that distance, which is exact to
    /// `rim` pixels inside the edge.
    template <class Shape, class Paint>
    void FillWithRim(const Shape& shape, float rim, const Paint& paint) {
        for (int y = 0; y < _height; ++y)
            for (int x = 0; x < _width;) {
                Vec2 p(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
                const float distance = shape(p), cover = Clamp01(0.5f - distance);
                // Far from the rim the next pixels lie on the same side. Half the distance: not all are exact.
                const float away = std::max(distance, -distance - rim);
                const int end = std::min(x + 1 + static_cast<int>(Clamp(away / 2 - 1, 0, 1000)), _width);
                for (; cover > 0 && x < end; ++x, ++p.x)
                    Blend(static_cast<size_t>(y) * _width + x, paint(p, distance), cover);
                x = end;
            }
    }
    /// `paint`: the colour at a point.
    template <class Shape, class Paint>
    void Fill(const Shape& shape, const Paint& paint) {
        FillWithRim(shape, 0, [&](Vec2 p, float) { return paint(p); });
    }
    template <class Shape>
    void Fill(const Shape& shape, const Color& color) {
        Fill(shape, [&](Vec2) -> const Color& { return color; });
    }
    /// Adds a share of a colour that is multiplied by its alpha.
    void Accumulate(int x, int y, const Color& color, float share) {
        Color& sum = _pixels[static_cast<size_t>(y) * _width + x];
        sum = {sum.r + color.r * share, sum.g + color.g * share, sum.b + color.b * share, sum.a + color.a * share};
    }
    /// Another picture, with a contour around it.
    void Stamp(const Canvas& picture, Vec2 center, const Color& contour, int contourWidth = 1);
    Canvas Resized(float factor) const;
    /// Clears what lies outside a circle.
    void KeepWithin(Vec2 center, float radius);
    /// As of something locked or used.
    void MakeGrey();
    /// One line, centred.
    void Write(std::string_view text, const Font& font, int size, Vec2 center, const Color& color);

    std::vector<Texture::Pixel> Pixels() const;

private:
    void Blend(size_t at, const Color& color, float cover) { Cover(at, color.WithAlpha(1) * (color.a * cover)); }
    /// With a colour that is multiplied by its alpha.
    void Cover(size_t at, const Color& color) {
        Color& under = _pixels[at];
        const float rest = 1 - color.a;
        under = {color.r + under.r * rest, color.g + under.g * rest, color.b + under.b * rest,
                 color.a + under.a * rest};
    }

    int _width;
    int _height;
    std::vector<Color> _pixels;  // multiplied by their alpha
};

}  // namespace engine

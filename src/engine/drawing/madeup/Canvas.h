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
/// Points upwards.
float Star(Vec2 p, Vec2 center, int points, float outer, float inner);

}  // namespace Form

/// A small picture that shapes are painted on, with soft edges. Points count pixels from the bottom left.
class Canvas {
public:
    Canvas(int width, int height)
        : _width(width), _height(height), _pixels(static_cast<size_t>(width) * height, Color::Clear) {}

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vec2 Center() const { return {static_cast<float>(_width) / 2, static_cast<float>(_height) / 2}; }

    /// `shape`: distance in pixels at a point. `paint`: the colour there.
    template <class Shape, class Paint>
    void Fill(const Shape& shape, const Paint& paint) {
        for (int y = 0; y < _height; ++y)
            for (int x = 0; x < _width; ++x) {
                const Vec2 p(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
                const float cover = Clamp01(0.5f - shape(p));
                if (cover > 0) Blend(static_cast<size_t>(y) * _width + x, paint(p), cover);
            }
    }
    template <class Shape>
    void Fill(const Shape& shape, const Color& color) {
        Fill(shape, [&](Vec2) -> const Color& { return color; });
    }
    /// One line, centred.
    void Write(std::string_view text, const Font& font, int size, Vec2 center, const Color& color);

    std::vector<Texture::Pixel> Pixels() const;

private:
    void Blend(size_t at, const Color& color, float cover);

    int _width;
    int _height;
    std::vector<Color> _pixels;  // multiplied by their alpha
};

}  // namespace engine

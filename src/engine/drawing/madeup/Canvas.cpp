#include "engine/drawing/madeup/Canvas.h"
#include "base/text.h"
#include "engine/drawing/text/Font.h"

namespace engine {

float Form::Line(Vec2 p, Vec2 a, Vec2 b, float radius) {
    const Vec2 along = b - a;
    const float share = Clamp01(Dot(p - a, along) / std::max(along.SquaredLength(), 1e-12f));
    return (p - a - along * share).Length() - radius;
}

float Form::Box(Vec2 p, Vec2 center, Vec2 half, float radius) {
    const Vec2 d(std::abs(p.x - center.x) - half.x + radius, std::abs(p.y - center.y) - half.y + radius);
    return Vec2(std::max(d.x, 0.0f), std::max(d.y, 0.0f)).Length() + std::min(std::max(d.x, d.y), 0.0f) - radius;
}

float Form::Polygon(Vec2 p, std::span<const Vec2> corners) {
    float nearest = std::numeric_limits<float>::max();
    bool isInside = false;
    for (size_t i = 0, last = corners.size() - 1; i < corners.size(); last = i++) {
        const Vec2 a = corners[last], b = corners[i];
        nearest = std::min(nearest, Line(p, a, b, 0));
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) isInside = !isInside;
    }
    return isInside ? -nearest : nearest;
}

float Form::Star(Vec2 p, Vec2 center, int points, float outer, float inner) {
    std::vector<Vec2> corners;
    for (int i = 0; i < points * 2; ++i) {
        const double angle = Pi * i / points;
        const float radius = i % 2 ? inner : outer;
        corners.push_back(center +
                          Vec2(static_cast<float>(std::sin(angle)), static_cast<float>(std::cos(angle))) * radius);
    }
    return Polygon(p, corners);
}

constexpr std::pair<int, int> Around[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, 1}, {-1, 1}, {1, -1}};

void Canvas::Blend(size_t at, const Color& color, float cover) {
    const float alpha = color.a * cover;
    Color& under = _pixels[at];
    const float rest = 1 - alpha;
    under = {color.r * alpha + under.r * rest, color.g * alpha + under.g * rest, color.b * alpha + under.b * rest,
             alpha + under.a * rest};
}

void Canvas::Write(std::string_view text, const Font& font, int size, Vec2 center, const Color& color) {
    const std::u32string letters = ToCharacters(text);
    float width = 0;
    for (const char32_t letter : letters) width += font.Advance(letter, size);
    float pen = std::round(center.x - width / 2);
    const float base = std::round(center.y - static_cast<float>(size) * 0.36f);  // half the height of a capital
    for (const char32_t letter : letters) {
        const Glyph& glyph = font.GlyphOf(letter, size);
        if (glyph.page) {
            const int fromX = static_cast<int>(std::lround(glyph.u0 * static_cast<float>(glyph.page->Width())));
            const int fromY = static_cast<int>(std::lround(glyph.v0 * static_cast<float>(glyph.page->Height())));
            for (int y = 0; y < static_cast<int>(glyph.height); ++y)
                for (int x = 0; x < static_cast<int>(glyph.width); ++x) {
                    const int toX = static_cast<int>(pen + glyph.left) + x,
                              toY = static_cast<int>(base + glyph.bottom) + y;
                    if (toX >= 0 && toY >= 0 && toX < _width && toY < _height)
                        Blend(static_cast<size_t>(toY) * _width + toX, color,
                              glyph.page->PixelAt(fromX + x, fromY + y).a);
                }
        }
        pen += font.Advance(letter, size);
    }
}

std::vector<Texture::Pixel> Canvas::Pixels() const {
    std::vector<Texture::Pixel> pixels(_pixels.size());
    for (size_t i = 0; i < pixels.size(); ++i) {
        const Color& color = _pixels[i];
        const float share = color.a > 0 ? 1 / color.a : 0;
        pixels[i] = Color(color.r * share, color.g * share, color.b * share, color.a).Bytes();
    }
    // The edge's colour goes on under what is clear, so that scaling shows no dark rim.
    const std::vector<Texture::Pixel> before = pixels;
    for (int y = 0; y < _height; ++y)
        for (int x = 0; x < _width; ++x) {
            Texture::Pixel& pixel = pixels[static_cast<size_t>(y) * _width + x];
            if (pixel[3]) continue;
            for (const auto& [dx, dy] : Around) {
                const int nx = x + dx, ny = y + dy;
                if (nx < 0 || ny < 0 || nx >= _width || ny >= _height) continue;
                if (const Texture::Pixel& near = before[static_cast<size_t>(ny) * _width + nx]; near[3]) {
                    pixel = {near[0], near[1], near[2], 0};
                    break;
                }
            }
        }
    return pixels;
}

}  // namespace engine

#include "engine/drawing/madeup/Canvas.h"
#include "base/text.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/text/Font.h"

namespace engine {
namespace {

/// Returns the vector from the nearest point of the line to `p`.
inline Vec2 AwayFromLine(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 along = b - a;
    return p - a - along * Clamp01(Dot(p - a, along) / std::max(along.SquaredLength(), 1e-12f));
}

constexpr std::pair<int, int> Around[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}, {-1, -1}, {1, 1}, {-1, 1}, {1, -1}};

/// Copies the colour of edges to the transparent pixels beside them, so that a scaled picture gets no dark rim.
void SpreadEdges(std::span<Texture::Pixel> pixels, int width, int height) {
    const auto at = [&](int x, int y) -> Texture::Pixel& { return pixels[static_cast<size_t>(y) * width + x]; };
    for (int y = 0; y < height; ++y) {
        const Texture::Pixel *below = &at(0, std::max(y - 1, 0)), *above = &at(0, std::min(y + 1, height - 1));
        Texture::Pixel* row = &at(0, y);
        const auto inkOfColumn = [&](int x) { return below[x][3] | row[x][3] | above[x][3]; };
        for (int x = 0; x < width; ++x) {
            if (row[x][3]) continue;
            if (!(inkOfColumn(std::max(x - 1, 0)) | inkOfColumn(x) | inkOfColumn(std::min(x + 1, width - 1)))) continue;
            for (const auto& [dx, dy] : Around) {
                const int nx = x + dx, ny = y + dy;
                if (nx < 0 || ny < 0 || nx >= width || ny >= height) continue;
                if (const Texture::Pixel& near = at(nx, ny); near[3]) {
                    row[x] = {near[0], near[1], near[2], 0};
                    break;
                }
            }
        }
    }
}

/// Memory that canvases use again. Fresh memory from the system would cost more time than the painting.
class SpareMemory {
public:
    static SpareMemory& Current() {
        static thread_local SpareMemory spare;
        return spare;
    }

    /// Returns an empty vector, with room for `count` pixels if a block of that size is free.
    std::vector<Color> Take(size_t count) {
        const auto block = _blocks.lower_bound(count);
        return block == _blocks.end() ? std::vector<Color>() : std::move(_blocks.extract(block).mapped());
    }
    void GiveBack(std::vector<Color> block) {
        block.clear();
        if (const size_t size = block.capacity(); size == Small || size == Large)
            _blocks.emplace(size, std::move(block));
    }

private:
    static constexpr size_t Small = 160 * 160, Large = 512 * 512;

    /// Enough blocks for one icon and one large picture, each with the pictures that are stamped on it.
    SpareMemory() {
        for (const size_t size : {Small, Small, Small, Large, Large}) GiveBack(std::vector<Color>(size));
    }

    std::multimap<size_t, std::vector<Color>> _blocks;
};

}  // namespace

float Form::Line(Vec2 p, Vec2 a, Vec2 b, float radius) { return AwayFromLine(p, a, b).Length() - radius; }

float Form::Box(Vec2 p, Vec2 center, Vec2 half, float radius) {
    const Vec2 d(std::abs(p.x - center.x) - half.x + radius, std::abs(p.y - center.y) - half.y + radius);
    return Vec2(std::max(d.x, 0.0f), std::max(d.y, 0.0f)).Length() + std::min(std::max(d.x, d.y), 0.0f) - radius;
}

float Form::Polygon(Vec2 p, std::span<const Vec2> corners) {
    float nearest = std::numeric_limits<float>::max();  // the squared distance
    bool isInside = false;
    for (size_t i = 0, last = corners.size() - 1; i < corners.size(); last = i++) {
        const Vec2 a = corners[last], b = corners[i];
        nearest = std::min(nearest, AwayFromLine(p, a, b).SquaredLength());
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) isInside = !isInside;
    }
    return isInside ? -std::sqrt(nearest) : std::sqrt(nearest);
}

std::vector<Vec2> Form::StarCorners(Vec2 center, int points, float outer, float inner) {
    std::vector<Vec2> corners;
    for (int i = 0; i < points * 2; ++i) {
        const double angle = Pi * i / points;
        const float radius = i % 2 ? inner : outer;
        corners.push_back(center +
                          Vec2(static_cast<float>(std::sin(angle)), static_cast<float>(std::cos(angle))) * radius);
    }
    return corners;
}

Canvas::Canvas(int width, int height) : _width(width), _height(height) {
    const size_t count = static_cast<size_t>(width) * height;
    _pixels = SpareMemory::Current().Take(count);
    _pixels.resize(count, Color::Clear);
}

Canvas::~Canvas() { SpareMemory::Current().GiveBack(std::move(_pixels)); }

void Canvas::Stamp(const Canvas& picture, Vec2 center, const Color& contour, int contourWidth) {
    const Vec2 corner = center - picture.Center();
    const auto layer = [&](int shiftX, int shiftY, const auto& put) {
        const int left = RoundToInt(corner.x) + shiftX, bottom = RoundToInt(corner.y) + shiftY;
        for (int y = std::max(-bottom, 0), top = std::min(picture._height, _height - bottom); y < top; ++y) {
            const Color* row = &picture._pixels[static_cast<size_t>(y) * picture._width];
            for (int x = std::max(-left, 0), right = std::min(picture._width, _width - left); x < right; ++x)
                if (row[x].a > 0) put(static_cast<size_t>(y + bottom) * _width + x + left, row[x]);
        }
    };
    for (const auto& [dx, dy] : std::span(Around).last(4))
        layer(dx * contourWidth, dy * contourWidth,
              [&](size_t at, const Color& color) { Blend(at, contour, color.a); });
    layer(0, 0, [&](size_t at, const Color& color) { Cover(at, color); });
}

Canvas Canvas::Resized(float factor) const {
    Canvas resized(RoundToInt(static_cast<float>(_width) * factor), RoundToInt(static_cast<float>(_height) * factor));
    const float reach = std::max(0.7f / factor, 1.0f);  // source pixels within it are mixed
    struct Taps {
        int first;
        std::vector<float> shares;
    };
    const auto tapsAlong = [&](int count, int limit) {
        std::vector<Taps> all;
        for (int i = 0; i < count; ++i) {
            const float middle =
                Clamp((static_cast<float>(i) + 0.5f) / factor - 0.5f, 0, static_cast<float>(limit - 1));
            Taps& taps = all.emplace_back(Taps{std::max(CeilToInt(middle - reach), 0), {}});
            float sum = 0;
            for (int at = taps.first; at < limit && static_cast<float>(at) < middle + reach; ++at)
                sum += taps.shares.emplace_back(reach - std::abs(static_cast<float>(at) - middle));
            for (float& share : taps.shares) share /= sum;
        }
        return all;
    };
    const std::vector<Taps> columns = tapsAlong(resized._width, _width), rows = tapsAlong(resized._height, _height);
    for (int y = 0; y < resized._height; ++y)
        for (int fromY = rows[y].first; const float up : rows[y].shares) {
            const Color* row = &_pixels[static_cast<size_t>(fromY++) * _width];
            for (int x = 0; x < resized._width; ++x)
                for (int fromX = columns[x].first; const float across : columns[x].shares)
                    resized.Accumulate(x, y, row[fromX++], up * across);
        }
    return resized;
}

void Canvas::KeepWithin(Vec2 center, float radius) {
    for (int y = 0; y < _height; ++y)
        for (int x = 0; x < _width; ++x) {
            Color& color = _pixels[static_cast<size_t>(y) * _width + x];
            const Vec2 p(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
            if (color.a > 0) color = color * Clamp01(0.5f - Form::Circle(p, center, radius));
        }
}

void Canvas::MakeGrey() {
    for (Color& color : _pixels) {
        const float light = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
        color = {light * 0.72f, light * 0.75f, light * 0.82f, color.a};
    }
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
            const PageTexture::Patch& patch = *static_cast<const PageTexture&>(*glyph.page).PatchAt(fromX, fromY);
            for (int y = 0; y < static_cast<int>(glyph.height); ++y)
                for (int x = 0; x < static_cast<int>(glyph.width); ++x) {
                    const int toX = static_cast<int>(pen + glyph.left) + x,
                              toY = static_cast<int>(base + glyph.bottom) + y;
                    if (toX >= 0 && toY >= 0 && toX < _width && toY < _height)
                        Blend(static_cast<size_t>(toY) * _width + toX, color, patch.ColorAt(fromX + x, fromY + y).a);
                }
        }
        pen += font.Advance(letter, size);
    }
}

std::vector<Texture::Pixel> Canvas::Pixels() const {
    std::vector<Texture::Pixel> pixels(_pixels.size());
    for (size_t i = 0; i < pixels.size(); ++i)
        if (const Color& color = _pixels[i]; color.a > 0)
            pixels[i] = (color * (1 / color.a)).WithAlpha(color.a).Bytes();
    SpreadEdges(pixels, _width, _height);
    return pixels;
}

}  // namespace engine

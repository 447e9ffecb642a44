#pragma once

#include "base/namespaces.h"
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace base {

/// Red, green, blue and alpha, each 0 to 1. The default is white, which leaves a tinted picture unchanged.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    static constexpr Color FromBytes(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a = 255) {
        return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f};
    }
    /// 0xRRGGBBAA
    static constexpr Color FromPacked(std::uint32_t rgba) {
        return FromBytes(rgba >> 24 & 255, rgba >> 16 & 255, rgba >> 8 & 255, rgba & 255);
    }

    /// Red, green, blue and alpha as bytes; values outside 0 to 1 are clamped.
    std::array<std::uint8_t, 4> Bytes() const;
    /// 0xRRGGBBAA
    std::uint32_t Packed() const;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    /// "B2B2B2FF"
    std::string ToHtml() const;
    /// "B2B2B2", as the markup of labels wants it.
    std::string ToHtmlRgb() const;
    /// Takes "#RGB", "#RGBA", "#RRGGBB" and "#RRGGBBAA". On failure the colour is set to white.
    static bool TryParseHtml(std::string_view text, Color& color);

    static const Color White, Black, Clear, Grey, Red, Green, Blue, Yellow;
};

constexpr Color operator*(const Color& a, const Color& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
constexpr Color operator*(const Color& c, float f) { return {c.r * f, c.g * f, c.b * f, c.a * f}; }
constexpr Color operator+(const Color& a, const Color& b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
/// Colours that are closer than 0.00001 count as equal.
constexpr bool operator==(const Color& a, const Color& b) {
    const float r = a.r - b.r, g = a.g - b.g, blue = a.b - b.b, alpha = a.a - b.a;
    return r * r + g * g + blue * blue + alpha * alpha < 1e-10f;
}

/// t is clamped to 0 to 1.
Color Lerp(const Color& a, const Color& b, float t);

inline constexpr Color Color::White{1, 1, 1}, Color::Black{0, 0, 0}, Color::Clear{0, 0, 0, 0},
    Color::Grey{0.5f, 0.5f, 0.5f}, Color::Red{1, 0, 0}, Color::Green{0, 1, 0}, Color::Blue{0, 0, 1},
    Color::Yellow{1, 1, 0};

}  // namespace base

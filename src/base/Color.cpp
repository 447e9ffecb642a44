/*
 * Converts colours between floats, bytes, packed integers and hexadecimal text, and blends them.
 * Bytes does the clamping and rounding for the packed and text forms, so these agree on each
 * channel.
 */
#include "base/Color.h"

#include <bit>
#include <cctype>

#include "base/numbers.h"

namespace base {

std::array<std::uint8_t, 4> Color::Bytes() const {
    // This runs for every pixel of a made-up picture, so it converts all four channels at once.
    using Floats = float __attribute__((ext_vector_type(4)));
    using Doubles = double __attribute__((ext_vector_type(4)));
    using Ints = std::int32_t __attribute__((ext_vector_type(4)));
    constexpr double Whole = 0x1p52;  // doubles of this size have no fraction, so adding it rounds, half to even
    Floats parts{r, g, b, a};
    // A comparison with NaN is false, so NaN becomes 0 here.
    parts = parts > 0 ? parts : 0;
    parts = parts < 1 ? parts : 1;
    // Doubles hold the product exactly: 0.3f gives slightly more than 76.5 and becomes 77, where a
    // float product would round to 76.5 and then to 76. The order of adding and subtracting must
    // be kept, or the two cancel out.
    const Ints bytes = __builtin_convertvector(__builtin_convertvector(parts, Doubles) * 255 + Whole - Whole, Ints);
    using Parts = std::uint8_t __attribute__((ext_vector_type(4)));
    return std::bit_cast<std::array<std::uint8_t, 4>>(__builtin_convertvector(bytes, Parts));
}

std::uint32_t Color::Packed() const {
    std::uint32_t packed = 0;
    // Red ends up in the highest byte: opaque red is 0xFF0000FF.
    for (const auto byte : Bytes()) packed = packed << 8 | byte;
    return packed;
}

std::string Color::ToHtml() const {
    std::string text;
    for (const auto byte : Bytes()) {
        text += "0123456789ABCDEF"[byte >> 4];
        text += "0123456789ABCDEF"[byte & 15];
    }
    return text;
}

std::string Color::ToHtmlRgb() const { return ToHtml().substr(0, 6); }

bool Color::TryParseHtml(std::string_view text, Color& color) {
    // Set first, so that each failing return leaves white.
    color = White;
    if (!text.starts_with('#')) return false;
    text.remove_prefix(1);
    const bool isShort = text.size() == 3 || text.size() == 4;
    if (!isShort && text.size() != 6 && text.size() != 8) return false;

    std::uint32_t packed = 0;
    for (const char digit : text) {
        if (!std::isxdigit(static_cast<unsigned char>(digit))) return false;
        // `| 32` turns a capital letter into a small one, so 'B' and 'b' both give 11.
        const std::uint32_t value = digit <= '9' ? digit - '0' : (digit | 32) - 'a' + 10;
        // Times 17 doubles a short digit: 0xB becomes 0xBB.
        packed = isShort ? packed << 8 | value * 17 : packed << 4 | value;
    }
    // Without alpha digits the colour is opaque.
    if (text.size() == 3 || text.size() == 6) packed = packed << 8 | 255;
    color = FromPacked(packed);
    return true;
}

Color Lerp(const Color& a, const Color& b, float t) {
    t = Clamp01(t);
    return a + (b + a * -1) * t;
}

}  // namespace base

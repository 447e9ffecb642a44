#include "engine/drawing/text/TextLayout.h"
#include "base/text.h"
#include "engine/drawing/madeup/emoji.h"

namespace engine {
namespace {

bool IsBlank(char32_t character) { return character == ' ' || character == '\t' || character == 0x3000; }

/// Whether lines may break before the letter: Chinese and Japanese have no blanks between words.
bool IsWordOfItsOwn(char32_t character) {
    return (character > 0x3040 && character < 0x3100) || (character >= 0x3400 && character < 0xA000);
}

/// Reads "RRGGBB" or "RRGGBBAA".
bool ReadColor(std::string_view text, Color& color) {
    if ((text.size() != 6 && text.size() != 8) || text.find_first_not_of("0123456789abcdefABCDEF") != text.npos)
        return false;
    return Color::TryParseHtml("#" + std::string(text), color);
}

}  // namespace

void TextLayout::Set(std::string_view text, const TextStyle& style, float width, float height, bool shrinks) {
    _style = style;
    if (!_style.font) _style.font = &Font::Text();
    _style.pixels = std::max(_style.pixels, 0.01f);
    Read(text);
    constexpr float LargestSize = 2000;  // a float far above it can't be reduced in steps of 1
    SetSize(std::min(style.size, LargestSize));
    Break(width);
    const auto fits = [&] {
        return (width <= 0 || _width <= width + 0.5f) && (height <= 0 || Height() <= height + 0.5f);
    };
    while (shrinks && !fits() && _size > style.minSize) {
        // The first step gets close to the size that fits; small steps follow.
        const float tooMuch = std::max(width > 0 ? _width / width : 1, height > 0 ? std::sqrt(Height() / height) : 1);
        SetSize(std::max(style.minSize, std::min(_size - 1, _size / std::max(tooMuch * 0.97f, 1.0f))));
        Break(width);
    }
}

/// Splits the text into letters with their colour and weight, and removes the markup.
void TextLayout::Read(std::string_view text) {
    _letters.clear();
    _end = text.size();
    std::vector<Color> colors;
    int bold = 0;
    for (size_t at = 0; at < text.size();) {
        const size_t place = at;
        if (_style.hasMarkup && text[at] == '[') {
            const size_t close = text.find(']', at);
            const std::string_view mark = close == text.npos ? "" : text.substr(at + 1, close - at - 1);
            Color color;
            bool isMark = true;
            if (text.substr(at).starts_with("[["))
                at += 1, isMark = false;
            else if (mark == "-")
                colors.empty() ? void() : colors.pop_back();
            else if (mark == "b")
                ++bold;
            else if (mark == "/b")
                bold = std::max(bold - 1, 0);
            else if (ReadColor(mark, color))
                colors.push_back(color);
            else
                isMark = false;
            if (isMark) {
                at = close + 1;
                continue;
            }
        }
        const char32_t character = NextCharacter(text, at);
        if (character != '\r' && !IsEmojiModifier(character))
            _letters.push_back({character, static_cast<uint32_t>(place), colors.empty() ? Color() : colors.back(),
                                bold > 0, !colors.empty()});
    }
}

std::string TextLayout::Letters() const {
    std::string text;
    for (const Letter& letter : _letters) AppendCharacter(text, letter.character);
    return text;
}

void TextLayout::SetSize(float size) {
    _size = size;
    const float pixels = std::clamp(size * _style.pixels, 4.0f, 200.0f);
    // Small letters are drawn in their exact size. Large ones may be scaled a little, to save memory.
    _pixelSize = pixels <= 40 ? static_cast<int>(std::lround(pixels)) : static_cast<int>(std::lround(pixels / 4)) * 4;
    _scale = size / static_cast<float>(_pixelSize);
    _lineHeight = _style.font->LineHeight(_pixelSize) * _scale;
}

const Font& TextLayout::FontOf(const Letter& letter) const {
    return letter.isBold ? _style.font->Bold() : *_style.font;
}

float TextLayout::AdvanceOf(size_t letter, size_t lineStart) const {
    const Letter& one = _letters[letter];
    const Font& font = FontOf(one);
    float advance = font.Advance(one.character == '\t' ? ' ' : one.character, _pixelSize);
    if (letter > lineStart) advance += font.Kerning(_letters[letter - 1].character, one.character, _pixelSize);
    return advance * _scale;
}

/// Addresses break between their parts, other words where the line is full.
size_t TextLayout::BreakOfWord(size_t first, size_t full) const {
    for (size_t at = full; at > first; --at)
        if (std::u32string_view(U"/.-_?&=").find(_letters[at - 1].character) != std::u32string_view::npos) return at;
    return full;
}

void TextLayout::Break(float width) {
    _lines.clear();
    _width = 0;
    if (_letters.empty()) return;
    const float limit = width > 0 ? width + 0.01f : std::numeric_limits<float>::infinity();
    size_t first = 0;
    float pen = 0;
    size_t breakAt = 0;  // where the next word begins; equal to `first` if the line has only one
    float widthAtBreak = 0;
    const auto end = [&](size_t at, float lineWidth) {
        _lines.push_back({first, at, lineWidth});
        _width = std::max(_width, lineWidth);
        first = breakAt = at;
        pen = 0;
    };
    for (size_t i = 0; i < _letters.size(); ++i) {
        const char32_t character = _letters[i].character;
        if (character == '\n') {
            end(i, pen);
            first = breakAt = i + 1;
            continue;
        }
        if (breakAt != i && IsWordOfItsOwn(character)) {
            breakAt = i;
            widthAtBreak = pen;
        }
        const float advance = AdvanceOf(i, first);
        if (pen + advance > limit && i > first && !IsBlank(character)) {
            size_t at = breakAt;
            if (at == first) {
                at = BreakOfWord(first, i);
                widthAtBreak = 0;
                for (size_t letter = first; letter < at; ++letter) widthAtBreak += AdvanceOf(letter, first);
            }
            end(at, widthAtBreak);
            for (size_t letter = at; letter <= i; ++letter) pen += AdvanceOf(letter, first);
        } else {
            if (IsBlank(character) && (i == first || !IsBlank(_letters[i - 1].character)))
                widthAtBreak = pen;  // blanks at the end of a line don't count
            pen += advance;
        }
        if (IsBlank(character)) breakAt = i + 1;
    }
    end(_letters.size(), pen);
}

float TextLayout::StartOf(const Line& line, float boxWidth) const {
    const float rest = boxWidth - line.width;
    const float start = _style.alignment == TextAlignment::Right    ? rest
                        : _style.alignment == TextAlignment::Center ? rest / 2
                                                                    : 0;
    return std::round(start * _style.pixels) / _style.pixels;
}

void TextLayout::AddTo(UIGeometry& geometry, Vec2 corner, float boxWidth) const {
    corner = {std::round(corner.x * _style.pixels) / _style.pixels,
              std::round(corner.y * _style.pixels) / _style.pixels};
    if (_style.hasShadow) {
        const float offset = std::max(1.0f, std::round(_size * _style.pixels / 16)) / _style.pixels;
        const Color shadow = _style.shadow.WithAlpha(_style.shadow.a * _style.color.a);
        AddLetters(geometry, corner + Vec2(offset * 0.5f, -offset), boxWidth, &shadow);
    }
    AddLetters(geometry, corner, boxWidth, nullptr);
}

void TextLayout::AddLetters(UIGeometry& geometry, Vec2 corner, float boxWidth, const Color* all) const {
    const float ascent = std::round(_style.font->Ascent(_pixelSize)) * _scale;
    for (size_t number = 0; number < _lines.size(); ++number) {
        const Line& line = _lines[number];
        float pen = corner.x + StartOf(line, boxWidth);
        const float top = std::round(static_cast<float>(number) * _lineHeight * _style.pixels) / _style.pixels;
        const float base = corner.y - top - ascent;
        for (size_t i = line.first; i < line.end; ++i) {
            const Letter& letter = _letters[i];
            const Font& font = FontOf(letter);
            if (i > line.first) pen += font.Kerning(_letters[i - 1].character, letter.character, _pixelSize) * _scale;
            const Glyph& glyph = font.GlyphOf(letter.character, _pixelSize);
            if (glyph.width > 0) {
                const float left = pen + glyph.left * _scale, bottom = base + glyph.bottom * _scale;
                Color color = all ? *all : letter.isColored ? letter.color : _style.color;
                if (!all && letter.isColored) color.a *= _style.color.a;
                if (!all && IsEmoji(letter.character)) color = Color::White.WithAlpha(color.a);
                geometry.Use(glyph.page);
                geometry.Quad({left, bottom, left + glyph.width * _scale, bottom + glyph.height * _scale},
                              {glyph.u0, glyph.v0, glyph.u1, glyph.v1}, color);
            }
            pen += font.Advance(letter.character == '\t' ? ' ' : letter.character, _pixelSize) * _scale;
        }
    }
}

size_t TextLayout::PlaceOf(size_t letter) const { return letter < _letters.size() ? _letters[letter].place : _end; }

size_t TextLayout::PlaceAt(Vec2 point) const {
    if (_lines.empty() || _lineHeight <= 0) return 0;
    const auto number =
        std::clamp<ptrdiff_t>(static_cast<ptrdiff_t>(std::floor(-point.y / _lineHeight)), 0, Lines() - 1);
    const Line& line = _lines[static_cast<size_t>(number)];
    float pen = 0;
    for (size_t i = line.first; i < line.end; ++i) {
        const float advance = AdvanceOf(i, line.first);
        if (point.x < pen + advance / 2) return _letters[i].place;
        pen += advance;
    }
    return PlaceOf(line.end);
}

Vec2 TextLayout::PointAt(size_t place) const {
    for (size_t number = 0; number < _lines.size(); ++number) {
        const Line& line = _lines[number];
        const bool isLast = number + 1 == _lines.size();
        if (!isLast && PlaceOf(_lines[number + 1].first) <= place) continue;
        float pen = 0;
        for (size_t i = line.first; i < line.end && _letters[i].place < place; ++i) pen += AdvanceOf(i, line.first);
        return {pen, -static_cast<float>(number + 1) * _lineHeight};
    }
    return {0, -_lineHeight};
}

}  // namespace engine

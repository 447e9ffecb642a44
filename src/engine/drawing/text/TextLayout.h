#pragma once
#include "base/Color.h"
#include "base/enums.h"
#include "engine/drawing/UIGeometry.h"
#include "engine/drawing/text/Font.h"

namespace engine {

enum class TextAlignment { Automatic, Left, Center, Right };
ENUM_NAMES(TextAlignment, Automatic, Left, Center, Right)

struct TextStyle {
    const Font* font = nullptr;  // null for Font::Text()
    float size = 20;             // height of the letters, in the caller's units
    float minSize = 6;           // text that is shrunk to fit gets no smaller than this
    TextAlignment alignment = TextAlignment::Left;
    Color color;
    bool hasMarkup = true;  // [RRGGBB]…[-], [b]…[/b]; "[[" is a plain bracket
    bool hasShadow = false;
    Color shadow = {0, 0, 0, 0.6f};
    float pixels = 1;  // screen pixels per unit; letters are drawn for this size, to stay sharp
};

/// Text divided into lines, with the position of each letter. Needs no display. Lines break at blanks and at line ends;
/// a word longer than a line breaks after a sign such as "/", or else anywhere.
class TextLayout {
public:
    /// A width or height of 0 means no limit. With `shrinks` the size is reduced until the text fits.
    void Set(std::string_view text, const TextStyle& style, float width = 0, float height = 0, bool shrinks = false);

    /// The size of the text itself, not of its box.
    float Width() const { return _width; }
    float Height() const { return static_cast<float>(_lines.size()) * _lineHeight; }
    float LineHeight() const { return _lineHeight; }
    float Size() const { return _size; }  // the size after shrinking
    /// The text without its markup.
    std::string Letters() const;
    int Lines() const { return static_cast<int>(_lines.size()); }

    /// Draws the text. `corner` is the top left corner of its box; lines are aligned within `boxWidth`.
    void AddTo(UIGeometry& geometry, Vec2 corner, float boxWidth) const;

    // For the cursor of an input field. Places are byte offsets in the text; points count from the top left corner,
    // with y growing upwards.

    size_t PlaceAt(Vec2 point) const;
    /// Returns the bottom left corner of the letter's cell.
    Vec2 PointAt(size_t place) const;

private:
    struct Letter {
        char32_t character;
        uint32_t place;  // byte offset in the text
        Color color;
        bool isBold;
        bool isColored;  // otherwise the style's colour is used
    };
    struct Line {
        size_t first;
        size_t end;
        float width;
    };
    void Read(std::string_view text);
    /// Returns the byte offset of a letter. One past the last letter gives the end of the text.
    size_t PlaceOf(size_t letter) const;
    void SetSize(float size);
    void Break(float width);
    size_t BreakOfWord(size_t first, size_t full) const;
    const Font& FontOf(const Letter& letter) const;
    /// Includes the kerning with the letter before it.
    float AdvanceOf(size_t letter, size_t lineStart) const;
    void AddLetters(UIGeometry& geometry, Vec2 corner, float boxWidth, const Color* all) const;
    float StartOf(const Line& line, float boxWidth) const;

    TextStyle _style;
    std::vector<Letter> _letters;
    std::vector<Line> _lines;
    size_t _end = 0;  // length of the text in bytes
    float _size = 0;
    int _pixelSize = 1;  // size in which the letters are drawn, in pixels
    float _scale = 1;    // from these pixels to the caller's units
    float _lineHeight = 0;
    float _width = 0;
};

}  // namespace engine

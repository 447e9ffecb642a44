#pragma once
#include "base/Color.h"
#include "base/enums.h"
#include "engine/drawing/UIGeometry.h"
#include "engine/drawing/text/Font.h"

namespace engine {

enum class TextAlignment { Automatic, Left, Center, Right };
ENUM_NAMES(TextAlignment, Automatic, Left, Center, Right)

struct TextStyle {
    const Font* font = nullptr;  // null: Font::Text()
    float size = 20;             // height of the letters, in units of the caller
    float minSize = 6;           // shrinks no further
    TextAlignment alignment = TextAlignment::Left;
    Color color;
    bool hasMarkup = true;  // [RRGGBB]…[-], [b]…[/b]; "[[" is one bracket
    bool hasShadow = false;
    Color shadow = {0, 0, 0, 0.6f};
    float pixels = 1;  // of the screen for each unit, so that letters are sharp
};

/// Text broken into lines and set, measured without any display. Lines break at blanks and at line ends; a word longer
/// than the line breaks anywhere.
class TextLayout {
public:
    /// Widths and heights of 0 are without limit. With `shrinks` the size falls until all fits.
    void Set(std::string_view text, const TextStyle& style, float width = 0, float height = 0, bool shrinks = false);

    /// What the text takes up.
    float Width() const { return _width; }
    float Height() const { return static_cast<float>(_lines.size()) * _lineHeight; }
    float LineHeight() const { return _lineHeight; }
    float Size() const { return _size; }  // after shrinking
    /// The text without its markup.
    std::string Letters() const;
    int Lines() const { return static_cast<int>(_lines.size()); }

    /// Draws it with the top left corner of the box at `corner`; lines are aligned within `boxWidth`.
    void AddTo(UIGeometry& geometry, Vec2 corner, float boxWidth) const;

    // For the cursor of an input: places in bytes of the text, points from the top left corner, y upwards.

    size_t PlaceAt(Vec2 point) const;
    /// Of the base of a letter's cell.
    Vec2 PointAt(size_t place) const;

private:
    struct Letter {
        char32_t character;
        uint32_t place;  // in the text
        Color color;
        bool isBold;
        bool isColored;  // else the style's colour
    };
    struct Line {
        size_t first;
        size_t end;
        float width;
    };
    void Read(std::string_view text);
    /// In the text; of the one after the last as well.
    size_t PlaceOf(size_t letter) const;
    void SetSize(float size);
    void Break(float width);
    const Font& FontOf(const Letter& letter) const;
    /// With the kerning to the letter before it.
    float AdvanceOf(size_t letter, size_t lineStart) const;
    void AddLetters(UIGeometry& geometry, Vec2 corner, float boxWidth, const Color* all) const;
    float StartOf(const Line& line, float boxWidth) const;

    TextStyle _style;
    std::vector<Letter> _letters;
    std::vector<Line> _lines;
    size_t _end = 0;  // of the text
    float _size = 0;
    int _pixelSize = 1;  // of the letters as they were drawn
    float _scale = 1;    // from these pixels to units
    float _lineHeight = 0;
    float _width = 0;
};

}  // namespace engine

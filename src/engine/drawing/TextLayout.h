#pragma once
#include "base/Color.h"
#include "base/enums.h"
#include "engine/drawing/Font.h"
#include "engine/drawing/UIGeometry.h"

namespace engine {

enum class TextAlignment { Automatic, Left, Center, Right };
ENUM_NAMES(TextAlignment, Automatic, Left, Center, Right)

struct TextStyle {
    const Font* font = nullptr; // null: Font::Text()
    float size = 20;            // height of the letters, in units of the caller
    float minSize = 6;          // shrinks no further
    TextAlignment alignment = TextAlignment::Left;
    Color color;
    bool hasMarkup = true; // [RRGGBB]…[-], [b]…[/b]
    bool hasShadow = false;
    Color shadow = {0, 0, 0, 0.6f};
    float pixels = 1; // of the screen for each unit, so that letters are sharp
};

/// Text broken into lines and set, measured without any display. Lines break at blanks and at line ends; a word longer
/// than the line breaks anywhere.
class TextLayout {
public:
    /// Widths and heights of 0 are without limit. With `shrinks` the size falls until all fits.
    void Set(std::string_view text, const TextStyle& style, float width = 0, float height = 0, bool shrinks = false);

    /// What the text takes up.
    float Width() const { return _width; }
    float Height() const { return _height; }
    float Size() const { return _size; } // after shrinking
    int Lines() const { return static_cast<int>(_lines.size()); }

    /// Draws it with the top left corner of the box at `corner`; lines are aligned within `boxWidth`.
    void AddTo(UIGeometry& geometry, Vec2 corner, float boxWidth) const;

    /// The place between letters that is nearest to a point from the top left corner, and the other way round; for the
    /// cursor of an input. In bytes of the text.
    size_t PlaceAt(Vec2 point) const;
    Vec2 PointAt(size_t place) const;

private:
    struct Letter {
        char32_t character;
        uint32_t place; // in the text
        Color color;
        bool isBold;
    };
    struct Line {
        size_t first;
        size_t end;
        float width;
    };
    void Read(std::string_view text);
    void Break(float width);
    float AdvanceOf(const Letter& letter) const;

    TextStyle _style;
    std::vector<Letter> _letters;
    std::vector<Line> _lines;
    size_t _end = 0; // of the text
    float _size = 0;
    float _width = 0;
    float _height = 0;
};

} // namespace engine

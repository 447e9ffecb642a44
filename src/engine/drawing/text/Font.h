#pragma once
#include "base/Ptr.h"
#include "engine/scene/Object.h"
#include <memory>
#include <unordered_map>

namespace engine {

class Texture;

/// The picture of a character on its page. Positions are in pixels from the pen on the base line; y grows upwards.
struct Glyph {
    float left = 0;
    float bottom = 0;
    float width = 0;  // 0 if there is nothing to draw
    float height = 0;
    Texture* page = nullptr;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
};

/// A typeface with its bold version. Measuring text needs no display. A letter is drawn onto a common page when it is
/// first shown.
class Font final : public Asset {
public:
    /// The typefaces of the game, for text and for headings.
    static Font& Text();
    static Font& Heading();

    /// Takes the content of a TTF or OTF file. If it can't be read, the error is reported once and all letters are
    /// blank.
    explicit Font(std::string bytes, Ptr<Font> bold = nullptr);
    ~Font() override;

    /// Returns the bold version, or this font if there is none.
    const Font& Bold() const { return _bold ? *_bold : *this; }

    // Sizes are whole pixels. For other sizes the caller scales the result.

    /// The distance from the top of a line to its base line.
    float Ascent(int size) const;
    float LineHeight(int size) const;
    float Advance(char32_t character, int size) const;
    /// Returns the change of the distance between these two letters, usually 0 or negative.
    float Kerning(char32_t left, char32_t right, int size) const;
    /// Returns the letter, drawn onto its page. Letters that no typeface has are shown as a box.
    const Glyph& GlyphOf(char32_t character, int size) const;

private:
    struct Face;
    Face& FaceOf(int size) const;
    /// Returns the typeface that draws this letter, and its size there. It is another one where this one lacks the
    /// letter.
    std::pair<const Font&, int> SourceOf(char32_t character, int size) const;

    std::string _bytes;
    Ptr<Font> _bold;
    mutable std::unordered_map<int, std::unique_ptr<Face>> _faces;  // by size
};

}  // namespace engine

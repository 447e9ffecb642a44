#pragma once
#include "base/Ptr.h"
#include "engine/scene/Object.h"
#include <memory>
#include <unordered_map>

namespace engine {

class Texture;

/// A letter as it stands on its page, measured in pixels from the pen on the base line; y grows upwards.
struct Glyph {
    float left = 0;
    float bottom = 0;
    float width = 0;  // 0: nothing to draw
    float height = 0;
    Texture* page = nullptr;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
};

/// A typeface with its bold companion. Measuring needs no display; letters are drawn onto the common pages when they
/// are first shown.
class Font final : public Asset {
public:
    /// The game's own typeface, for text and for headings.
    static Font& Text();
    static Font& Heading();

    /// A file's content: ttf, otf. One that can't be read is reported once, and its letters are blank.
    explicit Font(std::string bytes, Ptr<Font> bold = nullptr);
    ~Font() override;

    /// Itself where there is no bolder one.
    const Font& Bold() const { return _bold ? *_bold : *this; }

    // Sizes are whole pixels; what is drawn at another size is scaled.

    /// From the top of a line to the base of its letters.
    float Ascent(int size) const;
    float LineHeight(int size) const;
    float Advance(char32_t character, int size) const;
    /// What the pen moves more, or less, between these two.
    float Kerning(char32_t left, char32_t right, int size) const;
    /// The letter ready to be drawn. One that the typeface lacks shows as a box.
    const Glyph& GlyphOf(char32_t character, int size) const;

private:
    struct Face;
    Face& FaceOf(int size) const;

    std::string _bytes;
    Ptr<Font> _bold;
    mutable std::unordered_map<int, std::unique_ptr<Face>> _faces;  // by size
};

}  // namespace engine

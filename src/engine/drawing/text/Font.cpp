#include "engine/drawing/text/Font.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/madeup/emoji.h"
#include "engine/storage/files.h"
#include <SDL2/SDL_ttf.h>

namespace engine {
namespace {

constexpr int SmallestSize = 4;
constexpr int LargestSize = 200;
constexpr float EmojiWidth = 1.25f;  // relative to the font size

Ptr<Font> ReadFont(const char* file, Ptr<Font> bold = nullptr) {
    auto bytes = ReadFile(std::string("/usr/share/fonts/truetype/") + file);
    if (!bytes) return nullptr;
    auto font = Make<Font>(std::move(*bytes), std::move(bold));
    font->SetName(file);
    return font;
}

/// The typefaces of the game. For each, the first file that exists on this machine is used.
struct Fonts {
    Ptr<Font> text;
    Ptr<Font> heading;

    Fonts() {
        const Ptr<Font> black =
            Open({"lato/Lato-Black.ttf", "open-sans/OpenSans-ExtraBold.ttf", "dejavu/DejaVuSans-Bold.ttf"});
        text = Open({"lato/Lato-Bold.ttf", "open-sans/OpenSans-Semibold.ttf", "dejavu/DejaVuSans.ttf"}, black);
        heading = Open({"vollkorn/Vollkorn-Bold.ttf", "dejavu/DejaVuSerif-Bold.ttf", "lato/Lato-Black.ttf"});
    }

    static Ptr<Font> Open(std::initializer_list<const char*> files, Ptr<Font> bold = nullptr) {
        for (const char* file : files)
            if (auto font = ReadFont(file, bold)) return font;
        Log::Write(LogType::Error, nullptr, "No typeface was found (package fonts-lato): texts are blank");
        return Make<Font>("");
    }
};

/// The Chinese, Japanese and Korean letters, which players may write. Only read when one is met.
struct AsianFont {
    Ptr<Font> font = ReadFont("wqy/wqy-microhei.ttc");  // null if the package fonts-wqy-microhei is missing
};

/// Copies the glyph's picture to a page. `pixels` has the bottom row first.
void SetPicture(Glyph& glyph, int width, int height, std::span<const Texture::Pixel> pixels) {
    const Pages::Place place = Pages::Current().Add(width, height, pixels);
    glyph.width = static_cast<float>(width);
    glyph.height = static_cast<float>(height);
    glyph.page = place.page;
    const float unit = 1.0f / static_cast<float>(place.page->Width());
    glyph.u0 = static_cast<float>(place.x) * unit;
    glyph.v0 = static_cast<float>(place.y) * unit;
    glyph.u1 = static_cast<float>(place.x + width) * unit;
    glyph.v1 = static_cast<float>(place.y + height) * unit;
}

Glyph EmojiGlyph(char32_t character, float width) {
    std::string text;
    AppendCharacter(text, character);
    const std::optional<Canvas> large = DrawEmoji(text);
    if (!large) return {};
    const Canvas picture = large->Resized(width / static_cast<float>(large->Width()));
    Glyph glyph{.bottom = -std::round(width * 0.18f)};  // aligned with the capitals
    SetPicture(glyph, picture.Width(), picture.Height(), picture.Pixels());
    return glyph;
}

}  // namespace

struct Font::Face {
    TTF_Font* font = nullptr;
    float ascent = 0;
    float lineHeight = 0;
    std::unordered_map<char32_t, float> advances;
    std::unordered_map<uint64_t, float> kernings;
    std::unordered_map<char32_t, Glyph> glyphs;

    ~Face() {
        if (font) TTF_CloseFont(font);
    }
};

Font& Font::Text() { return *Player::Current().Part<Fonts>().text; }

Font& Font::Heading() { return *Player::Current().Part<Fonts>().heading; }

Font::Font(std::string bytes, Ptr<Font> bold) : _bytes(std::move(bytes)), _bold(std::move(bold)) {
    if (!TTF_WasInit()) TTF_Init();  // never closed: it costs little, and fonts may outlive the player
}

Font::~Font() = default;

Font::Face& Font::FaceOf(int size) const {
    size = std::clamp(size, SmallestSize, LargestSize);
    std::unique_ptr<Face>& face = _faces[size];
    if (face) return *face;
    face = std::make_unique<Face>();
    face->ascent = static_cast<float>(size);
    face->lineHeight = static_cast<float>(size) * 1.2f;
    if (_bytes.empty()) return *face;
    face->font = TTF_OpenFontRW(SDL_RWFromConstMem(_bytes.data(), static_cast<int>(_bytes.size())), 1, size);
    if (!face->font) {
        const_cast<Font*>(this)->_bytes.clear();  // reported only once
        Log::Write(LogType::Error, this, "The typeface {0} can't be read: {1}", Name(), TTF_GetError());
        return *face;
    }
    TTF_SetFontHinting(face->font, TTF_HINTING_LIGHT);
    face->lineHeight = static_cast<float>(TTF_FontLineSkip(face->font));
    // Typefaces differ in the position of their base line. This ascent puts capitals in the middle of the line.
    int capital = 0;
    if (TTF_GlyphMetrics32(face->font, 'H', nullptr, nullptr, nullptr, &capital, nullptr) != 0) capital = size * 7 / 10;
    face->ascent = std::round((face->lineHeight + static_cast<float>(capital)) / 2);
    return *face;
}

std::pair<const Font&, int> Font::SourceOf(char32_t character, int size) const {
    const Fonts& fonts = Player::Current().Part<Fonts>();
    // The heading's own digits are as high as small letters, so that "10" looks like "io". Those of the text's bold
    // face are as high as the heading's capitals at this size.
    if (this == fonts.heading.Get() && character >= '0' && character <= '9')
        return {fonts.text->Bold(), RoundToInt(static_cast<float>(size) * 0.93f)};

    const auto lacks = [&](const Font& font) {
        TTF_Font* face = font.FaceOf(size).font;
        return face && !TTF_GlyphIsProvided32(face, character);
    };
    if (character <= ' ' || !lacks(*this)) return {*this, size};
    const Ptr<Font>& asian = Player::Current().Part<AsianFont>().font;
    return {asian && !lacks(*asian) ? *asian : *this, size};
}

float Font::Ascent(int size) const { return FaceOf(size).ascent; }

float Font::LineHeight(int size) const { return FaceOf(size).lineHeight; }

float Font::Advance(char32_t character, int size) const {
    Face& face = FaceOf(size);
    const auto known = face.advances.find(character);
    if (known != face.advances.end()) return known->second;
    int advance = 0;
    if (IsEmoji(character))
        advance = RoundToInt(static_cast<float>(size) * EmojiWidth);
    else if (const auto [source, itsSize] = SourceOf(character, size); &source != this)
        return face.advances[character] = source.Advance(character, itsSize);
    else if (!face.font || TTF_GlyphMetrics32(face.font, character, nullptr, nullptr, nullptr, nullptr, &advance) != 0)
        advance = size / 2;
    return face.advances[character] = static_cast<float>(advance);
}

float Font::Kerning(char32_t left, char32_t right, int size) const {
    Face& face = FaceOf(size);
    if (!face.font || left <= ' ' || right <= ' ') return 0;
    const auto [known, isNew] = face.kernings.try_emplace(static_cast<uint64_t>(left) << 32 | right, 0.0f);
    const auto isOwn = [&](char32_t character) { return &SourceOf(character, size).first == this; };
    if (isNew && isOwn(left) && isOwn(right))
        known->second = static_cast<float>(TTF_GetFontKerningSizeGlyphs32(face.font, left, right));
    return known->second;
}

const Glyph& Font::GlyphOf(char32_t character, int size) const {
    Face& face = FaceOf(size);
    const auto [known, isNew] = face.glyphs.try_emplace(character);
    Glyph& glyph = known->second;
    if (!isNew || !face.font || character <= ' ' || character == 0xA0) return glyph;
    if (IsEmoji(character)) return glyph = EmojiGlyph(character, Advance(character, size));
    if (const auto [source, itsSize] = SourceOf(character, size); &source != this)
        return glyph = source.GlyphOf(character, itsSize);
    int left = 0, top = 0;
    TTF_GlyphMetrics32(face.font, character, &left, nullptr, nullptr, &top, nullptr);
    SDL_Surface* drawn = TTF_RenderGlyph32_Blended(face.font, character, {255, 255, 255, 255});
    if (!drawn) return glyph;

    // Keeps only the rectangle that contains ink, with the bottom row first.
    const auto alphaAt = [&](int x, int y) {
        return static_cast<uint8_t>(
            reinterpret_cast<const uint32_t*>(static_cast<const char*>(drawn->pixels) + y * drawn->pitch)[x] >> 24);
    };
    int x0 = drawn->w, x1 = -1, y0 = drawn->h, y1 = -1;
    for (int y = 0; y < drawn->h; ++y)
        for (int x = 0; x < drawn->w; ++x)
            if (alphaAt(x, y)) x0 = std::min(x0, x), x1 = std::max(x1, x), y0 = std::min(y0, y), y1 = std::max(y1, y);
    if (x1 >= x0) {
        const int width = x1 - x0 + 1, height = y1 - y0 + 1;
        std::vector<Texture::Pixel> pixels;
        pixels.reserve(static_cast<size_t>(width) * height);
        for (int y = y1; y >= y0; --y)
            for (int x = x0; x <= x1; ++x) pixels.push_back({255, 255, 255, alphaAt(x, y)});
        SetPicture(glyph, width, height, pixels);
        const int ascent = TTF_FontAscent(face.font);
        const int baseLine = ascent + std::max(0, top - ascent);  // rows of the picture above the base line
        glyph.left = static_cast<float>(x0 - std::max(0, -left));
        glyph.bottom = static_cast<float>(baseLine - 1 - y1);
    }
    SDL_FreeSurface(drawn);
    return glyph;
}

}  // namespace engine

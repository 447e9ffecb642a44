/*
 * Draws single emoji from a colour font and tells which characters count as emoji. The font is a
 * part of the player that both questions share; without it DrawEmoji returns nothing and IsEmoji
 * is false, so callers need no check of their own.
 */
#include "engine/drawing/madeup/emoji.h"
#include "base/text.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include <SDL2/SDL_ttf.h>
#include <bit>

namespace engine {
namespace {

struct EmojiFont {
    static constexpr int Size = 109;  // the only size that this font has

    EmojiFont() {
        if (!TTF_WasInit()) TTF_Init();
        font.reset(TTF_OpenFont("/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf", Size));
        if (!font)
            Log::Write(LogType::Error, nullptr,
                       "No emoji were found (package fonts-noto-color-emoji): icons are blank");
    }

    std::unique_ptr<TTF_Font, void (*)(TTF_Font*)> font{nullptr, TTF_CloseFont};
};

}  // namespace

std::optional<Canvas> DrawEmoji(std::string_view text) {
    TTF_Font* font = Player::Current().Part<EmojiFont>().font.get();
    size_t position = 0;
    const char32_t character = text.empty() ? 0 : NextCharacter(text, position);
    // Characters below 0x80 are refused even if the font has them, as emoji fonts often do for
    // digits.
    if (!font || character < 0x80 || !TTF_GlyphIsProvided32(font, character)) return std::nullopt;
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> drawn(
        TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}), SDL_FreeSurface);
    if (!drawn) return std::nullopt;

    Canvas canvas(drawn->w, drawn->h);
    for (int y = 0; y < drawn->h; ++y) {
        // Steps by the pitch, because a row of the surface may be longer than its pixels.
        const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(drawn->pixels) + y * drawn->pitch);
        for (int x = 0; x < drawn->w; ++x)  // ARGB with premultiplied alpha
            if (row[x] >> 24) canvas.Accumulate(x, drawn->h - 1 - y, Color::FromPacked(std::rotl(row[x], 8)), 1);
    }
    return canvas;
}

bool IsEmoji(char32_t character) {
    // Answers for ordinary letters, © and ™ without asking for the font.
    if (character < 0x2300) return false;
    TTF_Font* font = Player::Current().Part<EmojiFont>().font.get();
    return font && TTF_GlyphIsProvided32(font, character);
}

bool IsEmojiModifier(char32_t character) {
    return character == 0x200D || character == 0xFE0E || character == 0xFE0F ||
           (character >= 0x1F3FB && character <= 0x1F3FF);
}

}  // namespace engine

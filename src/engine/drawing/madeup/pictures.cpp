#include "engine/drawing/madeup/pictures.h"
#include "base/text.h"
#include "engine/drawing/NameHash.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/drawing/madeup/symbols.h"
#include "engine/drawing/text/Font.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIAtlas.h"

namespace engine {
namespace {

using namespace Form;

constexpr float Density = 2;  // pixels for each unit of the UI, so that pictures stay sharp on fine screens

Color Lighter(const Color& color, float share) { return Lerp(color, Color::White, share).WithAlpha(color.a); }
Color Darker(const Color& color, float share) { return Lerp(color, Style::Night, share).WithAlpha(color.a); }

/// Stands the picture on a page.
UISpriteData Placed(const Canvas& canvas, int border = 0, float pixels = Density) {
    const Pages::Place place = Pages::Current().Add(canvas.Width(), canvas.Height(), canvas.Pixels());
    UISpriteData sprite;
    sprite.x = place.x;
    sprite.y = place.y;
    sprite.width = canvas.Width();
    sprite.height = canvas.Height();
    sprite.borderLeft = sprite.borderRight = sprite.borderTop = sprite.borderBottom = border;
    sprite.page = place.page;
    sprite.pixels = pixels;
    return sprite;
}

// Surfaces: they stretch between their borders

/// A rounded sheet with a dark outline, a light upper edge and a shadow below.
UISpriteData Sheet(const Color& color, int radius, float rim) {
    const float r = static_cast<float>(radius) * Density;
    const int border = static_cast<int>(r) + 10;
    Canvas canvas(border * 2 + 8, border * 2 + 8);
    const Vec2 c = canvas.Center();
    const auto box = [&](float inset, float lift = 0) {
        return [=](Vec2 p) { return Box(p, c + Vec2(0, 2 + lift), c - Vec2(4 + inset, 5 + inset), r - inset); };
    };
    const auto shadow = box(0, -2);
    canvas.Fill([&](Vec2 p) { return shadow(p) - 3.5f; },
                [&](Vec2 p) { return Color(0, 0, 0, 0.34f * Clamp01(0.5f - shadow(p) / 5)); });
    canvas.Fill(box(0), Darker(color, 0.72f));
    canvas.Fill(box(2.5f), Lerp(color, Style::Edge, rim));
    canvas.Fill(box(5.5f), [&](Vec2 p) {
        const float top = Clamp01((p.y - c.y) / c.y);
        return Lighter(color, 0.035f * top);
    });
    return Placed(canvas, border);
}

/// Thick, with a lower lip and a shine, so that it looks as if it could be pressed.
UISpriteData Button(const Color& color) {
    const float r = Style::SmallRadius * Density;
    const int border = static_cast<int>(r) + 10;
    Canvas canvas(border * 2 + 8, border * 2 + 12);
    const Vec2 c = canvas.Center();
    const auto box = [&](float inset, float bottom, float top) {
        return [=](Vec2 p) {
            return Box(p, c + Vec2(0, (bottom - top) / 2), c - Vec2(2 + inset, 2 + (bottom + top) / 2), r - inset);
        };
    };
    canvas.Fill(box(0, 0, 0), Darker(color, 0.78f));
    canvas.Fill(box(3, 3, 3), Darker(color, 0.38f));
    canvas.Fill(box(3, 10, 3), Lighter(color, 0.32f));
    const float height = static_cast<float>(canvas.Height());
    canvas.Fill(box(4.5f, 10, 6), [&](Vec2 p) {
        const float up = Clamp01(p.y / height);
        return up > 0.5f ? Lighter(color, 0.10f) : Lerp(color, Lighter(color, 0.10f), Clamp01((up - 0.38f) / 0.12f));
    });
    return Placed(canvas, border);
}

/// Let into the ground: darker above.
UISpriteData Well(const Color& color, int radius) {
    const float r = static_cast<float>(radius) * Density;
    const int border = static_cast<int>(r) + 6;
    Canvas canvas(border * 2 + 8, border * 2 + 8);
    const Vec2 c = canvas.Center();
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(1, 1), r); }, Lerp(color, Style::Edge, 0.35f));
    canvas.Fill([&](Vec2 p) { return Box(p, c + Vec2(0, 0.5f), c - Vec2(3, 3), r - 2); }, Darker(color, 0.55f));
    canvas.Fill([&](Vec2 p) { return Box(p, c - Vec2(0, 1.5f), c - Vec2(3, 4.5f), r - 2); }, color);
    return Placed(canvas, border);
}

UISpriteData BarFill(const Color& color) {
    const float r = 6 * Density;
    const int border = static_cast<int>(r) + 2;
    Canvas canvas(border * 2 + 8, border * 2 + 4);
    const Vec2 c = canvas.Center();
    const float height = static_cast<float>(canvas.Height());
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(1, 1), r); }, Darker(color, 0.3f));
    canvas.Fill([&](Vec2 p) { return Box(p, c + Vec2(0, 1), c - Vec2(2, 3), r - 1); },
                [&](Vec2 p) { return p.y > height * 0.54f ? Lighter(color, 0.25f) : color; });
    return Placed(canvas, border);
}

UISpriteData Plain() {
    Canvas canvas(8, 8);
    canvas.Fill([](Vec2) { return -1.0f; }, Color::White);
    UISpriteData sprite = Placed(canvas, 0, 1);
    sprite.x += 2, sprite.y += 2, sprite.width = sprite.height = 4;  // its middle: neighbours never show
    return sprite;
}

UISpriteData Disc(const Color& color) {
    Canvas canvas(96, 96);
    canvas.Fill([&](Vec2 p) { return Circle(p, canvas.Center(), 46); }, color);
    return Placed(canvas);
}

UISpriteData Glow(const Color& color) {
    Canvas canvas(96, 96);
    canvas.Fill([](Vec2) { return -1.0f; },
                [&](Vec2 p) {
                    const float rest = Clamp01(1 - (p - canvas.Center()).Length() / 47);
                    return color.WithAlpha(rest * rest * (3 - 2 * rest));
                });
    return Placed(canvas);
}

UISpriteData Thumb(const Color& color) {
    Canvas canvas(64, 64);
    const Vec2 c = canvas.Center();
    canvas.Fill([&](Vec2 p) { return Circle(p, c - Vec2(0, 2), 29); }, Color(0, 0, 0, 0.35f));
    canvas.Fill([&](Vec2 p) { return Circle(p, c + Vec2(0, 1), 28); }, Darker(color, 0.5f));
    canvas.Fill([&](Vec2 p) { return Circle(p, c + Vec2(0, 1), 25); }, color);
    canvas.Fill([&](Vec2 p) { return Circle(p, c + Vec2(0, 2.5f), 22.5f); }, Lighter(color, 0.35f));
    return Placed(canvas);
}

// Pictures

/// "StrengthPotion_big" gives "Potion".
std::string CaptionOf(std::string_view name) {
    std::vector<std::string> words(1);
    for (size_t i = 0; i < name.size(); ++i) {
        const char c = name[i];
        const bool isWord = std::isalnum(static_cast<unsigned char>(c)) || (c & 0x80);
        const bool isNew = !isWord || (std::isupper(static_cast<unsigned char>(c)) && i > 0 &&
                                       std::islower(static_cast<unsigned char>(name[i - 1])));
        if (isNew && !words.back().empty()) words.emplace_back();
        if (isWord) words.back() += c;
    }
    std::string best;
    for (const std::string& word : words)
        if (!HasWord(ToLower(word), {"icon", "sprite", "small", "big", "large", "medium", "img", "bg", "texture"}) &&
            word.size() > 2)
            best = word;
    if (best.empty()) best = words.front().empty() ? "?" : words.front();
    best[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(best[0])));
    return best;
}

/// A symbol in cream with a soft shadow.
void Draw(Canvas& canvas, Symbol symbol, Vec2 center, float size, const Color& color) {
    const auto at = [&](Vec2 shift) { return [=](Vec2 p) { return symbol((p - center - shift) / size) * size; }; };
    canvas.Fill([&](Vec2 p) { return at({0, -3})(p) - 1.5f; }, Color(0, 0, 0, 0.35f));
    canvas.Fill(at({}), color);
}

/// Coins, gems, hearts and arrows stand alone, in their own colour.
UISpriteData Alone(Symbol symbol, const Color& color) {
    Canvas canvas(96, 96);
    const Vec2 c = canvas.Center();
    const auto at = [&](float grow) { return [=](Vec2 p) { return symbol((p - c) / 46) * 46 - grow; }; };
    canvas.Fill(at(4.5f), Darker(color, 0.75f));
    canvas.Fill(at(0), [&](Vec2 p) { return p.y > c.y ? Lighter(color, 0.28f) : color; });
    return Placed(canvas);
}

/// What has no symbol of its own: a badge with its caption.
UISpriteData Badge(std::string_view name, const Color& color) {
    constexpr int Size = 128;
    Canvas canvas(Size, Size);
    const Vec2 c = canvas.Center();
    const Symbol symbol = FindSymbol(ToLower(name));
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(2, 2), 26); }, Darker(color, 0.75f));
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(6, 6), 22); }, Lighter(color, 0.25f));
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(10, 10), 18); },
                [&](Vec2 p) {
                    const float shine = Clamp01(1 - (p - Vec2(c.x, Size * 0.8f)).Length() / (Size * 0.8f));
                    return Lerp(Darker(color, 0.32f), color, 0.25f + 0.75f * shine);
                });
    const std::string caption = CaptionOf(name);
    if (symbol) {
        Draw(canvas, symbol, c, 40, Style::Text);
        return Placed(canvas);
    }
    int size = 26;
    const auto widthAt = [&](int at) {
        float width = 0;
        for (const char32_t letter : ToCharacters(caption)) width += Font::Heading().Advance(letter, at);
        return width;
    };
    while (size > 13 && widthAt(size) > Size - 28) --size;
    const std::string initial(Cut(caption, 1));
    canvas.Write(initial, Font::Heading(), 62, c + Vec2(0, 14), Color(0, 0, 0, 0.3f));
    canvas.Write(initial, Font::Heading(), 62, c + Vec2(0, 17), Style::Text);
    canvas.Write(std::string(Cut(caption, 12)), Font::Heading(), size, c + Vec2(0, -34), Style::Text.WithAlpha(0.92f));
    return Placed(canvas);
}

bool IsAlone(std::string_view lower) {
    return HasWord(lower, {"arrow", "close", "check", "tick", "coin", "gold", "gem", "diamond", "heart", "star", "plus",
                           "minus", "lock", "left", "right", "crown", "currency", "energy"}) &&
           !HasWord(lower, {"portrait", "background", "badge", "unlock"});
}

}  // namespace

bool HasWord(std::string_view name, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](std::string_view word) { return Contains(name, word); });
}

Color Pictures::ColorOf(std::string_view name) {
    struct Row {
        std::initializer_list<std::string_view> words;
        Color color;
    };
    static constexpr Row Rows[] = {
        {{"orange", "yellow", "gold", "coin", "star", "crown", "legendary", "money", "currency", "reward"},
         Style::Gold},
        {{"red", "enemy", "attack", "danger", "fire", "heart", "health", "close", "cancel", "damage", "boss"},
         Style::Red},
        {{"green", "nature", "heal", "check", "confirm", "accept", "uncommon", "ally", "poison"}, Style::Green},
        {{"blue", "own", "water", "mana", "rare", "armor", "shield", "energy", "frost", "info"}, Style::Blue},
        {{"purple", "magic", "mage", "epic", "gem", "premium", "crystal"}, Style::Purple},
        {{"grey", "gray", "disabled", "inactive", "lock", "common", "stone", "silver", "settings"}, Style::Grey},
        {{"white", "arrow", "left", "right", "plus", "minus"}, Style::Text},
        {{"black", "dark"}, Style::Night},
    };
    const std::string lower = ToLower(name);
    for (const Row& row : Rows)
        if (HasWord(lower, row.words)) return row.color;
    static constexpr Color Others[] = {
        Style::Blue,  Color::FromPacked(0x3FA39AFF), Style::Gold, Color::FromPacked(0xC9693FFF), Style::Purple,
        Style::Green, Color::FromPacked(0xB94F78FF)};
    return Others[(static_cast<uint32_t>(NameHash(lower)) >> 8) % std::size(Others)];
}

UISpriteData Pictures::Sprite(std::string_view name) {
    const std::string lower = ToLower(name);
    const Color color = ColorOf(lower);
    const bool hasColor =
        HasWord(lower, {"orange", "yellow", "gold", "red", "green", "blue", "purple", "grey", "gray", "white"});
    if (lower == "white" || lower == "pixel" || lower == "line" || HasWord(lower, {"blank", "solid"})) return Plain();
    if (HasWord(lower, {"shade", "overlay", "blocker", "dimmer"})) return Plain();
    if (HasWord(lower, {"bar_back", "bar_bg", "barback", "track"})) return Well(Style::Sunken, 7);
    if (HasWord(lower, {"bar_fill", "barfill", "progress", "fill", "bar_"}) || lower.ends_with("bar"))
        return BarFill(hasColor ? color : Style::Green);
    if (HasWord(lower, {"thumb", "knob", "handle"})) return Thumb(hasColor ? color : Style::Gold);
    if (HasWord(lower, {"button", "btn", "tab"}))
        return Button(hasColor || HasWord(lower, {"disabled", "confirm", "cancel", "close", "accept"}) ? color
                                                                                                       : Style::Blue);
    if (HasWord(lower, {"input", "field", "textbox", "well", "sunken"})) return Well(Style::Sunken, Style::SmallRadius);
    if (HasWord(lower, {"panel", "window", "popup", "dialog", "frame", "background", "tooltip"}) ||
        lower.ends_with("bg"))
        return Sheet(hasColor ? Darker(color, 0.45f) : Style::Panel, Style::Radius, 0.75f);
    if (HasWord(lower, {"card", "row", "cell", "slot", "header", "title", "item_back"}) &&
        !HasWord(lower, {"arrow", "crown"}))
        return Sheet(hasColor ? Darker(color, 0.2f) : Style::Raised, Style::SmallRadius, 0.45f);
    if (HasWord(lower, {"circle", "disc", "dot", "round"})) return Disc(hasColor ? color : Color::White);
    if (HasWord(lower, {"glow", "shine", "ray", "halo"})) return Glow(hasColor ? color : Color::White);
    if (const Symbol symbol = FindSymbol(lower); symbol && IsAlone(lower)) return Alone(symbol, color);
    return Badge(name, color);
}

Ptr<Texture> Pictures::Icon(std::string_view name) {
    const UISpriteData sprite = Sprite(name);
    std::vector<Texture::Pixel> pixels;
    for (int y = 0; y < sprite.height; ++y) {
        const auto row =
            sprite.page->Pixels().begin() + static_cast<ptrdiff_t>(sprite.y + y) * sprite.page->Width() + sprite.x;
        pixels.insert(pixels.end(), row, row + sprite.width);
    }
    return Make<Texture>(sprite.width, sprite.height, std::move(pixels));
}

Ptr<Texture> Pictures::Picture(std::string_view name, int width, int height) {
    const Color color = ColorOf(name);
    Canvas canvas(width, height);
    const float w = static_cast<float>(width), h = static_cast<float>(height);
    const float phase = static_cast<float>(name.size() % 7) + color.r * 5;
    const Color sky = Lerp(color, Color::FromPacked(0x9FD0F0FF), 0.55f),
                haze = Lerp(sky, Color::FromPacked(0xFFE9C4FF), 0.65f);
    canvas.Fill([](Vec2) { return -1.0f; }, [&](Vec2 p) { return Lerp(haze, sky, p.y / h * 1.2f - 0.2f); });
    const Vec2 sun(w * (0.25f + 0.5f * color.g), h * 0.72f);
    canvas.Fill([&](Vec2 p) { return Circle(p, sun, h * 0.075f); }, Color(1, 0.96f, 0.82f, 0.95f));
    for (int layer = 0; layer < 4; ++layer) {  // hills, the nearer the darker
        const float depth = static_cast<float>(layer) / 3;
        const float base = h * (0.52f - 0.14f * static_cast<float>(layer)), wave = w * (0.17f + 0.06f * depth);
        const auto ridge = [=](Vec2 p) {
            const float x = p.x / wave + phase + static_cast<float>(layer) * 2.1f;
            return base + h * 0.06f * (std::sin(x) + 0.5f * std::sin(x * 2.3f + 1) + 0.2f * std::sin(x * 5.1f));
        };
        const Color hill = Lerp(haze, Darker(Lerp(color, Style::Green, 0.35f), 0.35f), 0.3f + 0.7f * depth);
        canvas.Fill([&](Vec2 p) { return (p.y - ridge(p)) * 0.8f; }, hill);
    }
    if (width >= 96 && height >= 64) {
        const std::string caption = CaptionOf(name);
        const int size = std::clamp(height / 14, 12, 40);
        canvas.Write(caption, Font::Heading(), size, {w / 2 + 1, static_cast<float>(size) - 1}, Color(0, 0, 0, 0.4f));
        canvas.Write(caption, Font::Heading(), size, {w / 2, static_cast<float>(size)}, Style::Text);
    }
    auto picture = Make<Texture>(width, height, canvas.Pixels());
    picture->SetName(std::string(name));
    return picture;
}

}  // namespace engine

#include "engine/drawing/madeup/pictures.h"
#include "base/text.h"
#include "engine/drawing/NameHash.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/surfaces.h"
#include "engine/drawing/madeup/symbols.h"
#include "engine/drawing/text/Font.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIAtlas.h"

namespace engine {
namespace {

using namespace Form;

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
    if (const auto surface = Surfaces::Find(name)) return *surface;
    if (const Symbol symbol = FindSymbol(lower); symbol && IsAlone(lower)) return Alone(symbol, color);
    return Badge(name, color);
}

bool Pictures::IsKnown(std::string_view name) {
    return Looks::Current().Find(LookKind::Picture, name) || (name == ToLower(name) && Surfaces::Knows(name));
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

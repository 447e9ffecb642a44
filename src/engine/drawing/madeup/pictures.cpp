/*
 * Paints pictures for names and hands them out as sprites or textures. FindLook turns a name into
 * a look, and DrawLook paints that look in layers on a canvas. PaintSprite joins the two and falls
 * back to a surface or a guessed icon. Its result goes either to Sprite, which puts it on a shared
 * page and remembers it per name in the current Player, or to Icon, which cuts it out as its own
 * texture. Picture goes straight to DrawLook and never asks for surfaces. Whether a texture was
 * guessed is kept in its type alone.
 */
#include "engine/drawing/madeup/pictures.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/NameHash.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/drawing/madeup/emoji.h"
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/drawing/madeup/figures/portraits.h"
#include "engine/drawing/madeup/frames.h"
#include "engine/drawing/madeup/models.h"
#include "engine/drawing/madeup/surfaces.h"
#include "engine/drawing/madeup/symbols.h"
#include "engine/drawing/text/Font.h"
#include "engine/ui/Style.h"

namespace engine {
namespace {

constexpr int IconSize = 128;
constexpr int LargeIconSize = 256;
constexpr Color Contour = Color::FromPacked(0x10131CFF);

void DrawModel(Canvas& canvas, std::string_view name, Vec2 center, float size, bool stands = false) {
    const PlacedMesh turned{Models::MakeMesh(name),
                            Matrix::TRS({}, Quat::Euler(0, 180, 0), Vec3::One)};  // turned, as its front is at -z
    canvas.Stamp(Portraits::OfWhole({turned}, RoundToInt(size), stands), center, Contour);
}

/// `size` is the symbol's width in pixels. `color` only affects drawn symbols, not models and emoji.
void DrawSymbol(Canvas& canvas, std::string_view name, Vec2 center, float size, const Color& color) {
    // A model's row wins over an emoji or drawn symbol of the same name, as each step returns once
    // it has drawn.
    if (Looks::Current().Find(LookKind::Model, name)) return DrawModel(canvas, name, center, size);
    // The scale comes from the height: an emoji 128 pixels high is resized by 0.5 for a size of
    // 64.
    if (const std::optional<Canvas> emoji = DrawEmoji(name))
        return canvas.Stamp(emoji->Resized(size / static_cast<float>(emoji->Height())), center,
                            Contour.WithAlpha(0.7f));
    const Symbol symbol = FindSymbol(name);
    // A name without a symbol leaves the canvas as it is.
    if (!symbol) return;
    const float half = size * 0.54f;
    // The symbol's function works in units of `half`, so the point is divided by it and the
    // distance multiplied back into pixels. With size 100, a point 54 pixels right of the centre
    // is passed as x = 1. Subtracting `by` widens the shape by that many pixels.
    const auto grown = [&](float by) { return [=](Vec2 p) { return symbol((p - center) / half) * half - by; }; };
    const Gradient light(Darker(color, 0.12f), Lighter(color, 0.45f));
    // The dark shape is 4% of the size larger and must come first, so that it stays visible as a
    // rim around the bright one.
    canvas.Fill(grown(size * 0.04f), Darker(color, 0.85f));
    canvas.Fill(grown(0), [&](Vec2 p) { return light.At((p.y - center.y) / size + 0.45f); });
}

// Writes the text on a canvas of its own and shrinks it to fit the width. With height 30, width 80
// and a text 120 wide, the size becomes 30 * 80 / 120 = 20.
void DrawCaption(Canvas& canvas, std::string_view text, Vec2 center, float height, float width) {
    const Font& font = Font::Text().Bold();
    int size = RoundToInt(height);
    float wanted = 0;
    for (const char32_t letter : ToCharacters(text)) wanted += font.Advance(letter, size);
    // Rounded down, as rounding up could make the text too wide again. A text without letters has
    // the width 0 and does not reach this division.
    if (wanted > width) size = FloorToInt(height * width / wanted);
    Canvas letters(RoundToInt(width) + 8, RoundToInt(height) + 8);
    letters.Write(text, font, size, letters.Center(), Style::Text);
    canvas.Stamp(letters, center, Contour, 2);
}

// Chooses the cut of the figure by the frame: two upper halves, one upper half, the whole body, an
// open bust or a bust cut to the rim. The order counts, because the "half" frame must be handled
// before the general tests for large and open frames.
void DrawFigure(Canvas& canvas, const Look& look, const IconFrame& frame, Vec2 center, float size) {
    const std::string_view name = look.Text("figure");
    std::optional<FigureSide> side;
    // Without a side the option stays empty. Any side other than "enemy" counts as friendly.
    if (look.Has("side")) side = look.Text("side") == "enemy" ? FigureSide::Enemy : FigureSide::Friendly;
    if (!Models::IsFigure(name)) return DrawModel(canvas, name, center, size, frame.name == "full");
    const Figure& figure = Figures::Current().Get(name, side);
    if (frame.name == "half" && look.Has("beside")) {
        // Both stand on the lower edge, as their centre is at half their height. With size 500
        // they are 420 high, centred at y = 210 and at x = 320 and 160, counted from the canvas's
        // corner and not from `center`.
        const int height = RoundToInt(size * 0.84f);
        const auto draw = [&](const Figure& person, float x) {
            canvas.Stamp(Portraits::OfUpperHalf(person, height), {x * size, static_cast<float>(height) / 2}, Contour);
        };
        // The companion is drawn first, so that the main figure covers it where they overlap.
        draw(Figures::Current().Get(look.Text("beside"), side), 0.64f);
        return draw(figure, 0.32f);
    }
    if (frame.name == "half") return canvas.Stamp(Portraits::OfUpperHalf(figure, canvas.Height()), center, Contour);
    if (frame.isLarge) return canvas.Stamp(Portraits::OfWhole(figure.AtRest(), RoundToInt(size)), center, Contour);
    if (frame.IsOpen()) return canvas.Stamp(Portraits::OfBust(figure, canvas.Height()), center, Contour);
    // With size 100 the bust is 134 pixels high and kept within 66 of its centre, so it reaches a
    // little beyond the room of the frame.
    Canvas bust = Portraits::OfBust(figure, RoundToInt(size * 1.34f));  // as large as the frame's rim allows
    bust.KeepWithin(bust.Center(), size * 0.66f);
    canvas.Stamp(bust, center, Contour);
}

// Paints from back to front: frame, figure, symbol, mark, caption, front of the frame. A later
// layer covers the earlier ones, so moving a step changes what is hidden.
Canvas DrawLook(const Look& look, int width, int height) {
    const IconFrame& frame = IconFrame::Named(look.Text("frame"));
    // Measures follow the shorter side, so a wide picture gets more space at its sides but no
    // larger content.
    const float size = static_cast<float>(std::min(width, height)), room = size * frame.room;
    Canvas canvas(width, height);
    const Vec2 center(canvas.Center().x, static_cast<float>(height) * frame.middle);
    frame.draw(canvas, look.Color("color", Style::Grey));
    // A frame without room is complete here. Figure, symbol, mark, caption, front and the grey
    // step are all skipped.
    if (frame.room == 0) return canvas;

    if (look.Has("figure")) DrawFigure(canvas, look, frame, center, room);
    if (look.Has("symbol"))
        DrawSymbol(canvas, look.Text("symbol"), center, room,
                   frame.IsOpen() ? look.Color("color", Style::Text) : Style::Text);
    // In an icon of 128 pixels the mark is centred at about (99, 29), near the lower right corner,
    // as y grows upwards.
    if (look.Has("mark"))
        DrawSymbol(canvas, look.Text("mark"), {size * 0.77f, size * 0.23f}, size * 0.42f, Style::Gold);
    // Next to a figure or symbol the caption is a small line near the lower edge. Alone it takes
    // the middle and is at most 96 pixels high.
    if (look.Has("caption") && (look.Has("figure") || look.Has("symbol")))
        DrawCaption(canvas, look.Text("caption"), {center.x, size * 0.19f}, size * 0.3f, size * 0.8f);
    else if (look.Has("caption"))
        DrawCaption(canvas, look.Text("caption"), center, std::min(room, 96.0f), room * 1.1f);
    if (frame.front) frame.front(canvas, look.Color("color", Style::Grey));
    // Comes last, so that all layers lose their colour, the front included.
    if (look.Is("grey")) canvas.MakeGrey();
    return canvas;
}

// A row with none of these, for example only a colour or a mark, is not drawn itself. FindLook
// then treats it as a reference to another name.
bool DrawsSomething(const Look& look) {
    return look.Has("symbol") || look.Has("figure") || look.Has("frame") || look.Has("caption");
}

/// Returns the look of the name. If its row only refers to another name that has no row, returns nothing and sets
/// `name` to that one. A name ending in "_grey" is a grey version of the picture before it.
std::optional<Look> FindLook(std::string& name) {
    // The search for the coloured twin works on a copy, so `name` keeps its ending if that search
    // fails. The full name is then looked up like any other.
    if (constexpr std::string_view Twin = "_grey"; ToLower(name).ends_with(Twin)) {
        std::string colored = name.substr(0, name.size() - Twin.size());
        if (std::optional<Look> look = FindLook(colored)) {
            look->Set("grey", "true");
            return look;
        }
    }
    std::optional<Look> look = Looks::Current().Find(LookKind::Picture, name);
    if (!look || DrawsSomething(*look)) return look;
    if (look->Has("like")) name = look->Text("like");
    return std::nullopt;
}

/// Guesses an icon from the words of a name. Simple symbols such as coins, hearts and arrows have no frame; others
/// stand on a badge. Without a symbol the badge shows the first letter.
Look GuessIcon(std::string_view name) {
    Look look;
    look.Set("color", '#' + Pictures::ColorOf(name).ToHtml());
    const bool hasSymbol = FindSymbol(name);
    if (hasSymbol)
        look.Set("symbol", std::string(name));
    else
        look.Set("caption", ToUpper(Cut(LastPart(name), 1)));
    const Words words(name);
    const bool standsAlone =
        words.Has({"arrow", "close", "check", "tick", "coin", "gold", "gem", "diamond", "heart", "star", "plus",
                   "minus", "lock", "left", "right", "crown", "currency", "energy"});
    // A name with the words "coin" and "badge" gets a badge although a coin could stand alone. A
    // letter without a symbol is never left without one.
    if (!hasSymbol || !standsAlone || words.Has({"portrait", "badge"})) look.Set("frame", "badge");
    return look;
}

PaintedSprite PaintSprite(std::string_view name) {
    std::string meant(name);
    // FindLook may replace `meant` by the name that a row refers to, so the surface and the guess
    // below are chosen for that name.
    std::optional<Look> look = FindLook(meant);
    if (!look) {
        if (std::optional<PaintedSprite> surface = Surfaces::Find(meant)) return std::move(*surface);
        look = GuessIcon(meant);
    }
    const IconFrame& frame = IconFrame::Named(look->Text("frame"));
    const int size = frame.isLarge ? LargeIconSize : IconSize;
    // The breadth changes only the width: 1.5 makes an icon of 192 by 128 pixels.
    return PaintedSprite(DrawLook(*look, RoundToInt(static_cast<float>(size) * look->Number("breadth", 1)), size),
                         frame.border);
}

/// All sprites that are already on the common pages. They stay there, because atlases come and go and many ask for the
/// same name.
struct PlacedSprites {
    // The key is the name as asked for, not the one it refers to, so two names for one look take
    // two places. `std::less<>` lets a string_view be looked up without building a string.
    std::map<std::string, UISpriteData, std::less<>> byName;
};

/// A texture made up for a name without a row in the table of looks.
class GuessedTexture final : public Texture {
public:
    using Texture::Texture;
};

// The type of the texture is the only record of the guess. IsGuessed reads it back, so guessed
// textures must be made here.
Ptr<Texture> MakeTexture(int width, int height, std::vector<Texture::Pixel> pixels, bool isGuessed) {
    if (isGuessed) return Make<GuessedTexture>(width, height, std::move(pixels));
    return Make<Texture>(width, height, std::move(pixels));
}

Ptr<Texture> TextureOf(const Canvas& canvas, std::string_view name, bool isGuessed = false) {
    const auto texture = MakeTexture(canvas.Width(), canvas.Height(), canvas.Pixels(), isGuessed);
    texture->SetName(std::string(name));
    return texture;
}

}  // namespace

Color Pictures::ColorOf(std::string_view name) {
    struct Row {
        std::initializer_list<std::string_view> words;
        Color color;
    };
    // The first row with a matching word wins. "disabled" is in the first row, so a disabled item
    // is grey even if its name also says "gold" or "enemy".
    static constexpr Row Rows[] = {
        {{"grey", "gray", "disabled", "inactive"}, Style::Grey},
        {{"orange", "yellow", "gold", "coin", "star", "crown", "legendary", "money", "currency", "reward"},
         Style::Gold},
        {{"red", "enemy", "attack", "danger", "fire", "heart", "health", "close", "cancel", "damage", "boss"},
         Style::Red},
        {{"green", "nature", "heal", "check", "confirm", "accept", "uncommon", "ally", "poison"}, Style::Green},
        {{"blue", "own", "water", "mana", "rare", "armor", "shield", "energy", "frost", "info"}, Style::Blue},
        {{"purple", "magic", "mage", "epic", "gem", "premium", "crystal"}, Style::Purple},
        {{"lock", "common", "stone", "silver", "settings"}, Style::Grey},
        {{"white", "arrow", "left", "right", "plus", "minus"}, Style::Text},
        {{"black", "dark"}, Style::Night},
    };
    const Words words(name);
    for (const Row& row : Rows)
        if (words.Has(row.words)) return row.color;
    static constexpr Color Others[] = {
        Style::Blue,  Color::FromPacked(0x3FA39AFF), Style::Gold, Color::FromPacked(0xC9693FFF), Style::Purple,
        Style::Green, Color::FromPacked(0xB94F78FF)};
    // Lower case makes the colour independent of capitals. The low 8 bits of the hash are dropped:
    // 0x1234 becomes 0x12 = 18, and 18 % 7 = 4 gives purple. Adding or moving a colour in the list
    // changes the colours of names already in use.
    return Others[(static_cast<uint32_t>(NameHash(ToLower(name))) >> 8) % std::size(Others)];
}

UISpriteData Pictures::Sprite(std::string_view name) {
    auto& placed = Player::Current().Part<PlacedSprites>().byName;
    if (const auto known = placed.find(name); known != placed.end()) return known->second;
    PaintedSprite sprite = PaintSprite(name);
    const Pages::Place place = Pages::Current().Add(sprite.canvasWidth, sprite.canvasHeight, sprite.canvasPixels);
    // The sprite's x and y are offsets within its own canvas and need not be 0, so the place on
    // the page is added instead of assigned.
    sprite.page = place.page;
    sprite.x += place.x;
    sprite.y += place.y;
    return placed.emplace(name, sprite).first->second;
}

bool Pictures::IsKnown(std::string_view name) {
    std::string meant(name);
    // FindLook runs first and may change `meant`, which the second test then uses. A surface
    // counts only for a name without capitals. PaintSprite has no such limit, so a name with
    // capitals can show a surface and still count as guessed.
    return FindLook(meant) || (meant == ToLower(meant) && Surfaces::Knows(meant));
}

// Compares the dynamic type exactly, which is enough because GuessedTexture is final.
bool Pictures::IsGuessed(const Texture& texture) { return typeid(texture) == typeid(GuessedTexture); }

// Paints anew on each call and caches nothing, unlike Sprite.
Ptr<Texture> Pictures::Icon(std::string_view name) {
    const PaintedSprite sprite = PaintSprite(name);
    std::vector<Texture::Pixel> pixels;
    for (int y = 0; y < sprite.height; ++y) {
        // Copies only the sprite's rectangle, row by row, as the canvas may have edges that do not
        // belong to the sprite. The cast comes before the product, so that it is computed in the
        // wider type.
        const auto row =
            sprite.canvasPixels.begin() + static_cast<ptrdiff_t>(sprite.y + y) * sprite.canvasWidth + sprite.x;
        pixels.insert(pixels.end(), row, row + sprite.width);
    }
    const auto texture = MakeTexture(sprite.width, sprite.height, std::move(pixels), !IsKnown(name));
    texture->SetName(std::string(LastPart(name)));
    return texture;
}

Ptr<Texture> Pictures::Picture(std::string_view name, int width, int height) {
    std::string meant(name);
    std::optional<Look> look = FindLook(meant);
    const bool isGuessed = !look;
    if (isGuessed) {
        look.emplace().Set("frame", "scene");
        look->Set("color", '#' + ColorOf(meant).ToHtml());
    }
    // Only large frames respect the requested size. All others are painted 256 pixels high, and
    // the breadth is applied afterwards.
    if (!IconFrame::Named(look->Text("frame")).isLarge) width = height = LargeIconSize;
    width = RoundToInt(static_cast<float>(width) * look->Number("breadth", 1));
    return TextureOf(DrawLook(*look, width, height), name, isGuessed);
}

// A name that is no model, emoji or symbol gives a canvas on which nothing was drawn.
Ptr<Texture> Pictures::OfSymbol(std::string_view symbol, const Color& color) {
    Canvas canvas(64, 64);
    DrawSymbol(canvas, symbol, canvas.Center(), 58, color);
    return TextureOf(canvas, symbol);
}

}  // namespace engine

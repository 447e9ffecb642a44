/*
 * Describes small pictograms as functions of a point instead of as pixels, and picks one of them
 * by the words of a name. A symbol returns a distance that is negative inside the picture, zero at
 * its edge and positive outside. Parts are put together with that sign: min joins two parts, max
 * keeps what they share, and max with a negated part cuts that part out. Subtracting a number
 * moves the edge outwards and rounds outer corners. FindSymbol walks the Symbols table from the
 * top and hands out a plain function pointer.
 */
#include "engine/drawing/madeup/symbols.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/drawing/madeup/Words.h"

namespace engine {
namespace {

using namespace Form;
using std::max;
using std::min;

// Turns the point counterclockwise, with y upwards, so a picture drawn upright in the turned frame
// appears turned clockwise. With 45 degrees, (0.69, 0.69) becomes about (0, 0.98), the tip of the
// upright blade in Sword, which therefore ends up at the top right.
Vec2 Turned(Vec2 p, float degrees) {
    const float angle = degrees * static_cast<float>(DegreesToRadians);
    const float s = std::sin(angle), c = std::cos(angle);
    return {p.x * c - p.y * s, p.x * s + p.y * c};
}
// Folds the left half onto the right, so one part drawn at positive x shows up on both sides.
// Parts that aren't symmetric need the unfolded point.
Vec2 Mirrored(Vec2 p) { return {std::abs(p.x), p.y}; }

// A disc of radius 0.78 with a groove from 0.51 to 0.61. At r = 0.56 the second term is 0.05,
// which is positive, so that point counts as outside although the disc covers it.
float Coin(Vec2 p) {
    const float r = p.Length();
    return max(r - 0.78f, 0.05f - std::abs(r - 0.56f));
}
float Gem(Vec2 p) {
    const float body = Polygon(p, {{-0.8f, 0.2f}, {-0.42f, 0.68f}, {0.42f, 0.68f}, {0.8f, 0.2f}, {0, -0.8f}});
    const Vec2 m = Mirrored(p);
    const float cuts =
        min(Line(p, {-0.8f, 0.2f}, {0.8f, 0.2f}, 0.035f),
            min(Line(m, {0.3f, 0.2f}, {0, -0.8f}, 0.035f), Line(m, {0.3f, 0.2f}, {0.42f, 0.68f}, 0.035f)));
    return max(body, -cuts);
}
float Star5(Vec2 p) {
    // Being static, the corners are worked out once, at the first call, and not again for each
    // point.
    static const std::vector<Vec2> corners = StarCorners({0, -0.04f}, 5, 0.8f, 0.37f);
    return Polygon(p, corners) - 0.05f;
}
float Heart(Vec2 p) {
    const Vec2 m = Mirrored(p);
    const float lobe = Circle(m, {0.36f, 0.26f}, 0.4f);
    return min(lobe, Polygon(p, {{-0.69f, 0.05f}, {0, 0.42f}, {0.69f, 0.05f}, {0, -0.74f}}) - 0.02f);
}
float Sword(Vec2 p) {
    p = Turned(p, 45);
    const float blade = Polygon(p, {{-0.12f, -0.3f}, {-0.12f, 0.72f}, {0, 0.98f}, {0.12f, 0.72f}, {0.12f, -0.3f}});
    const float guard = Box(p, {0, -0.36f}, {0.36f, 0.08f}, 0.07f);
    return min(min(blade, guard), min(Line(p, {0, -0.4f}, {0, -0.78f}, 0.075f), Circle(p, {0, -0.84f}, 0.12f)));
}
float Shield(Vec2 p) {
    const auto body = [](Vec2 at, float grow) {
        return Polygon(at, {{-0.6f, 0.62f},
                            {0, 0.78f},
                            {0.6f, 0.62f},
                            {0.58f, -0.02f},
                            {0.36f, -0.48f},
                            {0, -0.78f},
                            {-0.36f, -0.48f},
                            {-0.58f, -0.02f}}) -
               grow;
    };
    // Negative for points between 0.14 and 0.21 inside the polygon. At 0.17 inside, the terms are
    // -0.03 and -0.04, so rim is -0.03 and the next line turns it into 0.03, a gap in the shield.
    const float rim = max(body(p, -0.14f), -body(p, -0.21f));
    return max(body(p, 0.03f), -rim);
}
float Bolt(Vec2 p) {
    return Polygon(p,
                   {{0.16f, 0.86f}, {-0.5f, -0.12f}, {-0.06f, -0.12f}, {-0.18f, -0.86f}, {0.5f, 0.2f}, {0.06f, 0.2f}}) -
           0.03f;
}
float Clock(Vec2 p) {
    const float ring = std::abs(p.Length() - 0.66f) - 0.09f;
    return min(ring, min(Line(p, {0, 0}, {0, 0.4f}, 0.07f), Line(p, {0, 0}, {0.28f, -0.12f}, 0.07f)));
}
float Lock(Vec2 p) {
    const float body = max(Box(p, {0, -0.26f}, {0.54f, 0.42f}, 0.1f),
                           -min(Circle(p, {0, -0.2f}, 0.11f), Line(p, {0, -0.2f}, {0, -0.42f}, 0.05f)));
    // Above y = 0.3 the shackle is a half ring, below it two straight legs. Both use 0.34 from the
    // middle and 0.09 for the thickness, so these numbers have to change together or the pieces no
    // longer meet.
    const float arc = p.y > 0.3f
                          ? std::abs((p - Vec2(0, 0.3f)).Length() - 0.34f) - 0.09f
                          : min(Line(p, {-0.34f, 0}, {-0.34f, 0.3f}, 0.09f), Line(p, {0.34f, 0}, {0.34f, 0.3f}, 0.09f));
    return min(body, arc);
}
float Check(Vec2 p) {
    return min(Line(p, {-0.58f, -0.02f}, {-0.16f, -0.46f}, 0.14f), Line(p, {-0.16f, -0.46f}, {0.62f, 0.5f}, 0.14f));
}
float Cross(Vec2 p) {
    return min(Line(p, {-0.5f, -0.5f}, {0.5f, 0.5f}, 0.14f), Line(p, {-0.5f, 0.5f}, {0.5f, -0.5f}, 0.14f));
}
float Plus(Vec2 p) { return min(Line(p, {-0.56f, 0}, {0.56f, 0}, 0.16f), Line(p, {0, -0.56f}, {0, 0.56f}, 0.16f)); }
float Minus(Vec2 p) { return Line(p, {-0.56f, 0}, {0.56f, 0}, 0.16f); }
float Right(Vec2 p) { return Polygon(p, {{-0.42f, 0.62f}, {-0.42f, -0.62f}, {0.6f, 0}}) - 0.1f; }
float Left(Vec2 p) { return Right({-p.x, p.y}); }
// Swapping the axes mirrors the picture at the diagonal and keeps distances. The point (0, 0.6)
// lands on the corner of Right at (0.6, 0), so the arrow points up.
float Up(Vec2 p) { return Right({p.y, p.x}); }
float Down(Vec2 p) { return Right({-p.y, p.x}); }
/// An arrow that points down. Its shaft shows the direction at any rotation, which a triangle wouldn't.
float Pointer(Vec2 p) {
    return min(Box(p, {0, 0.36f}, {0.2f, 0.42f}, 0.06f), Polygon(p, {{-0.48f, 0}, {0, -0.7f}, {0.48f, 0}}) - 0.07f);
}
float Crown(Vec2 p) {
    const float body = Polygon(p, {{-0.64f, -0.36f},
                                   {-0.78f, 0.42f},
                                   {-0.34f, 0.06f},
                                   {0, 0.66f},
                                   {0.34f, 0.06f},
                                   {0.78f, 0.42f},
                                   {0.64f, -0.36f}});
    return min(body - 0.02f, Box(p, {0, -0.56f}, {0.64f, 0.09f}, 0.05f));
}
float Chest(Vec2 p) {
    const float lid = max(Box(p, {0, 0.2f}, {0.72f, 0.42f}, 0.3f), 0.14f - p.y);
    const float box = Box(p, {0, -0.3f}, {0.72f, 0.34f}, 0.06f);
    // The larger box cuts a hole through lid and chest, and the smaller one is joined afterwards.
    // In the other order the hole would swallow the clasp.
    return min(max(min(lid, box), -Box(p, {0, 0}, {0.15f, 0.2f}, 0.04f)), Box(p, {0, 0}, {0.09f, 0.13f}, 0.03f));
}
float Flag(Vec2 p) {
    return min(Line(p, {-0.46f, -0.8f}, {-0.46f, 0.78f}, 0.07f),
               Polygon(p, {{-0.4f, 0.76f}, {0.68f, 0.66f}, {0.4f, 0.34f}, {0.68f, 0}, {-0.4f, 0.02f}}));
}
float Person(Vec2 p) { return min(Circle(p, {0, 0.36f}, 0.32f), max(Circle(p, {0, -0.72f}, 0.64f), -0.78f - p.y)); }
float People(Vec2 p) {
    // Dividing the point shrinks the figure to 0.86 of its size. Multiplying the result by the
    // same number turns it back into a distance in the symbol's own units, which the gap below
    // relies on.
    const float front = Person((p - Vec2(0, -0.1f)) / 0.86f) * 0.86f;
    const Vec2 m = Mirrored(p);
    const float back = Person((m - Vec2(0.52f, 0.06f)) / 0.62f) * 0.62f;
    // front - 0.09 is the front figure grown by 0.09, so cutting it out of those behind leaves a
    // gap that keeps the figures apart.
    return min(front, max(back, -(front - 0.09f)));
}
float Gear(Vec2 p) {
    // Eight periods per turn make eight teeth. The factor must stay a whole number, since the
    // angle jumps from pi to -pi on the left side and the cosine has to match there.
    const float angle = std::atan2(p.y, p.x) * 8;
    // Stretching the cosine by 2.5 before the clamp flattens tips and gaps and steepens the
    // flanks. The radius then runs from 0.49 to 0.75.
    const float teeth = p.Length() - (0.62f + 0.13f * Clamp(std::cos(angle) * 2.5f, -1, 1));
    return max(teeth, 0.24f - p.Length());
}
float Letter(Vec2 p) {
    const float body = Box(p, {0, 0}, {0.76f, 0.52f}, 0.08f);
    const Vec2 m = Mirrored(p);
    return max(body, -Line(m, {0, -0.08f}, {0.8f, 0.5f}, 0.05f));
}
float Bubble(Vec2 p) {
    const float body =
        min(Box(p, {0, 0.14f}, {0.74f, 0.5f}, 0.26f), Polygon(p, {{-0.44f, -0.3f}, {-0.02f, -0.3f}, {-0.5f, -0.76f}}));
    const float dots = min(Circle(p, {0, 0.14f}, 0.09f), Circle(Mirrored(p), {0.34f, 0.14f}, 0.09f));
    return max(body, -dots);
}
float Bag(Vec2 p) {
    const float body = Polygon(p, {{-0.62f, 0.26f}, {0.62f, 0.26f}, {0.72f, -0.72f}, {-0.72f, -0.72f}}) - 0.04f;
    const float handle = max(std::abs((p - Vec2(0, 0.3f)).Length() - 0.34f) - 0.07f, 0.2f - p.y);
    return min(body, handle);
}
float Hammer(Vec2 p) {
    p = Turned(p, 40);
    return min(Line(p, {0, -0.8f}, {0, 0.4f}, 0.1f), Box(p, {0, 0.5f}, {0.5f, 0.24f}, 0.07f));
}
float Cup(Vec2 p) {
    const float bowl =
        max(Polygon(p, {{-0.46f, 0.7f}, {0.46f, 0.7f}, {0.38f, 0.1f}, {0.1f, -0.2f}, {-0.1f, -0.2f}, {-0.38f, 0.1f}}),
            -1.0f);
    const float handles = max(std::abs((Mirrored(p) - Vec2(0.46f, 0.42f)).Length() - 0.2f) - 0.06f, -bowl);
    return min(min(bowl, handles),
               min(Line(p, {0, -0.2f}, {0, -0.5f}, 0.08f), Box(p, {0, -0.64f}, {0.36f, 0.1f}, 0.05f)));
}
float Flame(Vec2 p) {
    const float outer =
        min(Circle(p, {0, -0.26f}, 0.48f),
            Polygon(p, {{-0.47f, -0.2f}, {-0.22f, 0.3f}, {0.06f, 0.84f}, {0.2f, 0.34f}, {0.47f, -0.2f}}));
    return max(outer, -min(Circle(p, {0, -0.42f}, 0.2f), Polygon(p, {{-0.2f, -0.4f}, {0, 0.06f}, {0.2f, -0.4f}})));
}
float LeafShape(Vec2 p) {
    p = Turned(p, -45);
    const float leaf = max(Circle(p, {0.5f, 0}, 0.86f), Circle(p, {-0.5f, 0}, 0.86f));
    return min(max(leaf, -Line(p, {0, -0.6f}, {0, 0.36f}, 0.04f)), Line(p, {0, -0.6f}, {0, -0.9f}, 0.05f));
}
float Drop(Vec2 p) {
    return min(Circle(p, {0, -0.24f}, 0.48f), Polygon(p, {{-0.44f, -0.06f}, {0, 0.82f}, {0.44f, -0.06f}}));
}
float Scroll(Vec2 p) {
    const float page = Box(p, {0, 0}, {0.5f, 0.72f}, 0.08f);
    const float lines =
        min(Line(p, {-0.26f, 0.36f}, {0.26f, 0.36f}, 0.05f),
            min(Line(p, {-0.26f, 0.06f}, {0.26f, 0.06f}, 0.05f), Line(p, {-0.26f, -0.24f}, {0.08f, -0.24f}, 0.05f)));
    return max(page, -lines);
}
float Home(Vec2 p) {
    const float roof = Polygon(p, {{-0.82f, 0.04f}, {0, 0.78f}, {0.82f, 0.04f}}) - 0.03f;
    // The door is cut from the wall before the roof is joined, so it can't cut into the roof.
    return min(roof, max(Box(p, {0, -0.32f}, {0.54f, 0.42f}, 0.04f), -Box(p, {0, -0.5f}, {0.15f, 0.28f}, 0.04f)));
}
float Globe(Vec2 p) {
    const float r = p.Length();
    const float ring = std::abs(r - 0.68f) - 0.07f;
    // Doubling x turns the circle into an ellipse half as wide, for the curved meridians. It also
    // exaggerates distances sideways, and the 0.6 is a middle course: the line reaches about
    // 0.0375 to either side at the equator and 0.075 at the poles.
    const float lines = min(std::abs(p.y) - 0.045f,
                            min(std::abs(p.x) - 0.045f, std::abs(Vec2(p.x * 2, p.y).Length() - 0.68f) * 0.6f - 0.045f));
    return min(ring, max(lines, r - 0.68f));
}
float Skull(Vec2 p) {
    const Vec2 m = Mirrored(p);
    const float head = min(Circle(p, {0, 0.14f}, 0.58f), Box(p, {0, -0.46f}, {0.32f, 0.24f}, 0.08f));
    const float holes =
        min(Circle(m, {0.24f, 0.06f}, 0.16f), min(Polygon(p, {{-0.07f, -0.26f}, {0, -0.1f}, {0.07f, -0.26f}}),
                                                  Line(m, {0.11f, -0.52f}, {0.11f, -0.8f}, 0.03f)));
    return max(head, -holes);
}
float Bow(Vec2 p) {
    p = Turned(p, 45);
    // Keeps the part of the ring above y = -0.02. The circle crosses y = 0 at about x = 0.78,
    // close to the ends of the string at 0.8, so a new centre or radius needs a new string length
    // too.
    const float arc = max(std::abs((p - Vec2(0, -0.36f)).Length() - 0.86f) - 0.08f, -0.02f - p.y);
    const float string = Line(p, {-0.8f, 0}, {0.8f, 0}, 0.03f);
    return min(min(arc, string),
               min(Line(p, {0, -0.5f}, {0, 0.7f}, 0.05f), Polygon(p, {{-0.15f, 0.62f}, {0, 0.95f}, {0.15f, 0.62f}})));
}
float Eye(Vec2 p) {
    const float lid = max(Circle(p, {0, 0.52f}, 0.94f), Circle(p, {0, -0.52f}, 0.94f));
    return min(max(lid, -Circle(p, {0, 0}, 0.3f)), Circle(p, {0, 0}, 0.17f));
}
float Ring(Vec2 p) { return std::abs(p.Length() - 0.76f) - 0.05f; }
float Refresh(Vec2 p) {
    // The polygon takes a wedge out of the ring at the upper right, and the arrowhead of the next
    // line sits in that opening.
    const float ring = max(std::abs(p.Length() - 0.54f) - 0.1f, -Polygon(p, {{0, 0}, {1, 0.1f}, {1, 0.9f}, {0.3f, 1}}));
    return min(ring, Polygon(p, {{0.22f, 0.26f}, {0.76f, 0.2f}, {0.66f, 0.76f}}));
}

// Ties words to the symbol they stand for. The list points to its words without owning them, which
// works since they live as long as the constant table.
struct Row {
    std::initializer_list<std::string_view> words;
    Symbol symbol;
};

/// The first row with a word of the name counts.
constexpr Row Symbols[] = {
    {{"left", "back", "previous", "prev"}, Left},
    {{"right", "next", "play", "forward"}, Right},
    {{"up", "upgrade", "levelup"}, Up},
    {{"down", "dropdown"}, Down},
    {{"pointer"}, Pointer},
    {{"close", "cancel", "exit"}, Cross},
    {{"check", "tick", "claimed", "confirm", "done", "ready"}, Check},
    {{"refresh", "retry", "reload", "reset", "swap"}, Refresh},
    {{"ring"}, Ring},
    {{"lock", "locked"}, Lock},
    {{"timer", "clock", "time", "duration", "cooldown"}, Clock},
    {{"coin", "gold", "money", "currency", "silver", "cash", "price"}, Coin},
    {{"gem", "diamond", "crystal", "ruby", "shard", "premium"}, Gem},
    {{"energy", "stamina", "bolt", "lightning", "speed", "action"}, Bolt},
    {{"heart", "health", "heal", "life", "favorite"}, Heart},
    {{"archer", "bow", "ranged", "range", "hunter"}, Bow},
    {{"shield", "armor", "armour", "defense", "defence", "block", "protect"}, Shield},
    {{"skull", "death", "boss", "kill", "dead", "poison"}, Skull},
    {{"sword", "attack", "damage", "battle", "fight", "melee", "weapon", "war", "knight"}, Sword},
    {{"crown", "leader", "king", "hero", "vip", "rank"}, Crown},
    {{"trophy", "leaderboard", "cup", "league", "winner"}, Cup},
    {{"star", "rarity", "xp", "experience"}, Star5},
    {{"chest", "reward", "loot", "gift", "box", "treasure"}, Chest},
    {{"flag", "banner", "faction"}, Flag},
    {{"people", "alliance", "friends", "guild", "army", "regiment", "members", "team", "units"}, People},
    {{"settings", "options", "gear", "cog"}, Gear},
    {{"chat", "talk", "speech"}, Bubble},
    {{"mail", "message", "inbox", "letter"}, Letter},
    {{"shop", "store", "cart", "bag", "merchant", "inventory"}, Bag},
    {{"forge", "hammer", "craft", "build", "repair"}, Hammer},
    {{"fire", "flame", "burn", "mage", "magic", "magical"}, Flame},
    {{"nature", "leaf", "forest", "plant"}, LeafShape},
    {{"water", "mana", "drop", "frost"}, Drop},
    {{"quest", "mission", "scroll", "task", "project", "log", "news"}, Scroll},
    {{"home", "village", "house", "city"}, Home},
    {{"map", "world", "globe", "region", "online", "network"}, Globe},
    {{"eye", "view", "show", "scout"}, Eye},
    {{"plus", "add", "more"}, Plus},
    {{"minus", "less", "remove"}, Minus},
    {{"user", "player", "profile", "avatar", "portrait", "unit", "soldier", "person"}, Person},
};

}  // namespace

// The order of the rows decides, not the order of the words in the name: with both "lock" and
// "chest" in it, the result is Lock, whose row comes earlier. A new row therefore goes above those
// it has to beat, and a word repeated in a later row has no effect there.
Symbol FindSymbol(std::string_view name) {
    const Words words(name);
    for (const Row& row : Symbols)
        if (words.Has(row.words)) return row.symbol;
    return nullptr;
}

}  // namespace engine

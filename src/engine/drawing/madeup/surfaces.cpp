/*
 * Paints the surfaces of the user interface, such as windows, buttons and bars, from distance
 * functions that are negative inside a shape. Surfaces::Find takes the first table row with a word
 * of the name and calls its function with a tint, or with none. That function fills a canvas from
 * the outermost layer to the innermost, so each fill leaves only a rim of the one before. The
 * result is a PaintedSprite with its pixels and the borders that are kept when the middle is
 * stretched. Borders must therefore enclose all corners and ornaments.
 */
#include "engine/drawing/madeup/surfaces.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/ui/Style.h"
#include <numbers>

namespace engine {

// Lerp also blends the alpha, so the colour's own alpha is put back. A share of 0 changes nothing
// and 1 gives white.
Color Lighter(const Color& color, float share) { return Lerp(color, Color::White, share).WithAlpha(color.a); }
// Blends towards the night colour of the style instead of black, again with the alpha kept.
Color Darker(const Color& color, float share) { return Lerp(color, Style::Night, share).WithAlpha(color.a); }

// Starts with a sprite that covers the whole canvas and has equal borders. Functions that need a
// smaller part or uneven borders change the fields afterwards.
PaintedSprite::PaintedSprite(const Canvas& canvas, int border, float density)
    : canvasWidth(canvas.Width()), canvasHeight(canvas.Height()), canvasPixels(canvas.Pixels()) {
    width = canvasWidth;
    height = canvasHeight;
    borderLeft = borderRight = borderTop = borderBottom = border;
    pixels = density;
}

namespace {

using namespace Form;

constexpr Color Outline = Color::FromPacked(0x0B0D14FF);
constexpr Color Brass = Color::FromPacked(0xB98A3EFF);
constexpr Color Paper = Color::FromPacked(0xEBDAB0FF);

/// A canvas for a surface with rounded corners. The part between the borders is stretched, so gradients may cover the
/// whole surface.
class Slab : public Canvas {
public:
    // The canvas is square: a border of 64 and a middle of 48 give 176 pixels. The border should
    // be at least margin plus radius, or the round corners reach into the stretched part.
    Slab(int border, float radius, float margin, int middle = 24)
        : Canvas(border * 2 + middle, border * 2 + middle), _border(border), _radius(radius), _margin(margin) {}

    /// Returns the outline, shrunk by `inset` pixels and moved up by `lift`.
    auto Inset(float inset, float lift = 0) const {
        // All values are captured by copy, so the returned function does not depend on the slab.
        // The radius shrinks with the inset, which keeps the rims equally wide around the corners,
        // but stays at least 1.
        return [c = Center(), inset, lift, radius = std::max(_radius - inset, 1.0f), margin = _margin](Vec2 p) {
            return Box(p, c + Vec2(0, lift), c - Vec2(margin + inset, margin + inset), radius);
        };
    }
    /// Returns a vertical gradient from the bottom to the top.
    auto Ramp(const Color& low, const Color& high) const {
        // The share is 0 at the lower border and 1 at the upper one. With a border of 64 and a
        // height of 176 it runs from y = 64 to y = 112.
        return [=, from = static_cast<float>(_border), span = static_cast<float>(Height() - 2 * _border)](Vec2 p) {
            return Lerp(low, high, (p.y - from) / span);
        };
    }
    // Must be the first layer, because it fills the whole canvas and would darken whatever is
    // already there.
    void CastShadow(float strength) {
        // The shadow lies a quarter of the margin lower and fades out over the other three
        // quarters, so it ends at the canvas's lower edge. With a margin of 14 that is 3.5 + 10.5
        // pixels.
        const auto shape = Inset(0, -_margin * 0.25f);
        Fill([](Vec2) { return -1.0f; },
             [&](Vec2 p) {
                 return Color(0, 0, 0, strength * std::pow(Clamp01(1 - shape(p) / (_margin * 0.75f)), 2.0f));
             });
    }
    /// Darkens everything within `reach` pixels of the shrunk outline.
    void ShadeEdge(float inset, float reach, const Color& color) {
        // The strength falls with the square of the depth: with a reach of 34, a point 17 pixels
        // inside gets a quarter of the colour's alpha. The clamp is needed, since the square of a
        // negative value would darken the middle again.
        const auto shape = Inset(inset);
        Fill(shape, [&](Vec2 p) { return color.WithAlpha(color.a * std::pow(Clamp01(1 + shape(p) / reach), 2.0f)); });
    }
    /// Draws a metal band that is lit from above.
    void Gild(float inset, float width, const Color& metal) {
        // The first fill leaves a bright edge of 1.5 pixels and the second the band itself. The
        // last one covers everything further inside with the outline colour, so the face of the
        // surface has to be painted after this call.
        Fill(Inset(inset), Ramp(Darker(metal, 0.1f), Lighter(metal, 0.5f)));
        Fill(Inset(inset + 1.5f), Ramp(Darker(metal, 0.4f), metal));
        Fill(Inset(inset + width), Outline);
    }
    // The border given to the constructor becomes the sprite's border on all four sides.
    PaintedSprite Done() const { return PaintedSprite(*this, _border); }

private:
    int _border;
    float _radius;
    float _margin;  // room around the surface for its shadow
};

/// A gilded frame with a stud in each corner.
PaintedSprite GildedWindow(const Color& color) {
    // Layers by inset: outline from 0, brass from 2, a dark line from 11 and the face from 13.
    Slab slab(64, 22, 14, 48);
    slab.CastShadow(0.55f);
    slab.Fill(slab.Inset(0), Outline);
    slab.Gild(2, 9, Brass);
    slab.Fill(slab.Inset(13), slab.Ramp(Darker(color, 0.45f), Lighter(color, 0.04f)));
    slab.ShadeEdge(13, 34, Color(0, 0, 0, 0.45f));
    const auto line = slab.Inset(21);
    slab.Fill([&](Vec2 p) { return std::abs(line(p)) - 0.6f; }, Brass.WithAlpha(0.35f));
    const Vec2 c = slab.Center();
    const auto stud = [&](float size) {
        return [=](Vec2 p) {
            // The absolute values fold all four corners into one, so a single shape draws four
            // studs. Their centres lie 26 pixels from the canvas's edges.
            const Vec2 away(std::abs(p.x - c.x) - (c.x - 26), std::abs(p.y - c.y) - (c.y - 26));
            // The sum of both distances gives a diamond. The factor 0.7, about 1 / sqrt(2), turns
            // it into a distance in pixels, so that the edge is as smooth as that of other shapes.
            return (std::abs(away.x) + std::abs(away.y) - size) * 0.7f;
        };
    };
    // The largest stud reaches from 2 to 50 pixels from the edge. That is within the border of 64,
    // so stretching does not distort it.
    slab.Fill(stud(24), Outline);
    slab.Fill(stud(21), Lighter(Brass, 0.35f));
    slab.Fill(stud(17), Darker(Brass, 0.15f));
    slab.Fill(stud(11), Outline);
    slab.Fill(stud(8.5f), Color::FromPacked(0xC8402FFF));
    return slab.Done();
}

/// A raised sheet with a thin rim.
PaintedSprite Sheet(const Color& color, const Color& rim) {
    Slab slab(28, 16, 4);
    slab.CastShadow(0.4f);
    slab.Fill(slab.Inset(0), Outline);
    // The rim is what remains between the insets 2 and 5, so it is 3 pixels wide.
    slab.Fill(slab.Inset(2), slab.Ramp(Darker(rim, 0.4f), rim));
    slab.Fill(slab.Inset(5), slab.Ramp(Darker(color, 0.3f), Lighter(color, 0.04f)));
    slab.ShadeEdge(5, 12, Color(0, 0, 0, 0.25f));
    return slab.Done();
}

// Casts no shadow and has a brown edge instead of the common outline. The stain at the edge
// reaches 36 pixels inwards and is painted before the thin line, which stays clear of it.
PaintedSprite Parchment() {
    Slab slab(44, 12, 3);
    slab.Fill(slab.Inset(0), Color::FromPacked(0x3A2814FF));
    slab.Fill(slab.Inset(2.5f), slab.Ramp(Lerp(Paper, Brass, 0.14f), Lighter(Paper, 0.25f)));
    slab.ShadeEdge(2.5f, 36, Color::FromPacked(0x8A5A2480));
    const auto line = slab.Inset(11);
    slab.Fill([&](Vec2 p) { return std::abs(line(p)) - 0.6f; }, Color::FromPacked(0x7A542860));
    return slab.Done();
}

/// Makes a colour darker and more saturated.
Color Deeper(const Color& color, float share) { return Lerp(color, color * color * Color(0.62f, 0.62f, 0.62f), share); }

/// A button of enamel in a brass setting.
PaintedSprite Button(const Color& color) {
    Slab slab(26, 20, 3, 40);
    slab.CastShadow(0.5f);
    slab.Fill(slab.Inset(0), Outline);
    // A grey button gets a grey setting too. This needs exactly the grey of the style, which
    // ColorOf returns for names with words such as "disabled".
    slab.Gild(2, 4, color == Style::Grey ? Style::Grey : Brass);
    // Of this lighter layer only a bevel of 2.5 pixels stays visible around the face.
    slab.Fill(slab.Inset(7), slab.Ramp(Darker(color, 0.55f), Lighter(color, 0.35f)));
    slab.Fill(slab.Inset(9.5f), slab.Ramp(Deeper(color, 0.75f), Deeper(color, 0.15f)));
    return slab.Done();
}

/// A tab without a lower edge, so that it joins the page below it.
PaintedSprite Tab(const Color& color, const Color& rim) {
    Canvas canvas(64, 72);
    const auto box = [&](float inset) {
        // The box reaches from y = -31 to 71, so its lower edge and lower round corners fall
        // outside the canvas. Even with an inset of 5 it ends at -26, and no rim appears at the
        // bottom.
        return [=](Vec2 p) { return Box(p, {32, 20}, {31 - inset, 51 - inset}, 18 - inset); };
    };
    canvas.Fill(box(0), Outline);
    canvas.Fill(box(2), rim);
    // The gradient runs from y = 24 to 48, which is the part between the borders of 24 in a canvas
    // 72 high.
    canvas.Fill(box(5), [&](Vec2 p) { return Lerp(Darker(color, 0.4f), color, (p.y - 24) / 24); });
    return PaintedSprite(canvas, 24);
}

/// A hollow in the ground. Its upper edge is dark.
PaintedSprite Well(const Color& color, int radius) {
    // The radius is given in units of the interface and turned into the picture's pixels. The
    // border adds 6 to it, so the corners and the margin of 1 stay out of the stretched part.
    const float r = static_cast<float>(radius) * PictureDensity;
    Slab slab(static_cast<int>(r) + 6, r, 1, 8);
    slab.Fill(slab.Inset(0), slab.Ramp(Lerp(color, Style::Edge, 0.5f), Lerp(color, Style::Edge, 0.15f)));
    slab.Fill(slab.Inset(2), color);
    slab.ShadeEdge(2, r, Color(0, 0, 0, 0.5f));
    return slab.Done();
}

/// A band of cloth with forked ends, for titles.
PaintedSprite Ribbon(const Color& color) {
    Canvas canvas(200, 120);
    const Vec2 c = canvas.Center();
    const auto tails = [&](float inset) {
        return [=](Vec2 p) {
            // Cuts a notch into each end: at the middle height the cloth ends 76 pixels from the
            // centre, and 30 pixels above or below it ends at 76 + 18 = 94. The factor 0.85
            // roughly corrects for the slope, so that this is a distance in pixels.
            const float notch = (std::abs(p.x - c.x) - 76 - std::abs(p.y - 48) * 0.6f) * 0.85f;
            // The larger distance keeps only what is inside both the box and the cut. Adding the
            // inset shrinks the shape.
            return std::max(Box(p, {c.x, 48}, {98, 42}), notch) + inset;
        };
    };
    // The band spans x = 50 to 150 and lies higher than the tails. It is painted after them and
    // hides their middle.
    const auto band = [&](float inset) { return [=](Vec2 p) { return Box(p, {c.x, 66}, {50, 50}, 6) + inset; }; };
    canvas.Fill(tails(0), Outline);
    canvas.Fill(tails(2.5f), Darker(Brass, 0.3f));
    canvas.Fill(tails(5.5f), Darker(color, 0.5f));
    canvas.Fill(band(0), Outline);
    canvas.Fill(band(2.5f), [&](Vec2 p) { return Lerp(Brass, Lighter(Brass, 0.5f), p.y / 120); });
    canvas.Fill(band(7), [&](Vec2 p) { return Lerp(Darker(color, 0.45f), color, p.y / 110); });
    PaintedSprite sprite(canvas);
    // Only the sides have borders, so the 56 pixels in the middle are stretched and the forked
    // ends keep their width.
    sprite.borderLeft = sprite.borderRight = 72;
    return sprite;
}

/// A beam of dark wood with a gilded lower edge, for the top of a screen.
PaintedSprite Beam() {
    Canvas canvas(24, 96);
    // A half-plane: negative for everything above `y`. Each fill covers all that is above its
    // line, so the layers have to go from the lowest line to the highest.
    const auto above = [](float y) { return [=](Vec2 p) { return y - p.y; }; };
    // The shadow below the beam grows from nothing at the lower edge of the canvas. The outline
    // covers it from y = 10.
    canvas.Fill(above(-1), [](Vec2 p) { return Color(0, 0, 0, 0.5f * Clamp01(p.y / 12)); });
    canvas.Fill(above(10), Outline);
    canvas.Fill(above(12), [](Vec2 p) { return Lerp(Darker(Brass, 0.3f), Lighter(Brass, 0.45f), (p.y - 12) / 6); });
    canvas.Fill(above(18), Outline);
    canvas.Fill(above(20),
                [](Vec2 p) { return Lerp(Color::FromPacked(0x1E1510FF), Color::FromPacked(0x46301FFF), p.y / 96); });
    PaintedSprite sprite(canvas);
    // The sprite leaves out the edges of the canvas, so that its neighbours on the page never show.
    sprite.x += 4, sprite.width -= 8, sprite.height -= 2;
    // Keeps the shadow and the gilding, which end at y = 20, from being stretched with the wood.
    sprite.borderBottom = 24;
    return sprite;
}

/// The background of a full screen: lit from above, with dark corners.
PaintedSprite Backdrop(const Color& color) {
    Canvas canvas(132, 100);
    canvas.Fill([](Vec2) { return -1.0f; },
                [&](Vec2 p) {
                    // The light is centred at (66, 66), above the middle of a canvas 100 high.
                    const float away = Vec2((p.x - 66) / 84, (p.y - 66) / 78).Length();
                    // The blend starts flat and reaches the dark colour at a distance of 1: at 0.5
                    // it is 0.25 * 1.3 = 0.325, at 1 it is 1 * 1.0.
                    return Lerp(Lighter(color, 0.06f), Color::FromPacked(0x090D16FF),
                                away * away * (1.6f - 0.6f * away));
                });
    PaintedSprite sprite(canvas);
    // Leaves out 2 pixels on each side, which makes the sprite 128 by 96.
    sprite.x += 2, sprite.y += 2, sprite.width -= 4, sprite.height -= 4;
    return sprite;
}

/// A brass line that fades out at both ends.
PaintedSprite Divider() {
    Canvas canvas(128, 8);
    // The line is 3 pixels high. It is opaque up to 32 pixels from the middle, where (62 - 32) /
    // 30 = 1, and gone at 62.
    canvas.Fill([](Vec2 p) { return std::abs(p.y - 4) - 1.5f; },
                [](Vec2 p) { return Brass.WithAlpha(Clamp01((62 - std::abs(p.x - 64)) / 30)); });
    return PaintedSprite(canvas);
}

/// A shape with round ends, for a number or a few words.
PaintedSprite Pill(const Color& color, const Color& rim) {
    // Margin 1 and radius 25 add up to the border of 26, so the round ends lie just within the
    // borders.
    Slab slab(26, 25, 1, 4);
    slab.Fill(slab.Inset(0), Outline);
    slab.Fill(slab.Inset(2), rim);
    slab.Fill(slab.Inset(4.5f), color);
    return slab.Done();
}

PaintedSprite BarFill(const Color& color) {
    const float r = 6 * PictureDensity;
    // At least 1 pixel more than the radius, as the cast drops less than one. That is the room for
    // the margin of the box.
    const int border = static_cast<int>(r) + 2;
    Canvas canvas(border * 2 + 8, border * 2 + 4);
    const Vec2 c = canvas.Center();
    const float height = static_cast<float>(canvas.Height());
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(1, 1), r); }, Darker(color, 0.3f));
    // This box is smaller and 1 pixel higher, so the dark one below shows 3 pixels at the bottom
    // but only 1 at the top and sides.
    canvas.Fill([&](Vec2 p) { return Box(p, c + Vec2(0, 1), c - Vec2(2, 3), r - 1); },
                [&](Vec2 p) { return p.y > height * 0.54f ? Lighter(color, 0.25f) : color; });
    return PaintedSprite(canvas, border);
}

PaintedSprite Plain() {
    Canvas canvas(8, 8);
    canvas.Fill([](Vec2) { return -1.0f; }, Color::White);
    PaintedSprite sprite(canvas, 0, 1);
    // The sprite is only the centre of the canvas, so that its neighbours on the page never show.
    sprite.x += 2, sprite.y += 2, sprite.width = sprite.height = 4;
    return sprite;
}

PaintedSprite Disc(const Color& color) {
    Canvas canvas(96, 96);
    canvas.Fill([&](Vec2 p) { return Circle(p, canvas.Center(), 46); }, color);
    return PaintedSprite(canvas);
}

/// A wheel of fortune with nine sectors. The one at the top is golden.
PaintedSprite Roulette() {
    constexpr int count = 9;
    constexpr float radius = 238, rim = 216, sector = 2 * std::numbers::pi_v<float> / count;
    constexpr Color colors[] = {Color::FromPacked(0x9C2B26FF), Color::FromPacked(0x1F5673FF)};
    Canvas canvas(480, 480);
    const Vec2 c = canvas.Center();
    // `outer` has to be captured by copy, because the returned function outlives this call. The
    // centre may be a reference, as it lives as long as the canvas.
    const auto ring = [&](float outer) { return [&, outer](Vec2 p) { return Circle(p, c, outer); }; };
    canvas.Fill(ring(radius), Outline);
    canvas.Fill(ring(radius - 3), Color::FromPacked(0x6B4423FF));
    canvas.Fill(ring(rim + 4), Brass);
    canvas.Fill(ring(rim), [&](Vec2 p) {
        // With x before y, the angle is 0 at the top and grows clockwise. Rounding centres the
        // first sector there. Adding the count makes negative places valid: -40 degrees gives -1,
        // which becomes 8.
        const int place = (RoundToInt(std::atan2(p.x - c.x, p.y - c.y) / sector) + count) % count;
        // The eight sectors beside the golden one alternate between two colours. The shade falls
        // from 0.6 at the hub to 0 at the rim.
        return Darker(place == 0 ? Color::FromPacked(0xD9982BFF) : colors[place % 2],
                      0.6f * (1 - (p - c).Length() / rim));
    });
    for (int spoke = 0; spoke < count; ++spoke) {
        // The half puts the spokes on the borders between sectors, at 20, 60, 100 degrees and so
        // on.
        const float angle = (static_cast<float>(spoke) + 0.5f) * sector;
        const Vec2 way(std::sin(angle), std::cos(angle));
        canvas.Fill([&](Vec2 p) { return Line(p, c, c + way * rim, 2.5f); }, Brass);
        // The studs cover the radii 221 to 233 and so fit into the wooden ring between 220 and
        // 235.
        canvas.Fill([&](Vec2 p) { return Circle(p, c + way * (rim + 11), 6); }, Lighter(Brass, 0.5f));
    }
    return PaintedSprite(canvas);
}

PaintedSprite Glow(const Color& color) {
    Canvas canvas(96, 96);
    canvas.Fill([](Vec2) { return -1.0f; },
                [&](Vec2 p) {
                    const float rest = Clamp01(1 - (p - canvas.Center()).Length() / 47);
                    // A smooth step, flat at both ends: halfway out it is 0.25 * 2 = 0.5. It
                    // replaces the colour's own alpha.
                    return color.WithAlpha(rest * rest * (3 - 2 * rest));
                });
    return PaintedSprite(canvas);
}

PaintedSprite Thumb(const Color& color) {
    Canvas canvas(64, 64);
    const Vec2 c = canvas.Center();
    canvas.Fill([&](Vec2 p) { return Circle(p, c - Vec2(0, 2), 29); }, Color(0, 0, 0, 0.35f));
    canvas.Fill([&](Vec2 p) { return Circle(p, c + Vec2(0, 1), 28); }, Darker(color, 0.5f));
    canvas.Fill([&](Vec2 p) { return Circle(p, c + Vec2(0, 1), 25); }, color);
    // Smaller and 1.5 pixels higher than the disc below, which leaves 4 pixels of the plain colour
    // at the bottom and 1 at the top.
    canvas.Fill([&](Vec2 p) { return Circle(p, c + Vec2(0, 2.5f), 22.5f); }, Lighter(color, 0.35f));
    return PaintedSprite(canvas);
}

using Tint = const std::optional<Color>&;  // empty if the name has no colour

struct SurfaceRow {
    std::initializer_list<std::string_view> words;
    // A plain function pointer, so the lambdas in the table must not capture anything. The tint is
    // a reference that is valid only during the call.
    PaintedSprite (*make)(Tint color);
};

/// The first row with a word of the name counts.
constexpr SurfaceRow SurfaceRows[] = {
    {{"pixel", "line", "blank", "solid", "shade", "overlay", "blocker", "dimmer"}, [](Tint) { return Plain(); }},
    {{"parchment"}, [](Tint) { return Parchment(); }},
    {{"ribbon"}, [](Tint color) { return Ribbon(Darker(color.value_or(Color::FromPacked(0xC23528FF)), 0.12f)); }},
    {{"roulette"}, [](Tint) { return Roulette(); }},
    {{"beam"}, [](Tint) { return Beam(); }},
    {{"backdrop"}, [](Tint color) { return Backdrop(color ? Darker(*color, 0.55f) : Style::Raised); }},
    {{"divider"}, [](Tint) { return Divider(); }},
    {{"pill"},
     [](Tint color) {
         return color ? Pill(Darker(*color, 0.15f), Style::Text) : Pill(Style::Night, Darker(Brass, 0.3f));
     }},
    {{"bar_back", "bar_bg", "track"}, [](Tint) { return Well(Style::Night, 7); }},
    {{"bar", "progress", "fill"}, [](Tint color) { return BarFill(Deeper(color.value_or(Style::Green), 0.3f)); }},
    {{"thumb", "knob", "handle"}, [](Tint color) { return Thumb(color.value_or(Style::Gold)); }},
    {{"tab_active", "tab_selected"}, [](Tint) { return Tab(Color::FromPacked(0xA8701FFF), Lighter(Brass, 0.45f)); }},
    {{"tab"}, [](Tint) { return Tab(Style::Raised, Darker(Brass, 0.45f)); }},
    {{"button", "btn"},
     [](Tint color) {
         // An empty tint is not equal to gold, so it goes on to the blue default.
         return Button(color == Style::Gold ? Color::FromPacked(0xF09A1AFF) : color.value_or(Style::Blue));
     }},
    {{"input", "field", "textbox", "well", "sunken"}, [](Tint) { return Well(Style::Sunken, Style::SmallRadius); }},
    {{"window", "popup", "dialog"},
     [](Tint color) { return GildedWindow(color ? Darker(*color, 0.55f) : Style::Panel); }},
    {{"panel", "frame", "background", "tooltip", "bg"},
     [](Tint color) { return Sheet(color ? Darker(*color, 0.5f) : Style::Panel, Brass); }},
    {{"card", "row", "cell", "slot", "header", "title", "item_back"},
     [](Tint color) { return Sheet(color ? Darker(*color, 0.35f) : Style::Raised, color.value_or(Style::Edge)); }},
    {{"circle", "disc", "dot", "round"}, [](Tint color) { return Disc(color.value_or(Color::White)); }},
    {{"glow", "shine", "ray", "halo"}, [](Tint color) { return Glow(color.value_or(Color::White)); }},
};

const SurfaceRow* FindSurfaceRow(std::string_view name) {
    // Returns the first row, the plain white surface, which therefore has to stay first in the
    // table. Only the exact name counts; in longer names "white" is just a tint.
    if (name == "white") return SurfaceRows;
    const Words words(name);
    // Special rows stand before general ones: "bar_back" before "bar" and "tab_active" before
    // "tab". Swapped, the general row could take the name first.
    for (const SurfaceRow& row : SurfaceRows)
        if (words.Has(row.words)) return &row;
    return nullptr;
}

}  // namespace

std::optional<PaintedSprite> Surfaces::Find(std::string_view name) {
    const SurfaceRow* row = FindSurfaceRow(name);
    if (!row) return std::nullopt;
    // ColorOf gives every name some colour, if need be from its hash. Without this test a surface
    // with no colour word would get that one instead of the default of its row.
    const bool hasColor = Words(name).Has({"orange", "yellow", "gold", "red", "green", "blue", "purple", "grey", "gray",
                                           "white", "disabled", "confirm", "cancel", "close", "accept"});
    return row->make(hasColor ? std::optional(Pictures::ColorOf(name)) : std::nullopt);
}

// Only searches the table and paints nothing, so it costs far less than Find.
bool Surfaces::Knows(std::string_view name) { return FindSurfaceRow(name) != nullptr; }

}  // namespace engine

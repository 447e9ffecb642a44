#include "engine/drawing/madeup/surfaces.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/madeup/Canvas.h"
#include "engine/drawing/madeup/Words.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/ui/Style.h"

namespace engine {

Color Lighter(const Color& color, float share) { return Lerp(color, Color::White, share).WithAlpha(color.a); }
Color Darker(const Color& color, float share) { return Lerp(color, Style::Night, share).WithAlpha(color.a); }

UISpriteData Placed(const Canvas& canvas, int border, float pixels) {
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

namespace {

using namespace Form;
/// A rounded sheet with a dark outline, a light upper edge and a shadow below.
UISpriteData Sheet(const Color& color, int radius, float rim) {
    const float r = static_cast<float>(radius) * PictureDensity;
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
    const float r = Style::SmallRadius * PictureDensity;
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
    const float r = static_cast<float>(radius) * PictureDensity;
    const int border = static_cast<int>(r) + 6;
    Canvas canvas(border * 2 + 8, border * 2 + 8);
    const Vec2 c = canvas.Center();
    canvas.Fill([&](Vec2 p) { return Box(p, c, c - Vec2(1, 1), r); }, Lerp(color, Style::Edge, 0.35f));
    canvas.Fill([&](Vec2 p) { return Box(p, c + Vec2(0, 0.5f), c - Vec2(3, 3), r - 2); }, Darker(color, 0.55f));
    canvas.Fill([&](Vec2 p) { return Box(p, c - Vec2(0, 1.5f), c - Vec2(3, 4.5f), r - 2); }, color);
    return Placed(canvas, border);
}

UISpriteData BarFill(const Color& color) {
    const float r = 6 * PictureDensity;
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

using Tint = const std::optional<Color>&;  // none where the name says no colour

struct SurfaceRow {
    std::initializer_list<std::string_view> words;
    UISpriteData (*make)(Tint color);
};

/// The first row with a word of the name.
constexpr SurfaceRow SurfaceRows[] = {
    {{"pixel", "line", "blank", "solid", "shade", "overlay", "blocker", "dimmer"}, [](Tint) { return Plain(); }},
    {{"bar_back", "bar_bg", "track"}, [](Tint) { return Well(Style::Sunken, 7); }},
    {{"bar", "progress", "fill"}, [](Tint color) { return BarFill(color.value_or(Style::Green)); }},
    {{"thumb", "knob", "handle"}, [](Tint color) { return Thumb(color.value_or(Style::Gold)); }},
    {{"button", "btn", "tab"}, [](Tint color) { return Button(color.value_or(Style::Blue)); }},
    {{"input", "field", "textbox", "well", "sunken"}, [](Tint) { return Well(Style::Sunken, Style::SmallRadius); }},
    {{"panel", "window", "popup", "dialog", "frame", "background", "tooltip", "bg"},
     [](Tint color) { return Sheet(color ? Darker(*color, 0.45f) : Style::Panel, Style::Radius, 0.75f); }},
    {{"card", "row", "cell", "slot", "header", "title", "item_back"},
     [](Tint color) { return Sheet(color ? Darker(*color, 0.2f) : Style::Raised, Style::SmallRadius, 0.45f); }},
    {{"circle", "disc", "dot", "round"}, [](Tint color) { return Disc(color.value_or(Color::White)); }},
    {{"glow", "shine", "ray", "halo"}, [](Tint color) { return Glow(color.value_or(Color::White)); }},
};

const SurfaceRow* FindSurfaceRow(std::string_view name) {
    if (name == "white") return SurfaceRows;
    const Words words(name);
    for (const SurfaceRow& row : SurfaceRows)
        if (words.Has(row.words)) return &row;
    return nullptr;
}

}  // namespace

std::optional<UISpriteData> Surfaces::Find(std::string_view name) {
    const SurfaceRow* row = FindSurfaceRow(name);
    if (!row) return std::nullopt;
    const bool hasColor = Words(name).Has({"orange", "yellow", "gold", "red", "green", "blue", "purple", "grey", "gray",
                                           "white", "disabled", "confirm", "cancel", "close", "accept"});
    return row->make(hasColor ? std::optional(Pictures::ColorOf(name)) : std::nullopt);
}

bool Surfaces::Knows(std::string_view name) { return FindSurfaceRow(name) != nullptr; }

}  // namespace engine

#include "engine/drawing/madeup/frames.h"
#include "engine/drawing/madeup/palette.h"
#include "engine/drawing/madeup/surfaces.h"
#include "engine/ui/Style.h"

namespace engine {
namespace {

/// Draws a shape with a dark outline, a bright rim and a surface that is lit from above. `outline` returns the signed
/// distance in a picture 128 pixels wide.
template <class Outline>
void Emboss(Canvas& canvas, const Color& color, const Color& rim, const Outline& outline) {
    const float unit = static_cast<float>(canvas.Width()) / 128;
    const Color edge = Darker(color, 0.9f);
    const Gradient metal(Darker(rim, 0.35f), Lighter(rim, 0.4f)), ground(color, Darker(color, 0.62f));
    const auto distanceAt = [&](Vec2 p) { return outline(p / unit) * unit; };
    canvas.FillWithRim(distanceAt, 8 * unit, [&](Vec2 p, float distance) {
        const float onMetal = Clamp01(0.5f - distance - 3 * unit), onGround = Clamp01(0.5f - distance - 8 * unit);
        const Color inner = ground.At((p / unit - Vec2(64, 92)).SquaredLength() / 8000);
        if (onGround == 1) return inner;
        const Color outer = metal.At(p.y / (128 * unit)) * onMetal + edge * (1 - onMetal);
        return inner * onGround + outer * (1 - onGround);
    });
}

void NoFrame(Canvas&, const Color&) {}

void BadgeFrame(Canvas& canvas, const Color& color) {
    Emboss(canvas, Darker(color, 0.15f), color, [](Vec2 p) { return Form::Box(p, {64, 64}, {62, 62}, 22); });
}

void DiscFrame(Canvas& canvas, const Color& color) {
    Emboss(canvas, Darker(color, 0.15f), color, [](Vec2 p) { return Form::Circle(p, {64, 64}, 62); });
}

void ShieldFrame(Canvas& canvas, const Color& color) {
    Emboss(canvas, Darker(color, 0.25f), color, [](Vec2 p) {
        return Form::Polygon(p, {{64, 122}, {114, 110}, {111, 54}, {94, 25}, {64, 6}, {34, 25}, {17, 54}, {14, 110}}) -
               4;
    });
}

void MedalFrame(Canvas& canvas, const Color& color) {
    Emboss(canvas, Style::Red, Style::Red, [](Vec2 p) {
        return Form::Polygon({std::abs(p.x - 64), p.y}, {{0, 50}, {24, 2}, {36, 18}, {56, 16}, {32, 64}});
    });
    Emboss(canvas, color, color, [](Vec2 p) { return Form::Circle(p, {64, 76}, 50); });
}

void PinFrame(Canvas& canvas, const Color& color) {
    Emboss(canvas, Darker(color, 0.15f), Style::Text, [](Vec2 p) {
        return std::min(Form::Circle(p, {64, 76}, 50), Form::Polygon(p, {{26, 44}, {64, 80}, {102, 44}, {64, 1}}));
    });
}

void BannerFrame(Canvas& canvas, const Color& color) {
    Emboss(canvas, color, Style::Gold, [](Vec2 p) {
        return Form::Polygon(p, {{18, 124}, {110, 124}, {110, 4}, {64, 24}, {18, 4}}) - 2;
    });
}

void HollowFrame(Canvas& canvas, const Color& color) {
    const Vec2 center = canvas.Center();
    const auto band = [&](float from, float to) {
        return [=](Vec2 p) {
            const float depth = -Form::Box(p, center, center - Vec2(1, 1), 14);
            return std::max(from - depth, depth - to);
        };
    };
    const Gradient metal(Darker(color, 0.25f), Lighter(color, 0.2f));
    canvas.Fill(band(0, 12), Darker(color, 0.88f));
    canvas.Fill(band(2, 10), [&](Vec2 p) { return metal.At(p.y / (center.y * 2)); });
    canvas.Fill(band(3, 5), Lighter(color, 0.55f).WithAlpha(0.7f));
}

void PlateFrame(Canvas& canvas, const Color& color) {
    const Vec2 center = canvas.Center();
    const Gradient ground(Lighter(color, 0.18f), Darker(color, 0.62f));
    canvas.Fill(
        [&](Vec2 p) { return Form::Box(p, center, center - Vec2(2, 2), 13); },
        [&](Vec2 p) { return ground.At((p - center - Vec2(0, center.y * 0.25f)).Length() / (center.y * 1.5f)); });
}

void SceneFrame(Canvas& canvas, const Color& color) {
    const float w = static_cast<float>(canvas.Width()), h = static_cast<float>(canvas.Height());
    const Color sky = Lerp(color, Rgb(0x9FD0F0), 0.55f), haze = Lerp(sky, Rgb(0xFFE9C4), 0.65f);
    const Gradient air(haze, sky);
    canvas.Fill([](Vec2) { return -1000.0f; }, [&](Vec2 p) { return air.At(p.y / h * 1.2f - 0.2f); });
    const Vec2 sun(w * (0.25f + 0.5f * color.g), h * 0.78f);
    canvas.Fill([&](Vec2 p) { return Form::Circle(p, sun, h * 0.075f); }, Color(1, 0.96f, 0.82f, 0.95f));
    for (const float layer : {0.0f, 1.0f, 2.0f, 3.0f}) {  // hills; nearer ones are darker
        const float base = h * (0.52f - 0.14f * layer), wave = w * (0.17f + 0.02f * layer);
        std::vector<float> rises;  // height of the hill in each column
        for (int column = 0; column < canvas.Width(); ++column) {
            const float x = (static_cast<float>(column) + 0.5f) / wave + color.r * 9 + layer * 2.1f;
            rises.push_back(h * 0.06f * (std::sin(x) + 0.5f * std::sin(x * 2.3f + 1) + 0.2f * std::sin(x * 5.1f)));
        }
        const auto hill = [&](Vec2 p) { return (p.y - base - rises[static_cast<size_t>(p.x)]) * 0.8f; };
        canvas.Fill(hill, Lerp(haze, Darker(Lerp(color, Style::Green, 0.35f), 0.35f), 0.3f + 0.23f * layer));
    }
}

/// Water with foam on its waves, up to the height `top`.
void DrawSea(Canvas& canvas, const Color& color, float top) {
    const float w = static_cast<float>(canvas.Width());
    const auto wave = [&](float x, float shift) { return top * 0.03f * std::sin(x * 20 / w + shift); };
    const Gradient water(Darker(color, 0.45f), Lighter(color, 0.15f));
    canvas.Fill([&](Vec2 p) { return (p.y - top - wave(p.x, 0)) * 0.8f; }, [&](Vec2 p) { return water.At(p.y / top); });
    for (const float row : {0.0f, 1.0f, 2.0f, 3.0f}) {
        const auto foam = [&](Vec2 p) {
            const float y = top * (0.96f - 0.21f * row) + wave(p.x, row * 2.3f);
            const float gap = std::sin(p.x * (34 - 6 * row) / w + row * 1.7f) - 0.35f;
            return std::max(std::abs(p.y - y) - top * 0.014f, -gap * top * 0.1f);
        };
        canvas.Fill(foam, Lighter(color, 0.6f).WithAlpha(0.55f));
    }
}

void SeaFrame(Canvas& canvas, const Color& color) {
    DrawSea(canvas, color, static_cast<float>(canvas.Height()) * 0.94f);
}

void BayFront(Canvas& canvas, const Color& color) {
    DrawSea(canvas, Lerp(color, Rgb(0x2F86B5), 0.75f), static_cast<float>(canvas.Height()) * 0.25f);
}

/// A hill of sand that falls off to the right.
void DuneFrame(Canvas& canvas, const Color& color) {
    const float w = static_cast<float>(canvas.Width()), h = static_cast<float>(canvas.Height());
    const Gradient sand(Darker(color, 0.3f), Lighter(color, 0.2f));
    const auto top = [&](float x) { return h * (0.97f - 0.95f * std::pow(x / w, 3.0f)); };
    canvas.Fill([&](Vec2 p) { return (p.y - top(p.x)) * 0.6f; }, [&](Vec2 p) { return sand.At(p.y / top(p.x)); });
}

constexpr IconFrame IconFrames[] = {
    {"", NoFrame, 0.92f},
    {"none", NoFrame, 0.92f},
    {"empty", NoFrame, 0},
    {"badge", BadgeFrame, 0.7f},
    {"disc", DiscFrame, 0.64f},
    {"shield", ShieldFrame, 0.56f, 0.55f},
    {"medal", MedalFrame, 0.5f, 0.595f},
    {"pin", PinFrame, 0.52f, 0.595f},
    {"banner", BannerFrame, 0.54f, 0.58f},
    {"hollow", HollowFrame, 0.7f, 0.5f, 20},
    {"plate", PlateFrame, 0.7f, 0.5f, 16},
    {"full", NoFrame, 0.98f, 0.5f, 0, true},
    {"half", NoFrame, 0.98f, 0.5f, 0, true},
    {"scene", SceneFrame, 0.68f, 0.44f, 0, true},
    {"bay", SceneFrame, 0.68f, 0.44f, 0, true, BayFront},
    {"sea", SeaFrame, 0, 0, 0, true},
    {"dune", DuneFrame, 0, 0, 0, true},
};

}  // namespace

const IconFrame& IconFrame::Named(std::string_view name) {
    const auto frame = std::ranges::find(IconFrames, name, &IconFrame::name);
    if (frame == std::end(IconFrames)) throw GameError("pictures have no frame " + std::string(name));
    return *frame;
}

}  // namespace engine

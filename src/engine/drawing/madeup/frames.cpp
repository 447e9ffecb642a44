#include "engine/drawing/madeup/frames.h"
#include "engine/drawing/madeup/palette.h"
#include "engine/drawing/madeup/surfaces.h"
#include "engine/ui/Style.h"

namespace engine {
namespace {

/// A dark outline, a bright rim, and a ground that is lit from above. `outline` is a distance in a picture of 128.
template <class Outline>
void Emboss(Canvas& canvas, const Color& color, const Color& rim, const Outline& outline) {
    const float unit = static_cast<float>(canvas.Width()) / 128;
    const auto inset = [&](float by) { return [&, by](Vec2 p) { return (outline(p / unit) + by) * unit; }; };
    const Color low = Darker(color, 0.62f), rimLow = Darker(rim, 0.35f), rimHigh = Lighter(rim, 0.4f);
    canvas.Fill(inset(0), Darker(color, 0.9f));
    canvas.Fill(inset(3), [&](Vec2 p) { return Lerp(rimLow, rimHigh, p.y / (128 * unit)); });
    canvas.Fill(inset(8), [&](Vec2 p) { return Lerp(color, low, (p / unit - Vec2(64, 92)).SquaredLength() / 8000); });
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
    const Color low = Darker(color, 0.25f), high = Lighter(color, 0.2f);
    canvas.Fill(band(0, 12), Darker(color, 0.88f));
    canvas.Fill(band(2, 10), [&](Vec2 p) { return Lerp(low, high, p.y / (center.y * 2)); });
    canvas.Fill(band(3, 5), Lighter(color, 0.55f).WithAlpha(0.7f));
}

void PlateFrame(Canvas& canvas, const Color& color) {
    const Vec2 center = canvas.Center();
    const Color high = Lighter(color, 0.18f), low = Darker(color, 0.62f);
    canvas.Fill(
        [&](Vec2 p) { return Form::Box(p, center, center - Vec2(2, 2), 13); },
        [&](Vec2 p) { return Lerp(high, low, (p - center - Vec2(0, center.y * 0.25f)).Length() / (center.y * 1.5f)); });
}

void SceneFrame(Canvas& canvas, const Color& color) {
    const float w = static_cast<float>(canvas.Width()), h = static_cast<float>(canvas.Height());
    const Color sky = Lerp(color, Rgb(0x9FD0F0), 0.55f), haze = Lerp(sky, Rgb(0xFFE9C4), 0.65f);
    canvas.Fill([](Vec2) { return -1000.0f; }, [&](Vec2 p) { return Lerp(haze, sky, p.y / h * 1.2f - 0.2f); });
    const Vec2 sun(w * (0.25f + 0.5f * color.g), h * 0.78f);
    canvas.Fill([&](Vec2 p) { return Form::Circle(p, sun, h * 0.075f); }, Color(1, 0.96f, 0.82f, 0.95f));
    for (const float layer : {0.0f, 1.0f, 2.0f, 3.0f}) {  // hills, the nearer the darker
        const float base = h * (0.52f - 0.14f * layer), wave = w * (0.17f + 0.02f * layer);
        const auto hill = [=](Vec2 p) {
            const float x = p.x / wave + color.r * 9 + layer * 2.1f;
            return (p.y - base -
                    h * 0.06f * (std::sin(x) + 0.5f * std::sin(x * 2.3f + 1) + 0.2f * std::sin(x * 5.1f))) *
                   0.8f;
        };
        canvas.Fill(hill, Lerp(haze, Darker(Lerp(color, Style::Green, 0.35f), 0.35f), 0.3f + 0.23f * layer));
    }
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
};

}  // namespace

const IconFrame& IconFrame::Named(std::string_view name) {
    const auto frame = std::ranges::find(IconFrames, name, &IconFrame::name);
    if (frame == std::end(IconFrames)) throw GameError("pictures have no frame " + std::string(name));
    return *frame;
}

}  // namespace engine

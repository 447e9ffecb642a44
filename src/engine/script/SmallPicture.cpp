#include "engine/script/SmallPicture.h"
#include "base/GameError.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/Texture.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UILabel.h"
#include <regex>

namespace engine {
namespace {

// Steps of a colour's 255. Processors round differently, and stored pictures have fewer colours.
constexpr int LeastDifference = 12;
constexpr int LeastDifferenceOfMoving = 40;

template <class Colors>
bool Differ(const Colors& one, const Colors& other, int least) {
    for (size_t part = 0; part < one.size(); ++part)
        if (std::abs(one[part] - other[part]) >= least) return true;
    return false;
}

Rect CommonPart(const Rect& one, const Rect& other) {
    return {std::max(one.left, other.left), std::max(one.bottom, other.bottom), std::min(one.right, other.right),
            std::min(one.top, other.top)};
}

float AreaOf(const Rect& rect) { return std::max(rect.Width(), 0.0f) * std::max(rect.Height(), 0.0f); }

/// From 0 to 1, for equal ones.
float Likeness(const Rect& one, const Rect& other) {
    const float common = AreaOf(CommonPart(one, other));
    return common / (AreaOf(one) + AreaOf(other) - common + 1);
}

Rect Projected(const Camera& camera, const Bounds& bounds) {
    constexpr float Far = 1e9f;
    Rect box{Far, Far, -Far, -Far};
    const Vec3 low = bounds.Min(), high = bounds.Max();
    for (const float x : {low.x, high.x})
        for (const float y : {low.y, high.y})
            for (const float z : {low.z, high.z}) {
                const Vec3 point = camera.WorldToScreen({x, y, z});
                box = {std::min(box.left, point.x), std::min(box.bottom, point.y), std::max(box.right, point.x),
                       std::max(box.top, point.y)};
            }
    return box;
}

}  // namespace

SmallPicture SmallPicture::Now() {
    constexpr int Reduction = 2;  // it takes a fifth of the time, and the mean colours are hardly less exact
    const Ptr<Texture> drawn = Drawing::Current().Picture(Reduction);
    if (!drawn) throw GameError("nothing is drawn");
    SmallPicture picture;
    const std::span<const Texture::Pixel> pixels = drawn->Pixels();
    const int width = drawn->Width(), height = drawn->Height();
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) {
            const int left = x * width / Width, right = (x + 1) * width / Width;
            const int bottom = y * height / Height, top = (y + 1) * height / Height;
            std::array<int, 3> sum{};
            for (int row = bottom; row < top; ++row)
                for (int column = left; column < right; ++column)
                    for (size_t part = 0; part < sum.size(); ++part) sum[part] += pixels[row * width + column][part];
            for (size_t part = 0; part < sum.size(); ++part)
                picture.At(x, y).color[part] = static_cast<uint8_t>(sum[part] / ((right - left) * (top - bottom)));
        }

    // A running time, or the id of a player, which is new in each run. Its length moves what stands beside it.
    static const std::regex restless(R"(\d+:\d\d|\d+ ?[dhms]\b|\b(u[0-9a-f]{12}|[0-9a-f]{32})\b)");
    const SeenScreen screen;
    for (const SeenScreen::Widget* text : screen.Texts()) {
        if (!std::regex_search(text->label->Layout().Letters(), restless)) continue;
        const float beside = 4 * SeenScreen::Screen().right / Width;
        picture.InBox({text->box.left - beside, text->box.bottom, text->box.right + beside, text->box.top},
                      [](Cell& cell) { cell.isMoving = true; });
    }
    return picture;
}

void SmallPicture::InBox(const Rect& box, const std::function<void(Cell&)>& change) {
    const auto cell = [](float place, float whole, int cells) {
        return Clamp(static_cast<int>(place * static_cast<float>(cells) / whole), 0, cells - 1);
    };
    const Rect all = SeenScreen::Screen();
    for (int y = cell(box.bottom, all.top, Height); y <= cell(box.top, all.top, Height); ++y)
        for (int x = cell(box.left, all.right, Width); x <= cell(box.right, all.right, Width); ++x) change(At(x, y));
}

void SmallPicture::Spare(const SceneObject& bar) {
    const SeenScreen screen;
    std::optional<Rect> all;
    for (const SeenScreen::Widget& widget : screen.Widgets()) {
        if (!widget.widget->Object().IsInside(bar)) continue;
        const Rect box = CommonPart(widget.box, widget.window);
        if (!all) all = box;
        all = Rect{std::min(all->left, box.left), std::min(all->bottom, box.bottom), std::max(all->right, box.right),
                   std::max(all->top, box.top)};
    }
    if (all) InBox(*all, [](Cell& cell) { cell.isSpared = true; });
}

void SmallPicture::MarkMoving(const SmallPicture& before) {
    constexpr int LeastMove = 4;
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) {
            if (!Differ(At(x, y).color, before.At(x, y).color, LeastMove)) continue;
            for (int row = std::max(y - 1, 0); row <= std::min(y + 1, Height - 1); ++row)
                for (int column = std::max(x - 1, 0); column <= std::min(x + 1, Width - 1); ++column)
                    At(column, row).isMoving = true;
        }
}

std::array<int, 3> SmallPicture::MeanAround(int x, int y) const {
    constexpr int Reach = 2;
    std::array<int, 3> sum{};
    int count = 0;
    for (int row = std::max(y - Reach, 0); row <= std::min(y + Reach, Height - 1); ++row)
        for (int column = std::max(x - Reach, 0); column <= std::min(x + Reach, Width - 1); ++column, ++count)
            for (size_t part = 0; part < sum.size(); ++part) sum[part] += At(column, row).color[part];
    for (int& part : sum) part /= count;
    return sum;
}

bool SmallPicture::DiffersAt(int x, int y, const SmallPicture& other) const {
    if (At(x, y).isSpared) return false;
    if (At(x, y).isMoving || other.At(x, y).isMoving)
        return Differ(MeanAround(x, y), other.MeanAround(x, y), LeastDifferenceOfMoving);
    return Differ(At(x, y).color, other.At(x, y).color, LeastDifference);
}

std::vector<Rect> SmallPicture::DifferencesTo(const SmallPicture& other) const {
    std::array<bool, Width * Height> differs{};
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) differs[y * Width + x] = DiffersAt(x, y, other);

    std::vector<Rect> areas;
    const Rect screen = SeenScreen::Screen();
    const Vec2 cell(screen.right / Width, screen.top / Height);
    for (int first = 0; first < Width * Height; ++first) {
        if (!differs[first]) continue;
        int left = Width, bottom = Height, right = 0, top = 0;
        std::vector<int> found{first};
        differs[first] = false;
        while (!found.empty()) {
            const int x = found.back() % Width, y = found.back() / Width;
            found.pop_back();
            left = std::min(left, x), right = std::max(right, x + 1);
            bottom = std::min(bottom, y), top = std::max(top, y + 1);
            for (int row = std::max(y - 1, 0); row <= std::min(y + 1, Height - 1); ++row)
                for (int column = std::max(x - 1, 0); column <= std::min(x + 1, Width - 1); ++column)
                    if (std::exchange(differs[row * Width + column], false)) found.push_back(row * Width + column);
        }
        areas.push_back({static_cast<float>(left) * cell.x, static_cast<float>(bottom) * cell.y,
                         static_cast<float>(right) * cell.x, static_cast<float>(top) * cell.y});
    }
    std::ranges::stable_sort(areas, std::greater(), AreaOf);
    return areas;
}

std::string SmallPicture::ThingIn(const Rect& area) {
    const SceneObject* best = nullptr;
    float likeness = 0;
    const auto consider = [&](const SceneObject& object, const Rect& box) {
        const float its = Likeness(CommonPart(box, SeenScreen::Screen()), area);
        if (its > likeness) best = &object, likeness = its;
    };
    const SeenScreen screen;
    for (const SeenScreen::Widget& widget : screen.Widgets())
        consider(widget.widget->Object(), CommonPart(widget.box, widget.window));
    for (const Renderer* renderer : Stage::Current().renderers)
        if (const Camera* camera = Camera::ForLayer(renderer->Object().Layer()))
            consider(renderer->Object(), Projected(*camera, renderer->Bounds()));
    if (!best) return "nothing";
    const auto* label = best->Get<UILabel>();
    return ScreenLook::PlaceOf(*best) + (label ? " \"" + label->Layout().Letters() + '"' : "");
}

}  // namespace engine

#include "ui/tutorial/FreeRoom.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Camera.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/LayoutStep.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "ui/tutorial/TutorialTextHandler.h"
#include <limits>

namespace Diza {

namespace {

using engine::Rect;

constexpr float Margin = 6;
constexpr float WorthOfText = 10, WorthOfPicture = 2, WorthOfKept = 30;
constexpr float CostOfDistance = 4;      // in square units that a message would rather hide than move one unit further
constexpr float LargestPicture = 70000;  // larger ones are the ground on which others stand

float UnitsPerPixel() { return engine::UIRoot::First()->PixelSizeAdjustment(); }

Rect Scaled(const Rect& rect, float by) { return {rect.left * by, rect.bottom * by, rect.right * by, rect.top * by}; }

Rect Common(const Rect& a, const Rect& b) {
    return {std::max(a.left, b.left), std::max(a.bottom, b.bottom), std::min(a.right, b.right), std::min(a.top, b.top)};
}

float AreaOf(const Rect& rect) { return std::max(rect.Width(), 0.0f) * std::max(rect.Height(), 0.0f); }

float GapBetween(const Rect& a, const Rect& b) {
    const Rect common = Common(a, b);
    return Vec2(std::max(-common.Width(), 0.0f), std::max(-common.Height(), 0.0f)).Length();
}

/// The view of a screen, of a popup or of the HUD fills the screen. A sign over the scene stands alone.
bool BelongsToScreen(const engine::SceneObject& object) {
    const engine::SceneObject *root = &UiUtils::RootPanel().Object(), *view = &object;
    while (view && view->Parent() != root) view = view->Parent();
    const auto* widget = view ? view->Get<engine::UIWidget>() : nullptr;
    return widget && 2 * widget->Width() > engine::UIRoot::First()->Width();
}

}  // namespace

FreeRoom::FreeRoom() {
    UiUtils::TutorialRootPanel();  // created here at the latest, because no panel may be added during the survey
    engine::LayoutStep::Current().Update();  // the screen may have opened in this frame
    // A battle's first lesson begins while the loading screen still covers it.
    const engine::SeenScreen screen([](const engine::UIPanel& panel) {
        return BelongsToLesson(panel) || !panel.Object().IsInside(UiUtils::RootPanel().Object());
    });
    const float scale = UnitsPerPixel();
    for (const auto& seen : screen.Widgets()) {
        const Rect place = Scaled(Common(seen.box, seen.window), scale);
        if (!seen.label && AreaOf(place) > LargestPicture) continue;
        if (BelongsToScreen(seen.widget->Object()) && screen.IsVisible(seen))
            _pieces.push_back({place, seen.label ? WorthOfText : WorthOfPicture});
    }
}

bool FreeRoom::BelongsToLesson(const engine::UIPanel& panel) {
    const engine::SceneObject& object = panel.Object();
    return object.IsInside(UiUtils::TutorialRootPanel().Object()) || object.GetInParents<TutorialTextHandler>() ||
           object.GetInParents<TutorialTalkingCharacterHandler>();
}

void FreeRoom::Keep(const Rect& place) { _pieces.push_back({place, WorthOfKept}); }

float FreeRoom::HiddenBy(const Rect& place) const {
    const Rect wide(place.left - Margin, place.bottom - Margin, place.right + Margin, place.top + Margin);
    float hidden = 0;
    for (const Piece& piece : _pieces) hidden += AreaOf(Common(wide, piece.place)) * piece.worth;
    return hidden;
}

bool FreeRoom::IsOnScreen(const Rect& place) {
    const Rect screen = Scaled(engine::SeenScreen::Screen(), UnitsPerPixel());
    return place.left >= 0 && place.bottom >= 0 && place.right <= screen.right && place.top <= screen.top;
}

void FreeRoom::Settle(engine::UIWidget& message, const std::optional<Rect>& arrow, float foot) const {
    constexpr float Step = 12;
    const Rect screen = Scaled(engine::SeenScreen::Screen(), UnitsPerPixel());
    Rect now = PlaceOf(message);
    now.bottom -= foot;
    const auto costAt = [&](Vec2 way) {
        const Rect place(now.left + way.x, now.bottom + way.y, now.right + way.x, now.top + way.y);
        const float distance = arrow ? GapBetween(place, *arrow) + way.Length() / 10 : way.Length();
        return HiddenBy(place) + CostOfDistance * distance;
    };
    Vec2 best;
    float least = costAt(best);
    for (float x = Step - now.left; now.right + x < screen.right; x += Step)
        for (float y = Step - now.bottom; now.top + y < screen.top; y += Step)
            if (const float cost = costAt({x, y}); cost < least) least = cost, best = {x, y};

    const engine::Camera& camera = *engine::Camera::ForLayer(message.Object().Layer());
    const Vec3 way = camera.ScreenToWorld(Vec3(best / UnitsPerPixel())) - camera.ScreenToWorld({});
    message.Transform().SetPosition(message.Transform().Position() + way);
}

Vec2 FreeRoom::PointOf(const engine::SceneObject& object) {
    const engine::Camera* camera = engine::Camera::ForLayer(object.Layer());
    return camera ? camera->WorldToScreen(object.Transform().Position()).XY() * UnitsPerPixel() : Vec2();
}

/// Ignores the widget's own scale, which may still be growing.
Rect FreeRoom::PlaceOf(const engine::UIWidget& widget) {
    return PlaceOf(widget.ParentRect(), *widget.Object().Parent());
}

Rect FreeRoom::PlaceOf(const Rect& own, const engine::SceneObject& object) {
    const engine::Camera& camera = *engine::Camera::ForLayer(object.Layer());
    constexpr float Far = std::numeric_limits<float>::max();
    Rect place(Far, Far, -Far, -Far);
    for (const Vec2 corner :
         {Vec2(own.left, own.bottom), Vec2(own.left, own.top), Vec2(own.right, own.bottom), Vec2(own.right, own.top)}) {
        const Vec3 world = object.Transform().PointToWorld(Vec3(corner));
        const Vec2 seen = camera.WorldToScreen(world).XY() * UnitsPerPixel();
        place = {std::min(place.left, seen.x), std::min(place.bottom, seen.y), std::max(place.right, seen.x),
                 std::max(place.top, seen.y)};
    }
    return place;
}

}  // namespace Diza

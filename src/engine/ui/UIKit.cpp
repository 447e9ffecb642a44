/*
 * Builds and measures UI objects by code. Both plain functions that add a child, for a new object
 * and for a template's copy, pass it through Settle, which fits it to its parent's layer and
 * resets its transform; AddSprite and AddLabel then fill in a widget on top of that. The remaining
 * functions work on finished objects: they measure widgets in a chosen space, fit a collider, or
 * turn a screen point into a local one.
 */
#include "engine/ui/UIKit.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Collider.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UISprite.h"

namespace engine {

SceneObject& UIKit::AddChild(SceneObject& parent, std::string name) {
    SceneObject& child = SceneObject::Make(std::move(name), &parent);
    Settle(child, parent);
    return child;
}

SceneObject* UIKit::AddChild(SceneObject& parent, const SceneObject* source) {
    SceneObject* copy = Instantiate(source, &parent);
    // A null result of Instantiate skips Settle and goes back to the caller, who must check it.
    if (copy) Settle(*copy, parent);
    return copy;
}

/// Moves the descendants on the child's layer to the parent's layer. Others, such as models within a screen, keep
/// theirs.
void UIKit::Settle(SceneObject& child, SceneObject& parent) {
    // Kept in a variable because the walk changes layers while it still compares with the old one.
    const int old = child.Layer();
    if (old != parent.Layer())
        child.Walk(Search::All, [&](const SceneObject& object) {
            if (object.Layer() == old) const_cast<SceneObject&>(object).SetLayer(parent.Layer());
            return true;
        });
    child.Transform().SetLocal({}, {}, Vec3::One);
    // Comes last, so that anchored rects are worked out from the final position and scale, and the
    // reset above can't undo them.
    for (UIRect* rect : child.GetAllInChildren<UIRect>())
        if (rect->IsAnchored()) rect->UpdateAnchors();
}

UISprite& UIKit::AddSprite(SceneObject& parent, std::string name, std::string sprite, int width, int height,
                           int depth) {
    auto& added = AddChild<UISprite>(parent, std::move(name));
    added.SetAtlas(Assets::Load<UIAtlas>("ui/Common"));
    added.SetSpriteName(std::move(sprite));
    added.SetSize(width, height);
    added.SetDepth(depth);
    return added;
}

UILabel& UIKit::AddLabel(SceneObject& parent, std::string name, std::string text, int width, int height, int depth) {
    auto& added = AddChild<UILabel>(parent, std::move(name));
    added.SetColor(Style::Text);
    added.SetFontSize(Style::TextSize);
    added.SetSize(width, height);
    added.SetText(std::move(text));
    added.SetDepth(depth);
    return added;
}

Bounds UIKit::BoundsOf(const SceneObject& object, const SceneObject& space, bool withInactive) {
    std::optional<Bounds> all;
    const Matrix toSpace = space.Transform().WorldToLocal();
    const std::function<void(const SceneObject&)> add = [&](const SceneObject& one) {
        // The measured object's own panel is ignored, so that measuring a clipping window gives
        // the extent of its content and not that of the window.
        const auto* panel = &one == &object ? nullptr : one.Get<UIPanel>();
        const bool isWindow = panel && panel->Clipping() != PanelClipping::None;
        const UIRect* rect = isWindow ? static_cast<const UIRect*>(panel) : one.Get<UIWidget>();
        if (rect && (withInactive || rect->IsEnabled())) {
            const Matrix place = toSpace * one.Transform().LocalToWorld();
            for (const Vec3& corner : rect->LocalCorners()) {
                const Vec3 at = place.Point(corner);
                // The first corner starts the box. Starting from a default box instead would pull
                // the origin of the space into the result.
                if (all)
                    all->Include(at);
                else
                    all = Bounds(at, {});
            }
        }
        if (isWindow)  // a clipping panel counts with its window; what it clips isn't visible
            return;
        for (const SceneObject* child : one.Children())
            if (withInactive || child->IsActive()) add(*child);
    };
    add(object);
    // If no widget counts, the result is a box of size zero at the object's position, so callers
    // needn't handle a missing value.
    return all ? *all : Bounds(toSpace.Point(object.Transform().Position()), {});
}

void UIKit::AddCollider(UIWidget* widget) {
    // Null is accepted, so that callers can pass the result of Get directly, as
    // UIPopupList::OnCreated does.
    if (widget && !widget->Get<Collider>()) widget->FitCollider(widget->Object().AddComponent<BoxCollider>());
}

std::optional<Vec3> UIKit::PointUnder(const SceneObject& object, Vec2 screen) {
    const Camera* camera = Camera::ForLayer(object.Layer());
    if (!camera) return {};
    const Ray ray = camera->ScreenRay(Vec3(screen));
    const Transform& place = object.Transform();
    Plane plane(place.Forward(), place.Position());
    if (plane.DistanceTo(ray.origin) > 0)  // the plane must face the camera
        plane = Plane(-place.Forward(), place.Position());
    const auto distance = plane.Hit(ray);
    // A ray that misses the plane gives nothing too, so callers must check the result even if a
    // camera draws the object.
    if (!distance) return {};
    return place.PointToLocal(ray.At(*distance));
}

}  // namespace engine

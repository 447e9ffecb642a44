/*
 * Places rectangles by their anchors and works out the alpha they inherit. An enabled rectangle
 * looks for the nearest UIRect above it, enters the LayoutStep and applies its anchors; a disabled
 * one leaves the step. Anchoring reads the targets' edges in the space of the rectangle's parent
 * and calls SetRect if the result has moved. FinalAlpha climbs the _above links, which are renewed
 * when the hash of the ancestors changes or when a UIRect is added or removed higher up.
 */
#include "engine/ui/UIRect.h"
#include "engine/drawing/Camera.h"
#include "engine/ui/LayoutStep.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UIRect)

namespace {

struct Edges {
    Vec2 min;
    Vec2 max;
};

Edges Around(const Corners& corners) {
    // Starting from a real corner and not from 0 keeps the box right when it lies wholly on one
    // side of the origin. A rotated rectangle gives the upright box around it.
    Edges edges{corners[0].XY(), corners[0].XY()};
    for (const Vec3& corner : corners) {
        edges.min = {std::min(edges.min.x, corner.x), std::min(edges.min.y, corner.y)};
        edges.max = {std::max(edges.max.x, corner.x), std::max(edges.max.y, corner.y)};
    }
    return edges;
}

/// Returns the corners of an anchor's target in world space: those of a widget, a panel or a camera's picture, or one
/// point.
Corners CornersOf(const SceneObject& target, const UIRect* rect) {
    constexpr float Distance = 10;  // from the camera
    if (rect) return rect->WorldCorners();
    if (const auto* camera = target.Get<Camera>())
        return {camera->ViewportToWorld({0, 0, Distance}), camera->ViewportToWorld({0, 1, Distance}),
                camera->ViewportToWorld({1, 1, Distance}), camera->ViewportToWorld({1, 0, Distance})};
    const Vec3 place = target.Transform().Position();
    return {place, place, place, place};
}

/// Returns the edges of the target in the local space of `space`, which is usually the target itself.
Edges EdgesOf(const SceneObject& target, const SceneObject* space) {
    const auto* rect = target.Get<UIRect>();
    // A target that is the space itself has its corners in that space already, so the way through
    // world space and back is skipped.
    if (rect && &target == space) return Around(rect->LocalCorners());
    Corners corners = CornersOf(target, rect);
    if (space)
        for (Vec3& corner : corners) corner = space->Transform().WorldToLocal().Point(corner);
    return Around(corners);
}

}  // namespace

bool UIRect::IsAnchored() const {
    return leftAnchor.target || rightAnchor.target || bottomAnchor.target || topAnchor.target;
}

void UIRect::AnchorTo(SceneObject* target) {
    leftAnchor = {target, 0, 0};
    rightAnchor = {target, 1, 0};
    bottomAnchor = {target, 0, 0};
    topAnchor = {target, 1, 0};
    // With a null target this returns at once, and the rectangle stays where it is.
    UpdateAnchors();
}

void UIRect::UpdateAnchors() {
    if (!IsAnchored()) return;
    LayoutStep::Current().Follow(*this);
    const Rect now = ParentRect();
    const SceneObject* known = nullptr;  // usually all edges have the same target
    Edges target;
    const auto place = [&](const UIAnchor& anchor, bool isVertical, float free) {
        if (!anchor.target) return free;
        // Edges are computed again only when the target differs from the previous anchor's, so
        // four anchors to one object cost one computation.
        if (known != anchor.target.Get()) {
            known = anchor.target.Get();
            target = EdgesOf(*known, Object().Parent());
        }
        const float from = isVertical ? target.min.y : target.min.x, to = isVertical ? target.max.y : target.max.x;
        // For a target from 0 to 200, relative 0.5 and absolute 10 give 110.
        return from + (to - from) * anchor.relative + static_cast<float>(anchor.absolute);
    };
    // If only one edge is anchored, the other one keeps its distance from it.
    const auto span = [&](const UIAnchor& low, const UIAnchor& high, bool isVertical, float from, float to) {
        const float first = place(low, isVertical, from), last = place(high, isVertical, to);
        // A rectangle from 0 to 100 whose left edge is anchored at 30 becomes 30 to 130: it moves
        // and keeps its width.
        if (low.target && !high.target) return std::pair(first, first + to - from);
        if (high.target && !low.target) return std::pair(last - (to - from), last);
        return std::pair(first, last);
    };
    const auto [left, right] = span(leftAnchor, rightAnchor, false, now.left, now.right);
    const auto [bottom, top] = span(bottomAnchor, topAnchor, true, now.bottom, now.top);
    // Deviations of up to 0.01 units are ignored, so rounding in the conversions doesn't lead to a
    // SetRect on every update.
    const auto differs = [](float a, float b) { return std::abs(a - b) > 0.01f; };
    if (differs(left, now.left) || differs(right, now.right) || differs(bottom, now.bottom) || differs(top, now.top))
        SetRect(left, bottom, right - left, top - bottom);
}

float UIRect::FinalAlpha() const {
    float alpha = 1;
    // Each alpha is clamped before it is multiplied, so a value of 2 can't make up for 0.5 further
    // up.
    for (const UIRect* rect = this; rect; rect = rect->_above.Get()) alpha *= Clamp01(rect->Alpha());
    return alpha;
}

Corners UIRect::WorldCorners() const {
    Corners corners = LocalCorners();
    for (Vec3& corner : corners) corner = Transform().LocalToWorld().Point(corner);
    return corners;
}

/// A widget and a panel may be on the same object. The panel is above the widget then.
UIRect* UIRect::NearestAbove() const {
    if (auto* panel = Get<UIPanel>(); panel && !dynamic_cast<const UIPanel*>(this)) return panel;
    const SceneObject* parent = Object().Parent();
    auto* above = parent ? parent->GetInParents<UIRect>(Search::All) : nullptr;
    // If the object above holds both a widget and a panel, the widget is the next link, since its
    // own link leads on to the panel. Linking to the panel directly would leave the widget's alpha
    // out of FinalAlpha.
    if (UIWidget* widget = above ? above->Get<UIWidget>() : nullptr) return widget;
    return above;
}

bool UIRect::FindAbove() {
    // Starting at 1 gives an object without ancestors a hash other than 0, the value of _way
    // before the first search.
    size_t way = 1;
    for (const SceneObject* object = Object().Parent(); object; object = object->Parent())
        way = way * 31 + reinterpret_cast<size_t>(object);
    // With the same ancestors the search is repeated while _above is empty, unless there are no
    // ancestors to search.
    if (way == _way && (_above || way == 1)) return false;
    _way = way;
    _above = NearestAbove();
    return true;
}

void UIRect::ParentChanged() {
    // Forgetting the hash forces a search though the ancestors are the same, as when one of them
    // has just gained a UIRect.
    _way = 0;
    FindAbove();
}

void UIRect::TellBelow(Search search) {
    // A rectangle whose _way is 0 hasn't searched yet and will do so in OnEnabled.
    for (UIRect* rect : Object().GetAllInChildren<UIRect>(search))
        if (rect != this && rect->_way) rect->ParentChanged();
}

void UIRect::OnCreated() { TellBelow(Search::All); }

void UIRect::OnEnabled() {
    FindAbove();
    LayoutStep::Current().Enter(*this);
    UpdateAnchors();
}

void UIRect::OnDisabled() { LayoutStep::Current().Leave(*this); }

void UIRect::OnDestroyed() {
    if (Object().IsActiveInHierarchy())  // otherwise the descendants end too, or look again once active
        TellBelow(Search::Active);
}

}  // namespace engine

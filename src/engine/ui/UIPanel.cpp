#include "engine/ui/UIPanel.h"
#include "base/numbers.h"
#include "engine/drawing/Stage.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UIPanel)

namespace {

/// The way on one axis for a box to lie within a window, or to cover it when it is larger.
float Constrain(float min, float max, float from, float to) {
    const float spare = std::max((max - min) - (to - from), 0.0f);
    if (min < from - spare)
        return from - spare - min;
    if (max > to + spare)
        return to + spare - max;
    return 0;
}

} // namespace

UIPanel* UIPanel::For(const SceneObject& object) {
    if (auto* panel = object.GetInParents<UIPanel>(Search::All))
        return panel;
    return &const_cast<SceneObject&>(object).Root().AddComponent<UIPanel>();
}

void UIPanel::SetDepth(int value) {
    depth = value;
}

void UIPanel::SetAlpha(float value) {
    alpha = value;
}

void UIPanel::SetClipping(PanelClipping value) {
    clipping = value;
}

void UIPanel::SetBaseRegion(Vec2 newCenter, Vec2 newSize) {
    center = newCenter;
    size = newSize;
}

void UIPanel::SetClipOffset(Vec2 offset) {
    clipOffset = offset;
}

Vec2 UIPanel::ViewSize() const {
    if (clipping != PanelClipping::None)
        return size;
    const Rect window = Window();
    return {window.Width(), window.Height()};
}

Rect UIPanel::Window() const {
    if (clipping != PanelClipping::None) {
        const Vec2 middle = center + clipOffset, half = size * 0.5f;
        return {middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y};
    }
    const auto* root = Object().GetInParents<UIRoot>(Search::All);
    const Vec2 half = root ? Vec2(static_cast<float>(root->Width()), static_cast<float>(root->Height())) * 0.5f : size * 0.5f;
    if (!root || &root->Object() == &Object())
        return {-half.x, -half.y, half.x, half.y};
    const engine::Transform& from = root->Transform();
    const Vec3 low = Transform().PointToLocal(from.PointToWorld({-half.x, -half.y}));
    const Vec3 high = Transform().PointToLocal(from.PointToWorld({half.x, half.y}));
    return {low.x, low.y, high.x, high.y};
}

Corners UIPanel::LocalCorners() const {
    const Rect window = Window();
    return {Vec3(window.left, window.bottom), Vec3(window.left, window.top), Vec3(window.right, window.top),
            Vec3(window.right, window.bottom)};
}

void UIPanel::SetRect(float left, float bottom, float width, float height) {
    const Vec2 middle(left + width / 2, bottom + height / 2);
    size = {width, height};
    if (clipping == PanelClipping::None)
        return;
    center = middle - Transform().LocalPosition().XY() - clipOffset;
}

bool UIPanel::Shows(const UIWidget& widget) const {
    if (clipping == PanelClipping::None)
        return true;
    const Rect window = Window();
    Vec2 min(1e9f, 1e9f), max(-1e9f, -1e9f);
    for (const Vec3& corner : widget.WorldCorners()) {
        const Vec3 at = Transform().PointToLocal(corner);
        min = {std::min(min.x, at.x), std::min(min.y, at.y)};
        max = {std::max(max.x, at.x), std::max(max.y, at.y)};
    }
    return max.x > window.left && min.x < window.right && max.y > window.bottom && min.y < window.top;
}

bool UIPanel::Shows(const Vec3& world) const {
    const auto window = FinalWindow();
    const Vec3 at = Transform().PointToLocal(world);
    return !window || (at.x >= window->left && at.x <= window->right && at.y >= window->bottom && at.y <= window->top);
}

Vec3 UIPanel::ConstrainOffset(Vec2 min, Vec2 max) const {
    const Rect window = Window();
    const Vec2 edge = clipping == PanelClipping::Soft ? softness : Vec2();
    return {Constrain(min.x, max.x, window.left + edge.x, window.right - edge.x),
            Constrain(min.y, max.y, window.bottom + edge.y, window.top - edge.y)};
}

std::optional<Rect> UIPanel::FinalWindow() const {
    std::optional<Rect> window;
    for (const SceneObject* object = &Object(); object; object = object->Parent()) {
        const auto* panel = object->Get<UIPanel>();
        if (!panel || panel->clipping == PanelClipping::None)
            continue;
        const Rect own = panel->Window();
        if (panel == this) {
            window = own;
            continue;
        }
        const engine::Transform& from = panel->Transform();
        const Vec3 low = Transform().PointToLocal(from.PointToWorld({own.left, own.bottom}));
        const Vec3 high = Transform().PointToLocal(from.PointToWorld({own.right, own.top}));
        if (!window)
            window = Rect{low.x, low.y, high.x, high.y};
        else
            window = Rect{std::max(window->left, low.x), std::max(window->bottom, low.y), std::min(window->right, high.x),
                          std::min(window->top, high.y)};
    }
    return window;
}

void UIPanel::Refresh() {
    FindAbove();
    bool isChanged = std::exchange(_isChanged, false);
    for (UIWidget* widget : _widgets) {
        const uint32_t place = widget->Transform().Version();
        if (place != widget->_place) {
            widget->_place = place;
            isChanged = true;
            if (widget->FindAbove())
                _moved.push_back(widget);
        }
        const float now = widget->FinalAlpha();
        if (now != widget->_alpha) {
            _isOrderChanged |= (now > 0) != (widget->_alpha > 0);
            widget->_alpha = now;
            isChanged = true;
        }
    }
    for (UIWidget* widget : _moved)
        widget->ParentChanged();
    _moved.clear();
    if (std::exchange(_isOrderChanged, false)) {
        isChanged = true;
        Sort();
    }
    if (isChanged)
        ++_version;
}

/// By depth, then in the order of the tree.
void UIPanel::Sort() {
    uint32_t order = 0;
    Object().Walk(Search::All, [&](const SceneObject& object) {
        for (Component* component : object.Components())
            if (auto* widget = dynamic_cast<UIWidget*>(component))
                widget->_order = ++order;
        return true;
    });
    _shown.clear();
    for (UIWidget* widget : _widgets)
        if (widget->_alpha > 0)
            _shown.push_back(widget);
    std::ranges::sort(_shown, [](const UIWidget* a, const UIWidget* b) {
        return a->depth != b->depth ? a->depth < b->depth : a->_order < b->_order;
    });
}

void UIPanel::Add(UIWidget& widget) {
    _widgets.push_back(&widget);
    widget._alpha = -1; // looked at anew
    MarkChanged(true);
}

void UIPanel::Remove(UIWidget& widget) {
    std::erase(_widgets, &widget);
    std::erase(_shown, &widget);
    MarkChanged(true);
}

void UIPanel::MarkChanged(bool order) {
    _isChanged = true;
    _isOrderChanged |= order;
}

void UIPanel::ParentChanged() {
    UIRect::ParentChanged();
    MarkChanged(true);
}

void UIPanel::OnEnabled() {
    UIRect::OnEnabled();
    Stage::Enter(Stage::Current().panels, this);
    // Widgets that stood here before, and were drawn by a panel further up.
    for (UIWidget* widget : Object().GetAllInChildren<UIWidget>())
        if (widget->Panel() && widget->Panel() != this)
            widget->ParentChanged();
}

void UIPanel::OnDisabled() {
    UIRect::OnDisabled();
    Stage::Leave(Stage::Current().panels, this);
}

void UIPanel::OnDestroyed() {
    for (UIWidget* widget : std::exchange(_widgets, {})) // the panel alone has gone
        widget->_panel = nullptr;
    _shown.clear();
}

} // namespace engine

/*
 * Keeps the widgets that a panel draws in order, and works out its window and its depth among
 * other panels. Add, Remove and MarkChanged mostly set flags; the work waits for Refresh, which
 * compares change counters with those of its last run, hands on widgets that now belong elsewhere,
 * sorts, and lets Choose fill _shown. The drawing reads _shown and _version, so both are as old as
 * the last Refresh. Window is the base of the clipping tests and lies in the panel's own space.
 */
#include "engine/ui/UIPanel.h"
#include "base/numbers.h"
#include "engine/drawing/Stage.h"
#include "engine/ui/LayoutStep.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UIPanel)

namespace {

/// Returns how far a box must move along one axis to lie within a window, or to cover it if the box is larger.
float Constrain(float min, float max, float from, float to) {
    // A box from -30 to 50 in a window from 0 to 100 has nothing to spare and moves by 30. A box
    // from 10 to 210 is 100 larger than the window, so its end may reach 200; it moves by -10 and
    // then covers the window from 0 to 200.
    const float spare = std::max((max - min) - (to - from), 0.0f);
    if (min < from - spare) return from - spare - min;
    if (max > to + spare) return to + spare - max;
    return 0;
}

}  // namespace

UIPanel* UIPanel::For(const SceneObject& object) {
    if (auto* panel = object.GetInParents<UIPanel>(Search::All)) return panel;
    auto& panel = const_cast<SceneObject&>(object).Root().AddComponent<UIPanel>();
    LayoutStep::Current().EndLater(panel);
    return &panel;
}

void UIPanel::SetDepth(int value) {
    depth = value;
    _isStandIn = false;
}

const UIPanel* UIPanel::Above() const {
    // The search starts at the parent, since from the object itself it would find this very panel.
    return Object().Parent() ? Object().Parent()->GetInParents<UIPanel>(Search::All) : nullptr;
}

int UIPanel::DrawnDepth() const {
    const UIPanel* above = staysInFront ? Above() : nullptr;
    // The panel above may itself follow another one and ignore its own depth, so its leader's
    // depth is what counts. With a leader drawn at 10, a depth of 3 becomes 10 and a depth of 12
    // stays.
    return above ? std::max(depth, above->Leader().first->DrawnDepth()) : depth;
}

std::pair<const UIPanel*, int> UIPanel::Leader() const {
    const UIPanel* above = followsParent ? Above() : nullptr;
    if (!above) return {this, 0};
    // Each following panel adds one step: a list's window within another following window has the
    // outermost panel as its leader, two steps up. A panel that doesn't follow, or has none above
    // it, leads itself with 0 steps.
    const auto [leader, steps] = above->Leader();
    return {leader, steps + 1};
}

void UIPanel::SetAlpha(float value) {
    alpha = value;
    _isStandIn = false;
}

void UIPanel::SetClipping(PanelClipping value) {
    clipping = value;
    _isStandIn = false;
    MarkChanged();
}

void UIPanel::SetBaseRegion(Vec2 newCenter, Vec2 newSize) {
    center = newCenter;
    size = newSize;
}

void UIPanel::SetClipOffset(Vec2 offset) { clipOffset = offset; }

Vec2 UIPanel::ViewSize() const {
    if (clipping != PanelClipping::None) return size;
    const Rect window = Window();
    return {window.Width(), window.Height()};
}

Rect UIPanel::Window() const {
    if (clipping != PanelClipping::None) {
        // With centre 0, size 300 by 200 and a clip offset of -50 in y, the window reaches from
        // -150 to 150 in x and from -150 to 50 in y.
        const Vec2 middle = center + clipOffset, half = size * 0.5f;
        return {middle.x - half.x, middle.y - half.y, middle.x + half.x, middle.y + half.y};
    }
    const auto* root = Object().GetInParents<UIRoot>(Search::All);
    const Vec2 half =
        root ? Vec2(static_cast<float>(root->Width()), static_cast<float>(root->Height())) * 0.5f : size * 0.5f;
    if (!root || &root->Object() == &Object()) return {-half.x, -half.y, half.x, half.y};
    const engine::Transform& from = root->Transform();
    // Two opposite corners describe the window only as long as the panel isn't rotated against the
    // root.
    const Vec3 low = Transform().PointToLocal(from.PointToWorld({-half.x, -half.y}));
    const Vec3 high = Transform().PointToLocal(from.PointToWorld({half.x, half.y}));
    return {low.x, low.y, high.x, high.y};
}

Corners UIPanel::LocalCorners() const {
    const Rect window = Window();
    // The order runs clockwise from the bottom left, so corners 0 and 2 are opposite.
    return {Vec3(window.left, window.bottom), Vec3(window.left, window.top), Vec3(window.right, window.top),
            Vec3(window.right, window.bottom)};
}

Rect UIPanel::ParentRect() const {
    const Rect window = Window();
    const Vec3& at = Transform().LocalPosition();
    return {window.left + at.x, window.bottom + at.y, window.right + at.x, window.top + at.y};
}

void UIPanel::SetRect(float left, float bottom, float width, float height) {
    const Vec2 middle(left + width / 2, bottom + height / 2);
    size = {width, height};
    if (clipping == PanelClipping::None) return;
    // This reverses ParentRect, which adds the position and, through Window, the clip offset. For
    // a middle of 200, a position of 50 and an offset of 30, the centre becomes 120.
    center = middle - Transform().LocalPosition().XY() - clipOffset;
}

bool UIPanel::Shows(const UIWidget& widget) const {
    if (clipping == PanelClipping::None) return true;
    const Rect window = Window();
    // The limits start inverted, so that the first corner replaces them all. The test uses the box
    // around the corners, and a widget that only touches the window's edge doesn't count as shown.
    Vec2 min(1e9f, 1e9f), max(-1e9f, -1e9f);
    for (const Vec3& corner : widget.WorldCorners()) {
        const Vec3 at = Transform().PointToLocal(corner);
        min = {std::min(min.x, at.x), std::min(min.y, at.y)};
        max = {std::max(max.x, at.x), std::max(max.y, at.y)};
    }
    return max.x > window.left && min.x < window.right && max.y > window.bottom && min.y < window.top;
}

bool UIPanel::Shows(const Vec3& world) const {
    // Unlike the test for widgets, this one asks every clipping panel from here up to the root,
    // and a point on the edge counts as shown.
    for (const SceneObject* object = &Object(); object; object = object->Parent()) {
        const auto* panel = object->Get<UIPanel>();
        if (!panel || panel->clipping == PanelClipping::None) continue;
        const Rect window = panel->Window();
        const Vec3 at = panel->Transform().PointToLocal(world);
        if (at.x < window.left || at.x > window.right || at.y < window.bottom || at.y > window.top) return false;
    }
    return true;
}

Vec3 UIPanel::ConstrainOffset(Vec2 min, Vec2 max) const {
    const Rect window = Window();
    return {Constrain(min.x, max.x, window.left, window.right), Constrain(min.y, max.y, window.bottom, window.top)};
}

std::optional<Rect> UIPanel::FinalWindow() const {
    std::optional<Rect> window;
    for (const SceneObject* object = &Object(); object; object = object->Parent()) {
        const auto* panel = object->Get<UIPanel>();
        if (!panel || panel->clipping == PanelClipping::None) continue;
        Rect own = panel->Window();
        // The soft edges lie outside the window, so they are added before the windows are
        // intersected, in the units of the panel they belong to.
        own = {own.left - panel->softness.x, own.bottom - panel->softness.y, own.right + panel->softness.x,
               own.top + panel->softness.y};
        if (panel != this) {
            const engine::Transform& from = panel->Transform();
            const Vec3 low = Transform().PointToLocal(from.PointToWorld({own.left, own.bottom}));
            const Vec3 high = Transform().PointToLocal(from.PointToWorld({own.right, own.top}));
            own = {low.x, low.y, high.x, high.y};
        }
        // Windows that don't overlap give a rectangle whose left exceeds its right, or whose
        // bottom exceeds its top; it isn't turned into an empty optional.
        if (!window)
            window = own;
        else
            window = Rect{std::max(window->left, own.left), std::max(window->bottom, own.bottom),
                          std::min(window->right, own.right), std::min(window->top, own.top)};
    }
    return window;
}

/// If nothing has changed or moved within the panel, this doesn't check any widget.
void UIPanel::Refresh() {
    const engine::Transform& place = Transform();
    const uint32_t atlasChanges = Stage::Current().atlasChanges;
    FindAbove();
    const float finalAlpha = FinalAlpha();
    const bool hasOrder = place.OrderBelow() != _orderBelow, hasMoves = place.MovesBelow() != _movesBelow,
               hasAtlas = atlasChanges != _atlasChanges;
    // The flag is cleared before the work, so that a MarkChanged during it is kept for the next
    // Refresh.
    bool isChanged = std::exchange(_isChanged, false);
    if (isChanged || _isOrderChanged || hasOrder || hasMoves || hasAtlas || finalAlpha != _finalAlpha) {
        _finalAlpha = finalAlpha;
        _orderBelow = place.OrderBelow();
        _movesBelow = place.MovesBelow();
        _atlasChanges = atlasChanges;
        _isOrderChanged |= hasOrder;
        for (UIWidget* widget : _widgets) {
            if (!widget) continue;
            // Only collected here, because ParentChanged may add or remove widgets, which must not
            // happen while this loop runs over the list.
            if (hasOrder && widget->FindAbove()) _moved.push_back(widget);
            if (hasOrder || hasMoves) {
                uint32_t moves = 0;
                // The sum stops below the panel. If the panel itself moves, its widgets move along
                // and their boxes, which are in its space, stay valid.
                for (const SceneObject* object = &widget->Object(); object && object != &Object();
                     object = object->Parent())
                    moves += object->Transform().OwnChanges();
                if (moves != widget->_moves) {
                    widget->_moves = moves;
                    widget->_isBoxKnown = false;
                    isChanged = true;
                }
            }
            if (hasAtlas && widget->IsStale()) {
                widget->_isChanged = true;
                isChanged = true;
            }
            if (const float now = widget->FinalAlpha(); now != widget->_alpha) {
                widget->_alpha = now;
                isChanged = true;
            }
        }
        for (UIWidget* widget : _moved) widget->ParentChanged();
        _moved.clear();
        // Comes after the moved widgets have been told, so that one which leaves the panel is
        // dropped from the list in this same run.
        if (std::exchange(_isOrderChanged, false)) {
            isChanged = true;
            Sort();
        }
    }
    if (clipping != PanelClipping::None) {
        // SetClipOffset sets no flag, so scrolling is noticed here, once the window leaves the
        // area that the last Choose covered.
        const Rect window = Window();
        if (window.left < _surroundings.left || window.bottom < _surroundings.bottom ||
            window.right > _surroundings.right || window.top > _surroundings.top)
            isChanged = true;
    }
    if (!isChanged) return;
    Choose();
    ++_version;
}

/// Sorts the widgets by depth, then by their order in the scene tree.
void UIPanel::Sort() {
    // The null slots left by Remove must go first, since the comparison below reads every pointer.
    std::erase(_widgets, static_cast<UIWidget*>(nullptr));
    if (_widgets.empty()) return;
    uint32_t order = 0;
    Object().Walk(Search::Active, [&](const SceneObject& object) {
        for (Component* component : object.Components())
            if (auto* widget = dynamic_cast<UIWidget*>(component)) widget->_order = ++order;
        return true;
    });
    std::ranges::sort(_widgets, [](const UIWidget* a, const UIWidget* b) {
        return a->depth != b->depth ? a->depth < b->depth : a->_order < b->_order;
    });
    // Remove finds a widget by its place, so the places must be renewed after each sort.
    for (size_t i = 0; i < _widgets.size(); ++i) _widgets[i]->_place = static_cast<uint32_t>(i);
}

Rect UIPanel::Surroundings() const {
    const Rect window = Window();
    // The area grows by half the window plus the soft edge on each side. A window 300 wide with
    // edges of 4 can thus scroll by 154 before the widgets are chosen again.
    const float x = window.Width() / 2 + softness.x, y = window.Height() / 2 + softness.y;
    return {window.left - x, window.bottom - y, window.right + x, window.top + y};
}

Rect UIPanel::BoxOf(const UIWidget& widget) const {
    Rect box{1e9f, 1e9f, -1e9f, -1e9f};
    for (Vec3 corner : widget.LocalCorners()) {
        for (const SceneObject* object = &widget.Object(); object && object != &Object(); object = object->Parent()) {
            const engine::Transform& at = object->Transform();
            // Each step scales, rotates and then shifts the corner into the parent's space: 10
            // with scale 2 and position 5 becomes 25. Stopping at the panel leaves the result in
            // its space.
            corner = at.LocalPosition() + at.LocalRotation() * Scale(corner, at.LocalScale());
        }
        box = {std::min(box.left, corner.x), std::min(box.bottom, corner.y), std::max(box.right, corner.x),
               std::max(box.top, corner.y)};
    }
    return box;
}

void UIPanel::Choose() {
    // The old marks are cleared before the list is, or a widget that drops out would stay marked
    // as shown.
    for (UIWidget* widget : _shown) widget->_isInShown = false;
    _shown.clear();
    const bool isClipped = clipping != PanelClipping::None;
    if (isClipped) _surroundings = Surroundings();
    const Rect& near = _surroundings;
    for (UIWidget* widget : _widgets) {
        if (!widget || widget->_alpha <= 0) continue;
        if (isClipped) {
            // A box is computed only when it is needed and kept until Refresh finds that the
            // widget has moved.
            if (!std::exchange(widget->_isBoxKnown, true)) widget->_box = BoxOf(*widget);
            const Rect& box = widget->_box;
            if (box.left > near.right || box.right < near.left || box.bottom > near.top || box.top < near.bottom)
                continue;
        }
        widget->_isInShown = true;
        _shown.push_back(widget);
    }
}

void UIPanel::Add(UIWidget& widget) {
    widget._place = static_cast<uint32_t>(_widgets.size());
    _widgets.push_back(&widget);
    widget._alpha = -1;  // forces the next Refresh to compare its alpha
    widget._isBoxKnown = false;
    MarkChanged(true);
}

void UIPanel::Remove(UIWidget& widget) {
    // The slot is set to null and not erased, so that the places of the other widgets stay right
    // until Sort closes the gap.
    if (widget._place < _widgets.size() && _widgets[widget._place] == &widget) _widgets[widget._place] = nullptr;
    if (std::exchange(widget._isInShown, false)) std::erase(_shown, &widget);
    MarkChanged(true);
}

void UIPanel::MarkChanged(bool order) {
    _isChanged = true;
    // A sort that is already due stays due when a later call reports a change without a new order.
    _isOrderChanged |= order;
}

void UIPanel::ParentChanged() {
    UIRect::ParentChanged();
    MarkChanged(true);
}

void UIPanel::OnEnabled() {
    UIRect::OnEnabled();
    Stage::Enter(Stage::Current().panels, this);
}

void UIPanel::OnDisabled() {
    UIRect::OnDisabled();
    Stage::Leave(Stage::Current().panels, this);
}

void UIPanel::OnDestroyed() {
    _shown.clear();
    for (UIWidget* widget : std::exchange(_widgets, {}))  // the widgets may outlast their panel
        if (widget) {
            widget->_panel = nullptr;
            widget->_isInShown = false;
        }
    UIRect::OnDestroyed();
}

}  // namespace engine

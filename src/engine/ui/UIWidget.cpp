/*
 * Holds a widget's rectangle, colour and pivot and keeps its collider, panel and geometry in step
 * with them. The setters return early when nothing differs; otherwise they mark the geometry or
 * the panel as changed, and Geometry calls Fill later, when the result is asked for. The widget
 * joins a panel in OnEnabled, may switch to another in ParentChanged and leaves it in OnDisabled.
 */
#include "engine/ui/UIWidget.h"
#include "base/numbers.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Collider.h"
#include "engine/ui/UIPanel.h"

namespace engine {

DESCRIBE(UIWidget)

Vec2 PlaceOf(UIPivot pivot) {
    // The enum runs row by row from the top left, so column and row come from a division by 3:
    // Right is 5, column 2 and row 1, which gives (1, 0.5).
    const int place = std::clamp(static_cast<int>(pivot), 0, 8);
    return {static_cast<float>(place % 3) / 2, 1 - static_cast<float>(place / 3) / 2};
}

void UIWidget::SetSize(int newWidth, int newHeight) {
    newWidth = std::max(newWidth, MinWidth());
    newHeight = std::max(newHeight, MinHeight());
    if (newWidth == width && newHeight == height) return;
    width = newWidth;
    height = newHeight;
    FitCollider();
    MarkChanged();
    resized.Raise();
}

void UIWidget::SetPivot(UIPivot value) {
    if (value == pivot) return;
    // A widget of 100 by 40 that goes from Center to TopLeft has a move of (-0.5, 0.5) and an
    // offset of (-50, 20), which is scaled and rotated into the parent's space before it is added.
    const Vec2 move = PlaceOf(value) - PlaceOf(pivot);
    const Vec3 offset(move.x * static_cast<float>(width), move.y * static_cast<float>(height));
    pivot = value;
    Transform().SetLocalPosition(Transform().LocalPosition() +
                                 Transform().LocalRotation() * Scale(offset, Transform().LocalScale()));
    FitCollider();
    MarkChanged();
}

void UIWidget::FitCollider(BoxCollider& collider) {
    _collider = collider;
    FitCollider();
}

void UIWidget::FitCollider() {
    if (!_collider) return;
    _collider->SetCenter(LocalCenter());
    _collider->SetSize({static_cast<float>(width), static_cast<float>(height)});
}

void UIWidget::SetDepth(int value) {
    if (value == depth) return;
    depth = value;
    // Depth does not alter the geometry, so only the panel is told.
    if (_panel) _panel->MarkChanged(true);
}

void UIWidget::SetColor(const base::Color& value) {
    if (value.r == color.r && value.g == color.g && value.b == color.b && value.a == color.a) return;
    color = value;
    MarkChanged();
}

Rect UIWidget::LocalRect() const {
    const Vec2 place = PlaceOf(pivot);
    const float w = static_cast<float>(width), h = static_cast<float>(height);
    return {-place.x * w, -place.y * h, (1 - place.x) * w, (1 - place.y) * h};
}

Corners UIWidget::LocalCorners() const {
    const Rect rect = LocalRect();
    return {Vec3(rect.left, rect.bottom), Vec3(rect.left, rect.top), Vec3(rect.right, rect.top),
            Vec3(rect.right, rect.bottom)};
}

Vec3 UIWidget::LocalCenter() const { return Vec3(LocalRect().Center()); }

Vec3 UIWidget::WorldCenter() const { return Transform().PointToWorld(LocalCenter()); }

Rect UIWidget::ParentRect() const {
    const Rect rect = LocalRect();
    const Vec3& at = Transform().LocalPosition();
    return {rect.left + at.x, rect.bottom + at.y, rect.right + at.x, rect.top + at.y};
}

void UIWidget::SetRect(float left, float bottom, float newWidth, float newHeight) {
    SetSize(RoundToInt(newWidth), RoundToInt(newHeight));
    const Vec2 place = PlaceOf(pivot);
    const Vec3 position(left + place.x * newWidth, bottom + place.y * newHeight, Transform().LocalPosition().z);
    if (Distance(position, Transform().LocalPosition()) > 0.001f) Transform().SetLocalPosition(position);
}

void UIWidget::ParentChanged() {
    UIRect::ParentChanged();
    if (!IsActiveAndEnabled()) return;
    UIPanel& panel = *UIPanel::For(Object());
    if (_panel != &panel) {
        // The old panel must let go before _panel is overwritten, as nothing else here remembers
        // it.
        if (_panel) _panel->Remove(*this);
        _panel = &panel;
        _isChanged = true;  // the new panel may be shown in another size, for which letters must be drawn again
        panel.Add(*this);
    }
    panel.MarkChanged(true);
}

void UIWidget::MarkChanged() {
    _isChanged = true;
    _isBoxKnown = false;
    if (_panel) _panel->MarkChanged();
}

bool UIWidget::IsShown() const { return IsActiveAndEnabled() && FinalAlpha() > 0; }

const UIGeometry& UIWidget::Geometry() {
    // The flag is cleared before Fill runs, so a MarkChanged during Fill still leads to another
    // rebuild next time.
    if (std::exchange(_isChanged, false)) {
        _geometry.Clear();
        if (width > 0 && height > 0) Fill(_geometry);
    }
    return _geometry;
}

void UIWidget::OnEnabled() {
    // Described fields can be written without SetSize, so the minimum is enforced here again.
    width = std::max(width, MinWidth());
    height = std::max(height, MinHeight());
    _panel = UIPanel::For(Object());
    _panel->Add(*this);
    _isChanged = true;
    UIRect::OnEnabled();
}

void UIWidget::OnDisabled() {
    UIRect::OnDisabled();
    if (_panel) _panel->Remove(*this);
    _panel = nullptr;
}

}  // namespace engine

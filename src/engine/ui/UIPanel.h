#pragma once
#include "engine/drawing/UIGeometry.h"
#include "engine/ui/UIRect.h"

namespace engine {

class UIWidget;

enum class PanelClipping { None, Soft };
ENUM_NAMES(PanelClipping, None, Soft)

/// Draws the widgets below it, except those of nested panels. It can clip them to a rectangle, its "window".
class UIPanel : public UIRect {
public:
    /// The nearest panel on the object or above it. Without one, a temporary panel is added to the object's root. That
    /// is removed when the root is moved below another panel, unless it has been configured meanwhile.
    static UIPanel* For(const SceneObject& object);

    /// Panels of higher depth are drawn in front; at equal depth, the one nearer to the camera is.
    int Depth() const { return depth; }
    void SetDepth(int value);
    /// A panel that stays in front is never drawn behind its parent panel, whatever its own depth is.
    void SetStaysInFront(bool stays) { staysInFront = stays; }
    int DrawnDepth() const;
    /// A panel that follows its parent, such as a list's window, ignores its own depth and is drawn right after the
    /// parent.
    void SetFollowsParent(bool follows) { followsParent = follows; }
    /// The panel whose depth and distance this one is sorted by, and how many panels further up it is.
    std::pair<const UIPanel*, int> Leader() const;
    float Alpha() const override { return alpha; }
    void SetAlpha(float value) override;

    PanelClipping Clipping() const { return clipping; }
    void SetClipping(PanelClipping value);
    /// The window's centre and size, before the clip offset is added.
    Vec2 BaseCenter() const { return center; }
    void SetBaseRegion(Vec2 newCenter, Vec2 newSize);
    Vec2 ClipOffset() const { return clipOffset; }
    /// The width of the soft edges. They lie outside the window, so that nothing inside it fades.
    Vec2 Softness() const { return softness; }
    void SetClipOffset(Vec2 offset);
    /// The size of the window, or of the whole UI when the panel doesn't clip.
    Vec2 ViewSize() const;
    float Width() const { return ViewSize().x; }
    float Height() const { return ViewSize().y; }
    /// The window in the panel's own space, or the whole UI when the panel doesn't clip.
    Rect Window() const;

    Corners LocalCorners() const override;
    Rect ParentRect() const override;
    void SetRect(float left, float bottom, float width, float height) override;

    /// Whether any part of the widget lies within the window.
    bool Shows(const UIWidget& widget) const;
    bool Shows(const Vec3& world) const;
    /// How far a box in the panel's own space must move to lie within the window.
    Vec3 ConstrainOffset(Vec2 min, Vec2 max) const;

    /// Updates the widgets' order, positions and geometry now. Each frame does so before drawing.
    void Refresh();

    // For the drawing

    /// The visible widgets in drawing order, as of the last Refresh. A clipping panel lists only those near its window.
    const std::vector<UIWidget*>& ShownWidgets() const { return _shown; }
    /// A counter that grows whenever Refresh finds a change, so that what was built from the widgets must be rebuilt.
    uint32_t Version() const { return _version; }
    /// The window with its soft edges, intersected with those of the panels above. Empty if no panel clips.
    std::optional<Rect> FinalWindow() const;

    void Add(UIWidget& widget);
    void Remove(UIWidget& widget);
    /// Widgets call this when their geometry, depth or visibility has changed.
    void MarkChanged(bool order = false);

    void ParentChanged() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    FIELDS_OF(UIRect, depth, staysInFront, followsParent, alpha, clipping, center, size, clipOffset, softness)

private:
    friend class LayoutStep;

    const UIPanel* Above() const;
    void Sort();
    void Choose();
    /// The area in which widgets are drawn. It is larger than the window, so that scrolling seldom changes the list.
    Rect Surroundings() const;
    Rect BoxOf(const UIWidget& widget) const;

    int depth = 0;
    bool staysInFront = false;
    bool followsParent = false;
    float alpha = 1;
    PanelClipping clipping = PanelClipping::None;
    Vec2 center;
    Vec2 size = {300, 200};
    Vec2 clipOffset;
    Vec2 softness = {4, 4};

    // The enabled widgets, sorted into drawing order; null for one that has left.
    std::vector<UIWidget*> _widgets;
    std::vector<UIWidget*> _shown;
    std::vector<UIWidget*> _moved;  // widgets that Refresh has found to belong to another panel now
    uint32_t _version = 1;
    bool _isStandIn = false;  // a temporary panel, see For
    bool _isChanged = true;
    bool _isOrderChanged = true;

    // As they were at the last Refresh

    float _finalAlpha = -1;
    uint32_t _movesBelow = 0;
    uint32_t _orderBelow = 0;
    uint32_t _atlasChanges = 0;
    Rect _surroundings;
};
DESCRIBED_ONCE(UIPanel)

}  // namespace engine

#pragma once
#include "engine/drawing/UIGeometry.h"
#include "engine/ui/UIRect.h"

namespace engine {

class UIWidget;

enum class PanelClipping { None, Soft };
ENUM_NAMES(PanelClipping, None, Soft)

/// Draws the widgets below it, down to the next panel, and may show only what lies within a window.
class UIPanel : public UIRect {
public:
    /// The nearest one above the object, itself included. A widget that has none gets one on its topmost parent, which
    /// goes again when that is put into another panel, unless somebody has set it up meanwhile.
    static UIPanel* For(const SceneObject& object);

    /// Higher ones are drawn in front; among equals the nearer ones.
    int Depth() const { return depth; }
    void SetDepth(int value);
    /// A panel that stays in front is never drawn behind its parent panel, whatever its own depth is.
    void SetStaysInFront(bool stays) { staysInFront = stays; }
    int DrawnDepth() const;
    /// Such a panel, a list's window, has no depth of its own: it is drawn right after the panel that it stands in.
    void SetFollowsParent(bool follows) { followsParent = follows; }
    /// The panel whose depth and distance count for this one, and how many panels lie on the way to it.
    std::pair<const UIPanel*, int> Leader() const;
    float Alpha() const override { return alpha; }
    void SetAlpha(float value) override;

    PanelClipping Clipping() const { return clipping; }
    void SetClipping(PanelClipping value);
    /// The window's centre and size, before the clip offset is added.
    Vec2 BaseCenter() const { return center; }
    Vec2 BaseSize() const { return size; }
    void SetBaseRegion(Vec2 newCenter, Vec2 newSize);
    Vec2 ClipOffset() const { return clipOffset; }
    /// Over which the edges fade, outside of the window: what rests in it is seen whole.
    Vec2 Softness() const { return softness; }
    void SetClipOffset(Vec2 offset);
    /// The window; the whole UI without clipping.
    Vec2 ViewSize() const;
    float Width() const { return ViewSize().x; }
    float Height() const { return ViewSize().y; }
    /// In the panel's own space; without clipping the whole UI.
    Rect Window() const;

    Corners LocalCorners() const override;
    Rect ParentRect() const override;
    void SetRect(float left, float bottom, float width, float height) override;

    /// Whether any part of the widget lies within the window.
    bool Shows(const UIWidget& widget) const;
    bool Shows(const Vec3& world) const;
    /// How far a box in the panel's own space must move to lie within the window.
    Vec3 ConstrainOffset(Vec2 min, Vec2 max) const;

    /// Brings order, places and geometry up to date now; each frame does it before drawing.
    void Refresh();

    // For the drawing

    /// Those that are shown, in drawing order, as of the last Refresh. Of a clipped panel only those near its window.
    const std::vector<UIWidget*>& ShownWidgets() const { return _shown; }
    /// Grows whenever Refresh has found a change: what was built from the widgets is then out of date.
    uint32_t Version() const { return _version; }
    /// The window with its soft edges, cut by those of the panels above; none where nothing is clipped.
    std::optional<Rect> FinalWindow() const;

    void Add(UIWidget& widget);
    void Remove(UIWidget& widget);
    /// A widget was filled, moved in depth, shown or hidden.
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
    /// What lies within it is drawn: more than the window, so that scrolling seldom changes anything.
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

    std::vector<UIWidget*>
        _widgets;  // enabled ones; in drawing order once they are sorted, and null where one has left
    std::vector<UIWidget*> _shown;
    std::vector<UIWidget*> _moved;  // to another panel, found while refreshing
    uint32_t _version = 1;
    bool _isStandIn = false;  // made for widgets that had none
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

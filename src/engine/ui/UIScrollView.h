#pragma once
#include "base/Event.h"
#include "base/enums.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class UICenterOnChild;
class UIPanel;
class UIScrollBar;

enum class ScrollMovement { Horizontal, Vertical, Both };
ENUM_NAMES(ScrollMovement, Horizontal, Vertical, Both)

/// Scrolls the content of the panel on the same object. It moves the panel's object and shifts the clip offset the
/// other way, so that the window stays in place. Position 0 is the panel's resting place.
class UIScrollView : public Component {
public:
    bool disableDragIfFits = false;
    bool restrictWithinPanel = true;
    float momentumAmount = 35;

    Event<> dragStarted;
    Event<> dragFinished;
    /// Raised in each frame in which momentum moves the content.
    Event<> momentumMoved;

    ScrollMovement Movement() const { return movement; }
    void SetMovement(ScrollMovement value) { movement = value; }
    bool CanMoveHorizontally() const { return movement != ScrollMovement::Vertical; }
    bool CanMoveVertically() const { return movement != ScrollMovement::Horizontal; }
    /// Whether there is more content than fits.
    bool ShouldMoveHorizontally();
    bool ShouldMoveVertically();
    /// The offset without the axes that the view doesn't scroll along.
    Vec3 Allowed(const Vec3& offset) const;

    UIPanel* Panel() const;
    /// The bounds of the content, in the panel's own space.
    const base::Bounds& Bounds();
    /// Call this when the content has changed; grids and tables do so themselves. The scroll bars follow in the next
    /// frame.
    void UpdateBounds() { _areBoundsKnown = _hasTold = false; }

    /// The momentum in world space. The speed at which the content coasts after a drag is proportional to it.
    Vec3 CurrentMomentum() const { return _momentum; }
    void SetCurrentMomentum(const Vec3& momentum) { _momentum = momentum; }
    /// The distance that the mouse wheel has asked for and that is not scrolled yet, in UI units.
    void SetWaitingScroll(float scroll) { _scroll = scroll; }

    /// Moves the content by an offset in the parent's space.
    void MoveRelative(const Vec3& offset);
    void MoveAbsolute(const Vec3& worldOffset);
    /// Scrolls to the start of the content.
    void ResetPosition();
    /// Scrolls to a position from 0 to 1 on each axis, counted from the left and from the top.
    void SetDragAmount(float x, float y);
    /// The offset that brings content back which this move takes beyond its ends.
    Vec3 WayBack(const Vec3& move = {});
    /// Springs or jumps back when the content is scrolled beyond its ends. Returns false when it wasn't.
    bool RestrictWithinBounds(bool immediate);
    void StopSpring();
    void SetDragEnabled(bool enabled);
    bool IsDragging() const { return _isPressed && _hasDragged; }

    UIScrollBar* HorizontalBar() const { return horizontalBar.Get(); }
    UIScrollBar* VerticalBar() const { return verticalBar.Get(); }
    void SetBars(Ref<UIScrollBar> horizontal, Ref<UIScrollBar> vertical);
    UICenterOnChild* CenterOnChild() const { return _centerOnChild.Get(); }
    void SetCenterOnChild(Ref<UICenterOnChild> center) { _centerOnChild = std::move(center); }

    // Called by UIDragScrollView.

    virtual void Press(bool pressed);
    /// Acts as if this finger had lifted.
    void Release(int finger);
    virtual void Drag(Vec2 delta);
    virtual void Scroll(float steps);

    /// Called after every move of the content, whatever caused it.
    virtual void UpdateScrollbars(bool recalculateBounds);

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;

    FIELDS(movement, disableDragIfFits, restrictWithinPanel, momentumAmount, horizontalBar, verticalBar)

private:
    ScrollMovement movement = ScrollMovement::Vertical;
    Ref<UIScrollBar> horizontalBar;
    Ref<UIScrollBar> verticalBar;

    void Glide(float seconds);
    void ScrollOn(float seconds);
    void ListenTo(UIScrollBar* bar);
    void OnBarChanged();
    void OnBarReleased();

    mutable Ref<UIPanel> _panel;
    Ref<UICenterOnChild> _centerOnChild;
    base::Bounds _bounds;
    bool _areBoundsKnown = false;
    Vec3 _momentum;
    Vec3 _dragged;  // the distance dragged since the last frame, in world space
    float _scroll = 0;
    bool _isDragEnabled = true;
    bool _isPressed = false;
    bool _hasDragged = false;
    int _finger = 0;
    bool _isTellingBars = false;
    Vec2 _settledSize;  // the window's size when the content's position was last checked
    Vec3 _toldPlace;    // the panel's position at the last update of the scroll bars
    bool _hasTold = false;
};
DESCRIBED_ONCE(UIScrollView)

/// Passes drags on its object's collider on to a scroll view. A visible widget gets the collider automatically.
class UIDragScrollView : public Component {
public:
    /// Unless one is set, this is the nearest scroll view above.
    UIScrollView* ScrollView() const;
    void SetScrollView(Ref<UIScrollView> view) { scrollView = std::move(view); }

    void OnPress(bool pressed);
    void OnDrag(const Vec2& delta);
    void OnScroll(float steps);

    void OnCreated() override;
    void OnDisabled() override;

    FIELDS(scrollView)
    ACTIONS(OnPress, OnDrag, OnScroll)

private:
    Ref<UIScrollView> scrollView;
    Ref<UIScrollView> _held;  // the view that a finger on this object is dragging
    int _finger = 0;
};
DESCRIBED_ONCE(UIDragScrollView)

/// Marks a list whose last child is followed by its first.
class UIWrapContent : public Component {
public:
    FIELDS()
};
DESCRIBED_ONCE(UIWrapContent)

/// After a drag, brings the nearest child to the middle of the window.
class UICenterOnChild : public Component {
public:
    float springStrength = 8;
    /// How far a drag must go to turn the page, in UI units; 0 turns paging off.
    float nextPageThreshold = 0;

    std::function<void()> onFinished;
    std::function<void(SceneObject*)> onCenter;

    SceneObject* CenteredObject() const { return _centered.Get(); }
    UIScrollView* ScrollView() const { return _scrollView.Get(); }

    void Recenter();
    void CenterOn(SceneObject* child);
    void OnDragFinished();

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    FIELDS(springStrength, nextPageThreshold)
    ACTIONS(Recenter)

private:
    void CenterOn(SceneObject* child, const Vec3& panelCenter);

    Ref<UIScrollView> _scrollView;
    Ref<SceneObject> _centered;
};
DESCRIBED_ONCE(UICenterOnChild)

}  // namespace engine

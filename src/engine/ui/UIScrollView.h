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

/// Moves the content of the panel beside it. It moves the panel's object and shifts its clip offset the other way, so
/// that the window stays. Position 0 is the panel's resting place.
class UIScrollView : public Component {
public:
    bool disableDragIfFits = false;
    bool restrictWithinPanel = true;
    float momentumAmount = 35;

    Event<> dragStarted;
    Event<> dragFinished;
    /// Each frame in which the momentum moves the content.
    Event<> momentumMoved;

    ScrollMovement Movement() const { return movement; }
    void SetMovement(ScrollMovement value) { movement = value; }
    bool CanMoveHorizontally() const { return movement != ScrollMovement::Vertical; }
    bool CanMoveVertically() const { return movement != ScrollMovement::Horizontal; }
    /// Whether there is more content than fits.
    bool ShouldMoveHorizontally();
    bool ShouldMoveVertically();

    UIPanel* Panel() const;
    /// Of the content, in the panel's own space.
    const base::Bounds& Bounds();
    /// To be called when the content has changed; grids and tables do it. The bars follow with the next frame.
    void UpdateBounds() { _areBoundsKnown = _hasTold = false; }

    /// In the world. A hundredth of it times the momentum amount is the speed that runs out after a drag.
    Vec3 CurrentMomentum() const { return _momentum; }
    void SetCurrentMomentum(const Vec3& momentum) { _momentum = momentum; }
    /// What the wheel still owes, in units.
    float WaitingScroll() const { return _scroll; }
    void SetWaitingScroll(float scroll) { _scroll = scroll; }

    /// In the parent's space.
    void MoveRelative(const Vec3& offset);
    void MoveAbsolute(const Vec3& worldOffset);
    /// To the start of the content.
    void ResetPosition();
    /// 0 to 1 on each axis, from the left and from the top.
    void SetDragAmount(float x, float y);
    /// Springs or jumps back into the window. False when nothing was outside.
    bool RestrictWithinBounds(bool immediate);
    void StopSpring();
    bool IsDragEnabled() const { return _isDragEnabled; }
    void SetDragEnabled(bool enabled);
    bool IsDragging() const { return _isPressed && _hasDragged; }

    UIScrollBar* HorizontalBar() const { return horizontalBar.Get(); }
    UIScrollBar* VerticalBar() const { return verticalBar.Get(); }
    void SetBars(Ref<UIScrollBar> horizontal, Ref<UIScrollBar> vertical);
    UICenterOnChild* CenterOnChild() const { return _centerOnChild.Get(); }
    void SetCenterOnChild(Ref<UICenterOnChild> center) { _centerOnChild = std::move(center); }

    // Passed on by UIDragScrollView

    virtual void Press(bool pressed);
    /// As if this finger had lifted.
    void Release(int finger);
    virtual void Drag(Vec2 delta);
    virtual void Scroll(float steps);

    /// Runs after every move of the content, whoever made it.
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

    /// Leaves out the axes that the content does not move along.
    Vec3 Allowed(const Vec3& offset) const;
    /// The way back to where the content may rest.
    Vec3 WayBack();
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
    Vec3 _dragged;  // in the world, since the last frame
    float _scroll = 0;
    bool _isDragEnabled = true;
    bool _isPressed = false;
    bool _hasDragged = false;
    int _finger = 0;
    bool _isTellingBars = false;
    Vec2 _settledSize;  // of the window, when it last looked whether the content stands where it may
    Vec3 _toldPlace;    // the panel's, when the bars were last told
    bool _hasTold = false;
};
DESCRIBED_ONCE(UIScrollView)

/// Passes drags of the collider beside it on to a scroll view. What can be seen gets a collider by itself.
class UIDragScrollView : public Component {
public:
    /// None: the nearest one above.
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
    Ref<UIScrollView> _held;  // by the finger that has pressed here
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
    /// Units of drag that turn the page; 0: no pages.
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

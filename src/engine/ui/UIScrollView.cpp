/*
 * Scrolls content by moving this object and shifting its panel's clip offset the opposite way, so
 * the window stays still while the content slides. Press and Drag move the content with the
 * finger, and OnLateFrame turns the distance dragged into momentum, which Glide plays out after
 * the release. The wheel fills a separate store that ScrollOn empties. WayBack measures how far
 * the content is beyond its ends, for the pull back and for the resistance to a finger. The scroll
 * bars are told of each move, and a flag keeps their callbacks from moving the content again.
 */
#include "engine/ui/UIScrollView.h"
#include "base/Guard.h"
#include "base/numbers.h"
#include "engine/Player.h"
#include "engine/animation/springs.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UIScrollView)

namespace {

constexpr float Friction = 3.2f;       // damping of the momentum, per second
constexpr float OutsideFriction = 14;  // the same while the content is scrolled beyond its ends
constexpr float UsualAmount = 35;      // the momentum amount at which released content keeps the speed of the finger
constexpr float WheelStep = 90;        // UI units per step of the mouse wheel
// The rate per second at which waiting wheel movement is used up: a frame of 1/60 second takes
// about 21% of what is left.
constexpr float WheelStrength = 14;
constexpr float BackStrength = 13;
constexpr float Slowest = 6;  // UI units per second; slower momentum stops
/// Converts momentum to speed. With this value Glide covers the distance that UICenterOnChild predicts.
constexpr float SpeedOfMomentum = 0.01f * UsualAmount * Friction / 9;

/// Converts an offset on the screen to world space, at the object's distance from the camera.
Vec3 InWorld(const SceneObject& object, Vec2 pixels) {
    if (const Camera* camera = Camera::ForLayer(object.Layer())) {
        const Vec3 from = camera->WorldToScreen(object.Transform().Position());
        return camera->ScreenToWorld(from + Vec3(pixels)) - camera->ScreenToWorld(from);
    }
    const auto* root = object.GetInParents<UIRoot>(Search::All);
    // Without a camera, pixels become UI units and then world units through the root's scale.
    // Without a root either, a pixel counts as one world unit.
    return Vec3(pixels) * (root ? root->PixelSizeAdjustment() * root->Transform().LocalScale().x : 1);
}

Vec3 InParent(const SceneObject& object, const Vec3& worldOffset) {
    const SceneObject* parent = object.Parent();
    return parent ? parent->Transform().WorldToLocal().Direction(worldOffset) : worldOffset;
}

}  // namespace

UIPanel* UIScrollView::Panel() const {
    if (!_panel) _panel = Get<UIPanel>();
    return _panel.Get();
}

const base::Bounds& UIScrollView::Bounds() {
    // The content is measured on the first request and the result is kept. Rows that are added or
    // resized later don't count until the bounds are marked unknown again.
    if (!std::exchange(_areBoundsKnown, true)) _bounds = UIKit::BoundsOf(Object(), Object());
    return _bounds;
}

bool UIScrollView::ShouldMoveHorizontally() {
    // The half unit of slack keeps content that is larger only through rounding from counting as
    // scrollable.
    return CanMoveHorizontally() && Panel() && Bounds().Size().x > Panel()->Width() + 0.5f;
}

bool UIScrollView::ShouldMoveVertically() {
    return CanMoveVertically() && Panel() && Bounds().Size().y > Panel()->Height() + 0.5f;
}

Vec3 UIScrollView::Allowed(const Vec3& offset) const {
    return {CanMoveHorizontally() ? offset.x : 0, CanMoveVertically() ? offset.y : 0};
}

void UIScrollView::MoveRelative(const Vec3& offset) {
    if (offset.x != 0 || offset.y != 0 || offset.z != 0) {
        Transform().SetLocalPosition(Transform().LocalPosition() + offset);
        // Moving the object by 30 shifts the clip window by -30 in its space. Without this the
        // window would travel along with the content.
        if (Panel()) Panel()->SetClipOffset(Panel()->ClipOffset() - offset.XY());
    }
    UpdateScrollbars(false);
}

void UIScrollView::MoveAbsolute(const Vec3& worldOffset) { MoveRelative(InParent(Object(), worldOffset)); }

void UIScrollView::SetDragAmount(float x, float y) {
    if (!Panel()) return;
    StopSpring();
    x = Clamp01(x), y = Clamp01(y);
    const base::Bounds& content = Bounds();
    const Rect window = Panel()->Window();
    const float spareX = std::max(content.Size().x - window.Width(), 0.0f),
                spareY = std::max(content.Size().y - window.Height(), 0.0f);
    // Measures the offset from where the content is now. With content from 0 to 500 and a window
    // from 0 to 200, 300 units are spare, and x = 0.5 moves the content by -150. Vertically 0 is
    // the top, so a larger y moves the content up.
    MoveRelative(Allowed({window.left - content.Min().x - spareX * x, window.top - content.Max().y + spareY * y}));
}

void UIScrollView::ResetPosition() {
    UpdateBounds();
    _momentum = {};
    _scroll = 0;
    SetDragAmount(0, 0);
    UpdateScrollbars(true);
}

/// Content that fits into the window belongs at its start.
Vec3 UIScrollView::WayBack(const Vec3& move) {
    if (!Panel() || !restrictWithinPanel) return {};
    const Rect window = Panel()->Window();
    const Vec3 min = Bounds().Min() + move, max = Bounds().Max() + move;
    Vec3 way = Panel()->ConstrainOffset(min.XY(), max.XY());
    // Replaces the panel's answer for an axis where the content fits. Content from 50 to 170 in a
    // window from 0 to 200 gets -50 and returns to the left edge; vertically it returns to the
    // top.
    if (max.x - min.x <= window.Width()) way.x = window.left - min.x;
    if (max.y - min.y <= window.Height()) way.y = window.top - max.y;
    return Allowed(way);
}

bool UIScrollView::RestrictWithinBounds(bool immediate) {
    const Vec3 way = WayBack();
    // Less than 0.1 units counts as being in place. The result says whether a correction was
    // needed, which Glide uses to decide whether to round the position.
    if (way.Length() < 0.1f) return false;
    // Leftover momentum or wheel movement would push against the correction.
    _momentum = {};
    _scroll = 0;
    if (immediate)
        MoveRelative(way);
    else
        PanelSpring::Begin(Object(), Transform().LocalPosition() + way, BackStrength);
    return true;
}

void UIScrollView::StopSpring() { PanelSpring::Stop(Object()); }

void UIScrollView::SetDragEnabled(bool enabled) {
    _isDragEnabled = enabled;
    // Ends a drag in progress just as lifting the finger would, including the pull back and
    // dragFinished.
    if (!enabled) Release(_finger);
}

// Touches

void UIScrollView::Press(bool pressed) {
    const Touch* touch = UICamera::CurrentTouch();
    // Without a current touch the release counts for the finger that holds the view. Release
    // ignores other fingers.
    if (!pressed) return Release(touch ? touch->finger : _finger);
    if (!_isDragEnabled || _isPressed || !IsActiveAndEnabled()) return;
    _isPressed = true;
    _hasDragged = false;
    _finger = touch ? touch->finger : 0;
    _momentum = _dragged = {};
    _scroll = 0;
    // A spring left running would move the content away under the finger.
    StopSpring();
    UpdateBounds();  // the content may have changed since the last touch
}

void UIScrollView::Release(int finger) {
    if (!_isPressed || finger != _finger) return;
    _isPressed = false;
    // A press that never dragged raises no dragFinished, to match dragStarted, which Drag raises
    // at the first movement.
    if (!std::exchange(_hasDragged, false)) {
        if (!_centerOnChild) RestrictWithinBounds(false);  // the finger may have stopped the content beyond its ends
        return;
    }
    // After a drag, up to 1 unit beyond the ends is tolerated here; Glide corrects it when the
    // momentum has run out.
    if (!_centerOnChild && WayBack().Length() > 1) RestrictWithinBounds(false);
    dragFinished.Raise();
}

void UIScrollView::Drag(Vec2 delta) {
    const Touch* touch = UICamera::CurrentTouch();
    if (!_isPressed || !_isDragEnabled || (touch && touch->finger != _finger)) return;
    if (disableDragIfFits && !ShouldMoveHorizontally() && !ShouldMoveVertically()) return;
    if (!std::exchange(_hasDragged, true)) dragStarted.Raise();

    Vec3 offset = Allowed(InParent(Object(), InWorld(Object(), delta)));
    // Beyond its ends the content moves less and less with the finger.
    const Vec3 back = WayBack();
    const auto yield = [](float& move, float way, float room) {
        // A move against the way back goes further outside and is damped. With the content 50
        // units out and a room of 200, a move of 10 shrinks by 0.55 / 2 to 2.75. Moves back
        // inside, and moves within the ends, keep their full length.
        if (move * way < 0) move *= 0.55f / (1 + 4 * std::abs(way) / std::max(room, 1.0f));
    };
    if (Panel()) {
        yield(offset.x, back.x, Panel()->Width());
        yield(offset.y, back.y, Panel()->Height());
    }
    MoveRelative(offset);
    // Momentum is kept in world space, since Glide passes it to MoveAbsolute. Converting after the
    // damping makes it count the movement of the content, not of the finger.
    if (const SceneObject* parent = Object().Parent()) offset = parent->Transform().LocalToWorld().Direction(offset);
    _dragged += offset;
}

void UIScrollView::Scroll(float steps) {
    if (!_isDragEnabled || !IsActiveAndEnabled() ||
        (disableDragIfFits && !ShouldMoveHorizontally() && !ShouldMoveVertically()))
        return;
    StopSpring();
    // Measures once at the start of a run of wheel steps, not at each step.
    if (_scroll == 0) UpdateBounds();
    _momentum = {};
    // Steps add up: three quick ones ask for 270 units, less what ScrollOn has already moved.
    _scroll += steps * WheelStep;
}

// Each frame

void UIScrollView::Glide(float seconds) {
    const float share = momentumAmount / UsualAmount;
    const Vec3 way = WayBack();
    const bool isOutside = way.Length() > 0.5f;
    const float friction = isOutside ? OutsideFriction : Friction;
    MoveAbsolute(SpringDampen(_momentum * (SpeedOfMomentum * share), friction, seconds));
    // Exponential decay makes the loss independent of the frame rate: two frames of 1/60 second
    // lose as much as one of 1/30. At the normal friction about 4% is left after a second.
    _momentum *= std::exp(-friction * seconds);
    momentumMoved.Raise();

    const Vec3 unit = Transform().LocalToWorld().Direction({1, 0, 0});
    // Turns the limit from UI units per second into momentum, using the world length of one unit.
    // The tiny minimum keeps the limit above 0 if the scale is 0.
    const float slowest = Slowest * std::max(unit.Length(), 1e-9f) / SpeedOfMomentum;
    // Outside the ends the limit is 20 times higher, 120 units per second, so the spring takes
    // over while the content is still moving.
    if (_momentum.Length() > (isOutside ? slowest * 20 : slowest)) return;
    _momentum = {};
    if (!RestrictWithinBounds(false)) {  // whole units keep texts sharp
        const Vec3 place = Transform().LocalPosition();
        MoveRelative({std::round(place.x) - place.x, std::round(place.y) - place.y});
    }
}

void UIScrollView::ScrollOn(float seconds) {
    // The last half unit goes in one step. Shrinking by a share alone would hardly ever reach
    // exactly 0, and OnLateFrame would go on calling this.
    const float step = std::abs(_scroll) < 0.5f ? _scroll : _scroll * (1 - std::exp(-WheelStrength * seconds));
    _scroll -= step;
    // A view that can move both ways scrolls vertically.
    MoveRelative(CanMoveVertically() ? Vec3(0, -step) : Vec3(step, 0));
    // At an end this also clears _scroll, so wheel movement that has no room left is dropped.
    RestrictWithinBounds(true);
}

void UIScrollView::OnLateFrame() {
    const Vec2 size = Panel() ? Panel()->ViewSize() : Vec2();
    // The size is exchanged only while no finger holds the view, so a change during a press is
    // noticed after the release.
    if (!_isPressed && std::exchange(_settledSize, size) != size &&
        !_centerOnChild) {  // at the start, and when the screen changes
        UpdateBounds();
        RestrictWithinBounds(true);
    }
    const float seconds = static_cast<float>(Player::Clock().UnscaledDeltaTime());
    if (_isPressed && seconds > 0) {
        // Blends 60% of this frame's speed into the momentum. A finger that rests before it lets
        // go leaves 40% per frame, about 1% after five frames, so the content isn't thrown. The
        // check for seconds above 0 avoids a division by 0 and leaves the distance for the next
        // frame.
        _momentum = Lerp(_momentum, _dragged / (seconds * SpeedOfMomentum), 0.6f);
        _dragged = {};
    } else if (_momentum != Vec3()) {
        Glide(seconds);
    } else if (_scroll != 0) {
        ScrollOn(seconds);
    }
    if (!_hasTold || _toldPlace != Transform().LocalPosition())  // the panel was moved from outside
        UpdateScrollbars(false);
}

// Scroll bars

void UIScrollView::UpdateScrollbars(bool recalculateBounds) {
    if (recalculateBounds) UpdateBounds();
    // Recorded before the early return, so a view without bars doesn't look moved to OnLateFrame
    // in each frame.
    _hasTold = true;
    _toldPlace = Transform().LocalPosition();
    if ((!horizontalBar && !verticalBar) || !Panel() || _isTellingBars) return;
    const Scope end([this] { _isTellingBars = false; });
    // Setting a bar's value runs its listeners, among them OnBarChanged, which would otherwise
    // move the content while it is being reported.
    _isTellingBars = true;
    const base::Bounds& content = Bounds();
    const Rect window = Panel()->Window();
    const auto tell = [](UIScrollBar* bar, float before, float after, float view) {
        if (!bar) return;
        // Negative distances mean that the content has been pulled past that end. The bar gets
        // shorter by that amount, as a sign of the resistance.
        const float outside = std::max(-before, 0.0f) + std::max(-after, 0.0f);
        before = std::max(before, 0.0f), after = std::max(after, 0.0f);
        const float all = before + after + view;
        const bool fits = before + after < 0.5f;
        // With 100 units before, 300 after and 200 in view, the size is 200 / 600 = 0.33 and the
        // value 100 / 400 = 0.25.
        bar->SetBarSize(all > 0 ? std::max(view - outside, 0.0f) / all : 1);
        bar->SetValue(fits ? 0 : before / (before + after));
        bar->SetAlpha(fits && outside == 0 ? 0.0f : 1.0f);
    };
    tell(horizontalBar.Get(), window.left - content.Min().x, content.Max().x - window.right, window.Width());
    tell(verticalBar.Get(), content.Max().y - window.top, window.bottom - content.Min().y, window.Height());
}

void UIScrollView::SetBars(Ref<UIScrollBar> horizontal, Ref<UIScrollBar> vertical) {
    for (UIScrollBar* bar : {horizontalBar.Get(), verticalBar.Get()})
        if (bar) {
            // A bar that is replaced must stop driving this view.
            bar->changes.RemoveAll(this);
            bar->dragFinished.RemoveAll(this);
        }
    horizontalBar = std::move(horizontal);
    verticalBar = std::move(vertical);
    ListenTo(horizontalBar.Get());
    ListenTo(verticalBar.Get());
    UpdateScrollbars(true);
}

void UIScrollView::ListenTo(UIScrollBar* bar) {
    if (!bar) return;
    // OnStarted and SetBars may both reach the same bar; removing first keeps it from calling
    // twice.
    bar->changes.RemoveAll(this);
    bar->dragFinished.RemoveAll(this);
    // A vertical view starts at the top, so its bar runs downwards unless it was set to run
    // upwards.
    if (bar == verticalBar.Get() && bar->Direction() != FillDirection::BottomToTop)
        bar->SetDirection(FillDirection::TopToBottom);
    bar->changes.Add(this, &UIScrollView::OnBarChanged);
    bar->dragFinished.Add(this, &UIScrollView::OnBarReleased);
}

void UIScrollView::OnBarChanged() {
    if (_isTellingBars) return;
    _momentum = {};
    _scroll = 0;
    const auto amount = [](const UIScrollBar* bar) { return bar ? bar->Value() : 0; };
    // An axis without a bar counts as 0, its start. Allowed drops an axis that can't move.
    SetDragAmount(amount(horizontalBar.Get()), amount(verticalBar.Get()));
}

void UIScrollView::OnBarReleased() { RestrictWithinBounds(false); }

// Subclasses may override OnEnabled and OnFrame without calling these.

void UIScrollView::OnCreated() {
    if (!Panel()) Object().AddComponent<UIPanel>().SetClipping(PanelClipping::Soft);
}

void UIScrollView::OnEnabled() {}

void UIScrollView::OnStarted() {
    ListenTo(horizontalBar.Get());
    ListenTo(verticalBar.Get());
    UpdateScrollbars(true);
}

void UIScrollView::OnFrame() {}

void UIScrollView::OnDisabled() {
    _isPressed = _hasDragged = false;
    _momentum = {};
    _scroll = 0;
}

DESCRIBE(UIDragScrollView)

UIScrollView* UIDragScrollView::ScrollView() const {
    return scrollView ? scrollView.Get() : Object().GetInParents<UIScrollView>(Search::All);
}

void UIDragScrollView::OnPress(bool pressed) {
    const Touch* touch = UICamera::CurrentTouch();
    if (!pressed) {
        // The release goes to the view that got the press, even if ScrollView() would now find
        // another one. A different finger leaves the hold as it is.
        if (_held && (!touch || touch->finger == _finger)) std::exchange(_held, nullptr)->Press(false);
        return;
    }
    UIScrollView* view = ScrollView();
    if (!view || _held || !IsActiveAndEnabled()) return;
    _held = view;
    _finger = touch ? touch->finger : 0;
    view->Press(true);
}

void UIDragScrollView::OnDrag(const Vec2& delta) {
    if (_held) _held->Drag(delta);
}

void UIDragScrollView::OnScroll(float steps) {
    if (UIScrollView* view = ScrollView(); view && IsEnabled()) view->Scroll(steps);
}

/// A plain UIWidget gets no collider: it only holds the rows, and would cover them.
void UIDragScrollView::OnCreated() {
    if (auto* widget = Get<UIWidget>(); widget && &widget->GetClass() != &Class::Of<UIWidget>())
        UIKit::AddCollider(widget);
}

void UIDragScrollView::OnDisabled() {
    // Uses the stored finger and not Press(false), which would take the finger of whatever touch
    // is current.
    if (_held) std::exchange(_held, nullptr)->Release(_finger);
}

DESCRIBE(UIWrapContent)

}  // namespace engine

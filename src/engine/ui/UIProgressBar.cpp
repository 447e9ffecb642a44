/*
 * Keeps a share from 0 to 1 and draws it as a filled or resized foreground with a thumb at its
 * end. A new value passes through SetValue, which snaps it, redraws through the virtual Refresh
 * and then tells the listeners. A slider turns the finger's position into a share of the track and
 * hands it to SetValue. The scroll bar replaces the drawing and the touch arithmetic, because its
 * piece has a length that takes up part of the track. Parts with their own collider get a
 * component that forwards touches to the slider.
 */
#include "engine/ui/UIProgressBar.h"
#include "base/numbers.h"
#include "engine/input/Collider.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UISprite.h"

namespace engine {

DESCRIBE(UIProgressBar)

/// Rounds the value to a step. The result is never below the exact k / steps, so that callers who multiply it by the
/// number of steps and truncate it get k.
float UIProgressBar::Snapped(float share) const {
    share = Clamp01(share);
    if (steps <= 0) return share;
    // With 4 steps, 0.3 gives 1.2, so step is 1 and the result 0.25. A tie goes to the even step:
    // 0.625 gives 2.5, then 2, then 0.5.
    const float count = static_cast<float>(steps), step = static_cast<float>(RoundHalfEven(share * count));
    // The division may round down to just under step / count. The loop then moves up one float at
    // a time, and compares in double so that the product isn't rounded back up to step. The 2
    // there is only a direction to move in.
    float snapped = step / count;
    while (static_cast<double>(snapped) * count < step) snapped = std::nextafter(snapped, 2.0f);
    return std::min(snapped, 1.0f);
}

void UIProgressBar::SetValue(float share) {
    share = Snapped(share);
    // An unchanged value neither redraws nor calls listeners, so a listener may set the same value
    // again without starting a loop.
    if (share == value) return;
    value = share;
    Refresh();
    changes.Run(this);
}

void UIProgressBar::SetSteps(int count) {
    steps = std::max(count, 0);
    // Moves the current value to the nearest new step: 0.3 becomes 0.25 when the count becomes 4.
    // Listeners hear of it only if the value really changes.
    SetValue(value);
}

void UIProgressBar::SetForeground(Ref<UIWidget> widget) {
    foreground = std::move(widget);
    // The next Refresh measures the new widget. With the old size kept, the new one would be
    // stretched to its predecessor's length.
    _full = {};
    Refresh();
}

void UIProgressBar::SetBackground(Ref<UIWidget> widget) {
    background = std::move(widget);
    Refresh();
}

void UIProgressBar::SetThumb(Ref<SceneObject> object) {
    thumb = std::move(object);
    Refresh();
}

void UIProgressBar::SetDirection(FillDirection newDirection) {
    direction = newDirection;
    Refresh();
}

UIWidget* UIProgressBar::Track() const {
    if (background) return background.Get();
    UIWidget* own = Get<UIWidget>();
    return own ? own : foreground.Get();
}

void UIProgressBar::SetAlpha(float alpha) {
    const auto set = [&](UIWidget* widget) {
        if (widget) widget->SetAlpha(alpha);
    };
    set(foreground.Get());
    set(background.Get());
    set(thumb ? thumb->Get<UIWidget>() : nullptr);
    set(Get<UIWidget>());
}

void UIProgressBar::Refresh() {
    if (auto* sprite = dynamic_cast<UISprite*>(foreground.Get())) {
        sprite->SetFillDirection(IsVertical(), IsInverted());
        sprite->SetFillAmount(value);
    } else if (foreground) {
        // The size found at the first Refresh counts as the size at value 1, and later sizes are
        // computed from it. A width of 200 becomes 50 at 0.25 and then 100 at 0.5; computed from
        // the current width it would shrink further every time.
        if (_full == Vec2())
            _full = {static_cast<float>(foreground->Width()), static_cast<float>(foreground->Height())};
        foreground->SetSize(IsVertical() ? foreground->Width() : RoundToInt(_full.x * value),
                            IsVertical() ? RoundToInt(_full.y * value) : foreground->Height());
    }

    const UIWidget* track = Track();
    if (!track || !thumb || !thumb->Parent()) return;
    const Corners corners = track->LocalCorners();
    // The track is measured from its left or bottom edge, so an inverted bar at 0.25 has its thumb
    // at 0.75.
    const float share = IsInverted() ? 1 - value : value;
    // The centres of the edges where the bar starts and ends.
    const Vec3 from = (corners[0] + (IsVertical() ? corners[3] : corners[1])) / 2;
    const Vec3 to = (corners[2] + (IsVertical() ? corners[1] : corners[3])) / 2;
    // Goes through world space, since the thumb's parent may be placed and scaled differently from
    // the track. Only the coordinate along the bar is taken over, so the thumb keeps its offset
    // across it.
    const Vec3 end = thumb->Parent()->Transform().PointToLocal(track->Transform().PointToWorld(Lerp(from, to, share)));
    Vec3 place = thumb->Transform().LocalPosition();
    (IsVertical() ? place.y : place.x) = IsVertical() ? end.y : end.x;
    if (place != thumb->Transform().LocalPosition()) thumb->Transform().SetLocalPosition(place);
}

void UIProgressBar::OnCreated() {
    changes.Bind(*this, onChange);
    // Set directly and not through SetValue, so the starting value calls no listeners. OnStarted
    // draws it.
    value = Snapped(value);
}

void UIProgressBar::OnStarted() { Refresh(); }

/// Notices when anchors have changed the size of the track.
void UIProgressBar::OnLateFrame() {
    const UIWidget* track = Track();
    if (!track || (track->Width() == _trackWidth && track->Height() == _trackHeight)) return;
    _trackWidth = track->Width();
    _trackHeight = track->Height();
    Refresh();
}

// UISlider

DESCRIBE(UISlider)

std::optional<float> UISlider::TouchedShare() const {
    const Touch* touch = UICamera::CurrentTouch();
    const UIWidget* track = Track();
    const auto point = touch && track ? UIKit::PointUnder(track->Object(), touch->position) : std::nullopt;
    if (!point) return {};
    const Corners corners = track->LocalCorners();
    // On a track 200 wide that begins at -100, a finger at 50 gives 150 / 200 = 0.75, or 0.25 if
    // inverted. The result isn't clamped here; SetValue does that.
    const float share = IsVertical() ? (point->y - corners[0].y) / static_cast<float>(track->Height())
                                     : (point->x - corners[0].x) / static_cast<float>(track->Width());
    return IsInverted() ? 1 - share : share;
}

std::pair<float, float> UISlider::Grip() const {
    const UIWidget* widget = Thumb() ? Thumb()->Get<UIWidget>() : nullptr;
    const UIWidget* track = Track();
    // Without a thumb the half length is 0, so a press elsewhere than exactly on the value moves
    // the value to the finger.
    if (!widget || !track) return {Value(), 0.0f};
    const float length = static_cast<float>(IsVertical() ? widget->Height() : widget->Width());
    return {Value(), length / 2 / static_cast<float>(IsVertical() ? track->Height() : track->Width())};
}

void UISlider::FollowTouch() {
    if (const auto share = TouchedShare()) SetValue(*share - _grabbed);
}

void UISlider::OnPress(bool pressed) {
    if (!pressed) {
        // The exchange lets dragFinished run once per accepted press. A press that was refused
        // while disabled ends silently.
        if (std::exchange(_isHeld, false)) dragFinished.Run(this);
        return;
    }
    if (!IsEnabled()) return;
    _isHeld = true;
    _grabbed = 0;
    if (const auto share = TouchedShare()) {
        const auto [middle, half] = Grip();
        // With the middle at 0.5 and a half length of 0.05, a finger at 0.53 stores 0.03, and
        // FollowTouch then leaves the value at 0.5 instead of jumping. A press outside the thumb
        // keeps 0 and does jump.
        if (std::abs(*share - middle) <= half)
            _grabbed = *share - middle;  // the thumb keeps its distance from the finger
    }
    FollowTouch();
}

void UISlider::OnDrag(const Vec2&) {
    if (_isHeld && IsEnabled()) FollowTouch();
}

void UISlider::OnCreated() {
    UIProgressBar::OnCreated();
    UIKit::AddCollider(Get<UIWidget>());
}

void UISlider::OnStarted() {
    UIProgressBar::OnStarted();
    const auto listen = [&](SceneObject* part) {
        // The bar's own object gets its touches directly. The check for an existing grip prevents
        // a second one when two parts share an object, or when a grip was set up beforehand.
        if (!part || part == &Object() || !part->Get<Collider>() || part->Get<UISliderGrip>()) return;
        part->AddComponent<UISliderGrip>().slider = this;
    };
    listen(Thumb());
    listen(Background() ? &Background()->Object() : nullptr);
    listen(Foreground() ? &Foreground()->Object() : nullptr);
}

DESCRIBE(UISliderGrip)

void UISliderGrip::OnPress(bool pressed) {
    if (slider) slider->OnPress(pressed);
}

void UISliderGrip::OnDrag(const Vec2& delta) {
    if (slider) slider->OnDrag(delta);
}

// UIScrollBar

DESCRIBE(UIScrollBar)

void UIScrollBar::SetBarSize(float share) {
    share = Clamp01(share);
    if (share == barSize) return;
    barSize = share;
    Refresh();
}

float UIScrollBar::ShownSize() const {
    const UIWidget* track = Track();
    const float length = track ? static_cast<float>(IsVertical() ? track->Height() : track->Width()) : 1;
    // The piece is at least 32 units long: on a track of 320 the lower limit is 0.1. On a track of
    // 32 or less, or without one, the limit is 1 and the piece fills the track.
    return std::clamp(barSize, std::min(32 / std::max(length, 1.0f), 1.0f), 1.0f);
}

std::pair<float, float> UIScrollBar::Grip() const {
    const float size = ShownSize();
    // The middle travels from size / 2 to 1 - size / 2, so the piece stays on the track. With size
    // 0.2, value 1 puts the middle at 0.9.
    return {Value() * (1 - size) + size / 2, size / 2};
}

void UIScrollBar::FollowTouch() {
    const float size = ShownSize();
    const auto share = TouchedShare();
    // Solves Grip's formula for the value: with size 0.2, a finger at 0.9 gives (0.9 - 0.1) / 0.8
    // = 1. At size 1 there is no room to move and the division would be by 0. Change both formulas
    // together.
    if (share && size < 1) SetValue((*share - Grabbed() - size / 2) / (1 - size));
}

/// Moves and resizes the thumb or the foreground along the bar, but not across it.
void UIScrollBar::Refresh() {
    UIWidget* piece = Thumb() ? Thumb()->Get<UIWidget>() : Foreground();
    const UIWidget* track = Track();
    // When the foreground itself serves as the track, resizing it would change the length that it
    // is measured against.
    if (!piece || !track || piece == track || !piece->Object().Parent()) return;
    const engine::Transform& from = track->Transform();
    const engine::Transform& to = piece->Object().Parent()->Transform();
    const Corners corners = track->LocalCorners();
    const Vec3 low = to.PointToLocal(from.PointToWorld(corners[0])),
               high = to.PointToLocal(from.PointToWorld(corners[2]));

    const auto [middle, half] = Grip();
    // An inverted bar mirrors the piece: middle 0.1 and half 0.1 start at 0.8 instead of 0.
    const float start = IsInverted() ? 1 - middle - half : middle - half, share = 2 * half;
    const Vec3 own = piece->Transform().LocalPosition() + piece->LocalCorners()[0];
    if (IsVertical())
        piece->SetRect(own.x, low.y + (high.y - low.y) * start, static_cast<float>(piece->Width()),
                       (high.y - low.y) * share);
    else
        piece->SetRect(low.x + (high.x - low.x) * start, own.y, (high.x - low.x) * share,
                       static_cast<float>(piece->Height()));
}

}  // namespace engine

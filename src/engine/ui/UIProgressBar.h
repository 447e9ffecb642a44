#pragma once
#include "base/enums.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/Handlers.h"

namespace engine {

class UIWidget;

enum class FillDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
ENUM_NAMES(FillDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

/// A share of something: its foreground covers as much of its background.
class UIProgressBar : public Component {
public:
    /// Only when the value has changed, also by code.
    Handlers changes;
    /// A finger has let go of it.
    Handlers dragFinished;

    /// 0 to 1.
    float Value() const { return value; }
    void SetValue(float share);
    /// With N steps the value snaps to k / N; 0: any value.
    int Steps() const { return steps; }
    void SetSteps(int count);

    UIWidget* Foreground() const { return foreground.Get(); }
    void SetForeground(Ref<UIWidget> widget);
    UIWidget* Background() const { return background.Get(); }
    void SetBackground(Ref<UIWidget> widget);
    /// Follows the end of the foreground.
    SceneObject* Thumb() const { return thumb.Get(); }
    void SetThumb(Ref<SceneObject> object);
    FillDirection Direction() const { return direction; }
    void SetDirection(FillDirection value);

    /// Of all its widgets.
    void SetAlpha(float alpha);

    /// Shows the value now; a change does it before the next drawing.
    virtual void Refresh();

    void OnCreated() override;
    void OnStarted() override;
    void OnLateFrame() override;

    FIELDS(value, steps, foreground, background, thumb, direction, onChange)

protected:
    bool IsVertical() const {
        return direction == FillDirection::BottomToTop || direction == FillDirection::TopToBottom;
    }
    bool IsInverted() const {
        return direction == FillDirection::RightToLeft || direction == FillDirection::TopToBottom;
    }
    /// What the value runs along: the background, else the widget beside the bar, else the foreground.
    UIWidget* Track() const;

private:
    float Snapped(float share) const;

    float value = 1;
    int steps = 0;
    Ref<UIWidget> foreground;
    Ref<UIWidget> background;
    Ref<SceneObject> thumb;
    FillDirection direction = FillDirection::LeftToRight;
    std::vector<std::string> onChange;

    Vec2 _full;           // the foreground's own size, where it is not a sprite
    int _trackWidth = 0;  // as it was when the bar was last shown
    int _trackHeight = 0;
};
DESCRIBED_ONCE(UIProgressBar)

/// A bar that a finger sets, by its background or by its thumb.
class UISlider : public UIProgressBar {
public:
    void OnPress(bool pressed);
    void OnDrag(const Vec2& delta);

    void OnCreated() override;
    void OnStarted() override;

    FIELDS_OF(UIProgressBar)
    ACTIONS(OnPress, OnDrag)

protected:
    /// Takes the value under the finger.
    virtual void FollowTouch();
    /// Where the finger is along the track, 0 to 1 and beyond; none without a touch or a camera.
    std::optional<float> TouchedShare() const;
    /// From the middle of the thumb to the finger that has taken it, as a share of the track.
    float Grabbed() const { return _grabbed; }
    /// The middle of what the finger takes hold of, as a share of the track; and half its length.
    virtual std::pair<float, float> Grip() const;

private:
    float _grabbed = 0;
    bool _isHeld = false;
};
DESCRIBED_ONCE(UISlider)

/// A slider whose foreground, or thumb, is as long as the share of the content that is seen.
class UIScrollBar : public UISlider {
public:
    /// 0 to 1.
    float BarSize() const { return barSize; }
    void SetBarSize(float share);
    void Refresh() override;

    FIELDS_OF(UISlider, barSize)
    ACTIONS(OnPress, OnDrag)

protected:
    void FollowTouch() override;
    std::pair<float, float> Grip() const override;

private:
    /// Never too short for a finger.
    float ShownSize() const;

    float barSize = 1;
};
DESCRIBED_ONCE(UIScrollBar)

/// Passes touches of a bar's background or thumb on to it, where they have colliders of their own.
class UISliderGrip : public Component {
public:
    Ref<UISlider> slider;

    void OnPress(bool pressed);
    void OnDrag(const Vec2& delta);

    FIELDS(slider)
    ACTIONS(OnPress, OnDrag)
};
DESCRIBED_ONCE(UISliderGrip)

}  // namespace engine

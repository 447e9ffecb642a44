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

/// A bar that shows a value from 0 to 1: the foreground covers that share of the background.
class UIProgressBar : public Component {
public:
    /// Called whenever the value changes, by the player or by code.
    Handlers changes;
    /// Called when the finger lets go of the bar.
    Handlers dragFinished;

    /// From 0 to 1.
    float Value() const { return value; }
    void SetValue(float share);
    /// With N steps the value snaps to multiples of 1 / N; with 0 it can have any value.
    int Steps() const { return steps; }
    void SetSteps(int count);

    UIWidget* Foreground() const { return foreground.Get(); }
    void SetForeground(Ref<UIWidget> widget);
    UIWidget* Background() const { return background.Get(); }
    void SetBackground(Ref<UIWidget> widget);
    /// The thumb is an object that follows the end of the foreground.
    SceneObject* Thumb() const { return thumb.Get(); }
    void SetThumb(Ref<SceneObject> object);
    FillDirection Direction() const { return direction; }
    void SetDirection(FillDirection value);

    /// Sets the alpha of all the bar's widgets.
    void SetAlpha(float alpha);

    /// Updates the widgets to the value. Setters call this themselves.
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
    /// The widget that the value runs along: the background, else the widget on the bar's object, else the foreground.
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

    Vec2 _full;           // the full size of a foreground that isn't a sprite
    int _trackWidth = 0;  // the track's size at the last Refresh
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
    /// Sets the value from the finger's position.
    virtual void FollowTouch();
    /// Returns the finger's position along the track, from 0 to 1 and beyond. Returns nothing without a touch or a
    /// camera.
    std::optional<float> TouchedShare() const;
    /// The distance from the middle of the thumb to the finger that holds it, as a share of the track.
    float Grabbed() const { return _grabbed; }
    /// The middle and the half length of the part that a finger can grab, as shares of the track.
    virtual std::pair<float, float> Grip() const;

private:
    float _grabbed = 0;
    bool _isHeld = false;
};
DESCRIBED_ONCE(UISlider)

/// A slider for scrolling. The length of its foreground, or thumb, shows how much of the content is visible.
class UIScrollBar : public UISlider {
public:
    /// The visible share of the content, from 0 to 1.
    float BarSize() const { return barSize; }
    void SetBarSize(float share);
    void Refresh() override;

    FIELDS_OF(UISlider, barSize)
    ACTIONS(OnPress, OnDrag)

protected:
    void FollowTouch() override;
    std::pair<float, float> Grip() const override;

private:
    /// The bar size as it is drawn: never too short for a finger.
    float ShownSize() const;

    float barSize = 1;
};
DESCRIBED_ONCE(UIScrollBar)

/// Passes touches on to a slider from a background or thumb that has a collider of its own.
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

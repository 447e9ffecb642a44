#pragma once
#include "base/Color.h"
#include "base/Curve.h"
#include "engine/animation/Motion.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/Handlers.h"

namespace engine {

/// Animates a value from one end to the other. Enabling starts or continues it, disabling pauses it. At its end it
/// disables itself and then raises finished.
class Tween : public Component, public IMoving {
public:
    float Duration() const { return duration; }
    /// A duration of 0 ends the tween at its next update, even during its delay.
    void SetDuration(float seconds);
    float Delay() const { return delay; }
    void SetDelay(float seconds) { delay = seconds; }
    const base::Curve& Curve() const { return curve; }
    void SetCurve(base::Curve value) { curve = std::move(value); }
    bool IgnoresTimeScale() const { return ignoreTimeScale; }
    void SetIgnoresTimeScale(bool ignores) { ignoreTimeScale = ignores; }

    /// 0 at the start, 1 at the end.
    float Factor() const { return _factor; }
    void SetFactor(float share) { _factor = Clamp01(share); }
    bool IsForward() const { return _isForward; }

    /// Playing in either direction goes on from the current factor.
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    /// Plays in the other direction; from the start it always plays forward.
    void Toggle();
    /// Jumps to the start of the current direction, and waits for the delay again.
    void ResetToBeginning();
    /// Shows a factor without playing.
    void Sample(float factor);

    /// Replaces every handler.
    template <class T, class C>
    void SetFinished(T* object, void (C::*method)()) {
        finished.Replace(object, method);
    }
    void SetFinished(const base::Object* owner, std::function<void()> action) {
        finished.Replace(owner, std::move(action));
    }
    template <class T, class C>
    void AddFinished(T* object, void (C::*method)()) {
        finished.Add(object, method);
    }
    void AddFinished(const base::Object* owner, std::function<void()> action) {
        finished.Add(owner, std::move(action));
    }
    Handlers finished;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    FIELDS(duration, delay, curve, ignoreTimeScale, onFinished)
    ACTIONS(PlayForward, PlayReverse, Toggle, ResetToBeginning)

protected:
    /// Shows the value at a factor that has gone through the curve.
    virtual void Apply(float factor) = 0;

private:
    void Move(double seconds, double unscaledSeconds) override;
    void ShowBeginning();

    float duration = 1;
    float delay = 0;
    base::Curve curve;  // linear if it has no keys
    bool ignoreTimeScale = true;
    std::vector<std::string> onFinished;

    float _factor = 0;
    bool _isForward = true;
    bool _isStarted = false;
    double _wait = -1;  // rest of the delay in seconds; below 0 the delay begins at the next update
};

/// Tweens the alpha of the widget or panel on its object, or else of the renderer there.
class AlphaTween : public Tween {
public:
    float from = 1;
    float to = 1;

    /// The target's current alpha, whether the tween plays or not.
    float Value() const;
    void SetValue(float alpha);

    FIELDS_OF(Tween, from, to)

protected:
    void Apply(float factor) override;
};
DESCRIBED_ONCE(AlphaTween)

/// Tweens the colour of the widget on its object, or else of the renderer there.
class ColorTween : public Tween {
public:
    Color from;
    Color to;
    FIELDS_OF(Tween, from, to)

protected:
    void Apply(float factor) override;
};
DESCRIBED_ONCE(ColorTween)

/// Tweens the local scale.
class ScaleTween : public Tween {
public:
    Vec3 from = Vec3::One;
    Vec3 to = Vec3::One;
    FIELDS_OF(Tween, from, to)

protected:
    void Apply(float factor) override;
};
DESCRIBED_ONCE(ScaleTween)

/// Tweens the local position.
class PositionTween : public Tween {
public:
    Vec3 from;
    Vec3 to;
    FIELDS_OF(Tween, from, to)

protected:
    void Apply(float factor) override;
};
DESCRIBED_ONCE(PositionTween)

/// Tweens the local Euler angles.
class RotationTween : public Tween {
public:
    Vec3 from;
    Vec3 to;
    FIELDS_OF(Tween, from, to)

protected:
    void Apply(float factor) override;
};
DESCRIBED_ONCE(RotationTween)

/// Moves an object from one object to another, in world position, world rotation and local scale. Both may move or be
/// replaced meanwhile.
class TransformTween : public Tween {
public:
    Ref<SceneObject> from;  // null for the position of the object when the tween began
    Ref<SceneObject> to;
    FIELDS_OF(Tween, from, to)

protected:
    void Apply(float factor) override;

private:
    struct Place {
        Vec3 position;
        Quat rotation;
        Vec3 scale;
    };
    static Place PlaceOf(const engine::Transform& transform);

    std::optional<Place> _begin;
};
DESCRIBED_ONCE(TransformTween)

}  // namespace engine

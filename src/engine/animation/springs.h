#pragma once
#include "base/vectors.h"
#include "engine/animation/Motion.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// Returns the distance covered in a time by a momentum that fades with this strength.
Vec3 SpringDampen(const Vec3& momentum, float strength, float seconds);

/// Moves an object to a target, fast at first, then ever more slowly. At the target the spring disables itself and
/// calls onFinished.
class Spring : public Component, public IMoving {
public:
    /// In the parent's space.
    Vec3 target;
    /// After each second, 1 / e^strength of the distance remains.
    float strength = 10;
    /// Called once at the target. Begin clears it.
    std::function<void()> onFinished;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void Begin(const Vec3& newTarget, float newStrength);
    /// Moves the object by one step.
    void Approach(double seconds);
    /// Called after each step.
    virtual void OnMoved([[maybe_unused]] const Vec3& offset) {}
};

/// Moves an object smoothly to a local position.
class PositionSpring : public Spring {
public:
    static PositionSpring& Begin(SceneObject& object, const Vec3& localTarget, float strength);

    bool ignoreTimeScale = false;
    /// Updates the scroll view above in each step.
    bool updateScrollView = false;

    FIELDS(target, strength, ignoreTimeScale, updateScrollView)

protected:
    void Move(double seconds, double unscaledSeconds) override;
    void OnMoved(const Vec3& offset) override;
};
DESCRIBED_ONCE(PositionSpring)

/// Scrolls a panel smoothly. Its clip offset changes the other way, so that the window stays in place.
class PanelSpring : public Spring {
public:
    static PanelSpring& Begin(SceneObject& panel, const Vec3& localTarget, float strength);
    static void Stop(SceneObject& panel);

    FIELDS(target, strength)

protected:
    void Move(double seconds, double unscaledSeconds) override;
    void OnMoved(const Vec3& offset) override;
};
DESCRIBED_ONCE(PanelSpring)

}  // namespace engine

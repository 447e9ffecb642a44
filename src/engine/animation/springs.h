#pragma once
#include "base/vectors.h"
#include "engine/animation/Motion.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// What is left of a momentum that fades with this strength, summed over a time.
Vec3 SpringDampen(const Vec3& momentum, float strength, float seconds);

/// What glides to a place: fast at first, exact at the end. It disables itself there, and then tells its owner.
class Spring : public Component, public IMoving {
public:
    /// In the parent's space.
    Vec3 target;
    /// Each second covers all but 1 / e^strength of the way.
    float strength = 10;
    /// Of the last Begin.
    std::function<void()> onFinished;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void Begin(const Vec3& newTarget, float newStrength);
    /// One step of the way.
    void Approach(double seconds);
    /// The object has moved.
    virtual void OnMoved([[maybe_unused]] const Vec3& offset) {}
};

/// Glides an object to a local position.
class PositionSpring : public Spring {
public:
    static PositionSpring& Begin(SceneObject& object, const Vec3& localTarget, float strength);

    bool ignoreTimeScale = false;
    /// The scroll view above is told of each step.
    bool updateScrollView = false;

    FIELDS(target, strength, ignoreTimeScale, updateScrollView)

protected:
    void Move(double seconds, double unscaledSeconds) override;
    void OnMoved(const Vec3& offset) override;
};
DESCRIBED_ONCE(PositionSpring)

/// The same for a scrolled panel: its clip offset moves the other way, so that the window stays.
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

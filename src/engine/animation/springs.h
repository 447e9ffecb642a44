#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/Component.h"
#include "engine/described.h"

namespace engine {

class UIPanel;

/// What is left of a momentum that fades with this strength, summed over a time.
Vec3 SpringDampen(const Vec3& momentum, float strength, float seconds);

/// Glides an object to a local position: fast at first, exact at the end. Disables itself there.
class PositionSpring : public Component {
public:
    static PositionSpring& Begin(SceneObject& object, const Vec3& localTarget, float strength);

    Vec3 target;
    float strength = 10;
    bool ignoreTimeScale = false;
    /// The scroll view above is told of each step.
    bool updateScrollView = false;
    std::function<void()> onFinished;

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(target, strength, ignoreTimeScale, updateScrollView)

private:
    friend class TweenMotion;
};
DESCRIBED_ONCE(PositionSpring)

/// The same for a scrolled panel: its clip offset moves the other way, so that the window stays.
class PanelSpring : public Component {
public:
    static PanelSpring& Begin(SceneObject& panel, const Vec3& localTarget, float strength);
    static void Stop(SceneObject& panel);

    Vec3 target;
    float strength = 10;
    std::function<void()> onFinished;

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(target, strength)

private:
    friend class TweenMotion;
};
DESCRIBED_ONCE(PanelSpring)

} // namespace engine

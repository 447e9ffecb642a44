#include "engine/animation/springs.h"
#include "engine/Errors.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"

namespace engine {

DESCRIBE(PositionSpring)
DESCRIBE(PanelSpring)

namespace {

constexpr float Near = 0.01f;  // the spring ends at this distance from its target

template <class T>
T& SpringOf(SceneObject& object) {
    auto* spring = object.Get<T>();
    return spring ? *spring : object.AddComponent<T>();
}

}  // namespace

Vec3 SpringDampen(const Vec3& momentum, float strength, float seconds) {
    return strength > 0 ? momentum * ((1 - std::exp(-strength * seconds)) / strength) : momentum * seconds;
}

void Spring::Begin(const Vec3& newTarget, float newStrength) {
    target = newTarget;
    strength = newStrength;
    onFinished = nullptr;
    SetEnabled(true);
}

void Spring::OnEnabled() { StartMoving(MotionPhase::Springs); }

void Spring::OnDisabled() { StopMoving(); }

void Spring::Approach(double seconds) {
    const Vec3 before = Transform().LocalPosition();
    Vec3 now = Lerp(before, target, static_cast<float>(1 - std::exp(-strength * seconds)));
    const bool isOver = Distance(now, target) <= Near;
    if (isOver) now = target;
    Transform().SetLocalPosition(now);
    OnMoved(now - before);
    if (!isOver || !IsActiveAndEnabled())  // a callback may have stopped the spring
        return;
    SetEnabled(false);
    if (const std::function<void()> action = onFinished) Errors::Try(this, action);
}

// PositionSpring

PositionSpring& PositionSpring::Begin(SceneObject& object, const Vec3& localTarget, float strength) {
    auto& spring = SpringOf<PositionSpring>(object);
    spring.Spring::Begin(localTarget, strength);
    return spring;
}

void PositionSpring::Move(double seconds, double unscaledSeconds) {
    Approach(ignoreTimeScale ? unscaledSeconds : seconds);
}

void PositionSpring::OnMoved(const Vec3&) {
    if (!updateScrollView) return;
    if (auto* view = Object().GetInParents<UIScrollView>(Search::All)) view->UpdateScrollbars(true);
}

// PanelSpring

PanelSpring& PanelSpring::Begin(SceneObject& panel, const Vec3& localTarget, float strength) {
    auto& spring = SpringOf<PanelSpring>(panel);
    spring.Spring::Begin(localTarget, strength);
    return spring;
}

void PanelSpring::Stop(SceneObject& panel) {
    if (auto* spring = panel.Get<PanelSpring>()) spring->SetEnabled(false);
}

void PanelSpring::Move(double, double unscaledSeconds) { Approach(unscaledSeconds); }

void PanelSpring::OnMoved(const Vec3& offset) {
    if (auto* panel = Get<UIPanel>()) panel->SetClipOffset(panel->ClipOffset() - offset.XY());
    if (auto* view = Get<UIScrollView>()) view->UpdateScrollbars(false);
}

}  // namespace engine

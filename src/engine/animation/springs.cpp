#include "engine/animation/springs.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"

namespace engine {

DESCRIBE(PositionSpring)
DESCRIBE(PanelSpring)

namespace {

constexpr float Near = 0.01f; // from here on it jumps

/// One step; true at the end.
bool Approach(Vec3& now, const Vec3& target, float strength, double seconds) {
    now = Lerp(now, target, static_cast<float>(1 - std::exp(-strength * seconds)));
    if (Distance(now, target) > Near)
        return false;
    now = target;
    return true;
}

void Finish(Component& spring, const std::function<void()>& onFinished) {
    spring.SetEnabled(false);
    if (const std::function<void()> action = onFinished)
        Errors::Try(&spring, action);
}

} // namespace

/// Moves all enabled springs. A part of the player.
class SpringMotion {
public:
    SpringMotion() { Player::Current().At(FrameStep::Motion).Add(this, &SpringMotion::Run); }

    static SpringMotion& Current() { return Player::Current().Part<SpringMotion>(); }

    void Run() {
        const IClock& clock = Player::Clock();
        for (size_t i = 0; i < positions.size(); ++i)
            if (PositionSpring* spring = positions[i].Get(); spring && spring->IsActiveAndEnabled())
                Errors::Try(spring, [&] { Move(*spring, spring->ignoreTimeScale ? clock.UnscaledDeltaTime() : clock.DeltaTime()); });
        for (size_t i = 0; i < panels.size(); ++i)
            if (PanelSpring* spring = panels[i].Get(); spring && spring->IsActiveAndEnabled())
                Errors::Try(spring, [&] { Move(*spring, clock.UnscaledDeltaTime()); });
        std::erase_if(positions, [](const auto& spring) { return !spring || !spring->IsActiveAndEnabled(); });
        std::erase_if(panels, [](const auto& spring) { return !spring || !spring->IsActiveAndEnabled(); });
    }

    template <class T>
    static void Enter(std::vector<Ref<T>>& list, T* spring) {
        if (std::ranges::none_of(list, [&](const Ref<T>& one) { return one == spring; }))
            list.emplace_back(spring);
    }

    std::vector<Ref<PositionSpring>> positions;
    std::vector<Ref<PanelSpring>> panels;

private:
    static void Move(PositionSpring& spring, double seconds) {
        Vec3 now = spring.Transform().LocalPosition();
        const bool isOver = Approach(now, spring.target, spring.strength, seconds);
        spring.Transform().SetLocalPosition(now);
        if (spring.updateScrollView)
            if (auto* view = spring.Object().GetInParents<UIScrollView>(Search::All))
                view->UpdateScrollbars(true);
        if (isOver)
            Finish(spring, spring.onFinished);
    }

    static void Move(PanelSpring& spring, double seconds) {
        const Vec3 before = spring.Transform().LocalPosition();
        Vec3 now = before;
        const bool isOver = Approach(now, spring.target, spring.strength, seconds);
        spring.Transform().SetLocalPosition(now);
        if (auto* panel = spring.Get<UIPanel>())
            panel->SetClipOffset(panel->ClipOffset() - (now - before).XY());
        if (auto* view = spring.Get<UIScrollView>())
            view->UpdateScrollbars(false);
        if (isOver)
            Finish(spring, spring.onFinished);
    }
};

Vec3 SpringDampen(const Vec3& momentum, float strength, float seconds) {
    return strength > 0 ? momentum * ((1 - std::exp(-strength * seconds)) / strength) : momentum * seconds;
}

PositionSpring& PositionSpring::Begin(SceneObject& object, const Vec3& localTarget, float strength) {
    auto* spring = object.Get<PositionSpring>();
    if (!spring)
        spring = &object.AddComponent<PositionSpring>();
    spring->target = localTarget;
    spring->strength = strength;
    spring->onFinished = nullptr;
    spring->SetEnabled(true);
    return *spring;
}

void PositionSpring::OnEnabled() {
    SpringMotion::Enter(SpringMotion::Current().positions, this);
}

void PositionSpring::OnDisabled() {}

PanelSpring& PanelSpring::Begin(SceneObject& panel, const Vec3& localTarget, float strength) {
    auto* spring = panel.Get<PanelSpring>();
    if (!spring)
        spring = &panel.AddComponent<PanelSpring>();
    spring->target = localTarget;
    spring->strength = strength;
    spring->onFinished = nullptr;
    spring->SetEnabled(true);
    return *spring;
}

void PanelSpring::Stop(SceneObject& panel) {
    if (auto* spring = panel.Get<PanelSpring>())
        spring->SetEnabled(false);
}

void PanelSpring::OnEnabled() {
    SpringMotion::Enter(SpringMotion::Current().panels, this);
}

void PanelSpring::OnDisabled() {}

} // namespace engine

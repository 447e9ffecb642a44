#include "features/boosters/boosterActivators.h"
#include "engine/container/SignalBus.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

void BoosterWidgetActivatorComponent::OnStarted() {
    if (!std::exchange(_isEnabled, true))
        MainGameInstaller::Resolve<engine::SignalBus>().Fire(BoosterPanelShowSignal{this});
}

void BoosterWidgetActivatorComponent::OnDestroyed() {
    if (!std::exchange(_isEnabled, false)) return;
    if (auto* signals = MainGameInstaller::TryResolve<engine::SignalBus>()) signals->Fire(BoosterPanelHideSignal{this});
}

void BoosterWidgetActivatorComponent::AdjustPositionWithoutPanel() { StartRoutine(Displace()); }

engine::Routine BoosterWidgetActivatorComponent::Displace() {
    co_yield engine::EndOfFrame{};
    if (!DisplacementTarget) co_return;
    engine::Transform& target = DisplacementTarget->Transform();
    target.SetLocalPosition({-DisplacementXPos, target.LocalPosition().y, target.LocalPosition().z});
}

}  // namespace Diza

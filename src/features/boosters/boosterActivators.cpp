#include "features/boosters/boosterActivators.h"
#include "engine/container/SignalBus.h"
#include "frame/Follow.h"
#include "meta/contracts/IBoosterService.h"

namespace Diza {

void BoosterWidgetActivatorComponent::OnStarted() {
    if (std::exchange(_isEnabled, true)) return;
    // The panel goes with the player's last scroll, as it is missing when the screen is opened without one.
    const auto hasBoosters = [this] {
        return _boosters->AreBoostersActive() || !_boosters->GetAllOwnedScrollsFromInventory().empty();
    };
    Follow(this, hasBoosters, [this](bool isWanted) {
        for (engine::SceneObject* panel : Parent()->Children()) panel->SetActive(isWanted);
        _signals->Fire(BoosterPanelShowSignal{this});
    });
}

void BoosterWidgetActivatorComponent::OnDestroyed() {
    if (!std::exchange(_isEnabled, false)) return;
    if (_signals) _signals->Fire(BoosterPanelHideSignal{this});
}

void BoosterWidgetActivatorComponent::AdjustPositionWithoutPanel() { StartRoutine(Displace()); }

engine::Routine BoosterWidgetActivatorComponent::Displace() {
    co_yield engine::EndOfFrame{};
    if (!DisplacementTarget) co_return;
    engine::Transform& target = DisplacementTarget->Transform();
    target.SetLocalPosition({-DisplacementXPos, target.LocalPosition().y, target.LocalPosition().z});
}

}  // namespace Diza

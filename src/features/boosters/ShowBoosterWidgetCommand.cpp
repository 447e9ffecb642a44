#include "features/boosters/ShowBoosterWidgetCommand.h"
#include "features/boosters/IBoosterMediator.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/features/FeaturesUnlockController.h"

namespace Diza {

void ShowBoosterWidgetCommand::Execute(const BoosterPanelShowSignal& signal) {
    IBoosterActivatorComponent& activator = *signal.BoosterActivatorComponent;
    if (!_features.IsFeatureUnlocked(FeatureType::Booster) ||
        (!_service.AreBoostersActive() && _service.GetAllOwnedScrollsFromInventory().empty()))
        return activator.AdjustPositionWithoutPanel();
    _tutorialService.HandleTutorialGameAction(TutorialGameAction::ChangedWorldMapState, "Booster_battle");
    _mediator.Show(activator);
}

}  // namespace Diza

#pragma once
#include "model/config/boosterTypes.h"

namespace Diza {

class FeaturesUnlockController;
class IBoosterMediator;
class IBoosterService;
class ITutorialService;

/// Shows the booster panel of a screen as soon as there are boosters to show.
class ShowBoosterWidgetCommand final : public base::Object {
public:
    ShowBoosterWidgetCommand(FeaturesUnlockController& features, IBoosterMediator& mediator, IBoosterService& service,
                             ITutorialService& tutorialService)
        : _features(features), _mediator(mediator), _service(service), _tutorialService(tutorialService) {}

    void Execute(const BoosterPanelShowSignal& signal);

private:
    FeaturesUnlockController& _features;
    IBoosterMediator& _mediator;
    IBoosterService& _service;
    ITutorialService& _tutorialService;
};

}  // namespace Diza

#pragma once
#include "engine/container/parameters.h"
#include "meta/boosters/boosterTypes.h"

namespace Diza {

class FeaturesUnlockController;
class IBoosterMediator;
class IBoosterService;
class ITutorialService;

/// Shows a screen's booster panel once there is something to see in it.
class ShowBoosterWidgetCommand final : public base::Object {
public:
    ShowBoosterWidgetCommand(FeaturesUnlockController& features, IBoosterMediator& mediator,
                             engine::Lazy<ITutorialService> tutorialService, IBoosterService& service)
        : _features(features), _mediator(mediator), _tutorialService(tutorialService), _service(service) {}

    void Execute(const BoosterPanelShowSignal& signal);

private:
    FeaturesUnlockController& _features;
    IBoosterMediator& _mediator;
    engine::Lazy<ITutorialService> _tutorialService;
    IBoosterService& _service;
};

}  // namespace Diza

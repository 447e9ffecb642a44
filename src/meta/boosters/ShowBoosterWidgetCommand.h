#pragma once
#include "meta/boosters/boosterTypes.h"

namespace Diza {

class FeaturesUnlockController;
class IBoosterMediator;
class IBoosterService;

/// Shows a screen's booster panel once there is something to see in it.
class ShowBoosterWidgetCommand final : public base::Object {
public:
    ShowBoosterWidgetCommand(FeaturesUnlockController& features, IBoosterMediator& mediator, IBoosterService& service)
        : _features(features), _mediator(mediator), _service(service) {}

    void Execute(const BoosterPanelShowSignal& signal);

private:
    FeaturesUnlockController& _features;
    IBoosterMediator& _mediator;
    IBoosterService& _service;
};

}  // namespace Diza

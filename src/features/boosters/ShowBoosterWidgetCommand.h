#pragma once
#include "model/config/boosterTypes.h"

namespace Diza {

class FeaturesUnlockController;
class IBoosterMediator;
class IBoosterService;

/// Shows the booster panel of a screen as soon as there are boosters to show.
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

#pragma once
#include "features/events/wheel/WheelOfFortuneInfoView.h"
#include "features/events/wheel/WheelOfFortuneService.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

class MasterAssetSettings;

/// Shows only the rules of the wheel while the event is announced.
class WheelOfFortuneInfoMediator final : public BaseMediator<WheelOfFortuneService, WheelOfFortuneInfoView> {
public:
    WheelOfFortuneInfoMediator(WheelOfFortuneService& service, IResourcesManager& resourcesManager,
                               MasterAssetSettings& masterAssetSettings, engine::SignalBus& signalBus)
        : BaseMediator(service, resourcesManager), _masterAssetSettings(masterAssetSettings), _signalBus(signalBus) {}

    void OnExit(bool isReentry) override;

private:
    const ViewSettings* Settings() const override;
    void CreateView() override;
    void Initialize() override;

    MasterAssetSettings& _masterAssetSettings;
    engine::SignalBus& _signalBus;
    Subscription _close;
};

}  // namespace Diza

#pragma once
#include "engine/container/SignalBus.h"
#include "features/army/grid/RegimentGridService.h"
#include "features/army/grid/RegimentGridView.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

class IPopupFactory;
class IRegimentPresenter;
class IResourcesManager;
class MasterAssetSettings;
class ViewSettings;
struct PurchaseSuccessFeedbackFinishedSignal;

/// The screen of the army camp. A tap on an owned regiment opens the barracks; a tap on any other opens its popup.
class RegimentGridMediator final : public BaseMediator<IRegimentGridService, RegimentGridView, RegimentGridDataMapper> {
public:
    RegimentGridMediator(IRegimentGridService& service, IResourcesManager& resourcesManager,
                         MasterAssetSettings& settings, IPopupFactory& popupFactory, engine::SignalBus& signalBus,
                         RegimentGridDataMapper& dataMapper)
        : BaseMediator(service, resourcesManager, dataMapper),
          _settings(settings),
          _popupFactory(popupFactory),
          _signalBus(signalBus) {}

    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    const ViewSettings* Settings() const override;
    void CreateView() override;
    void Initialize() override;

    void OnRegimentClick(Ptr<IRegimentPresenter> regiment);
    void OnRecoverAll();
    void OnBack();
    void OnRegimentBundlePurchased(const PurchaseSuccessFeedbackFinishedSignal&);

    MasterAssetSettings& _settings;
    IPopupFactory& _popupFactory;
    engine::SignalBus& _signalBus;
    Subscription _purchases, _regiments;
};

}  // namespace Diza

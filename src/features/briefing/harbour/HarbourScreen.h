#pragma once

#include "foundation/Pair.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class HarbourScreenView;
class IDiamondConfirmationService;
class IFeatureController;
class IPurchaseService;
class IShopItemPresenter;
class IUIExecutor;
class IViewPresenter;
class MasterAssetSettings;
class WorldMapViewController;
struct PointOfInterest;

/// The state in which the player buys the cargo of ships.
class HarbourScreen final : public BaseUI,
                            public IUIStateHandler<std::string, bool, bool>,
                            public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    HarbourScreen(IViewPresenter& viewPresenter, IUIExecutor& executor, IPurchaseService& purchaseService,
                  IDiamondConfirmationService& diamondConfirmation, IFeatureController& featureController,
                  MasterAssetSettings& settings, WorldMapViewController& map)
        : _viewPresenter(viewPresenter),
          _executor(executor),
          _purchaseService(purchaseService),
          _diamondConfirmation(diamondConfirmation),
          _featureController(featureController),
          _settings(settings),
          _map(map) {}

    engine::Routine OnPreEntry() override;
    void OnEntry() override;
    void OnEntryWithArguments(std::string shopItemID, bool autoOpen, bool autoScroll) override;
    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void ShowNetworkBusyBlocker();
    /// The blocker disappears two seconds later.
    void HideNetworkBusyBlocker();

private:
    void OnShopItemPressed(const Ptr<IShopItemPresenter>& shopItem);
    void ConfirmPurchase(const Ptr<IShopItemPresenter>& shopItem);

    IViewPresenter& _viewPresenter;
    IUIExecutor& _executor;
    IPurchaseService& _purchaseService;
    IDiamondConfirmationService& _diamondConfirmation;
    IFeatureController& _featureController;
    MasterAssetSettings& _settings;
    WorldMapViewController& _map;
    Ref<HarbourScreenView> _view;
    Ref<engine::SceneObject> _networkBusyBlocker;
};

}  // namespace Diza

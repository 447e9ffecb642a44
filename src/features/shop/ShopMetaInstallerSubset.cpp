#include "features/shop/ShopMetaInstallerSubset.h"
#include "features/shop/products/ShopItemDetailPopup.h"
#include "features/shop/products/ShopMediator.h"
#include "features/shop/products/ShowResourceBundlePopupOperation.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/GameModel.h"
#include "model/signals/shopSignals.h"
#include "model/state/subscriptionTypes.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"

namespace Diza {
namespace {

/// Opens the shop for other parts of the game.
class ShopCommands final : public base::Object {
public:
    ShopCommands(IShopService& shop, IUIExecutor& executor, IPopupFactory& popups, IWorldMapPopupQueue& queue)
        : _shop(shop), _executor(executor), _popups(popups), _queue(queue) {}

    void OpenShop(const OpenShopSignal& signal) {
        _executor.OpenShop(Make<ShopMediatorArguments>(ShopMediatorArguments{signal.Id, signal.ParsedShopCategory}));
    }
    void OpenSubscription() {
        if (const auto product = _shop.GetShopProduct(DiamondSubscriptionProductId))
            OpenShop({product->id, product->uiCategory});
        else
            _popups.ShowSubscriptionOngoingPopup("badge", {});
    }
    void ShowDetails(const ShowShopItemDetailPopupSignal& signal) {
        CloseDetails();
        _details = ShopItemDetailPopup::Open(*signal.ShopItemViewData);
    }
    void CloseDetails() {
        if (_details) _details->Close();
    }
    void QueueResourceBundle() {
        if (_queue.Contains<ShowResourceBundlePopupOperation>()) return;
        if (const auto product = _shop.TakeResourceBundleToAdvertise())
            _queue.AddPopup(Make<ShowResourceBundlePopupOperation>(_shop.CreateShopItemViewData(product)));
    }

private:
    IShopService& _shop;
    IUIExecutor& _executor;
    IPopupFactory& _popups;
    IWorldMapPopupQueue& _queue;
    Ref<ShopItemDetailPopup> _details;
};

}  // namespace

void ShopMetaInstallerSubset::BindCommands() {
    engine::Container& container = Container();
    container.Bind<ShopCommands>().Single();
    container.BindSignal<OpenShopSignal>().To<ShopCommands>(&ShopCommands::OpenShop);
    container.BindSignal<SubscriptionBadgeClickSignal>().To<ShopCommands>(&ShopCommands::OpenSubscription);
    container.BindSignal<ShowShopItemDetailPopupSignal>().To<ShopCommands>(&ShopCommands::ShowDetails);
    container.BindSignal<CloseShopItemDetailPopupSignal>().To<ShopCommands>(&ShopCommands::CloseDetails);
    container.BindSignal<CheckExistingResourceBundlesSignal>().To<ShopCommands>(&ShopCommands::QueueResourceBundle);
}

}  // namespace Diza

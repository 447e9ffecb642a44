#include "features/shop/payment/InAppPurchasesInstallerSubset.h"
#include "features/shop/payment/IPremiumShopService.h"
#include "features/shop/payment/PaymentProcessingBlockerService.h"
#include "frame/lookups.h"
#include "meta/purchases/PaymentPurchase.h"
#include "model/GameModel.h"
#include "model/state/ParsedShopProduct.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {
namespace {

/// A store without real money: the game server hands out the products, so there is nothing to connect to.
class ServerStore final : public IPremiumShopService {
public:
    ServerStore(GameModel& gameModel, engine::SignalBus& signals) : _gameModel(gameModel), _signals(signals) {}

    void OpenShop() override {
        _isOpen = true;
        _signals.Fire(InAppShopItemsReadyToBuySignal{});
    }
    void CloseShop() override { _isOpen = false; }
    bool IsInAppItemBuyable(const std::string& iapId) const override {
        return _isOpen && FirstWith(_gameModel.User().State()->shop->products, &ParsedShopProduct::iapId, iapId);
    }

private:
    GameModel& _gameModel;
    engine::SignalBus& _signals;
    bool _isOpen = false;
};

}  // namespace

void InAppPurchasesInstallerSubset::DeclareSignals() {
    engine::SignalBus& signals = Container().Signals();
    signals.Declare<InAppPurchaseSuccessfullyCompletedSignal>();
    signals.Declare<InAppShopItemsReadyToBuySignal>().Optional();
    signals.Declare<InAppShopItemsLoadingFailedSignal>().Optional();
    signals.Declare<ShowPaymentProcessingSignal>();
    signals.Declare<HidePaymentProcessingSignal>();
}

void InAppPurchasesInstallerSubset::BindCommands() {
    using Blocker = PaymentProcessingBlockerService;
    Container().Bind<Blocker>().Single();
    Container().BindSignal<ShowPaymentProcessingSignal>().To<Blocker>(&Blocker::Show);
    Container().BindSignal<HidePaymentProcessingSignal>().To<Blocker>(&Blocker::Hide);
}

void InAppPurchasesInstallerSubset::BindServices() {
    Container().Bind<IPremiumShopService>().To<ServerStore>().Single();
}

}  // namespace Diza

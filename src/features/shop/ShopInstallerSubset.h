#pragma once
#include "frame/composition/InstallerSubset.h"
#include "model/signals/shopSignals.h"
#include "model/state/subscriptionTypes.h"

namespace Diza {

class ShopInstallerSubset final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void DeclareSignals() override {
        engine::SignalBus& signals = Container().Signals();
        signals.Declare<OpenShopSignal>();
        signals.Declare<SubscriptionBadgeClickSignal>();
        signals.Declare<CheckExistingResourceBundlesSignal>();
        signals.Declare<ShowShopItemDetailPopupSignal>();
        signals.Declare<CloseShopItemDetailPopupSignal>();
        signals.Declare<ShopItemDetailPopupClosedSignal>().Optional();
        signals.Declare<LoadGoldShopProductsSignal>().Optional();
        signals.Declare<ShopPurchaseRewardsAppliedSignal>().Optional();
        signals.Declare<PurchaseSuccessFeedbackFinishedSignal>().Optional();
        signals.Declare<SubscriptionUserStateUpdatedSignal>().Optional();
    }
};

}  // namespace Diza

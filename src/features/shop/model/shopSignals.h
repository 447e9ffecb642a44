#pragma once
#include "base/Ptr.h"
#include "features/shop/model/ParsedShopProduct.h"
#include <vector>

namespace Diza {

class IResourcePresenter;
class RewardToken;
struct ShopItemViewData;

/// The shop has finished showing what a purchase has brought.
struct PurchaseSuccessFeedbackFinishedSignal {
    std::vector<Ptr<IResourcePresenter>> Rewards;
};

/// Opens the shop on a page.
struct OpenShopSignal {
    std::string Id;  // of a product; empty for none
    Diza::ParsedShopCategory ParsedShopCategory = Diza::ParsedShopCategory::Highlights;
};

/// A purchase has changed what the shop offers.
struct ShopUserStateUpdatedSignal {};

struct ShopPurchaseRewardsAppliedSignal {
    Ptr<::Diza::RewardToken> RewardToken;
};

/// The shop's configuration has been loaded.
struct LoadGoldShopProductsSignal {};

/// Queues the popup of a product with a bonus item, if there is one.
struct CheckExistingResourceBundlesSignal {};

/// Opens the subscription's offer, or else tells how the running one stands.
struct SubscriptionBadgeClickSignal {};

struct ShowShopItemDetailPopupSignal {
    Ptr<::Diza::ShopItemViewData> ShopItemViewData;
    bool NotifyBackend = false;  // the server doesn't ask what the player has seen
};
struct CloseShopItemDetailPopupSignal {};
struct ShopItemDetailPopupClosedSignal {};

}  // namespace Diza

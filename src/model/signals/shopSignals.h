#pragma once
#include "base/Ptr.h"
#include "model/state/ParsedShopProduct.h"
#include <vector>

namespace Diza {

class IResourcePresenter;
class RewardToken;
struct ShopItemViewData;

/// Fired when the shop has finished showing the goods of a purchase.
struct PurchaseSuccessFeedbackFinishedSignal {
    std::vector<Ptr<IResourcePresenter>> Rewards;
};

/// Opens the shop on a page.
struct OpenShopSignal {
    std::string Id;  // of a product to show; may be empty
    Diza::ParsedShopCategory ParsedShopCategory = Diza::ParsedShopCategory::Highlights;
};

struct ShopPurchaseRewardsAppliedSignal {
    Ptr<::Diza::RewardToken> RewardToken;
};

/// Fired when the shop's configuration has been loaded.
struct LoadGoldShopProductsSignal {};

/// Queues the popup of a product with a bonus item, if there is one.
struct CheckExistingResourceBundlesSignal {};

/// Opens the offer of the subscription, or shows the state of the running one.
struct SubscriptionBadgeClickSignal {};

struct ShowShopItemDetailPopupSignal {
    Ptr<::Diza::ShopItemViewData> ShopItemViewData;
    bool NotifyBackend = false;  // unused: the server doesn't ask what the player has seen
};
struct CloseShopItemDetailPopupSignal {};
struct ShopItemDetailPopupClosedSignal {};

}  // namespace Diza

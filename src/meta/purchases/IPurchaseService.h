#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

class ICostPresenter;
class IItemPresenter;
class IRegimentPresenter;
class IRegimentUpgradeSetItemPresenter;
class IRegimentUpgradeSetPresenter;
class IShopItemPresenter;
struct TrackPurchaseData;

/// Checks every purchase in game currency. It confirms the purchase, offers to pay for missing gold with diamonds, or
/// tells the player why the purchase isn't possible. The callback then pays and sends the request.
class IPurchaseService {
public:
    using Callback = std::function<void()>;
    using ShopItemCallback = std::function<void(const Ptr<IShopItemPresenter>&)>;
    using UpgradeCallback =
        std::function<void(const Ptr<IRegimentUpgradeSetPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&)>;

    virtual ~IPurchaseService() = default;

    virtual void PurchaseShopItem(const Ptr<IShopItemPresenter>& shopItem, ShopItemCallback onConfirmPurchase,
                                  const std::string& trackItem) = 0;
    virtual void PurchaseRegimentUpgrade(const Ptr<IRegimentPresenter>& regiment,
                                         const Ptr<IRegimentUpgradeSetPresenter>& upgradeSet,
                                         const Ptr<IRegimentUpgradeSetItemPresenter>& upgradeSetItem,
                                         UpgradeCallback onConfirm) = 0;
    virtual void PurchaseUpgradeItem(const Ptr<IItemPresenter>& item, Callback confirmUpgradeItem,
                                     Callback cancelUpgradeItem) = 0;
    virtual void PurchaseWithCost(const Ptr<ICostPresenter>& cost, Callback onConfirm, Callback onCancel = {},
                                  Ptr<TrackPurchaseData> track = {}) = 0;
};

}  // namespace Diza

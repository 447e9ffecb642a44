#include "features/army/unlocking/UnlockRegimentCommand.h"

#include "base/numbers.h"
#include "features/shop/items/ShopController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"

namespace Diza {

bool UnlockRegimentCommand::Execute() {
    const Ptr<TrackPromoteData> tracking = _viewPresenter.Tracking().createPromoteCall();
    tracking->Regiment = _regiment->Id();
    if (_regiment->State() != RegimentState::Locked) return false;

    const Ptr<IShopItemPresenter> shopItem = _regiment->ShopItem();
    if (!shopItem) {
        DebugLog::Warning("Tried to unlock regiment, but ShopItem was null. Regiment is: {0}", _regiment->Id());
        return false;
    }
    if (const CostPresenters costs = shopItem->Cost(); !costs.empty())
        tracking->ShardsUsed = Truncate(costs.front()->Amount());

    _shopItemId = shopItem->Id();
    _shopController.PurchaseShopItem(shopItem, this);
    tracking->send();
    return true;
}

void UnlockRegimentCommand::ExecuteAsync(std::function<void(bool)> callback) {
    _callback = std::move(callback);
    if (!Execute() && _callback) _callback(false);
}

void UnlockRegimentCommand::HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>& shopItem,
                                                         const Ptr<RewardToken>&) {
    if (shopItem->Id() == _shopItemId && _callback) _callback(true);
}

}  // namespace Diza

#pragma once
#include "base/Ptr.h"
#include "model/items/ConsumableType.h"
#include <string>

namespace Diza {

class IConsumablePresenter;
class IItemPresenter;
class IUpgradePresenter;

/// Makes what screens read of a reward.
class IRewardPresenters {
public:
    virtual ~IRewardPresenters() = default;
    virtual Ptr<IUpgradePresenter> GetRewardUpgrade(const std::string& id, int amount) = 0;
    /// Takes the id of the item's definition.
    virtual Ptr<IItemPresenter> GetRewardItem(const std::string& id) = 0;
    /// Makes a consumable with the given amount instead of the player's stock.
    virtual Ptr<IConsumablePresenter> CreateConsumable(const std::string& consumableId, int amount,
                                                       ConsumableType type) = 0;
};

}  // namespace Diza

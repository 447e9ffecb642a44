#include "base/numbers.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/presenters/ICostPresenter.h"
#include "meta/rewards/Reward.h"
#include "model/items/Slot.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace Diza {

namespace {

int SellingPrice(const ISellable& good) {
    const CostPresenters rewards = good.SellRewards();
    return rewards.empty() ? 0 : Truncate(rewards.front()->Amount());
}

std::string SlotNameOf(const IItemPresenter& item) { return std::string(NameOf(item.Slots()->Slot())); }

}  // namespace

void TrackPurchaseData::SetCostParameters(const Ptr<ICostPresenter>& cost) {
    if (cost) SetCostParameters(cost->Type(), cost->Amount());
}

void TrackPurchaseData::SetCostParameters(const std::vector<Ptr<ICostPresenter>>& costs) {
    for (const Ptr<ICostPresenter>& cost : costs) SetCostParameters(cost);
}

TrackExploreData::TrackExploreData(IProvincePresenter& province)
    : Province(province.Id()),
      Continent(province.ContinentId()),
      Price(Truncate(province.ExploreCost()->Amount())),
      Timer(province.ExplorationDuration()) {}

TrackEquipData::TrackEquipData(IItemPresenter& item, IRegimentPresenter& regiment)
    : Item(item.BaseId()),
      Regiment(regiment.Id()),
      Level(item.Level()),
      Slot(SlotNameOf(item)),
      Rarity(item.Rarity()),
      RegimentLevel(regiment.Level()) {}

TrackSellData::TrackSellData(IItemPresenter& item)
    : Price(SellingPrice(item)), Level(item.Level()), ItemType("item"), ItemId(item.BaseId()) {}

TrackSellData::TrackSellData(IUpgradePresenter& trainingCard)
    : Price(SellingPrice(trainingCard)), ItemType("card"), ItemId(trainingCard.Id()) {}

Ptr<TrackLootData> TrackingCallPresenter::createLootCallForReward(Reward& reward) const {
    const Ptr<TrackLootData> call = createLootCall();
    call->Item = reward.Id();
    call->ItemType = NameOf(reward.RewardType());
    call->Quantity = reward.Amount();
    if (reward.RewardType() == RewardType::Item) {
        const Ptr<IItemPresenter> item = _viewPresenter.GetRewardItem(reward.Id());
        call->Rarity = item->Rarity();
        call->Slot = SlotNameOf(*item);
    } else if (reward.RewardType() == RewardType::RegimentUpgrade) {
        call->Rarity = _viewPresenter.GetRewardUpgrade(reward.Id(), reward.Amount())->Quality();
    } else if (reward.RewardType() == RewardType::Resource) {
        call->ItemType = reward.SupplyType();
    }
    return call;
}

}  // namespace Diza

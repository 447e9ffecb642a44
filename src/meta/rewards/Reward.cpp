#include "meta/rewards/Reward.h"
#include "foundation/StringUtils.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/presenters/IRewardPresenters.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "meta/rewards/DailyLoginRewardPresenter.h"

namespace Diza {
namespace {

template <class T, class Maker>
void PresentOnce(Ptr<T>& presenter, const Reward::Case<T>& receiver, Maker make) {
    if (!presenter) presenter = make();
    if (receiver) receiver(presenter);
}

}  // namespace

Reward::Reward(const ParsedReward& reward, FeaturesUnlockController& features) : Reward(reward, &features, 0) {}

Reward::Reward(const ParsedReward& reward, FeaturesUnlockController* features, float dropChance)
    : _rewardType(StringUtils::StringToRewardType(reward.type)),
      _supplyType(reward.name),
      _amount(reward.amount),
      _id(reward.name),
      _dropChance(dropChance),
      _category(reward.category),
      _features(features) {}

Reward::Reward(std::string name, std::string category, int amount, ::Diza::RewardType rewardType)
    : _rewardType(rewardType),
      _supplyType(name),
      _amount(amount),
      _id(std::move(name)),
      _category(std::move(category)) {}

Reward::~Reward() = default;

void Reward::ApplyReward() {
    if (_rewardType == RewardType::Feature) _features->UnlockFeature(_id);
}

void Reward::CreateRewardPresenter(IRewardPresenters& presenters, const Case<IUpgradePresenter>& upgradeCase,
                                   const Case<IItemPresenter>& itemCase, const Case<IResourcePresenter>& resourceCase,
                                   const Case<IConsumablePresenter>& consumableCase,
                                   const Case<DailyLoginRewardPlaceholderPresenter>& dailyLoginPlaceholderCase) {
    switch (_rewardType) {
    case RewardType::Resource:
        return PresentOnce(_resourcePresenter, resourceCase,
                           [&] { return Make<RewardResourcePresenter>(_supplyType, _amount); });
    case RewardType::RegimentUpgrade:
        return PresentOnce(_upgradePresenter, upgradeCase, [&] { return presenters.GetRewardUpgrade(_id, _amount); });
    case RewardType::Item:
        return PresentOnce(_itemPresenter, itemCase, [&] { return presenters.GetRewardItem(_id); });
    case RewardType::Potion:
        return PresentOnce(_consumablePresenter, consumableCase,
                           [&] { return presenters.CreateConsumable(_id, _amount, ConsumableType::Potion); });
    case RewardType::Scroll:
        return PresentOnce(_consumablePresenter, consumableCase,
                           [&] { return presenters.CreateConsumable(_id, _amount, ConsumableType::Scroll); });
    case RewardType::DailyLoginRewardPlaceholder:
        return PresentOnce(_placeholderPresenter, dailyLoginPlaceholderCase,
                           [&] { return Make<DailyLoginRewardPlaceholderPresenter>(_id); });
    default:
        return;
    }
}

}  // namespace Diza

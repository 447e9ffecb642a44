#include "ui/presenters/rewards/RewardPresenter.h"
#include "base/numbers.h"
#include "base/text.h"
#include "foundation/StringUtils.h"
#include "foundation/argumentErrors.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"
#include "meta/rewards/Reward.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

RewardPresenter::RewardPresenter(const Ptr<Reward>& reward, IViewPresenter& viewPresenter)
    : _id(reward->Id()), _rewardType(reward->RewardType()) {
    if (_rewardType == RewardType::Resource) _resource = Make<ResourceRewardPresenter>(reward);
    const auto fill = [this](const auto& presenter) { FillFrom(*presenter); };
    const auto fillTitle = [this](const Ptr<IConsumablePresenter>& consumable) {
        _title = consumable->LocalizedName();
    };
    reward->CreateRewardPresenter(viewPresenter, fill, fill, fill, fillTitle, {});
}

void RewardPresenter::FillFrom(const IItemPresenter& item) {
    _rarity = item.Rarity();
    _rarityIndex = item.RarityLevel();
    DebugLog::Warning("RewardPresenter rarity is {0} and level is {1}", _rarity, _rarityIndex);
    _title = item.LocalizedName();
    const std::string group =
        StringUtils::GetLocalizedString(NamingConventions::Localization::ItemGroup(item.ItemGroup()));
    const std::string slot =
        StringUtils::GetLocalizedString(NamingConventions::Localization::ItemSlot(item.Slots()->Slot()));
    _subtitle = StringUtils::GetLocalizedStringWithFormat("Rewards_Tooltip_Item_Subtitle", "", group, slot);
    _description = item.LocalizedDescription();
    _amount = 1;
}

void RewardPresenter::FillFrom(const IUpgradePresenter& upgrade) {
    _rarity = upgrade.Quality();
    _rarityIndex = upgrade.QualityLevel();
    _title = StringUtils::GetLocalizedString(upgrade.Name());
    _subtitle = StringUtils::GetLocalizedStringWithFormat("Rewards_Tooltip_Upgrade_Subtitle", _rarity);
    _description = StringUtils::GetLocalizedString(upgrade.Description());
    _amount = 1;
}

void RewardPresenter::FillFrom(const IResourcePresenter& resource) {
    const std::string type = resource.Type();
    _title = StringUtils::GetLocalizedString(resource.TypeName());
    if (type != "rankingPoints" && !Contains(type, "token"))
        _subtitle = StringUtils::GetLocalizedString("Rewards_Tooltip_Resource");
    _description =
        StringUtils::GetLocalizedString(NamingConventions::Localization::ResourceRewardTooltipDescription(type));
    _amount = Truncate(resource.Amount());
}

ResourceRewardPresenter::ResourceRewardPresenter(Ptr<Reward> reward) : _reward(std::move(reward)) {
    if (_reward->RewardType() != RewardType::Resource)
        throw ArgumentException("RewardType must be Resource to use this presenter");
}

std::string ResourceRewardPresenter::Type() const { return _reward->SupplyType(); }

float ResourceRewardPresenter::Amount() const { return static_cast<float>(_reward->Amount()); }

std::string ResourceRewardPresenter::IconName() const { return NamingConventions::Assets::SupplyIcon(Type()); }

std::string ResourceRewardPresenter::TypeName() const { return NamingConventions::Localization::SupplyTitle(Type()); }

std::string ResourceRewardPresenter::Description() const {
    return NamingConventions::Localization::ResourceRewardTooltipDescription(Type());
}

bool ResourceRewardPresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &ResourceRewardPresenter::Type);
}

}  // namespace Diza

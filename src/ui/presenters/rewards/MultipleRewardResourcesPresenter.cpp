#include "ui/presenters/rewards/MultipleRewardResourcesPresenter.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

MultipleRewardResourcesPresenter::MultipleRewardResourcesPresenter(const std::vector<Ptr<Reward>>& rewards)
    : _supplyType(At(rewards, 0)->SupplyType()) {
    std::vector<std::string> lines;
    for (const Ptr<Reward>& reward : rewards) {
        if (reward->SupplyType() != _supplyType)
            throw GameError("MultipleRewardResourcesPresenter::CTor: rewards are of different types!");
        _amount += reward->Amount();
        lines.push_back(
            Format("{0} - {1}", {Localized("RewardCategory_" + reward->Category() + "_title"), reward->Amount()}));
    }
    _description = Join(lines, "\n");
}

std::string MultipleRewardResourcesPresenter::IconName() const {
    return NamingConventions::Assets::RewardIconPrefix(_supplyType);
}

std::string MultipleRewardResourcesPresenter::TypeName() const {
    return NamingConventions::Localization::SupplyTitle(_supplyType);
}

bool MultipleRewardResourcesPresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &MultipleRewardResourcesPresenter::Type);
}

}  // namespace Diza

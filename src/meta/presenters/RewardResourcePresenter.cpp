#include "meta/presenters/RewardResourcePresenter.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"

namespace Diza {

std::string RewardResourcePresenter::IconName() const {
    return NamingConventions::Assets::RewardIconPrefix(_supplyType);
}

std::string RewardResourcePresenter::TypeName() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::SupplyTitle(_supplyType));
}

std::string RewardResourcePresenter::Description() const {
    return StringUtils::GetLocalizedString(
        NamingConventions::Localization::ResourceRewardTooltipDescription(_supplyType));
}

bool RewardResourcePresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &RewardResourcePresenter::Type);
}

}  // namespace Diza

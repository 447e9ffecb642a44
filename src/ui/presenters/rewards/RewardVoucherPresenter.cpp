#include "ui/presenters/rewards/RewardVoucherPresenter.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

std::string RewardVoucherPresenter::TypeName() const {
    return NamingConventions::Localization::ShopItemTitle(_supplyType);
}

std::string RewardVoucherPresenter::Description() const {
    return Localized(NamingConventions::Localization::ResourceRewardTooltipDescription(_supplyType));
}

bool RewardVoucherPresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &RewardVoucherPresenter::Type);
}

}  // namespace Diza

#include "features/rewards/presenters/RewardVoucherPresenter.h"
#include "assets/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/matching.h"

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

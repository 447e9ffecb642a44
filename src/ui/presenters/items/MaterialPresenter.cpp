#include "ui/presenters/items/MaterialPresenter.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"

namespace Diza {

std::string MaterialPresenter::LocalizedName() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::SupplyTitle(_id));
}

std::string MaterialPresenter::LocalizedDescription() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ResourceRewardTooltipDescription(_id));
}

bool MaterialPresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &MaterialPresenter::Id);
}

}  // namespace Diza

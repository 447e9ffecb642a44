#include "meta/presenters/CostPresenter.h"
#include "base/numbers.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"
#include "model/config/ParsedCost.h"

namespace Diza {

CostPresenter::CostPresenter(const ParsedCost& cost)
    : _amount(static_cast<float>(cost.amount)), _type(cost.resource), _substitutable(cost.substitutable) {}

CostPresenter::CostPresenter(const Ptr<ParsedCost>& cost) : CostPresenter(cost ? *cost : ParsedCost()) {}

std::string CostPresenter::IconName() const { return NamingConventions::Assets::SupplyIcon(_type); }

std::string CostPresenter::TypeName() const { return NamingConventions::Localization::SupplyTitle(_type); }

std::string CostPresenter::TextOf(float amount) {
    return amount == std::trunc(amount) ? std::to_string(Truncate<int64_t>(amount)) : PlainText(amount);
}

bool CostPresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &CostPresenter::Type);
}

std::string FactionCostPresenter::IconName() const { return NamingConventions::Assets::RewardIconPrefix(Type()); }

}  // namespace Diza

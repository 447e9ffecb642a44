#include "ui/widgets/cost/CostWidget.h"
#include "meta/presenters/CostPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void CostWidget::SetCost(std::string localizedCost) { SetTextOf(CostLabel, std::move(localizedCost)); }

void CostWidget::SetCurrency(std::string sprite) { SetSpriteOf(CostCurrency, std::move(sprite)); }

void CostWidget::SetCostPresenter(const Ptr<ICostPresenter>& cost) {
    if (!cost) return;
    SetCost(cost->LocalizedCost());
    SetCurrency(cost->IconName());
}

void CostWidget::SetMissingCostPresenter(const Ptr<ICostPresenter>& cost) {
    if (!cost) return;
    SetCost(std::to_string(cost->MissingCurrencyAmount()));
    SetCurrency(cost->IconName());
}

void CostWidget::SetCostPresenter(const std::vector<Ptr<ICostPresenter>>& costs, int amount) {
    if (amount == 1) return SetCostPresenter(costs.empty() ? nullptr : costs.front());
    const size_t count = std::min(costs.size(), static_cast<size_t>(std::max(amount, 0)));
    float total = 0;
    for (size_t i = 0; i < count; ++i) total += costs[i]->Amount();
    if (costs.size() == 1 && amount > 1) total *= static_cast<float>(amount);
    SetCost(CostPresenter::TextOf(total));
    SetCurrency(count > 0 ? costs.front()->IconName() : "");
}

}  // namespace Diza

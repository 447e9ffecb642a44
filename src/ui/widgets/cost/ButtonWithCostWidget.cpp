#include "ui/widgets/cost/ButtonWithCostWidget.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ButtonWithCostWidget::Init(ButtonWithCostWidgetDisplayOptions displayOptions) {
    _displayOptions = displayOptions;
    SetActiveOf(AdditionalLabelGroup, displayOptions.ShowAdditionalLabel);
}

void ButtonWithCostWidget::SetCost(std::string localizedCost) { SetTextOf(CostLabel, std::move(localizedCost)); }

void ButtonWithCostWidget::SetCurrency(std::string sprite) { SetSpriteOf(CostCurrency, std::move(sprite)); }

void ButtonWithCostWidget::SetCostPresenter(const Ptr<ICostPresenter>& cost, bool forceFree) {
    const bool isFree = forceFree || (cost->CostsZero() && _displayOptions.Show_Free_LabelWhenCostIsFree);
    SetActiveOf(CostLabel, !isFree);
    SetActiveOf(CostCurrency, !isFree);
    SetActiveOf(Label, !isFree);
    SetActiveOf(FreeCostLabel, isFree);
    if (isFree) return SetTextOf(FreeCostLabel, LocalizationManager::GetLocalizedString("gatcha_free_cost"));
    SetCost(cost->LocalizedCost());
    SetCurrency(cost->IconName());
}

void ButtonWithCostWidget::SetCostPresenter(const std::vector<Ptr<ICostPresenter>>& costs) {
    if (!costs.empty()) SetCostPresenter(costs.front(), false);
}

void ButtonWithCostWidget::HideCost() {
    SetCost({});
    SetCurrency({});
    SetActiveOf(CostLabel, false);  // so that the caption stands in the middle
    SetActiveOf(CostCurrency, false);
}

void ButtonWithCostWidget::Toggle(bool enable) {
    if (Button) Button->SetEnabled(enable);
    Show();
}

}  // namespace Diza

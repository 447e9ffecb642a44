#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class ICostPresenter;

/// An amount and the icon of its currency.
class CostWidget : public UIWidget<CostWidget> {
public:
    Ref<engine::UILabel> CostLabel;
    Ref<engine::UISprite> CostCurrency;

    void SetCost(std::string localizedCost);
    void SetCurrency(std::string sprite);
    /// Ignores a null cost.
    void SetCostPresenter(const Ptr<ICostPresenter>& cost);
    void SetMissingCostPresenter(const Ptr<ICostPresenter>& cost);
    /// Shows the price of `amount` pieces. A single cost applies to each piece; several costs are those of the first
    /// piece, the second, and so on.
    void SetCostPresenter(const std::vector<Ptr<ICostPresenter>>& costs, int amount);
    void Show() { Object().SetActive(true); }

    FIELDS_OF(DizaUIWidget, CostLabel, CostCurrency)
};

}  // namespace Diza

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
    /// None changes nothing.
    void SetCostPresenter(const Ptr<ICostPresenter>& cost);
    void SetMissingCostPresenter(const Ptr<ICostPresenter>& cost);
    /// The price of so many pieces: one cost is that of each piece, several are those of one piece after the other.
    void SetCostPresenter(const std::vector<Ptr<ICostPresenter>>& costs, int amount);
    void Show() { Object().SetActive(true); }

    FIELDS_OF(DizaUIWidget, CostLabel, CostCurrency)
};

}  // namespace Diza

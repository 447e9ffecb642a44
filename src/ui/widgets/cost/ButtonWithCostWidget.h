#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/UIWidget.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"

namespace Diza {

class ICostPresenter;

struct ButtonWithCostWidgetDisplayOptions {
    bool ShowAdditionalLabel = false;
    bool Show_Free_LabelWhenCostIsFree = false;
};

/// A button with a price.
class ButtonWithCostWidget : public UIWidget<ButtonWithCostWidget> {
public:
    Ref<engine::SceneObject> AdditionalLabelGroup;
    Ref<engine::UILabel> AdditionalLabel, FreeCostLabel, Label, CostLabel;
    Ref<engine::UISprite> CostCurrency;
    Ref<NetworkOperationUIButton> Button;

    void Init(ButtonWithCostWidgetDisplayOptions displayOptions);
    void SetCost(std::string localizedCost);
    void SetCurrency(std::string sprite);
    void SetCostPresenter(const Ptr<ICostPresenter>& cost, bool forceFree);
    /// Shows the first cost.
    void SetCostPresenter(const std::vector<Ptr<ICostPresenter>>& costs);
    void HideCost();

    void Show() { Object().SetActive(true); }
    /// These three methods also show the button. A disabled button is grey.
    void Enable() override { Toggle(true); }
    void Disable() { Toggle(false); }
    void Toggle(bool enable);

    FIELDS_OF(DizaUIWidget, AdditionalLabelGroup, AdditionalLabel, FreeCostLabel, Label, CostLabel, CostCurrency,
              Button)
    ACTIONS(HandleOnClicked)

private:
    ButtonWithCostWidgetDisplayOptions _displayOptions;
};

}  // namespace Diza

#pragma once
#include "ui/popups/standard/PopupWidget.h"

namespace Diza {

/// Offers to end a waiting time now, for diamonds.
class InstaFinishPopupWidget final : public DialogWidget {
public:
    Ref<engine::UILabel> TimeRemainingLabel;
    Ref<ButtonWithCostWidget> ConfirmCostButton;

    void Init() { ConfirmCostButton->Init({}); }
    void Show(std::string title, std::string description, std::string timeRemainingText, Callback closeButtonAction,
              std::string confirmButtonText, Callback confirmButtonAction, const Ptr<ICostPresenter>& buttonCost);
    /// An empty text hides the label.
    void UpdateRemainingTime(std::string text);
    /// Ignores a null cost.
    void UpdateCost(const Ptr<ICostPresenter>& cost);
    void UpdateDescription(std::string text);

    FIELDS_OF(DialogWidget, TimeRemainingLabel, ConfirmCostButton)
};

}  // namespace Diza

#include "ui/popups/waiting/InstaFinishPopupWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void InstaFinishPopupWidget::Show(std::string title, std::string description, std::string timeRemainingText,
                                  Callback closeButtonAction, std::string confirmButtonText,
                                  Callback confirmButtonAction, const Ptr<ICostPresenter>& buttonCost) {
    if (ConfirmCostButton) SetTextOf(ConfirmCostButton->Label, confirmButtonText);
    Fill(std::move(title), std::move(description), std::move(confirmButtonText), std::move(closeButtonAction),
         std::move(confirmButtonAction));
    UpdateRemainingTime(std::move(timeRemainingText));
    UpdateCost(buttonCost);
}

void InstaFinishPopupWidget::UpdateRemainingTime(std::string text) {
    SetActiveOf(TimeRemainingLabel, !text.empty());
    SetTextOf(TimeRemainingLabel, std::move(text));
}

void InstaFinishPopupWidget::UpdateCost(const Ptr<ICostPresenter>& cost) {
    if (!cost) return;
    ConfirmCostButton->Show();
    ConfirmCostButton->SetCostPresenter(cost, false);
}

void InstaFinishPopupWidget::UpdateDescription(std::string text) { SetTextOf(Description, std::move(text)); }

}  // namespace Diza

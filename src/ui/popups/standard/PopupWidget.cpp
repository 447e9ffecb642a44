#include "ui/popups/standard/PopupWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void DialogWidget::Fill(std::string title, std::string description, std::string confirmButtonText,
                        Callback closeButtonAction, Callback confirmButtonAction) {
    SetTextOf(Title, std::move(title));
    SetTextOf(Description, std::move(description));
    SetTextOf(ConfirmButtonLabel, std::move(confirmButtonText));
    _onClose = std::move(closeButtonAction);
    _onConfirm = std::move(confirmButtonAction);
    if (!_onClose) SetActiveOf(CancelButton, false);
    FollowScreen();
}

void DialogWidget::ReparentWidgetIntoPopup(engine::SceneObject& widget) {
    widget.SetParent(&*WidgetPosition, engine::Keep::Local);
    widget.Transform().SetLocalPosition({});
    widget.Transform().SetLocalScale(Vec3::One);
}

void DialogWidget::OnConfirmClick() {
    CallIfSet(_onConfirm);
    Hide();
}

void DialogWidget::OnCloseClick() {
    if (!_onClose) return;
    CallIfSet(_onClose);
    Hide();
}

void DialogWidget::Hide() { Dispose(); }

void PopupWidget::Show(std::string title, std::string description, std::string closeButtonText,
                       Callback closeButtonAction, std::string confirmButtonText, Callback confirmButtonAction,
                       Ptr<ICostPresenter> buttonCost) {
    SetTextOf(CloseButtonLabel, std::move(closeButtonText));
    if (buttonCost) {
        SetTextOf(ConfirmCostButton->Label, confirmButtonText);
        ConfirmCostButton->Show();
        ConfirmCostButton->SetCostPresenter(buttonCost, false);
    }
    if (buttonCost || !confirmButtonAction) SetActiveOf(ConfirmButton, false);
    Fill(std::move(title), std::move(description), std::move(confirmButtonText), std::move(closeButtonAction),
         std::move(confirmButtonAction));
}

void ReplaceTargetPopupWidget::Show(std::string title, std::string description, std::string, Callback closeButtonAction,
                                    std::string confirmButtonText, Callback confirmButtonAction,
                                    Ptr<ICostPresenter> buttonCost) {
    SetActiveOf(ConfirmButton, !buttonCost && confirmButtonAction);
    SetActiveOf(ConfirmCostButton, static_cast<bool>(buttonCost));
    if (buttonCost) {
        SetTextOf(ConfirmCostButton->Label, confirmButtonText);
        ConfirmCostButton->SetCostPresenter(buttonCost, false);
    }
    Fill(std::move(title), std::move(description), std::move(confirmButtonText), std::move(closeButtonAction),
         std::move(confirmButtonAction));
}

}  // namespace Diza

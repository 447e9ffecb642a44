#pragma once
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

/// What the standard dialogs share: texts, a place for content, and a confirm and a cancel button. Either button runs
/// its action and destroys the dialog.
class DialogWidget : public DizaUIWidget, public IPopup {
public:
    Ref<engine::UILabel> Title, Description, ConfirmButtonLabel;
    Ref<engine::SceneObject> WidgetPosition;
    Ref<engine::UIButton> ConfirmButton, CancelButton;

    void ReparentWidgetIntoPopup(engine::SceneObject& widget);
    void OnConfirmClick();
    /// Does nothing without a close action.
    void OnCloseClick();
    void Close() override { OnCloseClick(); }
    bool IsShown() const override { return !IsDestroyed(); }
    /// Destroys the dialog.
    void Hide() override;

    FIELDS_OF(DizaUIWidget, Title, Description, ConfirmButtonLabel, WidgetPosition, ConfirmButton, CancelButton)
    ACTIONS(OnConfirmClick, OnCloseClick)

protected:
    /// Without a close action the cancel button is hidden.
    void Fill(std::string title, std::string description, std::string confirmButtonText, Callback closeButtonAction,
              Callback confirmButtonAction);

private:
    Callback _onConfirm;
    Callback _onClose;
};

/// The dialog whose confirm button may carry a price.
class PopupWidget : public DialogWidget {
public:
    Ref<engine::UILabel> CloseButtonLabel;
    Ref<ButtonWithCostWidget> ConfirmCostButton;

    void Show(std::string title, std::string description, std::string closeButtonText, Callback closeButtonAction,
              std::string confirmButtonText, Callback confirmButtonAction, Ptr<ICostPresenter> buttonCost = {});

    FIELDS_OF(DialogWidget, CloseButtonLabel, ConfirmCostButton)
};

// The same dialog under other class names, each with its own layout
class NotEnoughDiamondsPopupWidget final : public PopupWidget {
public:
    Ref<engine::UISprite> Resource;

    FIELDS_OF(PopupWidget, Resource)
};
class NotEnoughRegimentsPopupWidget final : public PopupWidget {};
class ReplaceResourcePopupWidget final : public PopupWidget {};

/// Asks whether a mission's target is to be replaced.
class ReplaceTargetPopupWidget final : public DialogWidget {
public:
    Ref<ButtonWithCostWidget> ConfirmCostButton;

    void Show(std::string title, std::string description, std::string closeButtonText, Callback closeButtonAction,
              std::string confirmButtonText, Callback confirmButtonAction, Ptr<ICostPresenter> buttonCost = {});

    FIELDS_OF(DialogWidget, ConfirmCostButton)
};

}  // namespace Diza

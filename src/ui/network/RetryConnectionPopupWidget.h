#pragma once
#include "base/actions.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "ui/input/InputBlockerService.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class MetaData;

/// Says that a call has failed, with a button that retries, or with one that reloads and one for the support page.
/// Hiding destroys the widget.
class RetryConnectionPopupWidget final : public DizaUIWidget {
public:
    using Action = std::function<void()>;

    void Show(const std::string& title, const std::string& description, const std::string& closeButtonText,
              Action closeButtonAction, const std::string& confirmButtonText, Action confirmButtonAction);
    void Show(const std::string& title, const std::string& description, const std::string& leftButtonText,
              const std::string& rightButtonText, Action leftButtonAction, Action rightButtonAction,
              Action closeAction);
    /// Shows the line by which the support finds device, player and error. `exceptionUUID` may be empty.
    void SetUUIDs(const std::string& trackingUID, const std::string& exceptionUUID);
    void Hide() override;
    void Close() { Hide(); }
    bool IsShown() const { return !IsDestroyed() && Object().IsActive(); }
    bool CanCloseWithBackButton() const { return true; }
    void ReparentWidgetIntoPopup(engine::SceneObject& widget);

    void OnConfirmClick();
    void OnSecondButtonClick();
    void OnCloseClick();
    void OnSupportToolButton();
    ACTIONS(OnConfirmClick, OnSecondButtonClick, OnCloseClick, OnSupportToolButton)

    Ref<engine::UILabel> Title, Description, Button1Label, Button2Label, UUIDLabel;
    Ref<engine::UIGrid> ButtonGrid;
    Ref<engine::SceneObject> WidgetPosition;
    Ref<engine::UIButton> Button1, Button2, CancelButton;
    FIELDS_OF(DizaUIWidget, Title, Description, Button1Label, Button2Label, UUIDLabel, ButtonGrid, WidgetPosition,
              Button1, Button2, CancelButton)

private:
    void Fill(const std::string& title, const std::string& description, const std::string& firstButtonText,
              const std::string& secondButtonText);
    void Answer(Action action);

    engine::Service<MetaData> _metaData{this};
    engine::Service<IInputBlockerService> _input{this};
    IInputBlockerService::Hold _question;  // while it is shown
    Action _onConfirm;
    Action _onSecondButton;
    Action _onClose;
};

}  // namespace Diza

#include "ui/network/RetryConnectionPopupWidget.h"
#include "base/Guard.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MetaData.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/support/SupportToolManager.h"
#include "net/transport/Server.h"
#include "ui/popups/popupCalls.h"

namespace Diza {

void RetryConnectionPopupWidget::Show(const std::string& title, const std::string& description, const std::string&,
                                      Action closeButtonAction, const std::string& confirmButtonText,
                                      Action confirmButtonAction) {
    DebugLog::AddBreadcrumb("Showing a retryable network operation failure popup");
    _onConfirm = std::move(confirmButtonAction);
    _onSecondButton = nullptr;
    _onClose = std::move(closeButtonAction);
    Fill(title, description, confirmButtonText, "");
}

void RetryConnectionPopupWidget::Show(const std::string& title, const std::string& description,
                                      const std::string& leftButtonText, const std::string& rightButtonText,
                                      Action leftButtonAction, Action rightButtonAction, Action closeAction) {
    DebugLog::AddBreadcrumb("Showing a not retryable network operation failure popup");
    _onConfirm = std::move(leftButtonAction);
    _onSecondButton = std::move(rightButtonAction);
    _onClose = std::move(closeAction);
    Fill(title, description, leftButtonText, rightButtonText);
}

void RetryConnectionPopupWidget::Fill(const std::string& title, const std::string& description,
                                      const std::string& firstButtonText, const std::string& secondButtonText) {
    for (const auto& [label, text] : {std::pair(Title, title),
                                      {Description, description},
                                      {Button1Label, firstButtonText},
                                      {Button2Label, secondButtonText}})
        if (label) label->SetText(text);
    for (const auto& [button, action] :
         {std::pair(Button1, &_onConfirm), {Button2, &_onSecondButton}, {CancelButton, &_onClose}})
        if (button) button->Object().SetActive(bool(*action));
    if (ButtonGrid) ButtonGrid->Reposition();
    _question = _input->AwaitAnswer();
    Server::Instance().callsDropped.Add(this, &RetryConnectionPopupWidget::Hide);  // as when the game reloads
    TrackPopup("RetryConnection", "open");
}

void RetryConnectionPopupWidget::SetUUIDs(const std::string& trackingUID, const std::string& exceptionUUID) {
    if (!UUIDLabel) return;
    constexpr size_t shownDigits = 5;
    std::string line;
    if (!_metaData->IsReleaseBuild())
        line = "D:" + trackingUID.substr(trackingUID.size() - std::min(trackingUID.size(), shownDigits)) + "|";
    line += "U:" + IdentityPreferences::GetIdentity(IdentityPreferences::UserIdKey, "00000", "");
    if (!exceptionUUID.empty()) line += "|E:" + exceptionUUID;
    UUIDLabel->SetText(line);
}

void RetryConnectionPopupWidget::Hide() {
    if (IsDestroyed()) return;
    TrackPopup("RetryConnection", "Hide");
    _question = nullptr;
    DizaUIWidget::Hide();
    Dispose();
}

void RetryConnectionPopupWidget::ReparentWidgetIntoPopup(engine::SceneObject& widget) {
    widget.SetParent(&*WidgetPosition, engine::Keep::Local);
    widget.Transform().SetLocalPosition({});
    widget.Transform().SetLocalScale({1, 1, 1});
}

void RetryConnectionPopupWidget::OnConfirmClick() { Answer(_onConfirm); }

void RetryConnectionPopupWidget::OnSecondButtonClick() { Answer(_onSecondButton); }

void RetryConnectionPopupWidget::OnCloseClick() {
    if (_onClose) Answer(_onClose);
}

void RetryConnectionPopupWidget::OnSupportToolButton() { SupportToolManager::Instance()->OpenSupportPage(); }

void RetryConnectionPopupWidget::Answer(Action action) {
    const Scope hiding([this] { Hide(); });
    if (action) action();
}

}  // namespace Diza

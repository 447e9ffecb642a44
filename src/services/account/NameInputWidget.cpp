#include "services/account/NameInputWidget.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "base/text.h"
#include "foundation/logging/DebugLog.h"
#include "model/missions/IInvasionService.h"
#include "model/registries/GameConfig.h"
#include "net/INetworkService.h"
#include "net/exceptions.h"
#include "net/networkSignals.h"
#include "services/account/nameCharacters.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

void NameConfirmedWidget::Show(const std::string& title, const std::string& description, const std::string& name,
                               const std::string& confirmText, std::function<void()> onConfirm,
                               std::function<void()> onCancel) {
    TitleLabel->SetText(title);
    DescriptionLabel->SetText(description);
    NameLabel->SetText(engine::UILabel::Escape(name));
    ConfirmButtonLabel->SetText(confirmText);
    OnConfirm = std::move(onConfirm);
    OnCancel = std::move(onCancel);
}

void NameConfirmedWidget::Leave(const std::function<void()>& then) {
    Dispose();
    if (then) then();
}

Held<IPopup> NameInputWidget::Open(const NameInputPopupRequest& request) {
    const Ref<NameInputWidget> widget = UiUtils::ResourcesManager().GetInstance<NameInputWidget>();
    const GameConfig& config = *widget->_gameConfig;
    widget->Init({config.MinimumPlayerNameLength(), config.MaximumPlayerNameLength()}, request.onContinue,
                 request.onCancel, request.confirmButtonText);
    return widget;
}

void NameInputWidget::Init(Lengths nameValidation, std::function<void()> onContinueCallback,
                           std::function<void()> onCancelCallback, std::string confirmButtonText) {
    _nameValidation = nameValidation;
    _onContinueCallback = std::move(onContinueCallback);
    _onCancelCallback = std::move(onCancelCallback);
    _confirmButtonText = std::move(confirmButtonText);

    InputField->filter = Validate;
    InputField->changes.Replace(this, &NameInputWidget::UpdateValidityIndicator);
    InformationLabel->SetText("");
    ConfimButton->SetClickable(false);
    _signals->Subscribe<NetworkExceptionSignal>(this, &NameInputWidget::OnNetworkException);
    _isShow = true;
}

char32_t NameInputWidget::Validate(const std::string&, int, char32_t character) {
    return IsNameCharacter(character) ? character : 0;
}

bool NameInputWidget::ValidateAll(const std::string& text) {
    InformationLabel->SetText("");
    Invalid->SetActive(false);
    const auto length = static_cast<int>(Length(text));
    if (length > _nameValidation.maximum)
        Refuse("WorldMap_PlayerInput_Validation_IsTooLong", _nameValidation.maximum);
    else if (length < _nameValidation.minimum)
        Refuse("WorldMap_PlayerInput_Validation_IsTooShort", _nameValidation.minimum);
    return !Invalid->IsActive();
}

void NameInputWidget::UpdateValidityIndicator() {
    if (ConfimButton)
        ConfimButton->SetClickable(ValidateAll(InputField->Value()));
    else
        DebugLog::Error("Could not update name validation button, because its not connected to {0}", Name());
}

void NameInputWidget::Refuse(const char* reasonKey, int bound) {
    HideNetworkBusyBlocker();
    Invalid->SetActive(true);
    InformationLabel->SetText(LocalizationManager::GetLocalizedStringWithFormat(reasonKey, bound));
    InformationLabel->SetColor({1, 0, 0, 1});
}

void NameInputWidget::OnConfirmPressed() {
    const std::string name = InputField->Value();
    if (!ValidateAll(name)) return;
    ShowNetworkBusyBlocker();
    _invasions->SetPlayerName(name, Guard(this, [this](const std::string& stored) { OnNameAccepted(stored); }),
                              Guard(this, [this] { OnNotAllowed(); }), Guard(this, [this] { OnNotAvailable(); }),
                              Guard(this, [this] { OnInternalError(); }));
}

void NameInputWidget::OnNameAccepted(const std::string& name) {
    _isShow = false;
    Dispose();
    ShowConfirmedPopup(name, _confirmButtonText);
}

void NameInputWidget::OnNetworkException(const NetworkExceptionSignal& signal) {
    const auto refusal = signal.Exception.As<UpdatePlayerNameFailedException>();
    if (!refusal) return;
    DebugLog::AddBreadcrumb("SetPlayerName Error" + refusal->SubType().value_or(""));
    if (refusal->IsTaken()) OnNotAvailable();
    if (refusal->IsNotAllowed()) OnNotAllowed();
    if (refusal->IsError()) OnInternalError();
}

void NameInputWidget::ShowConfirmedPopup(const std::string& name, const std::string& confirmText) const {
    UiUtils::ResourcesManager().GetInstance<NameConfirmedWidget>()->Show(
        LocalizationManager::GetLocalizedString("Name_Input_Confirmed_Title"),
        LocalizationManager::GetLocalizedString("Name_Input_Confirmed_Description"), name, confirmText,
        _onContinueCallback, _onCancelCallback);
}

void NameInputWidget::ShowNetworkBusyBlocker() {
    if (_networkBusyBlocker || _network->UseNewNetworkStack()) return;
    _networkBusyBlocker = UiUtils::DuplicateIntoUIRoot(
        *UiUtils::ResourcesManager().Load<engine::SceneObject>(UiUtils::Templates().NETWORK_BUSY_PANEL));
    _networkBusyBlocker->SetActive(true);
}

void NameInputWidget::HideNetworkBusyBlocker() { UiUtils::Destroy(_networkBusyBlocker.Get()); }

void NameInputWidget::Close() {
    if (!std::exchange(_isShow, false)) return;
    if (_onCancelCallback) _onCancelCallback();
    Dispose();
}

}  // namespace Diza

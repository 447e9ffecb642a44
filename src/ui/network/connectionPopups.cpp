#include "ui/network/connectionPopups.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "base/Guard.h"
#include "engine/ui/UIKit.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/BadConnectionPopupWidget.h"
#include "ui/network/RetryConnectionPopupWidget.h"

namespace Diza {

namespace {

/// Runs `then` once the popup's widget is loaded, unless the popup has been hidden by then.
template <class Popup, class Widget>
void WithWidget(Popup* popup, Ref<Widget>& widget, const PrefabAssetReference& source, std::function<void()> then) {
    if (widget) return then();
    UiUtils::CreateNetworkPopupRoot(Guard(popup, [=, &widget](engine::SceneObject& rootObject) {
        const Ref<engine::SceneObject> root = rootObject;
        UiUtils::ResourcesManager().LoadAsync<Widget>(source, Guard(popup, [=, &widget](Ref<Widget> loaded) {
                                                          if (!popup->IsShown()) return;
                                                          if (!widget)
                                                              widget = engine::UIKit::AddChild(*root, &*loaded);
                                                          then();
                                                      }));
    }));
}

}  // namespace

void BadConnectionPopup::Show() {
    _isShown = true;
    WithWidget(this, _widget, UiUtils::Templates().BAD_CONNECTION_POPUP, [this] { ShowWidget(); });
}

void BadConnectionPopup::ShowWidget() {
    _widget->Enable(LocalizationManager::GetLocalizedString("Network_Popup_BadConnection_Title"));
}

void BadConnectionPopup::Hide() {
    if (std::exchange(_isShown, false) && _widget) _widget->Hide();
}

void RetryConnectionPopup::Show(const std::string& title, const std::string& description,
                                const std::string& closeButtonText, Action closeButtonAction,
                                const std::string& confirmButtonText, Action confirmButtonAction) {
    _isLoading = true;
    Initialize([=, this] {
        _widget->Show(title, description, closeButtonText, closeButtonAction, confirmButtonText, confirmButtonAction);
    });
}

void RetryConnectionPopup::Show(const std::string& title, const std::string& description,
                                const std::string& leftButtonText, const std::string& rightButtonText,
                                Action leftButtonAction, Action rightButtonAction, Action closeAction) {
    _isLoading = true;
    Initialize([=, this] {
        _widget->Show(title, description, leftButtonText, rightButtonText, leftButtonAction, rightButtonAction,
                      closeAction);
    });
}

void RetryConnectionPopup::SetUUIDs(const std::string& trackingUID, const std::string& exceptionUUID) {
    Initialize([=, this] { _widget->SetUUIDs(trackingUID, exceptionUUID); });
}

void RetryConnectionPopup::Hide() {
    _isLoading = false;
    if (_widget) _widget->Hide();
}

void RetryConnectionPopup::Initialize(Action then) {
    WithWidget(this, _widget, UiUtils::Templates().RETRY_CONNECTION_POPUP, [this, then] {
        _isLoading = false;
        then();
    });
}

}  // namespace Diza

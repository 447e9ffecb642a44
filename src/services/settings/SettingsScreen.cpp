#include "services/settings/SettingsScreen.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "frame/composition/MetaData.h"
#include "frame/device/IDeviceInformationService.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkService.h"
#include "net/accounts/IdentityPreferences.h"
#include "services/settings/SettingsScreenView.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

Held<IPopup> SettingsScreen::Open(const SettingsScreenRequest& request, engine::Container& container) {
    const Ref<SettingsScreen> reused = request.reused.As<SettingsScreen>();
    const Ptr<SettingsScreen> screen = reused ? PtrTo(reused.Get()) : container.Create<SettingsScreen>();
    screen->Show();
    return screen;
}

void SettingsScreen::CreateViewIfNull() {
    if (_view) return;
    const auto source = UiUtils::ResourcesManager().Load<SettingsScreenView>(UiUtils::Templates().UI_SETTING_SCREEN);
    if (!source) return;
    _view = UiUtils::DuplicateIntoUIRoot(*source);
    _view->OnClose = Guard(this, [this] { OnClose(); });
}

void SettingsScreen::Close() {
    if (_view && _view->IsChoosingLanguage())
        _view->OnLanguageSettingsClosed();
    else
        OnClose();
}

void SettingsScreen::Show() {
    CreateViewIfNull();
    if (!_view) return;
    _view->Init();
    _view->Object().SetActive(true);
    ShowId(true);
    ShowCheatButton(_build.IsShowingCheatButton);
    _tutorials.HandleTutorialGameAction(TutorialGameAction::ChangedWorldMapState, "Settings");
}

void SettingsScreen::Hide() {
    if (!IsShown()) return;
    _view->Hide();
    _view->Object().SetActive(false);
    _tutorials.TryStartingTutorial(TutorialEntryPoint::Any);
    ShowId(false);
}

bool SettingsScreen::IsShown() const { return _view && _view->Object().IsActiveInHierarchy(); }

void SettingsScreen::ShowId(bool show) {
    _view->UserId->Object().SetActive(show);
    _view->DeviceId->Object().SetActive(show);

    const char* stack = _network.UseNewNetworkStack() ? "|*" : "";
    _view->VersionLabel->SetText(
        Format("Version: {0}.{1} ({2}) {3}", {_build.AppVersion, _build.BuildNumber, _build.WorldId(), stack}));

    std::string userId =
        LocalizationManager::GetLocalizedStringWithFormat("settings_user_id", IdentityPreferences::UserId());
    if (const UserModel& user = _gameModel.User(); user.IsInitialized())
        userId += Format(" | {0}", {user.State()->player->portalId});
    _view->UserId->SetText(userId);

    const std::string deviceId = _device.GetDeviceId();
    _view->DeviceId->SetText(_build.IsReleaseBuild()
                                 ? ""
                                 : LocalizationManager::GetLocalizedStringWithFormat("settings_device_id", deviceId));
}

void SettingsScreen::ShowCheatButton(bool show) {
    for (const auto& button : {_view->CleanCacheButton, _view->CheatButton, _view->ResetButton})
        button->Object().SetActive(show);
}

}  // namespace Diza

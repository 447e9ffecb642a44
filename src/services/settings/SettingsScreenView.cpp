#include "services/settings/SettingsScreenView.h"

#include "engine/bundles/BundleCache.h"
#include "engine/services/Achievements.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/IAudioService.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MetaData.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/TrackingService.h"
#include "net/signon/ISocialIntegrationService.h"
#include "net/signon/socialSignals.h"
#include "net/support/SupportToolManager.h"
#include "services/account/accountPopups.h"
#include "services/audio/SoundSettings.h"
#include "services/developer/CheatHelper.h"
#include "services/settings/confirmationPopups.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/views/ScreenServices.h"
#include "ui/widgets/tabs.h"

namespace Diza {

namespace {

void ShowText(engine::UILabel& label, const char* key) { label.SetText(LocalizationManager::GetLocalizedString(key)); }

}  // namespace

void SettingsScreenView::Init() {
    AddListeners();
    InitSound();
    InitMusic();
    UpdateLoginButtons();
    OnLanguageSettingsClosed();
    LanguageContainer->SetActive(_features->IsFeatureUnlocked(FeatureType::SwitchLanguage));
    ShowText(*CurrentLanguageLabel, "Current_Language");
    ShowPrivacyButton();
    SupportButtonTable->Reposition();
    ShowSettingsOnly(true);
}

void SettingsScreenView::AddListeners() {
    _listening.clear();
    _listening.push_back(
        _signals->Subscribe<AuthenticationSuccessSignal>(this, &SettingsScreenView::UpdateLoginButtons));
    _listening.push_back(
        _signals->Subscribe<ClientHasLogoutFromTheBackendSignal>(this, &SettingsScreenView::UpdateLoginButtons));

    _settingsButton->clicks.Replace(this, &SettingsScreenView::OnSettingsButton);
    _communityButton->clicks.Replace(this, &SettingsScreenView::OnCommunityButton);
    _facebookButton->clicks.Replace(this, &SettingsScreenView::OnFacebookButton);
    _InstagramButton->clicks.Replace(this, &SettingsScreenView::OnInstagramButton);
    _youtubeButton->clicks.Replace(this, &SettingsScreenView::OnYoutubeButton);
    _discordButton->clicks.Replace(this, &SettingsScreenView::OnDiscordButton);
    _supportButton->clicks.Replace(this, &SettingsScreenView::HandleHelpdesk);
}

void SettingsScreenView::RemoveListeners() {
    if (_listening.empty()) return;
    _listening.clear();
    for (const auto& button : {_settingsButton, _communityButton, _facebookButton, _InstagramButton, _youtubeButton,
                               _discordButton, _supportButton})
        button->clicks.Clear();
}

void SettingsScreenView::InitSound() {
    SoundToggle->SetValue(SoundSettings::GetVolume(SoundType::Sound));
    _audio->SetSoundVolume(SoundToggle->Value());
    SoundToggle->changes.Replace(this, &SettingsScreenView::OnSoundChanged);
}

void SettingsScreenView::InitMusic() {
    MusicToggle->SetValue(SoundSettings::GetVolume(SoundType::Music));
    MusicToggle->changes.Replace(this, &SettingsScreenView::OnMusicChanged);
}

void SettingsScreenView::OnSoundChanged() {
    SoundSettings::SetVolume(SoundType::Sound, SoundToggle->Value());
    _audio->SetSoundVolume(SoundToggle->Value());
}

void SettingsScreenView::OnMusicChanged() {
    SoundSettings::SetVolume(SoundType::Music, MusicToggle->Value());
    _audio->SetMusicVolume(MusicToggle->Value());
}

void SettingsScreenView::UpdateLoginButtons() {
    const bool isAuthenticated = _platform->IsAuthenticated();
    LoginButton->Object().SetActive(!isAuthenticated);
    LogoutButton->Object().SetActive(isAuthenticated);
    UserLoginIcon->SetSpriteName("Google_Play");
    ShowText(*LoginButtonLabel, "signed_in_google_play_games");
    LoginButton->SetClickable(_features->IsFeatureUnlocked(FeatureType::IdentityService));
    LogoutButton->SetClickable(isAuthenticated);
}

void SettingsScreenView::ShowPrivacyButton() {
    PrivacySettingsContainer->SetActive(_features->IsFeatureUnlocked(FeatureType::GDPR));
}

void SettingsScreenView::ShowSettingsOnly(bool state) {
    _settingsContainer->SetActive(state);
    _communityContainer->SetActive(!state);
    _settingsToggleButton->SetValue(state);
    _communityToggleButton->SetValue(!state);
    ShowAsChosen(*_settingsButton, state, TabLook);
    ShowAsChosen(*_communityButton, !state, TabLook);
}

void SettingsScreenView::OnDiscordButton() {
    auto& question = _popups->ShowGenericPopupShort<ConfirmOpeningDiscordPopup>();
    question.OnConfirmation.Add(this, &SettingsScreenView::OpenDiscord);
    question.KeepWhile([view = Ref(this)] { return IsOnScreen(view); });
}

void SettingsScreenView::HandleHelpdesk() { SupportToolManager::Instance()->OpenSupportPage(); }

void SettingsScreenView::HandleLogin() { _platform->Authenticate(); }

void SettingsScreenView::HandleLogout() {
    _popups->ShowGenericPopup<DisconnectFromSocialPopup>().KeepWhile([view = Ref(this)] { return IsOnScreen(view); });
}

void SettingsScreenView::HandleTermsAndConditions() { OpenWebPage(_build->TermsAndConditionsEndpoint); }

void SettingsScreenView::HandleCredits() {
    _popups->ShowCredits();
    TrackingService::Track("event", {{"stype1", "StartCredits"}});
}

void SettingsScreenView::HandleCleanCache() {
    auto& question = _popups->ShowGenericPopupShort<CleanCacheConfirmationPopup>();
    question.OnConfirmation.Add(this, &SettingsScreenView::CleanCache);
    question.KeepWhile([view = Ref(this)] { return IsOnScreen(view); });
}

void SettingsScreenView::CleanCache() {
    engine::BundleCache::Clear();
    TrackingService::Track("event", {{"Cache", "CleanCache"}});
    IGameFlow::Instance()->ReloadMetaGame();
}

void SettingsScreenView::HandleAchievements() {
    const bool isSignedIn = (_isUserLoggedIn || _platform->IsAuthenticated()) && !_otherUserLoggedIn;
    if (isSignedIn && _achievements->Open()) return;
    _screenServices->TooltipManager()->CreateTooltipIfNecessary(
        "settings_achievements", isSignedIn ? "Achievements_None" : "Achievements_NotLoggedIn_TooltipText",
        AchievementsButton->Transform().Position());
}

void SettingsScreenView::OnLanguageSettingsPressed() {
    GeneralState->SetActive(false);
    LanguageState->Object().SetActive(true);
    LanguageState->Show(LocalizationManager::AllLanguageCodes(), Guard(this, [this] { OnLanguageSettingsClosed(); }),
                        {}, true, true);
    ShowText(*PopupTitle, "WorldMap_Settings_Language");
}

void SettingsScreenView::OnLanguageSettingsClosed() {
    GeneralState->SetActive(true);
    LanguageState->Object().SetActive(false);
    ShowText(*PopupTitle, "WorldMap_Settings_Title");
}

void SettingsScreenView::OnPrivacySettingsPressed() {
    SupportToolManager::Instance()->OpenPrivacyPage();
    OnClosePressed();
}

void SettingsScreenView::OnClosePressed() {
    if (OnClose) OnClose();
    RemoveListeners();
}

void SettingsScreenView::HandleCheat() { CheatHelper::ShowUserInAdminTool(); }

void SettingsScreenView::HandleReset() {
    engine::KeyValueStore::DeleteAll();
    engine::KeyValueStore::Save();
    PlayerPrefsService::DeleteAll();
    PlayerPrefsService::Flush();
    CheatHelper::ResetAccountAndReloadMetaGame();
}

}  // namespace Diza

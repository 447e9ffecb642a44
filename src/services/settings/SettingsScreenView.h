#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UIToggle.h"
#include "net/support/webPages.h"
#include "ui/localization/LanguageSettingsView.h"

namespace engine {
class Achievements;
}

namespace engine {
class SignalBus;
}

namespace Diza {

class IAudioService;
class IFeatureController;
class IPopupFactory;
class ISocialIntegrationService;
class MetaData;
class ScreenServices;

/// The addresses of the game's community pages.
struct CommunityLinks {
    std::string facebook;
    std::string instagram;
    std::string youtube;
    std::string discord;

    FIELDS(facebook, instagram, youtube, discord)
};

/// The two tabs of the settings screen: one for options and the account, one for the community pages.
class SettingsScreenView final : public engine::Component {
public:
    void Init();
    void Hide() { RemoveListeners(); }
    void AddListeners();
    void RemoveListeners();
    void InitSound();
    void InitMusic();
    void UpdateLoginButtons();
    void ShowPrivacyButton();
    /// Shows the community tab if `state` is false.
    void ShowSettingsOnly(bool state);

    void HandleLogin();
    void HandleLogout();
    void HandleTermsAndConditions();
    void HandleCredits();
    void HandleCleanCache();
    void HandleAchievements();
    void OnLanguageSettingsPressed();
    void OnLanguageSettingsClosed();
    bool IsChoosingLanguage() const { return LanguageState->Object().IsActive(); }
    void HandleLanguageButtonPressed() {}
    void OnPrivacySettingsPressed();
    void OnClosePressed();
    void HandleCheat();
    void HandleReset();
    void HandleAutoPlay() { HandleReset(); }

    void OnDestroyed() override { RemoveListeners(); }

    std::function<void()> OnClose;

    Ref<engine::UILabel> PopupTitle, UserId, DeviceId, VersionLabel, CurrentLanguageLabel, LoginButtonLabel,
        UserLoginGameCenterInfoLabel;
    Ref<engine::UISlider> SoundToggle, MusicToggle;
    Ref<engine::UIButton> CheatButton, ResetButton, CleanCacheButton, AutoPlayButton, ChangeLanguageButton, LoginButton,
        LogoutButton, AchievementsButton;
    Ref<engine::UITable> SupportButtonTable;
    Ref<engine::SceneObject> PrivacySettingsContainer, LanguageContainer, GeneralState;
    Ref<LanguageSettingsView> LanguageState;
    Ref<engine::UISprite> UserLoginIcon;

    FIELDS(PopupTitle, UserId, DeviceId, VersionLabel, CurrentLanguageLabel, LoginButtonLabel,
           UserLoginGameCenterInfoLabel, SoundToggle, MusicToggle, CheatButton, ResetButton, CleanCacheButton,
           AutoPlayButton, ChangeLanguageButton, LoginButton, LogoutButton, AchievementsButton, SupportButtonTable,
           PrivacySettingsContainer, LanguageContainer, GeneralState, LanguageState, UserLoginIcon, _settingsButton,
           _communityButton, _facebookButton, _discordButton, _InstagramButton, _youtubeButton, _supportButton,
           _settingsToggleButton, _communityToggleButton, _settingsContainer, _communityContainer, _links,
           _isUserLoggedIn, _otherUserLoggedIn)
    ACTIONS(HandleLogin, HandleLogout, HandleTermsAndConditions, HandleCredits, HandleCleanCache, HandleAchievements,
            OnLanguageSettingsPressed, HandleLanguageButtonPressed, OnPrivacySettingsPressed, OnClosePressed,
            HandleCheat, HandleReset, HandleAutoPlay, OnFacebookButton, OnInstagramButton, OnYoutubeButton,
            OnDiscordButton)

private:
    void OnSettingsButton() { ShowSettingsOnly(true); }
    void OnCommunityButton() { ShowSettingsOnly(false); }
    void OnFacebookButton() { OpenWebPage(_links.facebook); }
    void OnInstagramButton() { OpenWebPage(_links.instagram); }
    void OnYoutubeButton() { OpenWebPage(_links.youtube); }
    void OnDiscordButton();
    void OpenDiscord() { OpenWebPage(_links.discord); }
    void HandleHelpdesk();
    void CleanCache();
    void OnSoundChanged();
    void OnMusicChanged();

    engine::Service<engine::Achievements> _achievements{this};
    engine::Service<IAudioService> _audio{this};
    engine::Service<MetaData> _build{this};
    engine::Service<IFeatureController> _features{this};
    engine::Service<ISocialIntegrationService> _platform{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<ScreenServices> _screenServices{this};
    engine::Service<engine::SignalBus> _signals{this};
    Ref<engine::UIButton> _settingsButton, _communityButton, _facebookButton, _discordButton, _InstagramButton,
        _youtubeButton, _supportButton;
    Ref<engine::UIToggle> _settingsToggleButton, _communityToggleButton;
    Ref<engine::SceneObject> _settingsContainer, _communityContainer;
    CommunityLinks _links;
    bool _isUserLoggedIn = false;
    bool _otherUserLoggedIn = false;

    std::vector<Subscription> _listening;  // empty while the listeners are removed
};

}  // namespace Diza

#pragma once
#include "ui/popups/generic/GenericPopupBase.h"

namespace Diza {

/// Asks for confirmation before the settings screen does something that the player may not expect.
class SettingsConfirmationPopup : public GenericPopupBase {
public:
    Event<> OnConfirmation;

protected:
    std::string GetRightButtonSpriteID() const override { return "button_orange"; }
    void OnLeftButtonClicked() override { Close(); }
    void OnRightButtonClicked() override {
        OnConfirmation.Raise();
        Close();
    }
};

class ConfirmOpeningDiscordPopup final : public SettingsConfirmationPopup {
    std::string WindowName() const override { return "DiscordConfirmationPopup"; }
    std::string Title() const override { return "social_login_popup_disconnect_headline"; }
    std::string Description() const override { return "confirmation_open_discord_popup"; }
    std::string GetLeftButtonLabel() const override { return "generic_btnback"; }
    std::string GetRightButtonLabel() const override { return "confirmation_open_discord_popup_switch"; }
};

class CleanCacheConfirmationPopup final : public SettingsConfirmationPopup {
    std::string WindowName() const override { return "CleanCacheConfirmationPopup"; }
    std::string Title() const override { return "confirmation_clean_cache_title"; }
    std::string Description() const override { return "confirmation_clean_cache_description"; }
    std::string GetLeftButtonLabel() const override { return "alliance_confirmation_cancel"; }
    std::string GetRightButtonLabel() const override { return "alliance_confirmation_okay"; }
};

}  // namespace Diza

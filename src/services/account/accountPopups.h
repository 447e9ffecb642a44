#pragma once
#include "ui/popups/generic/GenericPopupBase.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class ISocialIntegrationService;
class NetworkController;

/// Asks for confirmation before the player signs out of the platform's account.
class DisconnectFromSocialPopup final : public GenericPopupBase {
    std::string WindowName() const override { return "DisconnectFromSocial"; }
    std::string Title() const override { return "social_login_popup_disconnect_headline"; }
    std::string Description() const override { return "social_login_popup_disconnect_description_android"; }
    std::string GetLeftButtonLabel() const override { return "social_login_popup_disconnect_button_cancel"; }
    std::string GetRightButtonLabel() const override { return "social_login_popup_disconnect_button_confirm"; }
    std::string GetRightButtonSpriteID() const override { return "button_orange"; }

    void OnLeftButtonClicked() override { Close(); }
    void OnRightButtonClicked() override;

private:
    engine::Service<engine::SignalBus> _signals{this};
};

/// Shown if the platform couldn't sign the player in. The player can try again, or play without signing in.
class GameServiceErrorPopup final : public GenericPopupBase {
    bool EndsWithScreen() const override { return false; }
    std::string WindowName() const override { return "GameServiceError"; }
    std::string Title() const override { return "social_login_popup_gserror_headline"; }
    std::string Description() const override { return "social_login_popup_gserror_description_android"; }
    std::string GetLeftButtonLabel() const override { return "social_login_popup_gserror_button_authenticate"; }
    std::string GetRightButtonLabel() const override { return "social_login_popup_gserror_button_withoutgs"; }
    std::string GetRightButtonSpriteID() const override { return "button_orange"; }

    void OnLeftButtonClicked() override;
    void OnRightButtonClicked() override;

private:
    engine::Service<ISocialIntegrationService> _social{this};
};

/// Shown if the game server has refused to link or switch accounts. The player can reload the game or contact the
/// support.
class SwitchingAccountErrorPopup final : public GenericPopupBase {
    bool EndsWithScreen() const override { return false; }
    std::string WindowName() const override { return "switchingAccountError"; }
    std::string Title() const override { return "social_login_popup_gameserver_headline"; }
    std::string Description() const override { return "social_login_popup_gameserver_description"; }
    std::string GetLeftButtonLabel() const override { return "social_login_popup_gameserver_button_reload"; }
    std::string GetRightButtonLabel() const override { return "social_login_popup_gameserver_button_support"; }
    std::string GetRightButtonSpriteID() const override { return "button_orange"; }
    std::string UUID() const override;

    void OnLeftButtonClicked() override;
    void OnRightButtonClicked() override;

private:
    engine::Service<NetworkController> _network{this};
    engine::Service<ISocialIntegrationService> _social{this};
};

}  // namespace Diza

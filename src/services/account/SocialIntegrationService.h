#pragma once
#include "engine/container/parameters.h"
#include "net/signon/ISingleSignOnService.h"
#include "net/signon/ISocialIntegrationService.h"
#include "net/signon/socialSignals.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IDizaMessage;
class IGameModuleService;
class IPopupFactory;
class NetworkController;

/// Signs in with the platform, tells the game server, and asks the player what to do when the platform's account
/// belongs to another player. Its installer subset connects the signals to the functions that begin with "On".
class SocialIntegrationService final : public Object,
                                       public ISocialIntegrationService,
                                       public ISingleSignOnGameCallbacks {
public:
    // Flags of the preference file
    static constexpr const char* USER_AUTHENTICATIED = "UserAuthenticatied";
    static constexpr const char* USER_DOES_NOT_WANT_TO_AUTHENTICATE = "UserDoesNotWantToAuthenticate";
    static constexpr const char* USER_SHOULD_HAVE_SEEN_SWITCH_POPUP = "UserShouldHaveSeenSwitchPopup";

    SocialIntegrationService(engine::SignalBus& signals, engine::Lazy<NetworkController> network,
                             engine::Lazy<IPopupFactory> popups, engine::Lazy<IGameModuleService> modules);

    void Authenticate() override { SignIn(true); }
    void AutoAuthenticate() override;
    bool IsAuthenticated() const override { return _signOn && _signOn->IsAuthenticated(Provider); }
    std::string GetPlayerSocialId() const override { return _signOn->GetPlayerId(Provider); }
    std::string GetPlayerSocialDisplayName() const override { return _signOn->GetPlayerDisplayName(Provider); }
    void Disconnect() override;
    std::string GetSocialType() const override { return "google_play"; }

    void OnWorldMapLoaded();
    void OnSignedIn(const AuthenticationSuccessSignal& signal);
    void OnSignInFailed();
    void OnBackendSocialAuthenticatingSuccess(const BackendSocialAuthenticatingSuccessSignal& signal);
    void OnAcceptedSwitchingUser();
    void OnClientDeclinedSwitchingUser() { Disconnect(); }
    void OnSwitchedAccount();
    void ShowSwitchingError();

    void OnAuthenticationSuccess(SingleSignOnProvider provider) override;
    void OnAuthenticationFailed(SingleSignOnProvider provider, const SingleSignOnError& error) override;
    void OnVerificationSignatureSuccess(SingleSignOnProvider) override {}
    void OnVerificationSignatureFailed(SingleSignOnProvider, const SingleSignOnError&) override {}
    void OnSignedOut(SingleSignOnProvider) override {}

private:
    static constexpr SingleSignOnProvider Provider = SingleSignOnProvider::GooglePlayGames;

    void ConnectToPlatform();
    void SignIn(bool force) { _signOn->Authenticate({Provider, force, false, false}); }
    template <class Reply, class OnReply>
    void Send(Ptr<IDizaMessage> request, OnReply onReply);

    engine::SignalBus& _signals;
    engine::Lazy<NetworkController> _network;
    engine::Lazy<IPopupFactory> _popups;
    engine::Lazy<IGameModuleService> _modules;
    Ptr<ISingleSignOnService> _signOn;  // null until the modules are ready
    // These two belong to the last conflict.
    std::string _userIdToSwitchTo;
    std::string _etag;
};

}  // namespace Diza

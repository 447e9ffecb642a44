#include "services/account/SocialIntegrationService.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/IGameFlow.h"
#include "frame/IGameModuleService.h"
#include "frame/modules/ModularityService.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/signon/SingleSignOnModule.h"
#include "net/signon/socialRequests.h"
#include "services/account/accountPopups.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

namespace {

void RememberChoice(const char* flag, bool value) {
    PlayerPrefsService::SetBool(flag, value);
    PlayerPrefsService::Flush();
}

}  // namespace

SocialIntegrationService::SocialIntegrationService(engine::SignalBus& signals, engine::Lazy<NetworkController> network,
                                                   engine::Lazy<IPopupFactory> popups,
                                                   engine::Lazy<IGameModuleService> modules)
    : _signals(signals), _network(network), _popups(popups), _modules(modules) {
    const Ptr<ModularityService> registry = ModularityService::Instance();
    if (registry->IsReady())
        ConnectToPlatform();
    else
        registry->OnReady.Add(this, &SocialIntegrationService::ConnectToPlatform);
}

void SocialIntegrationService::ConnectToPlatform() {
    _signOn = ModularityService::Instance()->Get<SingleSignOnModule>()->SingleSignOnService();
    _signOn->Init(*this);
}

template <class Reply, class OnReply>
void SocialIntegrationService::Send(Ptr<IDizaMessage> request, OnReply onReply) {
    _network->Send(std::move(request), ReplyType::Of<Reply>(),
                   ReplyType::Untyped<Reply>(Guard(this, std::move(onReply))),
                   Guard(this, [this](const Ptr<GameError>&) { ShowSwitchingError(); }));
}

void SocialIntegrationService::ShowSwitchingError() { _popups->ShowGenericPopup<SwitchingAccountErrorPopup>(); }

// Signing in

void SocialIntegrationService::OnWorldMapLoaded() {
    if (PlayerPrefsService::GetBool(USER_SHOULD_HAVE_SEEN_SWITCH_POPUP) || !IsAuthenticated()) AutoAuthenticate();
}

void SocialIntegrationService::AutoAuthenticate() {
    const bool hasLinked = PlayerPrefsService::GetBool(USER_AUTHENTICATIED);
    if (hasLinked || !PlayerPrefsService::GetBool(USER_DOES_NOT_WANT_TO_AUTHENTICATE)) SignIn(!hasLinked);
}

void SocialIntegrationService::OnAuthenticationSuccess(SingleSignOnProvider provider) {
    const auto player = Make<AndroidAuthenticationResponseVO>();
    player->ID = _signOn->GetPlayerId(provider);
    player->SocialType = GetSocialType();
    _signals.Fire(AuthenticationSuccessSignal{player});
}

void SocialIntegrationService::OnAuthenticationFailed(SingleSignOnProvider, const SingleSignOnError& error) {
    using enum SingleSignOnErrorCode;
    switch (error.ErrorCode) {
    case CommunicationsFailure:
    case SignInFailed:
    case VersionUpdateRequired:
    case ResolutionRequired:
    case ServiceLacksPermissions:
    case ServiceIsUpdating:
    case SignOutNeeded:
        return _signals.Fire(AuthenticationFailedSignal{error.Message});
    case AuthenticationInProgress:
        return;
    case SilentSignInNotPossible:
        return Authenticate();
    case None:
    case Unknown:
    case Cancelled:
    case AppMisconfigured:
    case RestrictedAccess:
    case ServiceNotSupported:
    case ServiceIsMissing:
    case Disabled:
        return RememberChoice(USER_DOES_NOT_WANT_TO_AUTHENTICATE, true);
    default:
        throw ArgumentOutOfRangeException("ErrorCode", "the game has no answer to the sign-in's error " +
                                                           std::to_string(static_cast<int>(error.ErrorCode)));
    }
}

void SocialIntegrationService::OnSignInFailed() { _popups->ShowGenericPopup<GameServiceErrorPopup>(); }

void SocialIntegrationService::OnSignedIn(const AuthenticationSuccessSignal& signal) {
    RememberChoice(USER_AUTHENTICATIED, true);
    const AuthenticationResponseBaseVO& player = *signal.AuthenticationResponseBaseVo;
    Send<SocialLoginResponse>(Make<Network::SocialLogin>(IdentityPreferences::UserId(), player.SocialType, player.ID),
                              [this](const Ptr<SocialLoginResponse>& reply) {
                                  _signals.Fire(BackendSocialAuthenticatingSuccessSignal{reply});
                              });
}

void SocialIntegrationService::OnBackendSocialAuthenticatingSuccess(
    const BackendSocialAuthenticatingSuccessSignal& signal) {
    const SocialLoginResponse& reply = *signal.SocialLoginResponse;
    if (reply.status == "connected") return RememberChoice(USER_AUTHENTICATIED, true);
    if (reply.status != "conflict") return ShowSwitchingError();
    if (reply.userIds.IsEmpty()) return;

    // A player who isn't on the map is asked after the next return to it.
    const bool isOnMap = _modules->CurrentModule() == GameModule::WorldMap;
    if (isOnMap) {
        const auto& [userId, profile] = reply.userIds.ItemAt(0);
        _userIdToSwitchTo = userId;
        _etag = reply.etag;
        _popups->ShowConflict_LoginToExistingUser(profile, GetPlayerSocialId());
    }
    RememberChoice(USER_SHOULD_HAVE_SEEN_SWITCH_POPUP, !isOnMap);
}

// Switching and unlinking

void SocialIntegrationService::OnAcceptedSwitchingUser() {
    const auto request = Make<Network::SocialSwitch>(IdentityPreferences::UserId(), GetSocialType(),
                                                     GetPlayerSocialId(), _userIdToSwitchTo, _etag);
    Send<SocialStatusResponse>(request, [this](const Ptr<SocialStatusResponse>& reply) {
        if (reply->status == "switched")
            _signals.Fire(ClientSwitchedAccountSuccessfullySignal{});
        else
            _signals.Fire(ClientSwitchedAccountFailSignal{reply->status});
    });
}

void SocialIntegrationService::OnSwitchedAccount() {
    RememberChoice(USER_SHOULD_HAVE_SEEN_SWITCH_POPUP, false);
    _network->UnAuthorize();
    IGameFlow::Instance()->ReloadMetaGame();
}

void SocialIntegrationService::Disconnect() {
    RememberChoice(USER_DOES_NOT_WANT_TO_AUTHENTICATE, true);
    RememberChoice(USER_AUTHENTICATIED, false);
    const auto request = Make<Network::SocialLogout>(IdentityPreferences::UserId(), GetSocialType());
    Send<SocialStatusResponse>(request, [this](const Ptr<SocialStatusResponse>& reply) {
        if (reply->status != "disconnected") return ShowSwitchingError();
        _signOn->SignOut(Provider);
        RememberChoice(USER_SHOULD_HAVE_SEEN_SWITCH_POPUP, false);
        _signals.Fire(ClientHasLogoutFromTheBackendSignal{});
    });
}

}  // namespace Diza

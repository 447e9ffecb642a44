#include "net/accounts/NetworkController.h"
#include "base/Guard.h"
#include "engine/container/SignalBus.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/guids.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MetaData.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/device/IDeviceInformationService.h"
#include "frame/tracking/integrationSignals.h"
#include "net/IConnectionPopups.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/exceptions.h"
#include "net/support/SupportToolManager.h"
#include "net/tools/NetworkStatusMonitor.h"
#include "net/transport/Server.h"

namespace Diza {

namespace {

/// The device's credentials as they were stored.
class LocalCredentials final : public IDizaCredentials {
public:
    LocalCredentials(std::string deviceId, std::string password, std::string userId)
        : _deviceId(std::move(deviceId)), _password(std::move(password)), _userId(std::move(userId)) {}

    const std::string& DeviceId() const override { return _deviceId; }
    const std::string& Password() const override { return _password; }
    const std::string& UserId() const override { return _userId; }

private:
    std::string _deviceId;
    std::string _password;
    std::string _userId;
};

}  // namespace

NetworkController::NetworkController(engine::SignalBus& signals, MetaData& metaData, IDeviceInformationService& device,
                                     ICrashlyticsService& crashlytics, engine::Lazy<IConnectionPopups> popupSender)
    : _signals(signals), _metaData(metaData), _device(device), _crashlytics(crashlytics), _popupSender(popupSender) {}

void NetworkController::Init(Server& server) {
    _server = server;
    _thirdPartyChannel = Make<Diza::ThirdPartyChannelRequestTime>();
}

void NetworkController::InitPopupSender() { _popupSender->Init(GameServer()); }

Server& NetworkController::GameServer() const { return *_server; }

INetworkPopupSender& NetworkController::PopupSender() const { return *_popupSender; }

void NetworkController::RegisterDevice(std::function<void()> onFinished) {
    std::optional<std::string> prevUserId;
    if (IdentityPreferences::HasIdentity(IdentityPreferences::UserIdKey)) prevUserId = IdentityPreferences::UserId();
    DebugLog::Info("Registering Device");
    const auto onAnswer = [this, onFinished](const Ptr<IDizaCredentials>& credentials, const Ptr<GameError>& error) {
        if (!credentials)
            return _popupSender->ShowRetryPopupFor(*error, "", Guard(this, [=, this] { RegisterDevice(onFinished); }));
        TrackRegister(credentials);
        if (onFinished) onFinished();
    };
    GameServer().RegisterDevice(Guard(this, onAnswer), LoadCredentials(), prevUserId, _device.GetDeviceId());
}

void NetworkController::Authorize(std::function<void()> onFinished) {
    const auto onResult = [this, onFinished](const AuthenticateResult& result) {
        if (result.AuthException)
            OnAuthorizeFailed(result, onFinished);
        else
            OnAuthorized(result, onFinished);
    };
    GameServer().Authenticate(Guard(this, onResult), _device.GetDeviceId());
}

void NetworkController::OnAuthorized(const AuthenticateResult& result, const std::function<void()>& onFinished) {
    result.Continue();
    GameServer().UpdateCredentials(result.NewTkvCredentials, result.SessionCredentials);
    saveCredentials(result.NewTkvCredentials);
    if (onFinished) onFinished();
    if (const auto session = result.SessionCredentials.As<CredentialsResponsePayload>())
        _signals.TryFire(UserLoginSuccessfullySignal{{session->UserId(), session->PortalId()}});
    else
        DebugLog::Warning(
            "[NetworkController][Authorize] credentialResponse is null we can't fire UserLoginSuccessfullySignal");
}

void NetworkController::OnAuthorizeFailed(const AuthenticateResult& result, const std::function<void()>& onFinished) {
    DebugLog::Info("Got An Exception while Authorizing:  {0}", FullText(*result.AuthException));
    if (result.Result != AuthenticateResultType::FailedUnknownException) {
        // Whoever comes back from the support tries again: it has helped, or the server was wrong for a moment.
        const std::function<void()> tryAgain = Guard(
            this, [this, onFinished] { RegisterDevice(Guard(this, [this, onFinished] { Authorize(onFinished); })); });
        const auto askSupport = [tryAgain] {
            SupportToolManager::Instance()->OpenSupportPage();
            tryAgain();
        };
        return _popupSender->ShowUnknownDevicePopup(askSupport, result.continueAction);
    }
    if (const auto refusal = result.AuthException.As<BackendException>())
        DebugLog::Warning("Got backend exception: {0}", refusal->ResponseBody);
    _popupSender->ShowRetryPopupFor(*result.AuthException, "", result.continueAction, true);
}

void NetworkController::HandleAuthException(const Ptr<GameError>& error, std::function<void()> onSuccess) {
    DebugLog::Info("{0}:{1}", error->Message(), error->CallStack());
    if (error.As<ExpiredSessionException>() && onSuccess)
        Authorize(std::move(onSuccess));
    else
        ShowSessionReloadPopup();
    const std::string type = error->TypeName();
    const std::string report = " exUUID:" + NewGuidDigits() + " exceptionMessage: " + FullText(*error);
    if (error.As<NoSessionException>())
        _crashlytics.RecordException("[NetworkController]", type + report, error.Get());
    else
        _crashlytics.RecordException("[" + type + "]", report, error.Get());
}

void NetworkController::Send(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                             RequestErrorCallback onError, bool hasNewSession) {
    const auto sendAgain = [=, this] { Send(message, type, onSuccess, onError, true); };
    const auto fail = [=, this](const Ptr<GameError>& error) {
        if (!hasNewSession && error.As<ExpiredSessionException>()) return Authorize(Guard(this, sendAgain));
        if (onError) onError(error);
    };
    GameServer().SendAsync(message, type, onSuccess, Guard(this, fail));
}

/// The refused calls aren't sent again. The server may have applied one before it lost the session, and then the login
/// tells what it has brought. Of the others nothing is paid, and the player can decide anew. The reload itself sends
/// the reports of battles.
void NetworkController::ShowSessionReloadPopup() {
    const auto reload = [this] {
        Authorize([] {
            DebugLog::AddBreadcrumb("New session: Reloading Worldmap");
            IGameFlow::Instance()->ReloadMetaGame();
        });
    };
    PopupSender().ShowRetryPopup(true, "", Guard(this, reload), "Session_Reload_Title", "Session_Reload_Message",
                                 "Session_Reload_Login");
}

bool NetworkController::IsAuthorized() const { return bool(SessionCredentials()); }

void NetworkController::UnAuthorize() { GameServer().UnAuthorize(); }

Ptr<IDizaCredentials> NetworkController::TkvCredentials() const { return GameServer().TkvCred; }

Ptr<IDizaCredentials> NetworkController::SessionCredentials() const { return GameServer().SessionCred; }

Ptr<IDizaCredentials> NetworkController::LoadCredentials() const {
    if (!IdentityPreferences::HasIdentity(IdentityPreferences::DeviceKeyKey, true)) return nullptr;
    return Make<LocalCredentials>(
        IdentityPreferences::GetIdentity(IdentityPreferences::DeviceIdKey),
        IdentityPreferences::GetIdentity(IdentityPreferences::DeviceKeyKey, getObfuscatedPassword()),
        IdentityPreferences::UserId());
}

void NetworkController::saveCredentials(const Ptr<IDizaCredentials>& cred) {
    DebugLog::Info("Saving Device Credentials");
    if (cred) {
        IdentityPreferences::SetIdentity(IdentityPreferences::DeviceKeyKey, cred->Password(), getObfuscatedPassword());
        IdentityPreferences::SetIdentity(IdentityPreferences::UserIdKey, cred->UserId());
        IdentityPreferences::SetIdentity(IdentityPreferences::DeviceIdKey, cred->DeviceId());
    } else {
        IdentityPreferences::DeleteIdentity(IdentityPreferences::DeviceKeyKey, true);
        IdentityPreferences::DeleteIdentity(IdentityPreferences::UserIdKey);
        IdentityPreferences::DeleteIdentity(IdentityPreferences::DeviceIdKey);
    }
    engine::KeyValueStore::Save();
}

void NetworkController::TrackRegister(const Ptr<IDizaCredentials>& cred) {
    if (const auto fresh = cred.As<CredentialsResponsePayload>())
        _signals.TryFire(UserRegisterSuccessfullySignal{{fresh->UserId(), fresh->PortalId()}});
}

const std::string& NetworkController::getObfuscatedPassword() const {
    // Without a password the key would be stored in the clear.
    if (_metaData.DeviceKeyPassword.empty()) throw GameError("the build's MetaData has no DeviceKeyPassword");
    return _metaData.DeviceKeyPassword;
}

}  // namespace Diza

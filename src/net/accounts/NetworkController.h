#pragma once
#include "base/Ref.h"
#include "engine/container/parameters.h"
#include "net/ReplyType.h"
#include <functional>

namespace engine {
class SignalBus;
}

namespace Diza {

class ICrashlyticsService;
class IDeviceInformationService;
class IDizaCredentials;
class IDizaMessage;
class IConnectionPopups;
class INetworkPopupSender;
class MetaData;
class Server;
class ThirdPartyChannelRequestTime;
struct AuthenticateResult;

/// Registers the device, gets a session, keeps the device's identity, and recovers when the server no longer accepts
/// the session. It also holds the transport and the popup sender for code that is not injected.
class NetworkController final : public Object {
public:
    NetworkController(engine::SignalBus& signals, MetaData& metaData, IDeviceInformationService& device,
                      ICrashlyticsService& crashlytics, engine::Lazy<IConnectionPopups> popupSender);

    void Init(Server& server);
    void InitPopupSender();

    /// Throws an error before Init.
    Server& GameServer() const;
    INetworkPopupSender& PopupSender() const;
    const Ptr<Diza::ThirdPartyChannelRequestTime>& ThirdPartyChannelRequestTime() const { return _thirdPartyChannel; }

    // `onFinished` runs once on success and never on failure: failures end in popups whose buttons try again.

    void RegisterDevice(std::function<void()> onFinished);
    void Authorize(std::function<void()> onFinished);
    /// `onSuccess` runs when a new session was obtained without asking the player. Without it, the player is asked.
    void HandleAuthException(const Ptr<GameError>& error, std::function<void()> onSuccess);

    /// Queues a call of the older network stack. If the session has expired, the call is sent again with a new one.
    void Send(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess, RequestErrorCallback onError,
              bool hasNewSession = false);

    bool IsAuthorized() const;
    void UnAuthorize();
    Ptr<IDizaCredentials> TkvCredentials() const;
    Ptr<IDizaCredentials> SessionCredentials() const;

    /// Null when no identity is stored.
    Ptr<IDizaCredentials> LoadCredentials() const;
    /// Null deletes the stored identity.
    void saveCredentials(const Ptr<IDizaCredentials>& cred);
    void TrackRegister(const Ptr<IDizaCredentials>& cred);

private:
    void OnAuthorized(const AuthenticateResult& result, const std::function<void()>& onFinished);
    void OnAuthorizeFailed(const AuthenticateResult& result, const std::function<void()>& onFinished);
    /// Asks the player to log in, then authorises again and reloads the game.
    void ShowSessionReloadPopup();
    const std::string& getObfuscatedPassword() const;

    engine::SignalBus& _signals;
    MetaData& _metaData;
    IDeviceInformationService& _device;
    ICrashlyticsService& _crashlytics;
    engine::Lazy<IConnectionPopups> _popupSender;
    Ref<Server> _server;
    Ptr<Diza::ThirdPartyChannelRequestTime> _thirdPartyChannel;
};

}  // namespace Diza

#pragma once
#include "base/Ptr.h"
#include "net/push/IWebsocket.h"
#include "net/push/StompMessage.h"

namespace Diza {

enum class StompSocketServiceState {
    None,
    Opening,
    Openend,
    Connecting,
    Connected,
    Disconnecting,
    Disconnected,  // never entered
    Closing,
    Closed,
};

/// Where an error has come from.
enum class StompSocketServiceErrorLevel { None, Socket, Stomp, Service };

/// What becomes of one frame that was sent. Each callback runs at most once; for a frame that is never answered, only
/// the first kind runs.
class IStompMessagePromises {
public:
    using AnswerCallback = std::function<void(const IStompMessage&)>;

    virtual ~IStompMessagePromises() = default;

    /// Hears whether the frame was written to the socket.
    virtual IStompMessagePromises& OnSent(std::function<void(bool)> sentConfirmationCallback) = 0;
    /// Gets the RECEIPT.
    virtual IStompMessagePromises& OnSuccess(AnswerCallback successCallback) = 0;
    /// Gets the ERROR.
    virtual IStompMessagePromises& OnError(AnswerCallback erroCallback) = 0;
};

// Whoever implements these two is an Object, and stops listening when it ends.

class IStompSocketServiceConnectionCallbacks {
public:
    virtual ~IStompSocketServiceConnectionCallbacks() = default;

    virtual void OnConnected() = 0;
    virtual void OnDisconnected(bool wasClean) = 0;
    virtual void OnError(const std::string& shortDescription, const std::string& detailedInformation,
                         StompSocketServiceErrorLevel level) = 0;
    virtual void OnHeartbeatTimeout() = 0;
    virtual void OnConnectionRetryAttempt(int retryAttemptNumber) = 0;
    virtual void OnConnectionRetriesFailed() = 0;
};

class IStompSocketServiceMessageCallback {
public:
    virtual ~IStompSocketServiceMessageCallback() = default;
    virtual void OnStompFrameReceived(const IStompMessage& message) = 0;
};

/// One STOMP connection over one socket.
class IStompSocketService {
public:
    virtual ~IStompSocketService() = default;

    virtual StompSocketServiceState State() const = 0;
    virtual bool IsConnected() const = 0;
    /// 0 until they are agreed on.
    virtual int64_t HeartBeatOutgoingIntervalInMilliseconds() const = 0;
    virtual int64_t HeartBeatIncomingIntervalInMilliseconds() const = 0;

    /// The headers are those of the CONNECT frame. False when the socket is open already.
    virtual bool Connect(const std::string& uri, const SocketConfiguration& socketConfiguration,
                         StompHeaderMap stompHeaders) = 0;
    virtual void RegisterConnectionCallbacks(IStompSocketServiceConnectionCallbacks& callbacks) = 0;
    virtual void UnregisterConnectionCallbacks(IStompSocketServiceConnectionCallbacks& callbacks) = 0;
    virtual void RegisterMessageCallbacks(IStompSocketServiceMessageCallback& callbacks) = 0;
    virtual void UnregisterMessageCallbacks(IStompSocketServiceMessageCallback& callbacks) = 0;
    /// A blocking one doesn't wait for the server. False when the connection is ending or has ended.
    virtual bool Disconnect(bool blocking) = 0;
    /// The frame gets a header "receipt" and goes out in the next frame of the game.
    virtual Ptr<IStompMessagePromises> SendMessage(Ptr<IStompMessage> message) = 0;
};

/// A connection to the game's socket server, whose frames belong to plug-ins.
class ICoreStompSocketService : public virtual IStompSocketService {
public:
    /// False when the plug-in has a callback already, which stays.
    virtual bool RegisterPluginMessageCallback(std::string_view plugin,
                                               IStompSocketServiceMessageCallback& serviceCallbacks) = 0;
    virtual bool UnregisterPluginMessageCallback(std::string_view plugin) = 0;
    virtual Ptr<IStompMessagePromises> SubscribeToQueue() = 0;
};

}  // namespace Diza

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
    Disconnected,  // never set
    Closing,
    Closed,
};

/// The layer that an error comes from.
enum class StompSocketServiceErrorLevel { None, Socket, Stomp, Service };

/// The callbacks for one frame that was sent. Each runs at most once; for a frame that is never answered, only the one
/// of OnSent runs.
class IStompMessagePromises {
public:
    using AnswerCallback = std::function<void(const IStompMessage&)>;

    virtual ~IStompMessagePromises() = default;

    /// The callback is told whether the frame was written to the socket.
    virtual IStompMessagePromises& OnSent(std::function<void(bool)> sentConfirmationCallback) = 0;
    /// The callback gets the server's RECEIPT frame.
    virtual IStompMessagePromises& OnSuccess(AnswerCallback successCallback) = 0;
    /// The callback gets the server's ERROR frame.
    virtual IStompMessagePromises& OnError(AnswerCallback erroCallback) = 0;
};

// Classes that implement these two must derive from Object. They stop listening when they are destroyed.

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
    /// Both are 0 until client and server have agreed on them.
    virtual int64_t HeartBeatOutgoingIntervalInMilliseconds() const = 0;
    virtual int64_t HeartBeatIncomingIntervalInMilliseconds() const = 0;

    /// The headers are sent with the CONNECT frame. Returns false when the socket is open already.
    virtual bool Connect(const std::string& uri, const SocketConfiguration& socketConfiguration,
                         StompHeaderMap stompHeaders) = 0;
    virtual void RegisterConnectionCallbacks(IStompSocketServiceConnectionCallbacks& callbacks) = 0;
    virtual void UnregisterConnectionCallbacks(IStompSocketServiceConnectionCallbacks& callbacks) = 0;
    virtual void RegisterMessageCallbacks(IStompSocketServiceMessageCallback& callbacks) = 0;
    virtual void UnregisterMessageCallbacks(IStompSocketServiceMessageCallback& callbacks) = 0;
    /// A blocking call doesn't wait for the server's answer. Returns false when the connection is ending or has ended.
    virtual bool Disconnect(bool blocking) = 0;
    /// Adds a header "receipt" to the message, which is sent in the next frame of the game.
    virtual Ptr<IStompMessagePromises> SendMessage(Ptr<IStompMessage> message) = 0;
};

/// A connection to the game's socket server, whose frames belong to plug-ins.
class ICoreStompSocketService : public virtual IStompSocketService {
public:
    /// Returns false, and keeps the old callback, when the plug-in has one already.
    virtual bool RegisterPluginMessageCallback(std::string_view plugin,
                                               IStompSocketServiceMessageCallback& serviceCallbacks) = 0;
    virtual bool UnregisterPluginMessageCallback(std::string_view plugin) = 0;
    virtual Ptr<IStompMessagePromises> SubscribeToQueue() = 0;
};

}  // namespace Diza

#pragma once
#include "base/OrderedMap.h"

namespace Diza {

enum class SocketStates { None, Opening, Openend, Closing, Closed };

/// How a socket is opened.
struct SocketConfiguration {
    OrderedMap<std::string, std::string> HandShakeHeaders;
    int ConnectionRetryAttempts = 0;  // after a failed opening
    int ConnectionRetryIntervalInMilliseconds = 0;
    int ConnectionTimeoutInMilliseconds = 5000;  // to reach the server
    int TimeoutInMilliseconds = 10000;           // for its answer to the handshake

    /// For diagnostics.
    std::string ToString() const;
};

class IWebsocketCallbacks {
public:
    virtual ~IWebsocketCallbacks() = default;

    virtual void OnWebsocketOpened() = 0;
    virtual void OnWebsocketClosed(bool wasClean) = 0;
    virtual void OnWebsocketError(const std::string& exception, const std::string& errorMessage) = 0;
    virtual void OnWebsocketConnectionRetryAttempt(int retryAttemptNumber) = 0;
    virtual void OnWebsocketConnectionRetriesFailed() = 0;
    virtual void OnWebsocketMessageReceived(const std::string& message) = 0;
};

/// One connection for text messages, which is tried again when it can't be opened.
class IWebsocket {
public:
    virtual ~IWebsocket() = default;

    /// Returns false when the socket is open already.
    virtual bool Open(const std::string& uri, const SocketConfiguration& config) = 0;
    virtual void RegisterCallbacks(IWebsocketCallbacks& callbacks) = 0;
    virtual void UnregisterCallbacks(IWebsocketCallbacks& callbacks) = 0;
    /// The callback is told whether the text was written. Unless the socket is open, the call is ignored and no
    /// callback runs.
    virtual void SendMessage(const std::string& message, const std::function<void(bool)>& messageSentCallback) = 0;
    /// A blocking close doesn't wait for the server, and is reported at once as not clean. Returns false when the
    /// socket was not open; an opening and its retries are then cancelled without a callback.
    virtual bool Close(bool blocking) = 0;
    virtual SocketStates State() const = 0;
    virtual bool IsOpened() const = 0;
};

}  // namespace Diza

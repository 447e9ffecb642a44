#pragma once
#include "base/Event.h"
#include "net/push/IStompSocketService.h"

namespace Diza {

/// The game's one push connection, which the chat and the pushed events share. It reconnects by itself a minute after
/// it was lost.
class ISocketConnectionService {
public:
    virtual ~ISocketConnectionService() = default;

    virtual StompSocketServiceState ConnectionStatus() const = 0;
    virtual ICoreStompSocketService& SocketService() = 0;
    /// Does nothing while it is connected or connecting, or before the login.
    virtual void Connect() = 0;
    virtual void Disconnect() = 0;

    Event<> OnSocketConnected;
    /// The argument says whether the connection has ended cleanly.
    Event<bool> OnSocketDisconnected;
};

}  // namespace Diza

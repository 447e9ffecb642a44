#pragma once
#include "net/INetworkPopupSender.h"

namespace Diza {

class Server;

/// What the login needs of the sender beyond requests.
class IConnectionPopups : public INetworkPopupSender {
public:
    virtual void Init(Server& server) = 0;
    /// Shows the retryable popup, with texts that fit the error.
    virtual void ShowRetryPopupFor(const GameError& error, const std::string& exceptionUUID,
                                   std::function<void()> retryAction, bool showUIDs = false) = 0;
    /// For a device that the server doesn't know. The player asks the support, or begins anew
    /// after a second question.
    virtual void ShowUnknownDevicePopup(std::function<void()> askSupport, std::function<void()> beginAnew) = 0;
};

}  // namespace Diza

#pragma once
#include "base/Value.h"

namespace Diza {

/// One call to the game server. It may be sent several times, so nothing of it changes once it is built.
class IDizaMessage {
public:
    virtual ~IDizaMessage() = default;

    /// A map or a record, which is sent as JSON.
    virtual Value Payload() const = 0;
    /// Relative to the game server's address, without a leading "/".
    virtual std::string Endpoint() const = 0;
    /// "POST" or "GET"
    virtual std::string_view Method() const = 0;
    /// Whether the call is signed with the device's credentials.
    virtual bool AddTkvAuth() const = 0;
    /// Whether the call is signed with the session's credentials.
    virtual bool AddSessionAuth() const = 0;
    virtual bool RequestStateDiff() const = 0;
    /// Whether the screens ignore taps while the call is under way.
    virtual bool InputBlockingEnabled() const = 0;
};

}  // namespace Diza

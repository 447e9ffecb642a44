#pragma once
#include "net/messages/IDizaMessage.h"

namespace Diza::Network {

/// Asks for the links to the support pages.
class SupportMessage final : public IDizaMessage {
public:
    static constexpr const char* ACTION_SESSION = "session";

    SupportMessage(const std::string& userId, const std::string& action)
        : _endpoint("api/support/" + userId + "/" + action) {}

    Value Payload() const override { return Value::Map(); }
    std::string Endpoint() const override { return _endpoint; }
    std::string_view Method() const override { return "POST"; }
    bool AddTkvAuth() const override { return false; }
    bool AddSessionAuth() const override { return true; }
    bool RequestStateDiff() const override { return false; }
    bool InputBlockingEnabled() const override { return false; }

private:
    std::string _endpoint;
};

}  // namespace Diza::Network

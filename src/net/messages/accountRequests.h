#pragma once
#include "net/messages/DizaMessage.h"

// The three calls that begin a session.

namespace Diza::Network {

/// Asks for the credentials of a device.
class Register final : public IDizaMessage {
public:
    /// `userId` is the player to whom this device belonged before.
    Register(const std::optional<std::string>& userId, const std::optional<std::string>& peltrinDeviceId,
             [[maybe_unused]] const std::string& initialStateJson = {}) {
        if (userId) _payload.Add("userId", *userId);
        if (peltrinDeviceId) _payload.Add("peltrinDeviceId", *peltrinDeviceId);
    }

    Value Payload() const override { return _payload; }
    std::string Endpoint() const override { return "api/user/register"; }
    std::string_view Method() const override { return "POST"; }
    bool AddTkvAuth() const override { return false; }
    bool AddSessionAuth() const override { return false; }
    bool RequestStateDiff() const override { return false; }
    bool InputBlockingEnabled() const override { return false; }

private:
    Value::Map _payload;
};

/// Asks for the credentials of a session.
class Authenticate final : public DictionaryDizaMessage {
public:
    Authenticate(const std::string& userId, [[maybe_unused]] const std::string& peltrinDeviceId)
        : DictionaryDizaMessage("Authenticate", userId) {}

    std::string Endpoint() const override { return "user/check_authentication"; }
    std::string_view Method() const override { return "GET"; }
    bool AddTkvAuth() const override { return true; }
};

/// Asks for the player's state and for where the game's files are.
class Login final : public SessionMessage {
public:
    Login(const std::string& userId, const std::string& deviceName, const std::string& country,
          const std::string& language, const std::optional<std::string>& registrationId = {},
          const std::optional<std::string>& platformId = {})
        : SessionMessage("Login", userId, {{"deviceName", deviceName}, {"country", country}, {"language", language}}) {
        if (!registrationId || !platformId) return;
        AddParameter("registrationId", *registrationId);
        AddParameter("platform", *platformId);
    }
};

}  // namespace Diza::Network

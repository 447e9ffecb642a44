#pragma once
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/DizaMessage.h"

// Requests that only test servers support.
namespace Diza::Network {

class CheatMessage : public StateDiffMessage {
protected:
    explicit CheatMessage(std::string className)
        : StateDiffMessage(std::move(className), IdentityPreferences::UserId(),
                           {{"Payload", IdentityPreferences::UserId()}}) {}
};

class ApplyAllUpgrades final : public CheatMessage {
public:
    ApplyAllUpgrades() : CheatMessage("ApplyAllUpgrades") {}
};

class GiveAllItems final : public CheatMessage {
public:
    GiveAllItems() : CheatMessage("GiveAllItems") {}
};

class GiveAllUpgrades final : public CheatMessage {
public:
    GiveAllUpgrades() : CheatMessage("GiveAllUpgrades") {}
};

class AutomationHelperUpdateState final : public StateDiffMessage {
public:
    /// The state is compressed with GZip::Compress.
    AutomationHelperUpdateState(const std::string& userId, const std::string& json)
        : StateDiffMessage("AutomationHelperUpdateState", userId, {{"currentUserId", userId}, {"newState", json}}) {}
};

}  // namespace Diza::Network

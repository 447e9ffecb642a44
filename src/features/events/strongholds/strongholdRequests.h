#pragma once
#include "net/messages/DizaMessage.h"

namespace Diza::Network {

/// Pays for restarting the series of a stronghold.
class StrongholdReset final : public StateDiffMessage {
public:
    StrongholdReset(const std::string& userId, const std::string& shireId)
        : StateDiffMessage("StrongholdReset", userId, {{"shireId", shireId}}) {}
};

/// Restarts every series whose time is up.
class StrongholdTimeoutReset : public StateDiffMessage {
public:
    explicit StrongholdTimeoutReset(const std::string& userId) : StateDiffMessage("StrongholdTimeoutReset", userId) {}
};

}  // namespace Diza::Network

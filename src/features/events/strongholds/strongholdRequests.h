#pragma once
#include "net/messages/DizaMessage.h"

namespace Diza::Network {

/// Pays for beginning a stronghold's series anew.
class StrongholdReset final : public StateDiffMessage {
public:
    StrongholdReset(const std::string& userId, const std::string& shireId)
        : StateDiffMessage("StrongholdReset", userId, {{"shireId", shireId}}) {}
};

/// Begins anew every series whose time is up.
class StrongholdTimeoutReset final : public StateDiffMessage {
public:
    explicit StrongholdTimeoutReset(const std::string& userId) : StateDiffMessage("StrongholdTimeoutReset", userId) {}
};

}  // namespace Diza::Network

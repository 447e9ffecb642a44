#pragma once

#include "net/messages/DizaMessage.h"

// Requests for battles that need the server's permission before their first turn.
namespace Diza::Network {

class StartFactionsBattle final : public StateDiffMessage {
public:
    StartFactionsBattle(const std::string& userId, const std::string& stageId)
        : StateDiffMessage("StartFactionsBattle", userId, {{"stageId", stageId}}) {}
};

class StartRaidBattle final : public StateDiffMessage {
public:
    StartRaidBattle(const std::string& userId, const std::vector<std::string>& regiments)
        : StateDiffMessage("StartRaidBattle", userId, {{"regiments", Value(regiments)}}) {}
};

}  // namespace Diza::Network

#pragma once
#include "net/messages/DizaMessage.h"

namespace Diza::Network {

class FactionsFarmStage final : public StateDiffMessage {
public:
    FactionsFarmStage(const std::string& userId, const std::string& redeemableId, const std::string& stageId,
                      int amount)
        : StateDiffMessage("FactionsFarmStage", userId,
                           {{"redeemableId", redeemableId}, {"stageId", stageId}, {"amount", amount}}) {}
};

class RefetchFactions : public StateDiffMessage {
public:
    explicit RefetchFactions(const std::string& userId)
        : StateDiffMessage("RefetchFactions", userId, {{"Payload", userId}}) {}
};

class BuyFactionEnergy final : public StateDiffMessage {
public:
    explicit BuyFactionEnergy(const std::string& userId)
        : StateDiffMessage("BuyFactionEnergy", userId, {{"Payload", userId}}) {}
};

}  // namespace Diza::Network

#pragma once
#include "net/messages/DizaMessage.h"
#include "net/messages/battlePayloads.h"

namespace Diza {

struct FinishFactionsBattlePayload : BaseBattlePayload {
    FinishFactionsBattlePayload() = default;
    explicit FinishFactionsBattlePayload(const FinishBattlePayload& payload) : BaseBattlePayload(payload) {}

    std::string stageId;

    FIELDS_OF(BaseBattlePayload, stageId)
};

namespace Network {

class FinishFactionsBattle final : public RecordMessage {
public:
    FinishFactionsBattle(const std::string& userId, const Ptr<FinishFactionsBattlePayload>& payload)
        : RecordMessage("FinishFactionsBattle", userId, payload) {}
};

}  // namespace Network

}  // namespace Diza

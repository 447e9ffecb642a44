#pragma once
#include "net/messages/DizaMessage.h"
#include "net/messages/battlePayloads.h"

namespace Diza {

struct FinishRaidBattlePayload : BaseBattlePayload {
    FinishRaidBattlePayload() = default;
    explicit FinishRaidBattlePayload(const FinishBattlePayload& payload) : BaseBattlePayload(payload) {}

    std::string bossId;

    FIELDS_OF(BaseBattlePayload, bossId)
};

namespace Network {

class FinishRaidBattle final : public RecordMessage {
public:
    FinishRaidBattle(const std::string& userId, const Ptr<FinishRaidBattlePayload>& payload)
        : RecordMessage("FinishRaidBattle", userId, payload), _bossId(payload->bossId) {}

    const std::string& BossId() const { return _bossId; }

private:
    std::string _bossId;
};

}  // namespace Network

}  // namespace Diza

#pragma once
#include "net/messages/DizaMessage.h"
#include "net/messages/battlePayloads.h"

// The calls about battles, provinces and expeditions.

namespace Diza::Network {

class BuyInvasionTarget final : public StateDiffMessage {
public:
    BuyInvasionTarget(const std::string& userId, const std::string& shireId, bool force)
        : StateDiffMessage("BuyInvasionTarget", userId, {{"shireId", shireId}, {"force", force}}) {}
};

class CancelExpedition final : public StateDiffMessage {
public:
    explicit CancelExpedition(const std::string& userId) : StateDiffMessage("CancelExpedition", userId) {}
};

class CollectExpeditionRewards final : public StateDiffMessage {
public:
    CollectExpeditionRewards(const std::string& userId, const std::string& uuid)
        : StateDiffMessage("CollectExpeditionRewards", userId, {{"uuid", uuid}}) {}
};

class FinishBattle final : public RecordMessage {
public:
    FinishBattle(const std::string& userId, const Ptr<FinishBattlePayload>& payload)
        : RecordMessage("FinishBattle", userId, payload) {}
};

class FinishProvinceUnlock final : public StateDiffMessage {
public:
    FinishProvinceUnlock(const std::string& userId, const std::string& provinceId)
        : StateDiffMessage("FinishProvinceUnlock", userId, {{"provinceId", provinceId}}) {}
};

class InstantFinishProvince final : public StateDiffMessage {
public:
    InstantFinishProvince(const std::string& userId, const std::string& provinceId)
        : StateDiffMessage("InstantFinishProvince", userId, {{"provinceId", provinceId}}) {}
};

class MountPvseAssault final : public StateDiffMessage {
public:
    MountPvseAssault(const std::string& userId, const std::string& levelId)
        : StateDiffMessage("MountPvseAssault", userId, {{"level_id", levelId}}) {}
};

class StartExpedition final : public StateDiffMessage {
public:
    StartExpedition(const std::string& userId, const std::string& expeditionId,
                    const std::vector<std::string>& regimentIds)
        : StateDiffMessage("StartExpedition", userId, {{"expeditionId", expeditionId}, {"regimentIds", regimentIds}}) {}
};

class StartPvpBattle final : public RecordMessage {
public:
    explicit StartPvpBattle(const std::string& shireId);
};

class UnlockExpeditionRegimentSlot final : public StateDiffMessage {
public:
    UnlockExpeditionRegimentSlot(const std::string& userId, const std::string& regimentSlotId)
        : StateDiffMessage("UnlockExpeditionRegimentSlot", userId, {{"regimentSlotId", regimentSlotId}}) {}
};

class UnlockProvince final : public StateDiffMessage {
public:
    UnlockProvince(const std::string& userId, const std::string& provinceId)
        : StateDiffMessage("UnlockProvince", userId, {{"provinceId", provinceId}}) {}
};

class UseClaimable final : public StateDiffMessage {
public:
    UseClaimable(const std::string& userId, const std::string& claimableId, int amount)
        : StateDiffMessage("UseClaimable", userId, {{"id", claimableId}, {"amount", amount}}) {}
};

}  // namespace Diza::Network

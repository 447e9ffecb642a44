#pragma once
#include "base/fields.h"
#include "net/messages/DizaMessage.h"
#include "net/messages/ShownAhead.h"

// The calls about regiments and their items.

namespace Diza {

struct ApplyConsumableForLevelPayload {
    std::string regimentId;
    OrderedMap<std::string, int> consumables;  // how many of each
    FIELDS(regimentId, consumables)
};

struct RecoverRegimentsPayload {
    std::vector<std::string> regimentIds;
    bool free = false;
    FIELDS(regimentIds, free)
};

}  // namespace Diza

namespace Diza::Network {

class ApplyConsumable final : public StateDiffMessage {
public:
    ApplyConsumable(const std::string& userId, const std::string& regimentId, const std::string& consumableId)
        : StateDiffMessage("ApplyConsumable", userId, {{"regimentId", regimentId}, {"consumableId", consumableId}}) {}
};

class ApplyConsumableForLevel final : public RecordMessage {
public:
    ApplyConsumableForLevel(const std::string& userId, const Ptr<ApplyConsumableForLevelPayload>& payload)
        : RecordMessage("ApplyConsumableForLevel", userId, payload) {}
};

class DestroyItems final : public StateDiffMessage {
public:
    DestroyItems(const std::string& userId, const std::vector<std::string>& itemIds)
        : StateDiffMessage("DestroyItems", userId, {{"itemIds", itemIds}}) {}
};

class DestroyRegimentUpgrade final : public StateDiffMessage {
public:
    DestroyRegimentUpgrade(const std::string& userId, const std::string& upgradeId, int amount)
        : StateDiffMessage("DestroyRegimentUpgrade", userId, {{"upgradeId", upgradeId}, {"amount", amount}}) {}
};

class EquipItem final : public StateDiffMessage, public ShownAhead {
public:
    EquipItem(const std::string& userId, const std::string& regimentId, const std::string& itemId)
        : StateDiffMessage("EquipItem", userId, {{"regimentId", regimentId}, {"itemId", itemId}}) {}
};

/// Not shown ahead: only the server knows whether this opens the next set.
class FinishRegimentUpgradeSet final : public StateDiffMessage {
public:
    FinishRegimentUpgradeSet(const std::string& userId, const std::string& regimentId, const std::string& setId)
        : StateDiffMessage("FinishRegimentUpgradeSet", userId, {{"regimentId", regimentId}, {"setId", setId}}) {}
};

class InstantFinishUpgradeItem final : public StateDiffMessage, public ShownAhead {
public:
    InstantFinishUpgradeItem(const std::string& userId, const std::string& upgradeId)
        : StateDiffMessage("InstantFinishUpgradeItem", userId, {{"upgradeId", upgradeId}}) {}
};

class MassDestroyRegimentUpgrade final : public StateDiffMessage {
public:
    MassDestroyRegimentUpgrade(const std::string& userId, const std::vector<std::string>& upgradeIds)
        : StateDiffMessage("MassDestroyRegimentUpgrade", userId, {{"upgradeIds", upgradeIds}}) {}
};

class PromoteRegiment final : public StateDiffMessage, public ShownAhead {
public:
    PromoteRegiment(const std::string& userId, const std::string& regimentId)
        : StateDiffMessage("PromoteRegiment", userId, {{"regimentId", regimentId}}) {}
};

class RecoverRegiments final : public RecordMessage, public ShownAhead {
public:
    RecoverRegiments(const std::string& userId, const Ptr<RecoverRegimentsPayload>& payload)
        : RecordMessage("RecoverRegiments", userId, payload) {}
};

class UpgradeItem final : public StateDiffMessage, public ShownAhead {
public:
    UpgradeItem(const std::string& userId, const std::string& itemId)
        : StateDiffMessage("UpgradeItem", userId, {{"itemId", itemId}}) {}
};

class UpgradeRegimentInSet final : public StateDiffMessage, public ShownAhead {
public:
    UpgradeRegimentInSet(const std::string& userId, const std::string& regimentId, const std::string& setIndexId,
                         const std::string& setId)
        : StateDiffMessage("UpgradeRegimentInSet", userId,
                           {{"regimentId", regimentId}, {"setIndexId", setIndexId}, {"setId", setId}}) {}
};

}  // namespace Diza::Network

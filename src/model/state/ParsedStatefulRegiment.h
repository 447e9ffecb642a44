#pragma once
#include "base/fields.h"
#include "model/config/ParsedRegimentTemplateStats.h"
#include "rules/definitions/ParsedRegimentEquipment.h"

namespace BattleLogic {
struct ParsedRegimentAbilities;
}  // namespace BattleLogic

namespace Diza {

class ConfigModel;
using BattleLogic::ParsedRegimentEquipment;
using BattleLogic::ParsedRegimentEquipmentState;

struct ParsedRegimentUpgradeSetItem {
    std::string id;
    std::string upgradeId;
    std::string state;

    FIELDS(id, upgradeId, state)
};

struct ParsedRegimentUpgradeSet {
    std::vector<Ptr<ParsedRegimentUpgradeSetItem>> upgrades;
    std::string state;

    FIELDS(upgrades, state)
};

/// A player's regiment as the server keeps it. Times are Unix seconds.
struct ParsedStatefulRegiment : BattleLogic::IParsedUserRegiment {
    std::string name;  // the regiment's id
    int level = 0;
    int xp = 0;
    int starLevel = 0;
    std::vector<std::string> items;
    std::string templateId;
    int availableAt = 0;  // when all soldiers are back
    int recoveryStartedAt = 0;
    int recoveryPerUnit = 0;  // seconds to heal one soldier
    int stackSize = -1;
    bool onExpedition = false;
    double score = 0;
    double afterItemUpgradeScore = 0;
    int64_t availableInRaidAt = 0;
    int64_t lastRaidHeal = 0;
    int dust = 0;
    OrderedMap<std::string, Ptr<ParsedRegimentUpgradeSet>> upgradeSetStates;
    Ptr<ParsedRegimentTemplateStats> stats;
    Ptr<ParsedRegimentEquipment> equipment;

    FIELDS(name, level, xp, starLevel, items, (templateId, "template"), availableAt, recoveryStartedAt, recoveryPerUnit,
           stackSize, onExpedition, score, afterItemUpgradeScore, availableInRaidAt, lastRaidHeal, dust,
           upgradeSetStates, stats, equipment)

    const std::string& Name() const override { return name; }
    Ptr<const ParsedRegimentEquipment> Equipment() const override { return equipment; }

    /// Returns the abilities of the regiment's star level, which are worked out at the first call.
    Ptr<const BattleLogic::ParsedRegimentAbilities> CacheAbilities(const ConfigModel& config) const;
    void ComputeCacheAbilities(const ConfigModel& config) const;

private:
    mutable Ptr<const BattleLogic::ParsedRegimentAbilities> _cacheAbilities;
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedStatefulRegiment>();

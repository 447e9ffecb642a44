/*
 * Partial records for the parts of a player's state that change piecemeal: a regiment, the
 * transient state, the inventory and the world. ParsedUserStateDiff holds them by pointer, the
 * regiments in a map keyed by string. An unset optional or a null pointer means that no value
 * came, which differs from a list that came empty. FIELDS lists the members of a record for
 * base::Kind, so a new member has to be added there too. The records inside are only forward
 * declared; code that looks into them needs their headers.
 */
#pragma once
#include "base/fields.h"

namespace BattleLogic {
struct ParsedRegimentEquipment;
}  // namespace BattleLogic

namespace Diza {

struct BossMetaData;
struct JsonParsedItemState;
struct PVSEMetaData;
struct ParsedConsumableInventory;
struct ParsedMissionTypeMetaData;
struct ParsedPVSEBattleMode;
struct ParsedPlayableShire;
struct ParsedRegimentTemplateStats;
struct ParsedRegimentUpgradeInventory;
struct ParsedRegimentUpgradeSet;
struct ParsedShopChestPreconditionValidity;
struct ParsedShopItemDetails;
struct ParsedStatefulRegiment;
struct ParsedStrongholdDetail;

/// What has changed in one regiment.
struct ParsedRegimentDiff {
    // Test whether the optional is set, not its number: 0 is a new value, unset means unchanged.
    std::optional<int> availableAt;
    std::optional<std::vector<std::string>> items;
    std::optional<int> level;
    std::optional<int> xp;
    std::optional<int> recoveryStartedAt;
    std::optional<int> recoveryPerUnit;
    std::optional<bool> onExpedition;
    // This and lastRaidHeal are 64 bits wide, unlike availableAt, so don't pass them through an
    // int.
    std::optional<int64_t> availableInRaidAt;
    std::optional<int64_t> lastRaidHeal;
    std::optional<OrderedMap<std::string, Ptr<ParsedRegimentUpgradeSet>>> upgradeSetStates;
    std::optional<int> starLevel;
    std::optional<std::vector<std::string>> abilities;  // never applied: they follow from the star level
    std::optional<int> stackSize;
    Ptr<ParsedRegimentTemplateStats> stats;
    std::optional<double> score;
    std::optional<double> afterItemUpgradeScore;
    Ptr<BattleLogic::ParsedRegimentEquipment> equipment;
    std::optional<int> dust;

    FIELDS(availableAt, items, level, xp, recoveryStartedAt, recoveryPerUnit, onExpedition, availableInRaidAt,
           lastRaidHeal, upgradeSetStates, starLevel, abilities, stackSize, stats, score, afterItemUpgradeScore,
           equipment, dust)
};

// The maps and the list of removed ids are plain members, so absent and empty look the same in
// them. Only pvseMetaData and bosses can show that they are missing.
struct ParsedTransientStateDiff {
    OrderedMap<std::string, Ptr<ParsedShopChestPreconditionValidity>> shopItemValidity;
    OrderedMap<std::string, Ptr<ParsedShopItemDetails>> shopItemDetails;
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> lockedRegiments;
    OrderedMap<std::string, Ptr<JsonParsedItemState>> lockedRegimentItems;
    std::vector<std::string> removedLockedRegiments;
    Ptr<PVSEMetaData> pvseMetaData;
    std::optional<OrderedMap<std::string, Ptr<BossMetaData>>> bosses;

    FIELDS(shopItemValidity, shopItemDetails, lockedRegiments, lockedRegimentItems, removedLockedRegiments,
           pvseMetaData, bosses)
};

/// The new amounts of cards and consumables, and the ids of those that are gone.
struct ParsedInventoryDiff {
    std::optional<std::vector<Ptr<ParsedRegimentUpgradeInventory>>> regimentUpgrades;
    std::optional<std::vector<Ptr<ParsedConsumableInventory>>> consumables;
    // Removals need their own list, because a card that is missing from regimentUpgrades has
    // merely not changed.
    std::optional<std::vector<std::string>> removedRegimentUpgrades;
    std::optional<std::vector<std::string>> removedConsumables;

    FIELDS(regimentUpgrades, consumables, removedRegimentUpgrades, removedConsumables)
};

struct ParsedWorldDiff {
    Ptr<ParsedPVSEBattleMode> pvseBattleMode;
    std::optional<std::vector<Ptr<ParsedPlayableShire>>> shires;
    std::optional<std::vector<std::string>> nextProvinces;
    std::optional<OrderedMap<std::string, Ptr<ParsedStrongholdDetail>>> strongholdDetails;
    std::optional<OrderedMap<std::string, Ptr<ParsedMissionTypeMetaData>>> missionTypeMetaData;

    FIELDS(pvseBattleMode, shires, nextProvinces, strongholdDetails, missionTypeMetaData)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedRegimentDiff>();
extern template const base::Kind& base::KindOf<Diza::ParsedInventoryDiff>();
extern template const base::Kind& base::KindOf<Diza::ParsedTransientStateDiff>();
extern template const base::Kind& base::KindOf<Diza::ParsedWorldDiff>();

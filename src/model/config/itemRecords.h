#pragma once
#include "base/fields.h"
#include "foundation/enumerations.h"
#include "rules/definitions/ItemConfiguration.h"

namespace Diza {

class Item;

/// One item of the configuration.
struct ParsedConfigItem {
    std::string itemGroup;  // must match the regiment's item type for the slot
    std::string id;
    std::string rarity;
    std::string itemSlot;
    int artPackageId = 1;
    std::string artCategoryId;
    OrderedMap<std::string, BattleLogic::ParsedItemStats> stats;  // by level, as a decimal text

    FIELDS(itemGroup, id, rarity, itemSlot, artPackageId, artCategoryId, stats)

    /// Returns the statistics in the order of their levels. A key that isn't a number is an error.
    const std::vector<BattleLogic::ParsedItemStats>& ListedStats() const;
    bool IsArmor() const { return itemSlot == "Armor"; }
    bool IsWeapon() const { return itemSlot == "Weapon"; }

private:
    mutable std::optional<std::vector<BattleLogic::ParsedItemStats>> _listedStats;
};

struct ParsedRegimentItemStats {
    int attackRating = 0;
    double criticalChance = 0;
    int criticalBonus = 0;
    int armor = 0;
    int resistance = 0;
    double lightningJumpChance = 0;
    int lightningBonusMin = 0;
    int lightningBonusMax = 0;

    FIELDS(attackRating, criticalChance, criticalBonus, armor, resistance, lightningJumpChance, lightningBonusMin,
           lightningBonusMax)
};

struct ParsedRegimentItem {
    std::vector<Ptr<ParsedRegimentItemStats>> statsByLevel;  // level 1 first; higher levels use the last one

    FIELDS(statsByLevel)
};

/// The item group that a regiment accepts in each slot, and its own equipment.
struct ParsedRegimentItems {
    std::optional<std::string> weaponType;
    std::optional<std::string> armorType;
    std::optional<std::string> bannerType;
    std::optional<std::string> relicType;
    Ptr<ParsedRegimentItem> weapon;
    Ptr<ParsedRegimentItem> armor;
    Ptr<ParsedRegimentItem> banner;

    FIELDS(weaponType, armorType, bannerType, relicType, weapon, armor, banner)

    /// Returns the item groups in lower case. A slot that takes no items has no entry.
    OrderedMap<ItemSlot, std::string> GetItemTypes() const;
};

struct ParsedRegimentItemsExtensions {
    static bool CanEquipItem(const ParsedRegimentItems& regimentItems, const Item& item);
};

}  // namespace Diza

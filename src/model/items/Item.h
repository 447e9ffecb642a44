#pragma once
#include "base/Ptr.h"
#include "foundation/enumerations.h"

namespace BattleLogic {
class IUnitStats;
}

namespace Diza {

struct ParsedConfigItem;

/// The definition of an item.
class Item {
public:
    using StatsByLevel = std::vector<Ptr<const BattleLogic::IUnitStats>>;

    void LoadFromConfig(const ParsedConfigItem& config);

    const std::string& Id() const { return _id; }
    int ArtPackageID() const { return _artPackageID; }
    const std::string& ArtCategoryID() const { return _artCategoryID; }
    const std::string& Rarity() const { return _rarity; }
    /// In lower case. Every regiment can wear items of the group "all".
    const std::string& ItemGroup() const { return _itemGroup; }
    ItemSlot Slot() const { return _slot; }
    void SetSlot(ItemSlot slot) { _slot = slot; }
    /// The first entry belongs to level 1.
    const StatsByLevel& Stats() const { return _stats; }
    void SetStats(StatsByLevel stats) { _stats = std::move(stats); }

private:
    std::string _id;
    int _artPackageID = 1;
    std::string _artCategoryID;
    std::string _rarity = "Common";
    std::string _itemGroup;
    ItemSlot _slot = ItemSlot::Weapon;
    StatsByLevel _stats;
};

/// Why a regiment can or can't wear an item.
struct ItemEquipmentValidationResult {
    bool IsCorrectItemGroup = false;
    bool HasCorrectLevelForRarity = false;

    bool IsValid() const { return IsCorrectItemGroup && HasCorrectLevelForRarity; }
};

}  // namespace Diza

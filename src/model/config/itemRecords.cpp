#include "model/config/itemRecords.h"

#include "base/numbers.h"
#include "base/text.h"
#include "model/items/Item.h"

namespace Diza {

const std::vector<BattleLogic::ParsedItemStats>& ParsedConfigItem::ListedStats() const {
    if (_listedStats) return *_listedStats;
    std::vector<std::pair<int, const BattleLogic::ParsedItemStats*>> levels;
    for (const auto& [key, levelStats] : stats) {
        const auto level = ParseInt(key);
        if (!level) throw GameError("The item " + id + " has statistics for \"" + key + "\", which is no level");
        levels.emplace_back(*level, &levelStats);
    }
    StableSort(levels, [](const auto& a, const auto& b) { return a.first < b.first; });
    _listedStats.emplace();
    for (const auto& [level, levelStats] : levels) _listedStats->push_back(*levelStats);
    return *_listedStats;
}

OrderedMap<ItemSlot, std::string> ParsedRegimentItems::GetItemTypes() const {
    OrderedMap<ItemSlot, std::string> types;
    if (weaponType) types.Add(ItemSlot::Weapon, ToLower(*weaponType));
    if (armorType) types.Add(ItemSlot::Armor, ToLower(*armorType));
    if (bannerType) types.Add(ItemSlot::Banner, ToLower(*bannerType));
    if (relicType) types.Add(ItemSlot::Relic, ToLower(*relicType));
    return types;
}

bool ParsedRegimentItemsExtensions::CanEquipItem(const ParsedRegimentItems& regimentItems, const Item& item) {
    const auto types = regimentItems.GetItemTypes();
    const std::string* type = types.Find(item.Slot());
    return type && *type == item.ItemGroup();
}

}  // namespace Diza

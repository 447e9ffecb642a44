/*
 * Copies an item's configuration record into its definition, normalising the names of group and
 * slot.
 */
#include "model/items/Item.h"

#include "base/text.h"
#include "foundation/StringUtils.h"
#include "model/config/itemRecords.h"

namespace Diza {

void Item::LoadFromConfig(const ParsedConfigItem& config) {
    _id = config.id;
    _artPackageID = config.artPackageId;
    _artCategoryID = config.artCategoryId;
    _rarity = config.rarity;
    _itemGroup = ToLower(config.itemGroup);
    _slot = StringUtils::StringToSlotType(config.itemSlot);
    // Cleared first, so that loading again replaces the levels instead of appending to them.
    _stats.clear();
    for (const auto& level : config.ListedStats()) _stats.push_back(level.ToUnitStats());
}

}  // namespace Diza

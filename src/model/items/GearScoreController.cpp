/*
 * Turns an item's rarity and level into a gear score through scalar tables. Init must run first,
 * since it fills the map from rarity to table id; running it again replaces the old entries.
 */
#include "model/items/GearScoreController.h"
#include "base/numbers.h"
#include "foundation/logging/DebugLog.h"
#include "model/items/ItemUpgradeConversionRates.h"
#include "model/registries/ScalarTablesController.h"

namespace Diza {

void GearScoreController::Init(const ItemUpgradeConversionRates& conversionRates) {
    _scalarIdByRarity.Clear();
    for (const auto& [rarity, value] : conversionRates.ItemUpgradeRarityMap)
        _scalarIdByRarity.Set(rarity, value.GearScoreScalar);
}

int GearScoreController::GetItemsGearScore(const std::string& rarity, int level) const {
    const std::string* scalarId = _scalarIdByRarity.Find(rarity);
    if (!scalarId) {
        DebugLog::Error("GearScoreController - Scalar table for rarity {0} not configured", rarity);
        return 0;
    }
    // Levels start at 1 but table positions at 0: level 5 reads position 4, and level 0 reads
    // position 0 like level 1.
    return RoundToInt(_scalarTables.GetScalarValue(*scalarId, std::max(1, level) - 1));
}

}  // namespace Diza

#pragma once
#include "base/OrderedMap.h"
#include "foundation/enumerations.h"

namespace Diza {

struct ParsedItemUpgradeConversionRates;

/// Cost, time and gear score of the items of one rarity.
struct ItemUpgradeValue {
    std::string CostScalar;  // ids of scalar tables
    std::string DurationScalar;
    std::string GearScoreScalar;
    OrderedMap<ItemSlot, int> CostBaseValue;
    OrderedMap<ItemSlot, int> DurationBaseValue;
};

/// The forge's share of the configuration.
struct ItemUpgradeConversionRates {
    ItemUpgradeConversionRates() = default;
    explicit ItemUpgradeConversionRates(const ParsedItemUpgradeConversionRates& parsed);

    float CraftingFactor = -1;  // the share of the spent resource that selling gives back
    OrderedMap<std::string, ItemUpgradeValue> ItemUpgradeRarityMap;
    std::string EvolutionDustCostScalarId;
    std::string EvolutionDurationScalarId;
    std::string SupplyType;  // what fusing is paid in
};

}  // namespace Diza

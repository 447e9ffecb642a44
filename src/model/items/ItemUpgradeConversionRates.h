#pragma once
#include "base/OrderedMap.h"
#include "foundation/enumerations.h"

namespace Diza {

struct ParsedItemUpgradeConversionRates;

/// The cost, the duration and the gear score for items of one rarity.
struct ItemUpgradeValue {
    std::string CostScalar;  // ids of scalar tables
    std::string DurationScalar;
    std::string GearScoreScalar;
    OrderedMap<ItemSlot, int> CostBaseValue;
    OrderedMap<ItemSlot, int> DurationBaseValue;
};

/// The part of the configuration that concerns the forge.
struct ItemUpgradeConversionRates {
    ItemUpgradeConversionRates() = default;
    explicit ItemUpgradeConversionRates(const ParsedItemUpgradeConversionRates& parsed);

    float CraftingFactor = -1;  // share of the spent resources that selling returns
    OrderedMap<std::string, ItemUpgradeValue> ItemUpgradeRarityMap;
    std::string EvolutionDustCostScalarId;
    std::string EvolutionDurationScalarId;
    std::string SupplyType;  // the resource that pays for fusions
};

}  // namespace Diza

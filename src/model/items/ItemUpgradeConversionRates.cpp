/*
 * Turns the parsed forge configuration into typed values, with slot names replaced by slots.
 */
#include "model/items/ItemUpgradeConversionRates.h"
#include "foundation/StringUtils.h"
#include "model/config/ParsedConversionRates.h"

namespace Diza {
namespace {

// Names that stand for no slot are dropped. If two names give the same slot, the first value
// stays.
OrderedMap<ItemSlot, int> BySlot(const OrderedMap<std::string, int>& byName) {
    OrderedMap<ItemSlot, int> values;
    for (const auto& [name, value] : byName)
        if (const ItemSlot slot = StringUtils::StringToSlotType(name); slot != ItemSlot::None)
            values.TryAdd(slot, value);
    return values;
}

}  // namespace

ItemUpgradeConversionRates::ItemUpgradeConversionRates(const ParsedItemUpgradeConversionRates& parsed)
    : CraftingFactor(static_cast<float>(parsed.craftingFactor)),
      EvolutionDustCostScalarId(parsed.evolutionDustCostScalarId),
      EvolutionDurationScalarId(parsed.evolutionDurationScalarId),
      SupplyType(parsed.resourceType) {
    // A rarity without a value gets no entry at all, so lookups in the map have to expect a
    // missing rarity.
    for (const auto& [rarity, value] : parsed.itemValue)
        if (value)
            ItemUpgradeRarityMap.Set(rarity, {value->costScalar, value->durationScalar, value->gearScoreScalar,
                                              BySlot(value->costBaseValue), BySlot(value->durationBaseValue)});
}

}  // namespace Diza

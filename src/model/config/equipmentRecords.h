#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedCostCurve;

/// The range of equipment levels that have one rarity, both ends included.
struct ParsedRegimentItemRarity {
    int minLevel = 0;
    int maxLevel = 0;

    FIELDS(minLevel, maxLevel)
};

struct ParsedRegimentItemRaritiesConfig {
    OrderedMap<std::string, Ptr<ParsedRegimentItemRarity>> rarities;  // by the name of the rarity
    std::vector<Ptr<ParsedCostCurve>> costCurves;
    int combineTakes = 3;   // materials that become one of the next rarity
    int separateGives = 2;  // materials of the previous rarity that one becomes

    FIELDS(rarities, costCurves, combineTakes, separateGives)
};

/// The price of improving equipment by one level.
struct ParsedRegimentItemLevelCost {
    int materialCost = 0;
    int resourceCostPerMaterial = 0;

    FIELDS(materialCost, resourceCostPerMaterial)
};

}  // namespace Diza

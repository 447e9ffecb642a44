#pragma once
#include "base/OrderedMap.h"
#include "foundation/enumerations.h"

namespace Diza {

struct ParsedRegimentXPConversionRate;

/// How deeds in battle turn into experience.
struct RegimentsXPConversionRate {
    float BaseXpModifier = 0;
    float DamageXpModifier = 0;
    float KillXpModifier = 0;
    std::string XpGainCostCurveId;
    std::string XpGainByArmyScoreCostCurveId;
    OrderedMap<UnitType, float> ClassXpModifiers;

    /// Of two modifiers for the same class the first is kept.
    void LoadFromConfig(const ParsedRegimentXPConversionRate& record);
};

}  // namespace Diza

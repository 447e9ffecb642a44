#include "model/regiments/RegimentsXPConversionRate.h"

#include "foundation/StringUtils.h"
#include "model/config/ParsedConversionRates.h"

namespace Diza {

void RegimentsXPConversionRate::LoadFromConfig(const ParsedRegimentXPConversionRate& record) {
    BaseXpModifier = static_cast<float>(record.baseXpModifier);
    DamageXpModifier = static_cast<float>(record.damageXpModifier);
    KillXpModifier = static_cast<float>(record.killXpModifier);
    XpGainCostCurveId = record.xpGainCostCurveId;
    XpGainByArmyScoreCostCurveId = record.xpGainByArmyScoreCostCurveId;
    ClassXpModifiers.Clear();
    for (const auto& [unitClass, modifier] : record.classXpModifiers)
        ClassXpModifiers.TryAdd(StringUtils::StringToUnitType(unitClass), static_cast<float>(modifier));
}

}  // namespace Diza

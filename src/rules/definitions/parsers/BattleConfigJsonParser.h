#pragma once
#include "base/fields.h"
#include "rules/definitions/IBattleDefinition.h"

namespace BattleLogic {

class ParsedAbilitiesConfig;

/// The battle configuration in the format of the server.
struct ParsedBattleConfig final : IBattleParameterConfig {
    double DecimateFactor = 0;  // part of the format, but unused
    Ptr<ParsedAbilitiesConfig> AbilitiesConfig;

    FIELDS((TileHighGroundBonus, "attackModifierUnitStandingHigher"),
           (TileLowGroundBonus, "attackModifierUnitStandingLower"), (ForestDamageReduction, "forestDamageReduction"),
           (VillageHealBonus, "villageHealBonus"), (SwampDamageFactor, "swampDamageFactor"),
           (EffectivenessAttackFactor, "effectivenessAttackFactor"),
           (EffectivenessDefenseFactor, "effectivenessDefenseFactor"), (EffectivenessMax, "effectivenessMax"),
           (EffectivenessMin, "effectivenessMin"), (CriticalDamageMinimumPercentage, "criticalDamageMinimumPercentage"),
           (CriticalDamageMaximumPercentage, "criticalDamageMaximumPercentage"),
           (HasFeatureNewCritCalculationEvo1, "hasFeatureNewCritCalculationEvo1"), (DecimateFactor, "decimationFactor"),
           (MinUnitsToBringByPlayer, "minUnitsToBringByPlayer"), (MaxUnitsToBringByPlayer, "maxUnitsToBringByPlayer"),
           (MaxUnitsToBringByPlayerExtended, "maxUnitsToBringByPlayerExtended"),
           (ExtendedSpawnsBattleTypes, "extendedSpawnsBattleTypes"), AbilitiesConfig)
};

/// Reads the parameters of a battle from JSON. Missing values are 0 or null. Invalid JSON and values of a wrong type
/// are errors that name their place.
struct BattleConfigJsonParser final : IBattleConfig {
    explicit BattleConfigJsonParser(std::string_view gameConfigJson);
};

}  // namespace BattleLogic

// Instantiated only in the .cpp, so that code which reads this record doesn't need the headers of all abilities.
extern template const base::Kind& base::KindOf<BattleLogic::ParsedBattleConfig>();

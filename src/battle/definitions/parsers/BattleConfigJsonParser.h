#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "battle/definitions/parsers/ParsedAbilityDefinitions.h"

namespace BattleLogic {

/// The battle configuration as the server writes it.
struct ParsedBattleConfig final : IBattleParameterConfig {
    double DecimateFactor = 0;  // nothing asks for it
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

/// The parameters of a battle from the text of its configuration. What the text leaves out is 0 or none; a text that
/// isn't one, or a value that doesn't fit, is an error that names its place.
struct BattleConfigJsonParser final : IBattleConfig {
    explicit BattleConfigJsonParser(std::string_view gameConfigJson);
};

}  // namespace BattleLogic

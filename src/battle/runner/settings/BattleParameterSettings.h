#pragma once
#include "foundation/settings/SettingsBase.h"
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/damage/DamageSystem.h"

namespace Diza {

/// Authored battle parameters, which can replace those of the server.
class BattleParameterSettings final : public SettingsBase, private BattleLogic::IBattleParameterConfig {
public:
    BattleParameterSettings();

    /// Includes the newer critical bonus if the player currently has that feature.
    BattleLogic::IBattleParameterConfig Parameters() const;

    FIELDS((ForestDamageReduction, "_forestDamageReduction"), (VillageHealBonus, "_villageHealBonus"),
           (TileHighGroundBonus, "_tileHighGroundBonus"), (TileLowGroundBonus, "_tileLowGroundBonus"),
           (SwampDamageFactor, "_swampDamageFactor"), (EffectivenessAttackFactor, "_effectivenessAttackFactor"),
           (EffectivenessDefenseFactor, "_effectivenessDefenseFactor"), (EffectivenessMin, "_effectivenessMin"),
           (EffectivenessMax, "_effectivenessMax"),
           (CriticalDamageMinimumPercentage, "_criticalDamageMinimumPercentage"),
           (CriticalDamageMaximumPercentage, "_criticalDamageMaximumPercentage"),
           (MinUnitsToBringByPlayer, "_minUnitsToBringByPlayer"), (MaxUnitsToBringByPlayer, "_maxUnitsToBringByPlayer"),
           (MaxUnitsToBringByPlayerExtended, "_maxUnitsToBringByPlayerExtended"),
           (ExtendedSpawnsBattleTypes, "_extendedSpawnsBattleTypes"))
};

class IDamageEffectivenessViewSettings {
public:
    virtual ~IDamageEffectivenessViewSettings() = default;
    virtual OrderedMap<BattleLogic::DamageEffectiveness, std::string> IconMapping() const = 0;
};

/// The limits of the attack ratings, as ratios of attack to defence, and the icons of the ratings.
class BattleDamageEffectivenessSettings final : public SettingsBase,
                                                public BattleLogic::IDamageEffectivenessSettings,
                                                public IDamageEffectivenessViewSettings {
public:
    struct DamageEffectivenessToIcon {
        BattleLogic::DamageEffectiveness Effectiveness{};
        std::string Icon;
        FIELDS(Effectiveness, Icon)
    };

    float MinNeutralEffectiveness() const override { return _minNeutralEffectiveness; }
    float MaxNeutralEffectiveness() const override { return _maxNeutralEffectiveness; }
    /// Throws if a rating is listed twice.
    OrderedMap<BattleLogic::DamageEffectiveness, std::string> IconMapping() const override;

    FIELDS(_minNeutralEffectiveness, _maxNeutralEffectiveness, _iconMapping)

private:
    float _minNeutralEffectiveness = 0.7f;
    float _maxNeutralEffectiveness = 1.3f;
    std::vector<DamageEffectivenessToIcon> _iconMapping;
};

}  // namespace Diza

#pragma once
#include "battle/runner/settings/abilitySOConfigs.h"

namespace Diza {

/// Which regiment supports an army in the urn event's battles, and how strong it is.
class ZerudEventAbilityConfig final : public BaseAbilitySOConfig {
public:
    struct RegimentOverrideConfig {
        std::string RegimentId;
        std::string WeaponCategoryId;  // empty: the usual one
        int WeaponId = 0;
        float BaseArmyScore = 0;  // of one soldier

        FIELDS(RegimentId, WeaponCategoryId, WeaponId, BaseArmyScore)
    };

    BattleLogic::AbilityTypes Type() const override { return BattleLogic::AbilityTypes::None; }
    /// An IAttackAndSpawnDefinition, which the support unit itself doesn't read.
    Ptr<const BattleLogic::IAbilityDefinition> Definition() const override;

    /// The regiment for an army of this star level. An error with fewer than three usable definitions.
    BattleLogic::IAttackAndSpawnStarDefinition DefinitionFor(int starLevel) const;
    /// The least for a regiment without a base score.
    int StackSizeOf(std::string_view regimentId, float averageArmyScore) const;
    /// Null for a regiment without one.
    const RegimentOverrideConfig* OverrideOf(std::string_view regimentId) const;

    int MinimumStackSize = 1;
    int MaximumStackSize = 1;
    std::vector<AbilityUnitSpawnConfig> SpawnDefinitions;  // by star level, from 0
    std::vector<RegimentOverrideConfig> RegimentOverrideConfigs;

    FIELDS_OF(BaseAbilitySOConfig, _range, _damagePercentage, (MinimumStackSize, "_minimumStackSize"),
              (MaximumStackSize, "_maximumStackSize"), (SpawnDefinitions, "_spawnDefinitions"),
              (RegimentOverrideConfigs, "_regimentOverrideConfigs"))

private:
    int _range = 1;
    double _damagePercentage = 0;
    mutable Ptr<BattleLogic::IAttackAndSpawnDefinition> _definition;
};

}  // namespace Diza

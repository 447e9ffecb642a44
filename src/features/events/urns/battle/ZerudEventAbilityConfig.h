#pragma once
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"

namespace Diza {

/// Defines which regiment supports an army in the battles of the urn event, and its strength.
class ZerudEventAbilityConfig final : public BattleLogic::BaseAbilitySOConfig {
public:
    struct RegimentOverrideConfig {
        std::string RegimentId;
        std::string WeaponCategoryId;  // empty for the default category
        int WeaponId = 0;
        float BaseArmyScore = 0;  // for one soldier

        FIELDS(RegimentId, WeaponCategoryId, WeaponId, BaseArmyScore)
    };

    BattleLogic::AbilityTypes Type() const override { return BattleLogic::AbilityTypes::None; }
    /// Returns an IAttackAndSpawnDefinition. The support unit itself doesn't use it.
    Ptr<const BattleLogic::IAbilityDefinition> Definition() const override;

    /// Returns the regiment for an army of this star level. Throws when fewer than three definitions are usable.
    BattleLogic::IAttackAndSpawnStarDefinition DefinitionFor(int starLevel) const;
    /// Returns the minimum for a regiment without a base score.
    int StackSizeOf(std::string_view regimentId, float averageArmyScore) const;
    /// Returns null for a regiment without an override.
    const RegimentOverrideConfig* OverrideOf(std::string_view regimentId) const;

    int MinimumStackSize = 1;
    int MaximumStackSize = 1;
    std::vector<BattleLogic::AbilityUnitSpawnConfig> SpawnDefinitions;  // by star level, from 0
    std::vector<RegimentOverrideConfig> RegimentOverrideConfigs;

    FIELDS_OF(BattleLogic::BaseAbilitySOConfig, _range, _damagePercentage, (MinimumStackSize, "_minimumStackSize"),
              (MaximumStackSize, "_maximumStackSize"), (SpawnDefinitions, "_spawnDefinitions"),
              (RegimentOverrideConfigs, "_regimentOverrideConfigs"))

private:
    int _range = 1;
    double _damagePercentage = 0;
    mutable Ptr<BattleLogic::IAttackAndSpawnDefinition> _definition;
};

}  // namespace Diza

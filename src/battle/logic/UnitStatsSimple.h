/*
 * Carries a unit's statistics as plain data behind the IUnitStats interface. A caller fills a
 * Values, the constructor moves it in, and the getters hand the fields back unchanged, with no
 * checks or calculation. A unit given no abilities gets an empty set of definitions instead of a
 * null pointer.
 */
#pragma once
#include "battle/definitions/AbilityDefinitions.h"
#include "battle/definitions/IUnitDefinition.h"

namespace BattleLogic {

class EmptyAbilityDefinitions final : public IAbilitiesDefinition {
public:
    bool Contains(AbilityTypes) const override { return false; }
    // Empty for every type, in step with Contains, so test the result before using it.
    Ptr<const IAbilityDefinition> GetAbility(AbilityTypes) const override { return {}; }
};

/// Statistics of a unit that an ability summons.
class UnitStatsSimple final : public IUnitStats {
public:
    struct Values {
        int32_t Movement = 0;
        int32_t Range = 0;
        int32_t StackSize = 0;
        int32_t Attack = 0;
        int32_t HP = 0;
        // Both ends of a range need setting: DamageMin = 5 alone leaves DamageMax at 0.
        int32_t DamageMin = 0;
        int32_t DamageMax = 0;
        int32_t Defense = 0;
        int32_t Resist = 0;
        double DecimateBonus = 0;
        int32_t CriticalHitBonusDamage = 0;
        double CriticalHitChance = 0;
        int32_t LightningHitBonusDamageMin = 0;
        int32_t LightningHitBonusDamageMax = 0;
        double LightningJumpChance = 0;
        std::vector<std::string> Tags;
        // Made anew for each Values that doesn't set it; a null set explicitly is kept and handed
        // out.
        Ptr<const IAbilitiesDefinition> Abilities = Make<EmptyAbilityDefinitions>();
        // Qualified because the member hides the enum of the same name within this struct.
        BattleLogic::MovementType MovementType = BattleLogic::MovementType::Walking;
    };

    explicit UnitStatsSimple(Values values) : _values(std::move(values)) {}

    int32_t Movement() const override { return _values.Movement; }
    int32_t Range() const override { return _values.Range; }
    int32_t StackSize() const override { return _values.StackSize; }
    int32_t Attack() const override { return _values.Attack; }
    int32_t HP() const override { return _values.HP; }
    int32_t DamageMin() const override { return _values.DamageMin; }
    int32_t DamageMax() const override { return _values.DamageMax; }
    int32_t Defense() const override { return _values.Defense; }
    int32_t Resist() const override { return _values.Resist; }
    double DecimateBonus() const override { return _values.DecimateBonus; }
    int32_t CriticalHitBonusDamage() const override { return _values.CriticalHitBonusDamage; }
    double CriticalHitChance() const override { return _values.CriticalHitChance; }
    int32_t LightningHitBonusDamageMin() const override { return _values.LightningHitBonusDamageMin; }
    int32_t LightningHitBonusDamageMax() const override { return _values.LightningHitBonusDamageMax; }
    double LightningJumpChance() const override { return _values.LightningJumpChance; }
    // Refers into this object, so it must not outlive it.
    const std::vector<std::string>& Tags() const override { return _values.Tags; }
    Ptr<const IAbilitiesDefinition> Abilities() const override { return _values.Abilities; }
    BattleLogic::MovementType MovementType() const override { return _values.MovementType; }

private:
    // Nothing changes it after construction, which keeps the statistics fixed.
    Values _values;
};

}  // namespace BattleLogic

/*
 * Wraps the stats of an attacker for one attack and overrides its lightning values. Two flags
 * decide how much of the rest remains: the first drops bonuses, the second drops the attacker's
 * own damage. The first strike and the plain blow leave both off, a jump sets both.
 */
#pragma once
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Sets the lightning damage of one attack. A jump deals nothing but lightning damage.
class LightningModifier final : public StatsDecorator {
public:
    // The target is held by reference and must outlive the modifier. It should be the unit being
    // attacked, since its resistance is used in Attack.
    LightningModifier(Ptr<const IStats> internalStats, int32_t damageMin, int32_t damageMax, double jumpChance,
                      BaseUnit& target, bool ignoreBonuses, bool ignoreAttackerDamage)
        : StatsDecorator(std::move(internalStats)),
          OverrideDamageMin(damageMin),
          OverrideDamageMax(damageMax),
          OverrideJumpChance(jumpChance),
          ignoreBonuses(ignoreBonuses),
          ignoreAttackerDamage(ignoreAttackerDamage),
          target(target) {}

    // Equal bounds fix the damage: a jump that carries 25 has 25 as both minimum and maximum.
    int32_t LightningHitBonusDamageMin() const override { return OverrideDamageMin; }
    int32_t LightningHitBonusDamageMax() const override { return OverrideDamageMax; }
    double LightningJumpChance() const override { return OverrideJumpChance; }
    bool IgnoreHeightBonus() const override { return ignoreBonuses; }
    DamagePartTypes IgnoreBonuses() const override {
        // The fixed set replaces that of the wrapped stats and is not merged with it.
        return ignoreBonuses ? bonusesToIgnore : internalStats->IgnoreBonuses();
    }
    // With minimum and maximum both 0, only the lightning bonus is left as damage of the jump.
    int32_t DamageMin() const override { return ignoreAttackerDamage ? 0 : internalStats->DamageMin(); }
    int32_t DamageMax() const override { return ignoreAttackerDamage ? 0 : internalStats->DamageMax(); }
    /// Without the attacker's own damage, attack equals the target's resistance, so that the two cancel out.
    double Attack() const override {
        // The resistance is read when it is asked for, so a change to the target's stats before
        // that is taken into account.
        return ignoreAttackerDamage ? target.DamageSystem().UnitStats()->Resist() : internalStats->Attack();
    }

private:
    // Bonuses from terrain, class and movement belong to the blow itself, so a jump must not gain
    // or lose by them.
    static constexpr DamagePartTypes bonusesToIgnore{
        DamagePartType::Forest,          DamagePartType::Class, DamagePartType::Evasion,    DamagePartType::Downhill,
        DamagePartType::ProtectedFlanks, DamagePartType::Rush,  DamagePartType::SwampDamage};

    const int32_t OverrideDamageMin;
    const int32_t OverrideDamageMax;
    const double OverrideJumpChance;
    const bool ignoreBonuses;
    const bool ignoreAttackerDamage;
    BaseUnit& target;
};

}  // namespace BattleLogic

/*
 * Carries out the statistics changes that need more than a one-line getter. A NamedBuff works on
 * its own copy and hands that on, while the decorators compute a value whenever it is asked for
 * and leave the wrapped object untouched. Changes can therefore be stacked without disturbing
 * their source.
 */
#include "rules/logic/units/StatsModifiers.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

Ptr<const IStats> NamedBuff::Affect(const Ptr<const IStats>& stats) const {
    // The given statistics may be shared and are const, so Change gets a fresh copy, which starts
    // with empty IgnoreBonuses.
    auto changed = Make<Stats>(*stats);
    Change(*changed);
    return changed;
}

bool MovementImmuneBuff::IsImmuneTo(const IStatsModifier& modifier) const {
    // Classes derived from MovementOverrideDebuff match too.
    return dynamic_cast<const MovementOverrideDebuff*>(&modifier) != nullptr;
}

void MovementImmuneBuff::OnTrigger() {
    if (_onTrigger) _onTrigger();
}

Ptr<const IStats> MockStatModifier::Affect(const Ptr<const IStats>& stats) const {
    auto raised = Make<Stats>();
    raised->SetHP(stats->HP() + 1);
    raised->SetDamageMin(stats->DamageMin() + 1);
    raised->SetDamageMax(stats->DamageMax() + 1);
    raised->SetDefense(stats->Defense() + 1);
    raised->SetResist(stats->Resist() + 1);
    raised->SetMovement(stats->Movement() + 1);
    raised->SetRange(stats->Range() + 1);
    raised->SetStackSize(stats->StackSize() + 1);
    raised->SetCriticalHitBonusDamage(stats->CriticalHitBonusDamage() + 1);
    raised->SetAttack(stats->Attack() + 1);
    raised->SetCriticalHitChance(stats->CriticalHitChance() + 1);
    raised->SetIgnoreHeightBonus(true);
    return raised;
}

Ptr<const IStats> NoCriticalModifier::ModifierFunc(const Ptr<const IStats>& stats) {
    return Make<NoCriticalModifier>(stats);
}

// Each value is truncated on its own: a factor of 0.5 turns 25 into 12.
int32_t MultiplyBaseDamagesModifier::DamageMin() const { return Truncate(factor * internalStats->DamageMin()); }
int32_t MultiplyBaseDamagesModifier::DamageMax() const { return Truncate(factor * internalStats->DamageMax()); }
int32_t MultiplyBaseDamagesModifier::LightningHitBonusDamageMin() const {
    return Truncate(factor * internalStats->LightningHitBonusDamageMin());
}
int32_t MultiplyBaseDamagesModifier::LightningHitBonusDamageMax() const {
    return Truncate(factor * internalStats->LightningHitBonusDamageMax());
}
int32_t MultiplyBaseDamagesModifier::CriticalHitBonusDamage() const {
    return Truncate(factor * internalStats->CriticalHitBonusDamage());
}

double SpecificDamageModifier::Attack() const {
    // Read from the target at each call, so a later change of its defence counts.
    return ignoreAttackRating ? target.DamageSystem().UnitStats()->Defense() : internalStats->Attack();
}

}  // namespace BattleLogic

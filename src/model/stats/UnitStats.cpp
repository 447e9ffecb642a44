/*
 * Builds a regiment's statistics from configuration, adds changes to them, and converts them for
 * battles. The ApplyStatChange overloads all end in Add, which sums the values and then tells the
 * listener. ToNewStats creates a separate object, so later changes here don't reach a battle that
 * already has its statistics.
 */
#include "model/stats/UnitStats.h"

#include "model/config/ParsedRegimentTemplateStats.h"
#include "model/config/itemRecords.h"
#include "model/stats/ModifiedUnitStats.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/UnitStats.h"

namespace Diza {

// The names in braces must keep the order of REGIMENT_STATS, since C++ rejects designated
// initializers out of order. The casts are there because braces also refuse a narrowing conversion
// to float.
UnitStats::UnitStats(const ParsedRegimentTemplateStats& stats)
    : _values{.Hitpoints = stats.hp,
              .AttackRating = stats.attackRating,
              .Armor = stats.armor,
              .Resistance = stats.resistance,
              .MovementRange = stats.move,
              .AttackRange = stats.range,
              .MinAttackPower = stats.minA,
              .MaxAttackPower = stats.maxA,
              .AbilitySlots = stats.abilitySlots,
              .CriticalChance = static_cast<float>(stats.criticalChance),
              .CriticalMultiplier = stats.criticalMultiplier,
              .CriticalBonus = stats.criticalBonus,
              .Decimate = static_cast<float>(stats.decimate),
              .LightningJumpChance = static_cast<float>(stats.lighthningJumpChance),
              .LightningBonusMin = stats.lightningBonusMin,
              .LightningBonusMax = stats.lightningBonusMax,
              .FullStackSize = stats.stackSize},
      _movementType(stats.movementType) {}

// An item has no values for hitpoints, movement, range, attack power, critical multiplier,
// decimate or stack size. These stay 0, so adding an item leaves them unchanged. The movement type
// stays at its default, Walking.
UnitStats::UnitStats(const ParsedRegimentItemStats& stats)
    : _values{.AttackRating = stats.attackRating,
              .Armor = stats.armor,
              .Resistance = stats.resistance,
              .CriticalChance = static_cast<float>(stats.criticalChance),
              .CriticalBonus = stats.criticalBonus,
              .LightningJumpChance = static_cast<float>(stats.lightningJumpChance),
              .LightningBonusMin = stats.lightningBonusMin,
              .LightningBonusMax = stats.lightningBonusMax} {}

// A template because UnitStats and ModifiedUnitStats share getter names but no base class. As its
// body is in this file, only code here can use it. A new statistic must be added by hand, as the
// sum doesn't use REGIMENT_STATS.
template <class Change>
void UnitStats::Add(const Change& change) {
    _values.Hitpoints += change.Hitpoints();
    _values.AttackRating += change.AttackRating();
    _values.Armor += change.Armor();
    _values.Resistance += change.Resistance();
    _values.MovementRange += change.MovementRange();
    _values.AttackRange += change.AttackRange();
    _values.MinAttackPower += change.MinAttackPower();
    _values.MaxAttackPower += change.MaxAttackPower();
    _values.CriticalMultiplier += change.CriticalMultiplier();
    _values.CriticalBonus += change.CriticalBonus();
    _values.CriticalChance += change.CriticalChance();
    _values.Decimate += change.Decimate();
    _values.FullStackSize += change.FullStackSize();
    // Runs last so that the listener sees all sums complete. The test is needed because calling an
    // empty std::function throws.
    if (OnStatsChanged) OnStatsChanged();
}

void UnitStats::ApplyStatChange(const UnitStats& change) { Add(change); }
// Converts first to reuse the same sum; the template's movement type is ignored.
void UnitStats::ApplyStatChange(const ParsedRegimentTemplateStats& change) { Add(UnitStats(change)); }
// Reads the modified getters, so the amounts added are already rounded, and the stack size
// truncated.
void UnitStats::ApplyStatChange(const ModifiedUnitStats& change) { Add(change); }

// Some names differ on the battle side: the attack rating becomes the attack, armor the defense,
// and the critical bonus the bonus damage of a critical hit. The critical multiplier and the
// ability slots aren't passed on.
Ptr<BattleLogic::UnitStats> UnitStats::ToNewStats() const {
    const auto stats = Make<BattleLogic::UnitStats>();
    stats->SetMovement(MovementRange());
    stats->SetRange(AttackRange());
    stats->SetStackSize(FullStackSize());
    stats->SetAttack(AttackRating());
    stats->SetHP(Hitpoints());
    stats->SetDamageMin(MinAttackPower());
    stats->SetDamageMax(MaxAttackPower());
    stats->SetDefense(Armor());
    stats->SetResist(Resistance());
    stats->SetCriticalHitBonusDamage(CriticalBonus());
    stats->SetCriticalHitChance(CriticalChance());
    stats->SetDecimateBonus(Decimate());
    stats->SetLightningHitBonusDamageMin(LightningBonusMin());
    stats->SetLightningHitBonusDamageMax(LightningBonusMax());
    stats->SetLightningJumpChance(LightningJumpChance());
    // Gives the new object an empty set of abilities of its own.
    stats->SetAbilities(Make<BattleLogic::AbilitiesDefinition>());
    stats->SetMovementType(_movementType);
    return stats;
}

}  // namespace Diza

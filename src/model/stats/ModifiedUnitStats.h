/*
 * Computes a regiment's statistics from its own copy of the base values and a table of bonuses and
 * factors. A getter such as Hitpoints goes through Rounded to Modified, which gets the base from
 * GetBaseValue and passes it through the table entry with the same key. Nothing is cached, so an
 * edit made through StatModifiers shows in the next call.
 */
#pragma once
#include "base/OrderedMap.h"
#include "model/stats/UnitStats.h"

namespace Diza {

// Count must stay last, because the constructor loops up to it. A new statistic goes before it, in
// the same place in ENUM_NAMES, and needs a case in GetBaseValue, or its base is 0.
enum class AffectedStats {
    HP,
    MovementPoints,
    Armor,
    // Has no base value of its own; it acts on the number given to DamageMultiplier. DamageMin and
    // DamageMax are separate entries.
    Damage,
    DamageMin,
    DamageMax,
    Range,
    CriticalMultiplier,
    Resistance,
    AttackRating,
    None,
    StackSize,
    MaxStackSize,
    CriticalBonus,
    CriticalChance,
    Decimate,
    Count
};
ENUM_NAMES(AffectedStats, HP, MovementPoints, Armor, Damage, DamageMin, DamageMax, Range, CriticalMultiplier,
           Resistance, AttackRating, None, StackSize, MaxStackSize, CriticalBonus, CriticalChance, Decimate, Count)

/// A copy of some statistics with a bonus and a factor for each. Integer results are rounded half to even, except the
/// stack size, which is truncated.
class ModifiedUnitStats {
public:
    struct ModifiedStat {
        float bonus = 0;
        float modifier = 1;

        // The factor also scales the bonus: a base of 20 with a bonus of 5 and a factor of 2 gives
        // 50, not 45. The starting values leave the base unchanged.
        float GetValue(float base) const { return (bonus + base) * modifier; }
    };

    explicit ModifiedUnitStats(const UnitStats& baseStats);

    // For changing entries in place. Don't remove any, since the getters look them up with At.
    OrderedMap<AffectedStats, ModifiedStat>& StatModifiers() { return _statModifiers; }
    const OrderedMap<AffectedStats, ModifiedStat>& StatModifiers() const { return _statModifiers; }

    int Hitpoints() const { return Rounded(AffectedStats::HP); }
    int MovementRange() const { return Rounded(AffectedStats::MovementPoints); }
    int Armor() const { return Rounded(AffectedStats::Armor); }
    int MinAttackPower() const { return Rounded(AffectedStats::DamageMin); }
    int MaxAttackPower() const { return Rounded(AffectedStats::DamageMax); }
    int AttackRange() const { return Rounded(AffectedStats::Range); }
    int CriticalMultiplier() const { return Rounded(AffectedStats::CriticalMultiplier); }
    int Resistance() const { return Rounded(AffectedStats::Resistance); }
    int AttackRating() const { return Rounded(AffectedStats::AttackRating); }
    int CriticalBonus() const { return Rounded(AffectedStats::CriticalBonus); }
    float CriticalChance() const { return Modified(AffectedStats::CriticalChance); }
    float Decimate() const { return Modified(AffectedStats::Decimate); }
    int FullStackSize() const;

    // Returns the changed damage, not a factor, and doesn't round it.
    float DamageMultiplier(float baseDamage) const {
        return _statModifiers.At(AffectedStats::Damage).GetValue(baseDamage);
    }
    float DamageBonus() const { return _statModifiers.At(AffectedStats::Damage).bonus; }
    float DamageModifier() const { return _statModifiers.At(AffectedStats::Damage).modifier; }

    /// Returns 0 for a value that isn't a statistic of a regiment.
    float GetBaseValue(AffectedStats stat) const;

    /// Returns a copy whose base statistics include the change.
    [[nodiscard]] ModifiedUnitStats ApplyStatChange(const UnitStats& change) const;
    // Takes the change with its own modifiers already worked in.
    [[nodiscard]] ModifiedUnitStats ApplyStatChange(const ModifiedUnitStats& change) const;

    void Destroy() {}
    std::string ToString() const;

private:
    float Modified(AffectedStats stat) const { return _statModifiers.At(stat).GetValue(GetBaseValue(stat)); }
    int Rounded(AffectedStats stat) const;

    // A copy, so later changes to the source don't show here. As UnitStats can't be assigned, this
    // class can be copied only by construction.
    UnitStats _baseStats;
    OrderedMap<AffectedStats, ModifiedStat> _statModifiers;
};

}  // namespace Diza

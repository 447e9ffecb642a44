/*
 * Fills the modifier table, looks up base values by key, and makes changed copies. The accessors
 * in the header depend on the constructor having made an entry for each key.
 */
#include "model/stats/ModifiedUnitStats.h"

#include "base/numbers.h"

namespace Diza {

// Adds a neutral entry for each value below Count, even None, so that At finds one for each
// statistic. The cast from int relies on the enum running from 0 without gaps.
ModifiedUnitStats::ModifiedUnitStats(const UnitStats& baseStats) : _baseStats(baseStats) {
    for (int stat = 0; stat < static_cast<int>(AffectedStats::Count); ++stat)
        _statModifiers.Add(static_cast<AffectedStats>(stat), {});
}

int ModifiedUnitStats::Rounded(AffectedStats stat) const { return RoundToInt(Modified(stat)); }
// Truncates, so that a part of a unit never counts: a base of 10 with a factor of 1.19 gives 11,
// where Rounded would give 12.
int ModifiedUnitStats::FullStackSize() const { return Truncate(Modified(AffectedStats::StackSize)); }

float ModifiedUnitStats::GetBaseValue(AffectedStats stat) const {
    // Pairs each key with the int getter to call. The two float statistics don't fit this pointer
    // type and are read separately below.
    static constexpr std::pair<AffectedStats, int (UnitStats::*)() const> wholeStats[] = {
        {AffectedStats::HP, &UnitStats::Hitpoints},
        {AffectedStats::MovementPoints, &UnitStats::MovementRange},
        {AffectedStats::Armor, &UnitStats::Armor},
        {AffectedStats::DamageMin, &UnitStats::MinAttackPower},
        {AffectedStats::DamageMax, &UnitStats::MaxAttackPower},
        {AffectedStats::Range, &UnitStats::AttackRange},
        {AffectedStats::CriticalMultiplier, &UnitStats::CriticalMultiplier},
        {AffectedStats::Resistance, &UnitStats::Resistance},
        {AffectedStats::AttackRating, &UnitStats::AttackRating},
        {AffectedStats::StackSize, &UnitStats::FullStackSize},
        {AffectedStats::CriticalBonus, &UnitStats::CriticalBonus},
    };
    if (stat == AffectedStats::CriticalChance) return _baseStats.CriticalChance();
    if (stat == AffectedStats::Decimate) return _baseStats.Decimate();
    for (const auto& [wholeStat, read] : wholeStats)
        if (wholeStat == stat) return static_cast<float>((_baseStats.*read)());
    // Reached by Damage, None, MaxStackSize and Count, which have no row above.
    return 0;
}

// The copy keeps the modifiers, which then also act on the added amounts. It has no OnStatsChanged
// callback, since copying UnitStats drops it.
ModifiedUnitStats ModifiedUnitStats::ApplyStatChange(const UnitStats& change) const {
    ModifiedUnitStats changed(*this);
    changed._baseStats.ApplyStatChange(change);
    return changed;
}

// Adds the change's final values, not its base: 10 hitpoints with a bonus of 5 and a factor of 2
// add 30. This object's own modifiers then apply on top.
ModifiedUnitStats ModifiedUnitStats::ApplyStatChange(const ModifiedUnitStats& change) const {
    ModifiedUnitStats changed(*this);
    changed._baseStats.ApplyStatChange(change);
    return changed;
}

std::string ModifiedUnitStats::ToString() const {
    std::string text;
    for (const auto& [stat, pair] : _statModifiers) {
        const std::string name(NameOf(stat));
        // Aligns the columns for tabs of 8: HP gets three tabs and CriticalMultiplier, with 18
        // letters, gets one. Names must stay below 32 letters, as the unsigned subtraction would
        // wrap around.
        text += name + std::string(3 - name.size() / 8, '\t') + ": mod= " + PlainText(pair.modifier) +
                " bon= " + PlainText(pair.bonus) + "\n";
    }
    return text;
}

}  // namespace Diza

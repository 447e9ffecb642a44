/*
 * Defines one flat record of statistics that serves both as full values and as amounts to add. All
 * numbers start at 0, so an upgrade only needs to set what it changes. The conversions hand the
 * values to the battle rules, whose types are only declared here.
 */
#pragma once
#include "base/fields.h"
#include "rules/definitions/IUnitDefinition.h"

namespace BattleLogic {
class UnitStats;
struct NewParsedStats;
}  // namespace BattleLogic

namespace Diza {

/// The statistics of a unit template or a regiment, or what an upgrade adds to them.
struct ParsedRegimentTemplateStats {
    int abilitySlots = 0;
    int hp = 0;
    int xp = 0;
    int armor = 0;
    int move = 0;
    int range = 0;
    int minA = 0;
    int maxA = 0;
    int criticalMultiplier = 0;
    double criticalChance = 0;
    int criticalBonus = 0;
    int resistance = 0;
    int attackRating = 0;
    int stackSize = 0;
    double decimate = 0;
    // The spelling is part of the name that FIELDS lists, so it can't be changed here alone.
    double lighthningJumpChance = 0;
    int lightningBonusMin = 0;
    int lightningBonusMax = 0;
    BattleLogic::MovementType movementType = BattleLogic::MovementType::Walking;

    FIELDS(abilitySlots, hp, xp, armor, move, range, minA, maxA, criticalMultiplier, criticalChance, criticalBonus,
           resistance, attackRating, stackSize, decimate, lighthningJumpChance, lightningBonusMin, lightningBonusMax,
           movementType)

    /// Copies everything except xp.
    void CopyFrom(const ParsedRegimentTemplateStats& other);
    Ptr<BattleLogic::NewParsedStats> toNewParsedStats() const;
    Ptr<BattleLogic::UnitStats> ToUnitStats() const;

    // Compares xp too, so two records can still differ after CopyFrom.
    friend bool operator==(const ParsedRegimentTemplateStats&, const ParsedRegimentTemplateStats&) = default;
};

}  // namespace Diza

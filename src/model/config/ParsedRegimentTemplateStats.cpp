/*
 * Copies regiment statistics between records and turns them into the two forms that the battle
 * rules use. Both conversions build a new object on each call, so changing the result doesn't
 * touch this record. Each carries over a different choice of fields, so a new statistic has to be
 * added to each conversion that needs it.
 */
#include "model/config/ParsedRegimentTemplateStats.h"

#include "rules/definitions/parsers/PlayerJsonParser.h"

namespace Diza {

void ParsedRegimentTemplateStats::CopyFrom(const ParsedRegimentTemplateStats& other) {
    // Saved first because the assignment overwrites every field. With an own xp of 40 and another
    // of 90, the result has 40 and the rest from the other record.
    const int ownXp = xp;
    *this = other;
    xp = ownXp;
}

// Leaves out xp, abilitySlots, criticalMultiplier, movementType and the lightning values. The
// names must stay in the order in which NewParsedStats declares them, or this won't compile.
Ptr<BattleLogic::NewParsedStats> ParsedRegimentTemplateStats::toNewParsedStats() const {
    return Make<BattleLogic::NewParsedStats>(BattleLogic::NewParsedStats{.armor = armor,
                                                                         .criticalBonus = criticalBonus,
                                                                         .hp = hp,
                                                                         .minA = minA,
                                                                         .maxA = maxA,
                                                                         .move = move,
                                                                         .range = range,
                                                                         .resistance = resistance,
                                                                         .attackRating = attackRating,
                                                                         .stackSize = stackSize,
                                                                         .criticalChance = criticalChance,
                                                                         .decimate = decimate});
}

// Some names change on the way: armor becomes defense, attackRating becomes attack, and minA and
// maxA become the damage range. Unlike toNewParsedStats, it passes on movementType and the
// lightning values but not stackSize.
Ptr<BattleLogic::UnitStats> ParsedRegimentTemplateStats::ToUnitStats() const {
    const auto stats = Make<BattleLogic::UnitStats>();
    stats->SetHP(hp);
    stats->SetMovement(move);
    stats->SetMovementType(movementType);
    stats->SetRange(range);
    stats->SetAttack(attackRating);
    stats->SetDamageMin(minA);
    stats->SetDamageMax(maxA);
    stats->SetResist(resistance);
    stats->SetDefense(armor);
    stats->SetDecimateBonus(decimate);
    stats->SetCriticalHitChance(criticalChance);
    stats->SetCriticalHitBonusDamage(criticalBonus);
    stats->SetLightningHitBonusDamageMin(lightningBonusMin);
    stats->SetLightningHitBonusDamageMax(lightningBonusMax);
    stats->SetLightningJumpChance(lighthningJumpChance);
    return stats;
}

}  // namespace Diza

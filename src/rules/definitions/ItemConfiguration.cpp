/*
 * Turns an item's configured bonuses into unit statistics, and adds the bonuses of the item's
 * level to a regiment. Both forms of Apply work on a copy and return it, so the statistics and the
 * look that come in stay unchanged for others who share them.
 */
#include "rules/definitions/ItemConfiguration.h"
#include "rules/definitions/HashedUnitStats.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitStats.h"

namespace BattleLogic {

namespace {

// Compares the 32-bit result with the rounded double. They differ if the number does not fit:
// 3000000000 has no int32_t equal to it, so it throws instead of giving a wrong bonus.
int32_t Rounded(std::string_view name, double value) {
    const int32_t whole = RoundToInt(value);
    if (whole != RoundHalfEven(value))
        throw GameError("item statistics: " + std::string(name) + " is out of range: " + ShortestText(value));
    return whole;
}

}  // namespace

// Only doubles that end in whole-number statistics are rounded. Decimate and the two chances stay
// fractions, since rounding would turn a chance of 0.25 into 0.
Ptr<const IUnitStats> ParsedItemStats::ToUnitStats() const {
    const Ptr<UnitStats> stats = Make<UnitStats>();
    stats->SetMovement(move);
    stats->SetRange(range);
    stats->SetStackSize(stackSize);
    stats->SetAttack(Rounded("attackRating", attackRating));
    stats->SetHP(Rounded("hp", hp));
    stats->SetDamageMin(Rounded("minA", minA));
    stats->SetDamageMax(Rounded("maxA", maxA));
    stats->SetDefense(Rounded("armor", armor));
    stats->SetResist(Rounded("resistance", resistance));
    stats->SetCriticalHitBonusDamage(Rounded("criticalBonus", criticalBonus));
    stats->SetDecimateBonus(decimate);
    stats->SetCriticalHitChance(criticalChance);
    stats->SetLightningJumpChance(lightningJumpChance);
    stats->SetLightningHitBonusDamageMin(lightningBonusMin);
    stats->SetLightningHitBonusDamageMax(lightningBonusMax);
    return stats;
}

Ptr<const IUnitStats> ItemConfiguration::Apply(const Ptr<const IUnitStats>& stats) const {
    const Ptr<HashedUnitStats> result = Make<HashedUnitStats>(*stats);
    if (static_cast<int64_t>(_stats.size()) < Level) return result;
    // Levels begin with 1 but the list with 0, so level 3 reads entry 2. With three entries, level
    // 4 has already returned above with an unchanged copy.
    const HashedUnitStats bonus(*At(_stats, int64_t(Level) - 1));
    for (const NewAffectedStats key : result->GetStatsKeys())
        result->SetStat(key, result->GetStat(key) + bonus.GetStat(key));
    return result;
}

Ptr<const IUnitViewDefinition> ItemConfiguration::Apply(const Ptr<const IUnitViewDefinition>& view) const {
    const Ptr<IUnitViewDefinition> result = Make<IUnitViewDefinition>(*view);
    // Items in any other slot leave the look as it was.
    if (_slot == "Armor") {
        result->ArmorId = _artId;
        result->ArmorCategoryId = _artCategoryId;
    } else if (_slot == "Weapon") {
        result->WeaponId = _artId;
        result->WeaponCategoryId = _artCategoryId;
    }
    return result;
}

}  // namespace BattleLogic

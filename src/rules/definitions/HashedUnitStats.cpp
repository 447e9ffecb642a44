#include "rules/definitions/HashedUnitStats.h"
#include "base/format.h"
#include "rules/definitions/AbilitiesDefinition.h"

namespace BattleLogic {

HashedUnitStats::HashedUnitStats() : _abilities(Make<AbilitiesDefinition>()) {
    for (int key = 0; key < static_cast<int>(NewAffectedStats::Count); ++key)
        SetStat(static_cast<NewAffectedStats>(key), 0);
}

HashedUnitStats::HashedUnitStats(const IUnitStats& from) : HashedUnitStats() {
#define STAT(Type, Name) SetStat(NewAffectedStats::Name, from.Name());
    DEFINED_STATS(STAT)
#undef STAT
    if (from.Abilities()) _abilities = from.Abilities();
    _tags = from.Tags();
    _movementType = from.MovementType();
}

std::string HashedUnitStats::ToString() const {
    return Format(
        "[HashedUnitStats: Move={0}, Range={1}, StackSize={2}, Attack={3}, HP={4}, DMin={5}, DMax={6}, Def={7}, "
        "Res={8}, CBonus={9}, CChance={10}, DBonus={11}]",
        {Movement(), Range(), StackSize(), Attack(), HP(), DamageMin(), DamageMax(), Defense(), Resist(),
         CriticalHitBonusDamage(), CriticalHitChance(), DecimateBonus()});
}

}  // namespace BattleLogic

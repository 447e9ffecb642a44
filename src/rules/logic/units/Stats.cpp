/*
 * Builds changeable statistics, either copied value by value from an IStats or blank with a
 * neutral BonusesMultiplier.
 */
#include "rules/logic/units/Stats.h"

namespace BattleLogic {

Stats::Stats(const IStats& copy) {
#define STAT(Type, Name) _values.Name = copy.Name();
    UNIT_STATS(STAT)
#undef STAT
    _values.IgnoreBonuses = {};
}

Ptr<Stats> Stats::Zero() {
    auto stats = Make<Stats>();
    stats->SetBonusesMultiplier(1);
    return stats;
}

}  // namespace BattleLogic

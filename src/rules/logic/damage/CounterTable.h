#pragma once
#include "rules/logic/damage/DamageTypes.h"
#include <vector>

namespace BattleLogic {

/// Defines which unit classes have an advantage over which others.
struct CounterTable {
    static bool Counters(UnitClass a, UnitClass b);
    /// Returns all classes that this one counters, in the order of the enumeration.
    static std::vector<UnitClass> CounterList(UnitClass a);
};

}  // namespace BattleLogic

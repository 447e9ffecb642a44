#include "rules/logic/damage/CounterTable.h"
#include "base/numbers.h"

namespace BattleLogic {

namespace {

constexpr int Classes = 7;

constexpr bool Table[Classes][Classes] = {
    //  Archer  Guardian  LightCavalry  Mage   Pike   Boss   Environment
    {false, false, false, true, false, false, false},   // Archer
    {true, false, false, false, true, false, false},    // Guardian
    {true, true, false, false, false, false, false},    // LightCavalry
    {false, true, true, false, true, false, false},     // Mage
    {true, false, true, false, false, false, false},    // Pike
    {false, false, false, false, false, false, false},  // Boss
    {false, false, false, false, false, false, false},  // Environment
};

int Index(UnitClass unitClass) {
    const int index = static_cast<int>(unitClass);
    if (index < 0 || index >= Classes) ThrowOutside(index, Classes);
    return index;
}

}  // namespace

bool CounterTable::Counters(UnitClass a, UnitClass b) { return Table[Index(a)][Index(b)]; }

std::vector<UnitClass> CounterTable::CounterList(UnitClass a) {
    std::vector<UnitClass> countered;
    for (int b = 0; b < Classes; ++b)
        if (Counters(a, static_cast<UnitClass>(b))) countered.push_back(static_cast<UnitClass>(b));
    return countered;
}

}  // namespace BattleLogic

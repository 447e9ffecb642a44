#pragma once
#include "base/Link.h"
#include "battle/logic/damage/DamageResult.h"

namespace BattleLogic {

class BaseUnit;

/// What the fires do to one unit at a turn change.
struct FireDamageInformation {
    int32_t TotalDamage = 0;
    DamagePartList DamageParts;
};

/// Collects fire damage during a turn change, so that a unit in two fires takes one blow.
class DamageOnUnitScheduler {
public:
    void AddDamageToTile(BaseUnit& unit, FireDamageInformation info);
    /// In the order the units were first burned; then it is empty.
    void ApplyDamages();

private:
    struct Entry {
        Link<BaseUnit> unit;
        FireDamageInformation info;
    };
    std::vector<Entry> _damages;
};

}  // namespace BattleLogic

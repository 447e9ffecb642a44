#pragma once
#include "base/Link.h"
#include "rules/logic/damage/DamageResult.h"

namespace BattleLogic {

class BaseUnit;

/// The fire damage to one unit in a turn change.
struct FireDamageInformation {
    int32_t TotalDamage = 0;
    DamagePartList DamageParts;
};

/// Collects the fire damage of a turn change, so that a unit in several fires is hit only once.
class DamageOnUnitScheduler {
public:
    void AddDamageToTile(BaseUnit& unit, FireDamageInformation info);
    /// Applies the damage in the order in which the units were added, and clears the list.
    void ApplyDamages();

private:
    struct Entry {
        Link<BaseUnit> unit;
        FireDamageInformation info;
    };
    std::vector<Entry> _damages;
};

}  // namespace BattleLogic

#include "rules/logic/damage/DamageOnUnitScheduler.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/units/BaseUnit.h"
#include <algorithm>

namespace BattleLogic {

void DamageOnUnitScheduler::AddDamageToTile(BaseUnit& unit, FireDamageInformation info) {
    const auto same =
        std::find_if(_damages.begin(), _damages.end(), [&](const Entry& entry) { return entry.unit == &unit; });
    if (same == _damages.end()) {
        _damages.push_back({&unit, std::move(info)});
        return;
    }
    FireDamageInformation& sum = same->info;
    sum.TotalDamage += info.TotalDamage;
    sum.DamageParts.insert(sum.DamageParts.end(), info.DamageParts.begin(), info.DamageParts.end());
    sum.DamageParts = GroupedByType(sum.DamageParts);
}

void DamageOnUnitScheduler::ApplyDamages() {
    for (const Entry& entry : std::exchange(_damages, {}))
        if (!entry.unit->DamageSystem().IsDead())
            entry.unit->GetDirectDamage(entry.info.TotalDamage, DamageReceivedEventType::RainOfFire);
}

}  // namespace BattleLogic

/*
 * Gathers fire damage by unit until ApplyDamages deals it, so a unit that was added several times
 * takes one hit with the summed total. Units are hit in the order in which they were first added.
 */
#include "battle/logic/DamageOnUnitScheduler.h"
#include "battle/events/AttackEvents.h"
#include "battle/logic/BaseUnit.h"
#include <algorithm>

namespace BattleLogic {

namespace {

/// One part for each type, in order of first appearance.
DamagePartList SumsByType(const DamagePartList& parts) {
    DamagePartList sums;
    for (const DamagePart& part : parts) {
        const auto same = std::find_if(sums.begin(), sums.end(),
                                       [&](const DamagePart& sum) { return sum.Type() == part.Type(); });
        const int32_t before = same == sums.end() ? 0 : same->Amount();
        // Parts of 3 and 2 of one type become one of 5, whatever apply types they had before.
        const DamagePart sum =
            DamagePart::Exact(part.Type(), before + part.Amount(), DamagePartApplyType::AdditiveAmount);
        if (same == sums.end())
            sums.push_back(sum);
        else
            *same = sum;
    }
    return sums;
}

} // namespace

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
    sum.DamageParts = SumsByType(sum.DamageParts);
}

void DamageOnUnitScheduler::ApplyDamages() {
    // The list is emptied before the first hit, so damage that is added while these hits land
    // waits for the next call and can't disturb the loop.
    for (const Entry& entry : std::exchange(_damages, {}))
        entry.unit->GetDirectDamage(entry.info.TotalDamage, DamageReceivedEventType::RainOfFire);
}

} // namespace BattleLogic

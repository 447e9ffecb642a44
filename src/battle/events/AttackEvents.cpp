/*
 * Looks up single amounts in an attack's damage parts, where the first part of a type decides and
 * later ones are ignored.
 */
#include "battle/events/AttackEvents.h"
#include <algorithm>

namespace BattleLogic {

namespace {

const DamagePart* FirstOfType(const DamagePartList& parts, DamagePartType type) {
    const auto found =
        std::find_if(parts.begin(), parts.end(), [&](const DamagePart& part) { return part.Type() == type; });
    return found == parts.end() ? nullptr : &*found;
}

} // namespace

int32_t UnitAttackedEvent::GetDamageByType(DamagePartType type) const {
    const DamagePart* part = FirstOfType(DamageParts, type);
    return part ? part->Amount() : 0;
}

// A Final part of 0 still counts as 0; the base damage stands in only when there is no such part.
int32_t UnitAttackedEvent::FinalDamage() const {
    const DamagePart* final = FirstOfType(DamageParts, DamagePartType::Final);
    return final ? final->Amount() : BaseDamage();
}

} // namespace BattleLogic

/*
 * Reads the amounts of an attack's damage parts, with fallbacks for parts that are missing.
 */
#include "rules/events/AttackEvents.h"

namespace BattleLogic {

int32_t UnitAttackedEvent::GetDamageByType(DamagePartType type) const {
    const DamagePart* part = FirstOfType(DamageParts, type);
    return part ? part->Amount() : 0;
}

int32_t UnitAttackedEvent::FinalDamage() const {
    // Without a Final part the Base amount counts, or 0 if that is missing too.
    const DamagePart* final = FirstOfType(DamageParts, DamagePartType::Final);
    return final ? final->Amount() : BaseDamage();
}

}  // namespace BattleLogic

/*
 * Each search scans the whole batch on its own, so both pointers can be set.
 */
#include "rules/events/AttackSkillEvents.h"
#include "rules/events/AbilityAttackEvents.h"

namespace BattleLogic {

BaseAttackSkillEvent::BaseAttackSkillEvent(const SequenceEvent& events)
    : Attack(events.First<UnitAttackedEvent>()), LightingAttack(events.First<ChainLightingEvent>()) {}

}  // namespace BattleLogic

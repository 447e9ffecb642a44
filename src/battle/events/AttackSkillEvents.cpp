/*
 * Picks the first attack and the first chain lighting out of a batch of events.
 */
#include "battle/events/AttackSkillEvents.h"
#include "battle/events/AbilityAttackEvents.h"

namespace BattleLogic {

BaseAttackSkillEvent::BaseAttackSkillEvent(const SequenceEvent& events)
    : Attack(events.First<UnitAttackedEvent>()), LightingAttack(events.First<ChainLightingEvent>()) {}

}  // namespace BattleLogic

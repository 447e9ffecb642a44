/*
 * Sorts a turn change's batch into effects and explosions. Events of other classes, such as
 * BuffChangedEvent, remain in Events only.
 */
#include "rules/events/TurnEvents.h"
#include "rules/events/AbilityAttackEvents.h"

namespace BattleLogic {

TurnChangedEvent::TurnChangedEvent(BaseDizaPlayer& player, Ptr<SequenceEvent> events)
    : Player(&player),
      Events(std::move(events)),
      Effects(Events->All<EffectEvent>()),
      Explosions(Events->All<ExplodeEvent>()) {}

}  // namespace BattleLogic

/*
 * Builds the records of planting trees and of what trees do to units. Each constructor stores the
 * batch first and then searches the member, because the parameter has been moved from. This works
 * only while Events is declared before the fields that are filled from it.
 */
#include "rules/events/TreeEvents.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/UnitEvents.h"

namespace BattleLogic {

// Takes the last unit added, so units added earlier in the batch are ignored.
TreePlantedEvent::TreePlantedEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
    : Caster(&caster),
      Events(std::move(events)),
      UnitAddedEvent(Events->Last<BattleLogic::UnitAddedEvent>()),
      CollectItemEvent(Events->Last<BattleLogic::CollectItemEvent>()) {}

// Heals is empty if nobody was healed.
TreeHealedEvent::TreeHealedEvent(BaseUnit& healer, Ptr<SequenceEvent> events)
    : Healer(&healer), Events(std::move(events)), Heals(Events->All<HealEffectEvent>()) {}

TreeCorruptedEvent::TreeCorruptedEvent(BaseUnit& corrupter, Ptr<SequenceEvent> events)
    : Corrupter(&corrupter), Events(std::move(events)), Corruptions(Events->All<DamageReceivedEvent>()) {}

}  // namespace BattleLogic

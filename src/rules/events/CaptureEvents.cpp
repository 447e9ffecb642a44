/*
 * Builds the records of two spells that move units about. Each constructor hands the batch to the
 * spell base and then picks out the events that matter most, so they can be reached without
 * searching. The batch must be complete and not null by then, because the searches run only once.
 */
#include "rules/events/CaptureEvents.h"
#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AttackEvents.h"
#include "rules/events/UnitEvents.h"

namespace BattleLogic {

// The base is initialized first, so the type is read before the definition is moved away. From
// then on the parameter sequence is moved from, and the searches must use the inherited
// SequenceEvent.
PullOfTheGraveEvent::PullOfTheGraveEvent(Ptr<const IPullOfTheGraveDefinition> definition, BaseUnit& caster,
                                         ITile& targetTile, BaseUnit& targetUnit,
                                         Ptr<BattleLogic::SequenceEvent> sequence)
    : CastSpellEvent(caster, definition->Type, std::move(sequence)),
      Definition(std::move(definition)),
      TargetTile(&targetTile),
      TargetUnit(&targetUnit),
      UnitMoveEvent(SequenceEvent->First<UnitMovedEvent>()),
      DamageReceivedEvent(SequenceEvent->First<BattleLogic::DamageReceivedEvent>()) {}

// The type is fixed here instead of coming from the definition. The event classes are qualified
// because the members of the same names hide them.
UnholyRiftEvent::UnholyRiftEvent(BaseUnit& caster, Ptr<BattleLogic::SequenceEvent> sequence,
                                 Ptr<const IUnholyRiftDefinition> definition)
    : CastSpellEvent(caster, BattleLogic::AbilityTypes::UnholyRift, std::move(sequence)),
      Definition(std::move(definition)),
      UnitMovedEvent(SequenceEvent->First<BattleLogic::UnitMovedEvent>()),
      UnitAddedEvent(SequenceEvent->First<BattleLogic::UnitAddedEvent>()),
      DamageReceivedEvent(SequenceEvent->First<BattleLogic::DamageReceivedEvent>()) {}

}  // namespace BattleLogic

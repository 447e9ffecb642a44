#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

enum class AbilityTypes;

/// The caster has used an ability. Its name is shown, then the effects. The base class of events with a look of their
/// own, and the event of each ability that needs none.
class CastSpellEvent : public BaseEvent {
public:
    CastSpellEvent(BaseUnit& caster, BattleLogic::AbilityTypes abilityTypes,
                   Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : Caster(&caster), AbilityTypes(abilityTypes), SequenceEvent(std::move(sequenceEvent)) {}

    Link<BaseUnit> Caster;
    BattleLogic::AbilityTypes AbilityTypes;
    Ptr<BattleLogic::SequenceEvent> SequenceEvent;
};

}  // namespace BattleLogic

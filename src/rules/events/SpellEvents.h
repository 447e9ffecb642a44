#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

enum class AbilityTypes;

/// The caster has cast a spell towards a tile. The effects are shown after the cast.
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

#pragma once
#include "rules/events/SpellEvents.h"

namespace BattleLogic {

struct IDesecratedPlagueDefinition;
struct IPurifyingLightDefinition;
struct IThroughShotDefinition;

/// A light has cleansed one tile after the other.
class PurifyingLightEvent final : public CastSpellEvent {
public:
    PurifyingLightEvent(Ptr<const IPurifyingLightDefinition> definition, Tiles affectedTiles, BaseUnit& caster,
                        BattleLogic::AbilityTypes abilityTypes, Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : CastSpellEvent(caster, abilityTypes, std::move(sequenceEvent)),
          Definition(std::move(definition)),
          AffectedTiles(std::move(affectedTiles)) {}

    Ptr<const IPurifyingLightDefinition> Definition;
    Tiles AffectedTiles;  // in the order in which they are shown
};

/// One shot has gone through a line of units.
class ThroughShotEvent final : public BaseEvent {
public:
    ThroughShotEvent(Ptr<const IThroughShotDefinition> definition, BaseUnit& caster, ITile& to,
                     Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : Definition(std::move(definition)), Caster(&caster), To(&to), SequenceEvent(std::move(sequenceEvent)) {}

    Ptr<const IThroughShotDefinition> Definition;
    Link<BaseUnit> Caster;
    Link<ITile> To;
    Ptr<BattleLogic::SequenceEvent> SequenceEvent;  // the attacks, in the order of the line
};

class RainOfFireEvent final : public BaseEvent {
public:
    RainOfFireEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
        : Attacker(&caster), Events(std::move(events)), FireEffects(Events->All<EffectEvent>()) {}

    Link<BaseUnit> Attacker;
    Ptr<SequenceEvent> Events;
    std::vector<Ptr<EffectEvent>> FireEffects;
};

class DesecratedPlagueEvent final : public BaseEvent {
public:
    DesecratedPlagueEvent(Ptr<const IDesecratedPlagueDefinition> definition,
                          Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : Definition(std::move(definition)), SequenceEvent(std::move(sequenceEvent)) {}

    Ptr<const IDesecratedPlagueDefinition> Definition;
    Ptr<BattleLogic::SequenceEvent> SequenceEvent;  // one batch for each creature, in order of appearance
};

}  // namespace BattleLogic

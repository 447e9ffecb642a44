#pragma once
#include "rules/events/AttackEvents.h"

namespace BattleLogic {

class BuffChangedEvent;
class HealEffectEvent;
class UnitMovedEvent;

// Abilities whose core is one or more attacks. Each event holds everything that the whole cast has reported.

class DualShotEvent final : public AttackBatchEvent {
public:
    using AttackBatchEvent::AttackBatchEvent;
};

class RetributionEvent final : public AttackBatchEvent {
public:
    using AttackBatchEvent::AttackBatchEvent;
};

/// A unit has exploded at its death and hurt its neighbours.
class ExplodeEvent final : public AttackBatchEvent {
public:
    using AttackBatchEvent::AttackBatchEvent;
};

class FuriousWhirlwindEvent final : public AttackBatchEvent {
public:
    using AttackBatchEvent::AttackBatchEvent;
};

class NovaEvent final : public AttackBatchEvent {
public:
    using AttackBatchEvent::AttackBatchEvent;
};

class DevourEvent final : public BaseEvent {
public:
    DevourEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
    // The last events of their class in the batch, or null.
    Ptr<UnitAttackedEvent> AttackEvent;
    Ptr<HealEffectEvent> HealEvent;
};

class CripplingShotEvent final : public AttackBatchEvent {
public:
    CripplingShotEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    Ptr<UnitAttackedEvent> Attack;  // the caster's last attack
    Link<BaseUnit> Defender;        // the target of that attack
    Ptr<BuffChangedEvent> Buff;     // the last change of a buff
};

class SlamEvent final : public BaseEvent {
public:
    SlamEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
    std::vector<Ptr<UnitAttackedEvent>> Attacks;
};

/// A lightning has jumped from unit to unit.
class ChainLightingEvent final : public BaseEvent {
public:
    /// The events of all hits in one wave. The first wave is the hit on the attacked unit.
    using Wave = std::vector<Ptr<IGameStateEvent>>;

    ChainLightingEvent(BaseUnit& caster, std::vector<Wave> events) : Attacker(&caster), Events(std::move(events)) {}

    Link<BaseUnit> Attacker;
    std::vector<Wave> Events;
};

class LockEvent final : public AttackBatchEvent {
public:
    LockEvent(BaseUnit& caster, BaseUnit& target, Ptr<SequenceEvent> events)
        : AttackBatchEvent(caster, std::move(events)), Target(&target) {}

    Link<BaseUnit> Target;
};

class PushedBackEvent : public AttackBatchEvent {
public:
    PushedBackEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    // The last events of their class in the batch, or null.
    Ptr<UnitAttackedEvent> Attack;  // by the caster
    Link<BaseUnit> Defender;        // the target of that attack
    Ptr<UnitMovedEvent> AttackerMove;
    Ptr<UnitMovedEvent> DefenderMove;  // the move of any other unit
};

class LanceDancedEvent final : public PushedBackEvent {
public:
    using PushedBackEvent::PushedBackEvent;
};

/// A volley has flown to a tile and hit several units.
class MultiTargetsAttackEvent final : public BaseEvent {
public:
    MultiTargetsAttackEvent(BaseUnit& caster, Ptr<const IAbilityDefinition> definition, ITile& to,
                            Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : Caster(&caster), Definition(std::move(definition)), To(&to), SequenceEvent(std::move(sequenceEvent)) {}

    Link<BaseUnit> Caster;
    Ptr<const IAbilityDefinition> Definition;
    Link<ITile> To;
    Ptr<BattleLogic::SequenceEvent> SequenceEvent;
};

}  // namespace BattleLogic

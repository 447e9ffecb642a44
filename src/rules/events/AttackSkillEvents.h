/*
 * Records attack skills together with the batch of events they caused. The shared base searches
 * the batch once, during construction, for the attack itself, so that a reader needn't care
 * whether it was plain or a chain lightning. Each skill then keeps the whole batch for everything
 * else that happened. An event added to the batch afterwards is not reflected in the two attack
 * pointers.
 */
#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

class ChainLightingEvent;
class UnitAttackedEvent;
struct IReturnToDustDefinition;

/// A skill that uses the unit's own attack, which may be plain or a chain lightning.
class BaseAttackSkillEvent : public BaseEvent {
public:
    // The first events of their class in the batch, or null.
    Ptr<UnitAttackedEvent> Attack;
    Ptr<ChainLightingEvent> LightingAttack;

protected:
    // Defined in the source file because the search needs the full attack classes, which are only
    // declared here. It borrows the batch and doesn't keep it.
    explicit BaseAttackSkillEvent(const SequenceEvent& events);
};

class ImpaleEvent final : public BaseAttackSkillEvent {
public:
    // The batch must not be null. The base is initialized before the members, so it reads the
    // batch before the pointer is moved into Events. The other skills below rely on the same
    // order.
    ImpaleEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
        : BaseAttackSkillEvent(*events), Attacker(&caster), Events(std::move(events)) {}

    Link<BaseUnit> Attacker;
    Ptr<SequenceEvent> Events;
};

class MonsterSlayerEvent final : public BaseAttackSkillEvent {
public:
    MonsterSlayerEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
        : BaseAttackSkillEvent(*events), Attacker(&caster), Events(std::move(events)) {}

    Link<BaseUnit> Attacker;
    Ptr<SequenceEvent> Events;
};

class DeviousStrikeEvent final : public BaseAttackSkillEvent {
public:
    DeviousStrikeEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
        : BaseAttackSkillEvent(*events), Caster(&caster), Events(std::move(events)) {}

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
};

class WeaknessEvent final : public BaseAttackSkillEvent {
public:
    WeaknessEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
        : BaseAttackSkillEvent(*events), Caster(&caster), Events(std::move(events)) {}

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
};

class ReturnToDustEvent final : public BaseAttackSkillEvent {
public:
    ReturnToDustEvent(Ptr<const IReturnToDustDefinition> definition, BaseUnit& caster, Ptr<SequenceEvent> events)
        : BaseAttackSkillEvent(*events),
          Definition(std::move(definition)),
          Caster(&caster),
          Events(std::move(events)) {}

    // Unlike the other skills here, this one also carries its definition.
    Ptr<const IReturnToDustDefinition> Definition;
    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
};

}  // namespace BattleLogic

#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

struct IAbilityDefinition;
struct IEternalServitudeDefinition;
struct IReignInBloodDefinition;
struct IScarabAbilityDefinition;
struct ISoulTradeDefinition;
struct ISunLanceDefinition;

// Abilities that are shown as effects on and between units.

class SoulTradeEvent final : public BaseEvent {
public:
    SoulTradeEvent(Ptr<const ISoulTradeDefinition> definition, BaseUnit& caster, BaseUnit& target,
                   Ptr<BattleLogic::SequenceEvent> sequenceEvent)
        : Definition(std::move(definition)),
          Caster(&caster),
          Target(&target),
          SequenceEvent(std::move(sequenceEvent)) {}

    Ptr<const ISoulTradeDefinition> Definition;
    Link<BaseUnit> Caster;
    Link<BaseUnit> Target;
    Ptr<BattleLogic::SequenceEvent> SequenceEvent;
};

/// The caster is about to attack. Each ally next to it adds to the damage.
class WeAreLegionEvent final : public BaseEvent {
public:
    WeAreLegionEvent(Ptr<const IAbilityDefinition> ability, BaseUnit& caster, std::vector<Link<BaseUnit>> allies)
        : Ability(std::move(ability)), Caster(&caster), Allies(std::move(allies)) {}

    Ptr<const IAbilityDefinition> Ability;
    Link<BaseUnit> Caster;
    std::vector<Link<BaseUnit>> Allies;  // may be empty
};

/// A death has given the owner one more bonus stack.
class ReignInBloodEvent final : public BaseEvent {
public:
    ReignInBloodEvent(Ptr<const IReignInBloodDefinition> definition, BaseUnit& owner, BaseUnit& deadUnit, int stackSize,
                      int maxStack)
        : Definition(std::move(definition)),
          Owner(&owner),
          DeadUnit(&deadUnit),
          StackSize(stackSize),
          MaxStack(maxStack) {}

    Ptr<const IReignInBloodDefinition> Definition;
    Link<BaseUnit> Owner;
    Link<BaseUnit> DeadUnit;
    int StackSize;  // the owner's current number of stacks
    int MaxStack;
};

/// The owner has received one more bonus stack.
class SunLanceEvent final : public BaseEvent, public IUndoable {
public:
    SunLanceEvent(Ptr<const ISunLanceDefinition> definition, BaseUnit& owner, int stackSize, int maxStack)
        : Definition(std::move(definition)), Owner(&owner), StackSize(stackSize), MaxStack(maxStack) {}

    Ptr<const ISunLanceDefinition> Definition;
    Link<BaseUnit> Owner;
    int StackSize;  // the owner's current number of stacks
    int MaxStack;
};

class ScarabEvent final : public BaseEvent {
public:
    enum class EventType { Die, Heal, HealConnection, Transform };

    ScarabEvent(BaseUnit& unit, Ptr<const IScarabAbilityDefinition> definition, EventType eventType,
                Link<BaseUnit> targetUnit)
        : Unit(&unit), Definition(std::move(definition)), Type(eventType), TargetUnit(targetUnit) {}

    Link<BaseUnit> Unit;
    Ptr<const IScarabAbilityDefinition> Definition;
    EventType Type;
    Link<BaseUnit> TargetUnit;  // the unit that is healed, or null
};
ENUM_NAMES(ScarabEvent::EventType, Die, Heal, HealConnection, Transform)

/// The damage that the caster takes was capped.
class EternalServitudeEvent final : public BaseEvent {
public:
    EternalServitudeEvent(Ptr<const IEternalServitudeDefinition> definition, BaseUnit& caster)
        : Definition(std::move(definition)), Caster(&caster) {}

    Ptr<const IEternalServitudeDefinition> Definition;
    Link<BaseUnit> Caster;
};

class BloodFrenzyActivatedEvent final : public BaseEvent {
public:
    explicit BloodFrenzyActivatedEvent(BaseUnit& unit) : Unit(&unit) {}
    Link<BaseUnit> Unit;
};

}  // namespace BattleLogic

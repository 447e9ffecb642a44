#pragma once
#include "rules/events/SequenceEvent.h"

namespace BattleLogic {

class CollectItemEvent;
class DamageReceivedEvent;
class HealEffectEvent;
class UnitAddedEvent;

/// A unit has planted a tree.
class TreePlantedEvent : public BaseEvent {
public:
    TreePlantedEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
    // The last events of their class in the batch, or null.
    Ptr<BattleLogic::UnitAddedEvent> UnitAddedEvent;  // the tree
    Ptr<BattleLogic::CollectItemEvent> CollectItemEvent;
};

class TreeOfHealingEvent final : public TreePlantedEvent {
public:
    using TreePlantedEvent::TreePlantedEvent;
};

class TreeOfCorruptionEvent final : public TreePlantedEvent {
public:
    using TreePlantedEvent::TreePlantedEvent;
};

/// A tree has healed the units around it.
class TreeHealedEvent final : public BaseEvent {
public:
    TreeHealedEvent(BaseUnit& healer, Ptr<SequenceEvent> events);

    Link<BaseUnit> Healer;
    Ptr<SequenceEvent> Events;
    std::vector<Ptr<HealEffectEvent>> Heals;
};

/// A tree has hurt the units around it.
class TreeCorruptedEvent final : public BaseEvent {
public:
    TreeCorruptedEvent(BaseUnit& corrupter, Ptr<SequenceEvent> events);

    Link<BaseUnit> Corrupter;
    Ptr<SequenceEvent> Events;
    std::vector<Ptr<DamageReceivedEvent>> Corruptions;
};

}  // namespace BattleLogic

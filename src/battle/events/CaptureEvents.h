#pragma once
#include "battle/events/SpellEvents.h"

namespace BattleLogic {

class DamageReceivedEvent;
class UnitAddedEvent;
class UnitMovedEvent;
struct IPullOfTheGraveDefinition;
struct IUnholyRiftDefinition;

/// The caster strikes a unit and pulls it to another tile.
class PullOfTheGraveEvent final : public CastSpellEvent {
public:
    PullOfTheGraveEvent(Ptr<const IPullOfTheGraveDefinition> definition, BaseUnit& caster, ITile& targetTile,
                        BaseUnit& targetUnit, Ptr<BattleLogic::SequenceEvent> sequence);

    Ptr<const IPullOfTheGraveDefinition> Definition;
    Link<ITile> TargetTile;  // where the unit is captured
    Link<BaseUnit> TargetUnit;
    // The first ones of the batch, or none.
    Ptr<UnitMovedEvent> UnitMoveEvent;
    Ptr<BattleLogic::DamageReceivedEvent> DamageReceivedEvent;
};

/// A rift opens, pushes away whoever stands there, and a new unit rises from it.
class UnholyRiftEvent final : public CastSpellEvent {
public:
    UnholyRiftEvent(BaseUnit& caster, Ptr<BattleLogic::SequenceEvent> sequence,
                    Ptr<const IUnholyRiftDefinition> definition);

    Ptr<const IUnholyRiftDefinition> Definition;
    // The first ones of the batch, or none.
    Ptr<BattleLogic::UnitMovedEvent> UnitMovedEvent;
    Ptr<BattleLogic::UnitAddedEvent> UnitAddedEvent;
    Ptr<BattleLogic::DamageReceivedEvent> DamageReceivedEvent;
};

}  // namespace BattleLogic

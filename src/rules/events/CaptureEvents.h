#pragma once
#include "rules/events/SpellEvents.h"

namespace BattleLogic {

class DamageReceivedEvent;
class UnitAddedEvent;
class UnitMovedEvent;
struct IPullOfTheGraveDefinition;
struct IUnholyRiftDefinition;

/// The caster has struck a unit and pulled it to another tile.
class PullOfTheGraveEvent final : public CastSpellEvent {
public:
    PullOfTheGraveEvent(Ptr<const IPullOfTheGraveDefinition> definition, BaseUnit& caster, ITile& targetTile,
                        BaseUnit& targetUnit, Ptr<BattleLogic::SequenceEvent> sequence);

    Ptr<const IPullOfTheGraveDefinition> Definition;
    Link<ITile> TargetTile;  // the tile on which the unit is captured
    Link<BaseUnit> TargetUnit;
    // The first events of their class in the batch, or null.
    Ptr<UnitMovedEvent> UnitMoveEvent;
    Ptr<BattleLogic::DamageReceivedEvent> DamageReceivedEvent;
};

/// A rift has opened and pushed away the unit on its tile, and a new unit has risen from it.
class UnholyRiftEvent final : public CastSpellEvent {
public:
    UnholyRiftEvent(BaseUnit& caster, Ptr<BattleLogic::SequenceEvent> sequence,
                    Ptr<const IUnholyRiftDefinition> definition);

    Ptr<const IUnholyRiftDefinition> Definition;
    // The first events of their class in the batch, or null.
    Ptr<BattleLogic::UnitMovedEvent> UnitMovedEvent;
    Ptr<BattleLogic::UnitAddedEvent> UnitAddedEvent;
    Ptr<BattleLogic::DamageReceivedEvent> DamageReceivedEvent;
};

}  // namespace BattleLogic

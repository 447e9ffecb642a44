#pragma once
#include "battle/events/SequenceEvent.h"
#include "battle/logic/board/TileObject.h"

namespace BattleLogic {

class UnitAttackedEvent;

class UnitMovedEvent final : public BaseEvent {
public:
    /// Finds the path, so the object must still stand on the source.
    UnitMovedEvent(TileObject& unit, Link<ITile> source, Link<ITile> destination, Board& board,
                   BattleLogic::MoveFlags moveFlags);

    Link<TileObject> Unit;
    Link<ITile> Source;
    Link<ITile> Destination;
    Tiles Path;                     // both ends included; empty for what is no unit
    bool FeatureActivated = false;  // the special movement of its strategy was used along the path
    BattleLogic::MoveFlags MoveFlags;

private:
    void ReconstructPath(Board& board);
};

class UnitAddedEvent final : public BaseEvent {
public:
    UnitAddedEvent(BaseUnit& unit, ITile& tile, Ptr<SpawnContext> context);

    int32_t UnitsLeft = 0;  // when it was added; 0 while the unit is being made
    Link<BaseUnit> Unit;
    Link<ITile> Tile;
    Ptr<SpawnContext> Context;  // none for units that were there from the start
};

class UnitRemovedEvent final : public BaseEvent, public IRemovableEvent {
public:
    explicit UnitRemovedEvent(BaseUnit& unit) : Unit(&unit) {}

    Link<BaseUnit> Unit;

    Link<ITile> Tile() const override;
};

class CollectItemEvent final : public BaseEvent {
public:
    CollectItemEvent(TileItem& item, BaseUnit& unit) : Item(&item), Unit(&unit) {}

    Link<TileItem> Item;
    Link<BaseUnit> Unit;
};

/// An ability has brought a unit, perhaps with an attack.
class UnitSpawnedEvent final : public BaseEvent {
public:
    UnitSpawnedEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
    // The last ones of the batch, or none.
    Ptr<BattleLogic::UnitAddedEvent> UnitAddedEvent;
    Ptr<BattleLogic::UnitAttackedEvent> UnitAttackedEvent;
    Ptr<BattleLogic::CollectItemEvent> CollectItemEvent;
};

}  // namespace BattleLogic

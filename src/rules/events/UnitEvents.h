#pragma once
#include "rules/events/SequenceEvent.h"
#include "rules/logic/board/TileObject.h"

namespace BattleLogic {

class UnitAttackedEvent;

class UnitMovedEvent final : public BaseEvent {
public:
    /// Computes the path, so the object must still stand on the source tile.
    UnitMovedEvent(TileObject& unit, Link<ITile> source, Link<ITile> destination, Board& board,
                   BattleLogic::MoveFlags moveFlags);

    Link<TileObject> Unit;
    Link<ITile> Source;
    Link<ITile> Destination;
    Tiles Path;                     // includes both ends; empty for objects that aren't units
    bool FeatureActivated = false;  // true if the unit's special movement was used along the path
    BattleLogic::MoveFlags MoveFlags;

private:
    void ReconstructPath(Board& board);
};

class UnitAddedEvent final : public BaseEvent {
public:
    UnitAddedEvent(BaseUnit& unit, ITile& tile, Ptr<SpawnContext> context);

    int32_t UnitsLeft = 0;  // when the unit was added; 0 while the unit is still being created
    Link<BaseUnit> Unit;
    Link<ITile> Tile;
    Ptr<SpawnContext> Context;  // null for units that were present from the start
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

/// An ability has spawned a unit, perhaps together with an attack.
class UnitSpawnedEvent final : public BaseEvent {
public:
    UnitSpawnedEvent(BaseUnit& caster, Ptr<SequenceEvent> events);

    Link<BaseUnit> Caster;
    Ptr<SequenceEvent> Events;
    // The last events of their class in the batch, or null.
    Ptr<BattleLogic::UnitAddedEvent> UnitAddedEvent;
    Ptr<BattleLogic::UnitAttackedEvent> UnitAttackedEvent;
    Ptr<BattleLogic::CollectItemEvent> CollectItemEvent;
};

}  // namespace BattleLogic

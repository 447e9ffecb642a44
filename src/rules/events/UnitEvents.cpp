/*
 * Builds the records of units that move, appear or leave. A move stores its path at construction,
 * so a reader needn't search the board, whose state may have changed by then.
 */
#include "rules/events/UnitEvents.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

UnitMovedEvent::UnitMovedEvent(TileObject& unit, Link<ITile> source, Link<ITile> destination, Board& board,
                               BattleLogic::MoveFlags moveFlags)
    : Unit(&unit), Source(source), Destination(destination), MoveFlags(moveFlags) {
    // A teleport passes no tiles in between, so the path is just its two ends.
    if (Match(moveFlags, BattleLogic::MoveFlags::Teleport))
        Path = {source, destination};
    else
        ReconstructPath(board);
}

void UnitMovedEvent::ReconstructPath(Board& board) {
    const Link<BaseUnit> unit = Unit->AsUnit();
    // An object that isn't a unit has no movement rules, so its path stays empty.
    if (!unit) return;
    if (unit->MovementType() == MovementType::Flying) {
        Path = {Source, Destination};
        return;
    }
    // Repeats the unit's own search to find the tiles it walked over. Source and Destination must
    // not be null here.
    Ptr<MovementBFS> strategy = unit->MovementStrategy();
    if (!strategy) strategy = Make<MovementBFSIgnoringCurrentTile>(*unit);
    Trail trail;
    strategy->Start(*Source, unit->MovementRange(), board, &trail);
    Path = BFS::ReconstructPath(*Destination, trail);
    // The path must include the start: if the trail gives B, C for a move from A, it becomes A, B,
    // C.
    if (Path.front() != Source) Path.insert(Path.begin(), Source);
    FeatureActivated = strategy->FeatureActivated(Path, board);
}

// UnitsLeft is a snapshot, so later losses don't change it. It is 0 for a unit without a damage
// system.
UnitAddedEvent::UnitAddedEvent(BaseUnit& unit, ITile& tile, Ptr<SpawnContext> context)
    : UnitsLeft(unit.HasDamageSystem() ? unit.DamageSystem().UnitsLeft() : 0),
      Unit(&unit),
      Tile(&tile),
      Context(std::move(context)) {}

// Asks the unit when called, so the result depends on whether it still has its tile.
Link<ITile> UnitRemovedEvent::Tile() const { return Unit->CurrentTile(); }

UnitSpawnedEvent::UnitSpawnedEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
    : Caster(&caster),
      Events(std::move(events)),
      UnitAddedEvent(Events->Last<BattleLogic::UnitAddedEvent>()),
      UnitAttackedEvent(Events->Last<BattleLogic::UnitAttackedEvent>()),
      CollectItemEvent(Events->Last<BattleLogic::CollectItemEvent>()) {}

}  // namespace BattleLogic

/*
 * Turns the tiles that a replaceable search strategy can reach into move actions; Actions yields
 * them, and there are none once the unit has moved.
 */
#include "rules/logic/units/MovableUnit.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/MovementBFS.h"

namespace BattleLogic {

MovableUnit::MovableUnit(BattleObjects& objects) : TileObject(objects) {}

void MovableUnit::Begin(Link<BaseDizaPlayer> player, Link<ITile> tile, Link<BattleLogic::Board> board,
                        int movementRange, Link<GameStateEventDispatcher> dispatcher) {
    TileObject::Begin(tile, player, board, dispatcher);
    // Virtual: in a BaseUnit this writes to the base stats instead of _movementRange.
    SetMovementRange(movementRange);
    _movementStrategy = Make<MovementBFSIgnoringCurrentTile>(*this);
}

void MovableUnit::SetMovementStrategy(Ptr<MovementBFS> strategy) { _movementStrategy = std::move(strategy); }

std::vector<Ptr<MoveAction>> MovableUnit::Moves(BattleLogic::Board& board) {
    std::vector<Ptr<MoveAction>> moves;
    const Tiles tiles = ReachableTiles(board);
    moves.reserve(tiles.size());
    for (const Link<ITile> tile : tiles) moves.push_back(Make<MoveAction>(*this, *tile, MoveFlags::Normal));
    return moves;
}

// Only a negative range falls back to the movement range; 0 goes to the strategy as it is. The
// strategy must be set by then, so Begin has to run first.
Tiles MovableUnit::ReachableTiles(BattleLogic::Board& board, int range) {
    if (HasMoved()) return {};
    return _movementStrategy->MovableTiles(*CurrentTile(), range < 0 ? MovementRange() : range, board);
}

Generator<Ptr<TileObjectAction>> MovableUnit::Actions(BattleLogic::Board& board) {
    for (const Ptr<MoveAction>& move : Moves(board)) co_yield move;
}

}  // namespace BattleLogic

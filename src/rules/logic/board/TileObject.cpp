#include "rules/logic/board/TileObject.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/GameStateEventDispatcher.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

void TileObject::Begin(Link<ITile> tile, Link<BaseDizaPlayer> player, Link<BattleLogic::Board> board,
                       Link<GameStateEventDispatcher> dispatcher) {
    _eventDispatcher = dispatcher;
    if (tile) AddToBoard(tile, *board);
    _owner = player;
    if (player) player->AddUnit(*this);
}

void TileObject::Emit(const Ptr<IGameStateEvent>& event) const { _eventDispatcher->EmitEvent(event); }

void TileObject::AddToBoard(Link<ITile> tile, BattleLogic::Board& board, Ptr<SpawnContext> context) {
    if (!tile || _board) return;
    if (_currentTile && _currentTile->GetContent(board) == this) _currentTile->ClearContent(board);
    TileHelpers::AddUnit(*tile, *this, board);
    if (const Link<BaseUnit> unit = AsUnit()) Report<UnitAddedEvent>(*unit, *tile, std::move(context));
    _board = board;
    _currentTile = tile;
    OnAddToBoard();
}

void TileObject::RemoveFromBoard(Link<BattleLogic::Board> board) {
    if (!board) return;
    OnRemoveFromBoard();
    if (_currentTile) {
        if (_currentTile->GetContent(*board) == this) _currentTile->ClearContent(*board);
        if (const Link<BaseUnit> unit = AsUnit()) Report<UnitRemovedEvent>(*unit);
    }
    _board = nullptr;
}

void TileObject::Move(ITile& destination, MoveFlags moveFlags) {
    if (!TileHelpers::IsEmpty(destination, *_board))
        throw DizaGameModelException("Can't move Unit. The Destination is not empty");
    const Link<ITile> source = _currentTile;
    // Create the event before the object moves, because it computes the path from the source tile.
    const auto moved = Make<UnitMovedEvent>(*this, source, destination, *_board, moveFlags);
    OnBeforeMove();
    source->ClearContent(*_board);
    _currentTile = destination;
    destination.SetContent(*_board, *this);
    if (!Match(moveFlags, MoveFlags::NotCountAsMoved)) _hasMoved = true;
    if (!moved->Path.empty()) _movedDistance = static_cast<int>(moved->Path.size()) - 1;
    if (_eventDispatcher) _eventDispatcher->EmitEvent(moved);
    OnAfterMove();
    destination.OnObjectPlaced(*this);
}

void TileObject::Swap(TileObject& other, BattleLogic::Board& board) {
    OnBeforeMove();
    other.OnBeforeMove();
    std::swap(_currentTile, other._currentTile);
    ITile& mine = *_currentTile;
    ITile& theirs = *other._currentTile;
    Ptr<UnitMovedEvent> moved, otherMoved;
    if (_eventDispatcher) {
        moved = Make<UnitMovedEvent>(*this, theirs, mine, board, MoveFlags::Normal);
        otherMoved = Make<UnitMovedEvent>(other, mine, theirs, board, MoveFlags::Normal);
    }
    mine.SetContent(board, *this);
    theirs.SetContent(board, other);
    if (moved) {
        _eventDispatcher->EmitEvent(moved);
        _eventDispatcher->EmitEvent(otherMoved);
    }
    OnAfterMove();
    other.OnAfterMove();
}

Generator<Ptr<TileObjectAction>> TileObject::Actions(BattleLogic::Board&) { return {}; }

void TileObject::FinishTurn() {
    _hasMoved = true;
    _turnFinished = true;
}

void TileObject::TurnOver() {
    _hasMoved = false;
    _movedDistance = 0;
}

void TileObject::NewTurn() {
    _hasMoved = false;
    _turnFinished = false;
    _movedDistance = 0;
}

}  // namespace BattleLogic

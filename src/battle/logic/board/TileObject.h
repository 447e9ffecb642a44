#pragma once
#include "base/Generator.h"
#include "battle/logic/EventHandler.h"
#include "battle/logic/board/Tile.h"

namespace BattleLogic {

class BaseDizaPlayer;
class EnvironmentUnit;
class IGameStateEvent;
class TileObjectAction;
struct SpawnContext;

enum class MoveFlags { Normal = 0, Teleport = 1, NotCountAsMoved = 2 };
ENUM_NAMES(MoveFlags, Normal, Teleport, NotCountAsMoved)
constexpr MoveFlags operator|(MoveFlags a, MoveFlags b) {
    return static_cast<MoveFlags>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Match(MoveFlags flag, MoveFlags against) { return static_cast<int>(flag) & static_cast<int>(against); }

/// Whatever stands on a tile. Each kind is made by its Create, which finishes the object before it goes onto the board
/// and joins its side; the battle's objects own it, also after its death.
class TileObject : public ITargetable {
public:
    /// Where things that belong to this battle are made.
    BattleObjects& Objects() const { return _objects; }

    /// The tile it stands on, or stood on last.
    Link<ITile> CurrentTile() const { return _currentTile; }
    void SetCurrentTile(Link<ITile> tile) { _currentTile = tile; }
    Link<BaseDizaPlayer> Owner() const { return _owner; }
    void SetOwner(Link<BaseDizaPlayer> owner) { _owner = owner; }
    /// It has acted in this turn.
    bool TurnFinished() const { return _turnFinished; }
    void SetTurnFinished(bool finished) { _turnFinished = finished; }
    /// Abilities may push, pull or swap it.
    bool CanBeRelocated() const { return _canBeRelocated; }
    void SetCanBeRelocated(bool can) { _canBeRelocated = can; }
    /// It has moved, or acted, in this turn.
    bool HasMoved() const { return _hasMoved; }
    void SetHasMoved(bool moved) { _hasMoved = moved; }
    /// Steps of its last move in this turn.
    int MovedDistance() const { return _movedDistance; }
    void SetMovedDistance(int distance) { _movedDistance = distance; }
    /// None when it is on none.
    Link<BattleLogic::Board> Board() const { return _board; }
    bool ExistsOnBoard() const { return _board && _currentTile; }
    /// Without one it reports nothing.
    Link<GameStateEventDispatcher> EventDispatcher() const { return _eventDispatcher; }
    void SetEventDispatcher(Link<GameStateEventDispatcher> dispatcher) { _eventDispatcher = dispatcher; }
    /// Emits E(args…), if there is a dispatcher.
    template <class E, class... Args>
    void Report(Args&&... args) const {
        if (_eventDispatcher) Emit(Make<E>(std::forward<Args>(args)...));
    }

    // The same object as another class, without a search.
    virtual Link<BaseUnit> AsUnit() { return {}; }
    virtual Link<EnvironmentUnit> AsEnvironmentUnit() { return {}; }
    /// The side it fights for: its owner, or the ally of an environment unit.
    virtual Link<BaseDizaPlayer> Side() const { return _owner; }

    /// Nothing without a tile, or while it is on a board. An error on an occupied tile.
    void AddToBoard(Link<ITile> tile, BattleLogic::Board& board, Ptr<SpawnContext> context = {});
    void RemoveFromBoard(Link<BattleLogic::Board> board);
    /// An error when the destination is occupied; then nothing changes.
    void Move(ITile& destination, MoveFlags moveFlags);
    /// The two exchange tiles.
    void Swap(TileObject& other, BattleLogic::Board& board);

    /// What it could do now, made one by one.
    virtual Generator<Ptr<TileObjectAction>> Actions(BattleLogic::Board& board);
    virtual void OnBeforeMove() {}
    virtual void OnAddToBoard() {}
    virtual void OnRemoveFromBoard() {}
    virtual void OnAfterMove() {}
    virtual void FinishTurn();
    virtual void TurnOver();
    virtual void NewTurn();
    virtual bool IsTurnOver() const { return _turnFinished; }

    virtual std::string ToString() const = 0;

protected:
    explicit TileObject(BattleObjects& objects) : _objects(objects) {}
    /// The first step of every Create: onto the board, then to its side.
    void Begin(Link<ITile> tile, Link<BaseDizaPlayer> player, Link<BattleLogic::Board> board,
               Link<GameStateEventDispatcher> dispatcher);

private:
    void Emit(const Ptr<IGameStateEvent>& event) const;

    BattleObjects& _objects;
    Link<ITile> _currentTile;
    Link<BaseDizaPlayer> _owner;
    bool _turnFinished = false;
    bool _canBeRelocated = false;
    bool _hasMoved = false;
    int _movedDistance = 0;
    Link<BattleLogic::Board> _board;
    Link<GameStateEventDispatcher> _eventDispatcher;
};

}  // namespace BattleLogic

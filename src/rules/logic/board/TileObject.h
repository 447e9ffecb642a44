#pragma once
#include "base/Generator.h"
#include "rules/logic/EventHandler.h"
#include "rules/logic/board/Tile.h"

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

/// An object that stands on a tile. Each class has a function Create, which completes the object before it joins the
/// board and its side. The battle's objects own it, even after its death.
class TileObject : public ITargetable {
public:
    /// Returns the owner of all objects of this battle, which also creates them.
    BattleObjects& Objects() const { return _objects; }

    /// Returns the tile on which the object stands, or stood last.
    Link<ITile> CurrentTile() const { return _currentTile; }
    void SetCurrentTile(Link<ITile> tile) { _currentTile = tile; }
    Link<BaseDizaPlayer> Owner() const { return _owner; }
    void SetOwner(Link<BaseDizaPlayer> owner) { _owner = owner; }
    /// Returns true if the object has acted in this turn.
    bool TurnFinished() const { return _turnFinished; }
    void SetTurnFinished(bool finished) { _turnFinished = finished; }
    /// Returns true if abilities may push, pull or swap the object.
    bool CanBeRelocated() const { return _canBeRelocated; }
    void SetCanBeRelocated(bool can) { _canBeRelocated = can; }
    /// Returns true if the object has moved or acted in this turn.
    bool HasMoved() const { return _hasMoved; }
    void SetHasMoved(bool moved) { _hasMoved = moved; }
    /// Returns the number of steps of the last move in this turn.
    int MovedDistance() const { return _movedDistance; }
    void SetMovedDistance(int distance) { _movedDistance = distance; }
    /// Returns null if the object is on no board.
    Link<BattleLogic::Board> Board() const { return _board; }
    bool ExistsOnBoard() const { return _board && _currentTile; }
    /// If it is null, the object reports no events.
    Link<GameStateEventDispatcher> EventDispatcher() const { return _eventDispatcher; }
    void SetEventDispatcher(Link<GameStateEventDispatcher> dispatcher) { _eventDispatcher = dispatcher; }
    /// Emits E(args…), if there is a dispatcher.
    template <class E, class... Args>
    void Report(Args&&... args) const {
        if (_eventDispatcher) Emit(Make<E>(std::forward<Args>(args)...));
    }

    // Faster alternatives to a dynamic cast.
    virtual Link<BaseUnit> AsUnit() { return {}; }
    virtual Link<EnvironmentUnit> AsEnvironmentUnit() { return {}; }
    /// Returns the side for which the object fights: its owner, or the ally of an environment unit.
    virtual Link<BaseDizaPlayer> Side() const { return _owner; }

    /// Does nothing if the tile is null or the object is already on a board. Throws if the tile is occupied.
    void AddToBoard(Link<ITile> tile, BattleLogic::Board& board, Ptr<SpawnContext> context = {});
    void RemoveFromBoard(Link<BattleLogic::Board> board);
    /// Throws if the destination is occupied, without changing anything.
    void Move(ITile& destination, MoveFlags moveFlags);
    /// Exchanges the tiles of two objects.
    void Swap(TileObject& other, BattleLogic::Board& board);

    /// Yields the possible actions. Each one is built when it is requested.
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
    /// The first step of every Create. It adds the object to the board, and then to its side.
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

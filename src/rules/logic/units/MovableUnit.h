#pragma once
#include "rules/definitions/IUnitDefinition.h"
#include "rules/logic/board/TileObject.h"

namespace BattleLogic {

class MoveAction;
class MovementBFS;

/// An object that can walk or fly.
class MovableUnit : public TileObject {
public:
    virtual int MovementRange() const { return _movementRange; }
    virtual void SetMovementRange(int range) { _movementRange = range; }
    /// Abilities can replace the strategy.
    const Ptr<MovementBFS>& MovementStrategy() const { return _movementStrategy; }
    void SetMovementStrategy(Ptr<MovementBFS> strategy);
    BattleLogic::MovementType MovementType() const { return _movementType; }
    void SetMovementType(BattleLogic::MovementType type) { _movementType = type; }

    /// Returns all moves that are still possible in this turn, in the order of the search.
    virtual std::vector<Ptr<MoveAction>> Moves(BattleLogic::Board& board);
    /// A negative range stands for the movement range.
    virtual Tiles ReachableTiles(BattleLogic::Board& board, int range = -1);
    /// Yields the possible moves.
    Generator<Ptr<TileObjectAction>> Actions(BattleLogic::Board& board) override;

protected:
    explicit MovableUnit(BattleObjects& objects);
    void Begin(Link<BaseDizaPlayer> player, Link<ITile> tile, Link<BattleLogic::Board> board, int movementRange,
               Link<GameStateEventDispatcher> dispatcher);

private:
    int _movementRange = 0;
    Ptr<MovementBFS> _movementStrategy;
    BattleLogic::MovementType _movementType = BattleLogic::MovementType::Walking;
};

}  // namespace BattleLogic

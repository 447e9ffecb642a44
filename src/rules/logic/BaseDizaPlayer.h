#pragma once
#include "base/Event.h"
#include "base/Generator.h"
#include "rules/logic/BattleObjects.h"

namespace BattleLogic {

class Board;
class DizaBattleState;
class PlayerAction;
class TileObject;
class TileObjectAction;

/// One side of a battle: its units, and how it decides. A side overrides Play, or PlayStep, or both.
class BaseDizaPlayer : public BattleObject {
public:
    Event<TileObject&> OnUnitAdded;
    Event<TileObject&> OnUnitRemoved;

    /// Returns the side's units, in the order in which they joined.
    const std::vector<Link<TileObject>>& GetUnits() const { return _units; }
    /// Throws when the side has the unit already.
    void AddUnit(TileObject& unit);
    void RemoveUnit(TileObject& unit);
    /// Returns the units that haven't acted in this turn.
    std::vector<Link<TileObject>> UnusedUnits() const;

    /// Yields every action that the side's unused units could take, unit by unit.
    virtual Generator<Ptr<TileObjectAction>> Actions(Board& board);
    virtual void TurnOver();
    virtual void NewTurn();
    /// Decides in small steps: it yields empty actions while it thinks, and its choice last. It yields nothing when
    /// there is nothing to decide.
    virtual Generator<Ptr<PlayerAction>> PlayStep(DizaBattleState& battle);
    /// Returns the last action that PlayStep yields.
    virtual Ptr<PlayerAction> Play(DizaBattleState& battle);
    virtual bool IsHumanPlayer() const { return false; }

    Ptr<PlayerAction> Surrender();

private:
    std::vector<Link<TileObject>> _units;
};

class IRandomizable {
public:
    virtual ~IRandomizable() = default;
    virtual void SetSeed(int32_t seed) = 0;
};

/// A computer player whose random choices depend on a seed.
class RandomizablePlayer : public BaseDizaPlayer, public IRandomizable {};

/// Takes the first possible action.
class StupidAIExample final : public BaseDizaPlayer {
public:
    Ptr<PlayerAction> Play(DizaBattleState& battle) override;
};

}  // namespace BattleLogic

#pragma once
#include "base/enums.h"
#include "battle/logic/DizaBattleState.h"

namespace BattleLogic {

class SimpleMelee;

enum class GameEndReason { Surrender, Won, Lost };
ENUM_NAMES(GameEndReason, Surrender, Won, Lost)

/// A game rule: names the winner of a battle.
class BaseDizaGame : public BattleObject {
public:
    explicit BaseDizaGame(DizaBattleState& state) : _currentState(state) {}

    const DizaBattleState::Sides& Players() const { return _currentState.Players(); }
    DizaBattleState& TurnSystem() const { return _currentState; }
    DizaBattleState& CurrentState() const { return _currentState; }

    /// None while the battle goes on.
    virtual Link<BaseDizaPlayer> Winner() const = 0;

private:
    DizaBattleState& _currentState;
};

/// The last side with units wins.
class KillThemAllDizaGame : public BaseDizaGame {
public:
    using BaseDizaGame::BaseDizaGame;
    Link<BaseDizaPlayer> Winner() const override;
};

/// The second side wins by killing one unit of the first; its owner wins when it has lived long enough.
class ProtectUnit final : public KillThemAllDizaGame {
public:
    ProtectUnit(DizaBattleState& state, std::string protegeeName, int turnsToSurvive)
        : KillThemAllDizaGame(state), ProtegeeName(std::move(protegeeName)), TurnsToSurvive(turnsToSurvive) {}

    std::string ProtegeeName;
    int TurnsToSurvive;

    Link<SimpleMelee> Protegee() const;
    Link<BaseDizaPlayer> Winner() const override;
};

/// The outcome of a simulated battle.
struct GameResult {
    bool Won = false;
    int IterationsLeft = 0;

    /// -1 to 1; an early end counts for more.
    double MatchValue() const;
};

}  // namespace BattleLogic

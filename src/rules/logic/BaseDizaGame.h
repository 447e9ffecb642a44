#pragma once
#include "base/enums.h"
#include "rules/logic/DizaBattleState.h"

namespace BattleLogic {

class SimpleMelee;

enum class GameEndReason { Surrender, Won, Lost };
ENUM_NAMES(GameEndReason, Surrender, Won, Lost)

/// The rules for winning a battle.
class BaseDizaGame : public BattleObject {
public:
    explicit BaseDizaGame(DizaBattleState& state) : _currentState(state) {}

    const DizaBattleState::Sides& Players() const { return _currentState.Players(); }
    DizaBattleState& TurnSystem() const { return _currentState; }
    DizaBattleState& CurrentState() const { return _currentState; }

    /// Returns null while the battle goes on.
    virtual Link<BaseDizaPlayer> Winner() const = 0;

private:
    DizaBattleState& _currentState;
};

/// The last side with units on the board wins.
class KillThemAllDizaGame : public BaseDizaGame {
public:
    using BaseDizaGame::BaseDizaGame;
    Link<BaseDizaPlayer> Winner() const override;
};

/// The second side wins by killing a protected unit. The owner of that unit wins if it survives long enough.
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

    /// Returns a value from -1 to 1. The earlier the battle ended, the larger the absolute value.
    double MatchValue() const;
};

}  // namespace BattleLogic

#pragma once

#include "base/Link.h"
#include "base/namespaces.h"
namespace BattleLogic {
class BaseDizaPlayer;
class BaseUnit;
class ITile;
}  // namespace BattleLogic

namespace Diza {

class IUnit;
class IViewDataSourceDelegate;

/// Executes the player's commands.
class IBattleRunnerView {
public:
    virtual ~IBattleRunnerView() = default;

    virtual IViewDataSourceDelegate& Views() const = 0;
    /// Returns the side whose turn the screen shows, while the rules may already be ahead. Returns null while the
    /// battle loads.
    virtual Link<BattleLogic::BaseDizaPlayer> CurrentPlayer() const = 0;
    /// Uses the current ability of the attacker's view.
    virtual void AttackTarget(Link<BattleLogic::BaseUnit> attacker, Link<BattleLogic::ITile> targetTile) = 0;
    virtual void MoveUnit(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile) = 0;
    virtual void MoveAttack(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                            BattleLogic::ITile& attackTile) = 0;
};

}  // namespace Diza

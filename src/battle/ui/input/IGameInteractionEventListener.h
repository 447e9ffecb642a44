#pragma once
#include "base/namespaces.h"

namespace BattleLogic {
class IAbility;
}  // namespace BattleLogic

namespace Diza {

/// Hears what the player does in a battle.
class IGameInteractionEventListener {
public:
    virtual ~IGameInteractionEventListener() = default;

    virtual void BattleStarted() = 0;
    virtual void BattleFinished() = 0;
    virtual void PlayerUnitPlaced() = 0;
    virtual void EnemyUnitSelected() = 0;
    virtual void EnvironmentUnitSelected() = 0;
    virtual void PlayerUnitSelected() = 0;
    virtual void EmptyTileSelected(int x, int y) = 0;
    virtual void OutsideSelected() = 0;
    virtual void AbilitySelected(BattleLogic::IAbility& ability) = 0;
    virtual void UnitInfoButtonPressed() = 0;
};

}  // namespace Diza

#pragma once

#include "base/Link.h"
#include "base/namespaces.h"

namespace BattleLogic {
class IAbility;
}

namespace Diza {

/// Receives the player's actions in a battle.
class IGameInteractionEventListener {
public:
    virtual ~IGameInteractionEventListener() = default;

    virtual void BattleStarted() {}
    virtual void BattleFinished() {}
    virtual void PlayerUnitPlaced() {}
    virtual void EnemyUnitSelected() {}
    virtual void EnvironmentUnitSelected() {}
    virtual void PlayerUnitSelected() {}
    virtual void EmptyTileSelected([[maybe_unused]] int x, [[maybe_unused]] int y) {}
    virtual void OutsideSelected() {}
    virtual void AbilitySelected([[maybe_unused]] Link<BattleLogic::IAbility> ability) {}
    virtual void UnitInfoButtonPressed() {}
};

}  // namespace Diza

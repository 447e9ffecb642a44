#pragma once
#include "battle/runner/BattleFactory.h"
#include "battle/runner/BattleRunner.h"

namespace Diza {

/// A battle whose units stand on the spawn points of its board, to be played without a screen:
///
///     BattleLogic::FirstBattle first;
///     PlacedBattle battle(first.Definition(7), first.Regiments());
///     battle.Start();
///     EXPECT_TRUE(battle.PlayOut());
class PlacedBattle {
public:
    PlacedBattle(Ptr<const BattleLogic::IBattleDefinition> definition, BattleLogic::IUnitDefinitionFactory& regiments);

    BattleFactory factory;
    BattleRunner runner;

    /// Whoever wants to hear of everything has subscribed before.
    void Start();
    /// False when there is no result after so many turns.
    bool PlayOut(int turns = 200);

private:
    Ptr<const BattleLogic::IBattleDefinition> _definition;
};

}  // namespace Diza

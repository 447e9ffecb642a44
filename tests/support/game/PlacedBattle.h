#pragma once
#include "battle/runner/BattleFactory.h"
#include "battle/runner/BattleRunner.h"

namespace Diza {

/// A battle whose units are placed on the spawn points, to be played without a screen:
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

    /// Listeners that need all events must subscribe before this call.
    void Start();
    /// Returns false if there is no result after this number of turns.
    bool PlayOut(int turns = 200);

private:
    Ptr<const BattleLogic::IBattleDefinition> _definition;
};

}  // namespace Diza

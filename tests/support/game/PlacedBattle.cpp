#include "support/game/PlacedBattle.h"

namespace Diza {

using namespace BattleLogic;

PlacedBattle::PlacedBattle(Ptr<const IBattleDefinition> definition, IUnitDefinitionFactory& regiments)
    : factory(regiments), _definition(std::move(definition)) {
    runner.Init(_definition, factory);
}

void PlacedBattle::Start() {
    runner.InitEnvironment(_definition);
    for (const ISpawnData& place : _definition->Board->SpawnData)
        if (const Link<BaseUnit> unit = runner.GetUnit(At(_definition->Players, place.Player), place.Index))
            runner.AddUnitToPlayer(place.Player, *unit, runner.GetTile(place.X, place.Y));
    runner.CurrentState().StartBattle();
}

bool PlacedBattle::PlayOut(int turns) {
    while (!runner.IsOver() && runner.CurrentState().CurrentTurn() < turns) runner.Step();
    return runner.IsOver();
}

}  // namespace Diza

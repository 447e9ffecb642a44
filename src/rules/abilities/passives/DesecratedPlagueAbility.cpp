#include "rules/abilities/passives/DesecratedPlagueAbility.h"
#include "rules/abilities/strikes/SlaughterAbility.h"
#include "rules/events/AreaEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/SpawnActions.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

DesecratedPlagueAbility::DesecratedPlagueAbility(BaseUnit& owner, DizaBattleState& state,
                                                 Ptr<const IDesecratedPlagueDefinition> definition,
                                                 IUnitDefinitionFactory& definitionFactory,
                                                 IBattleUnitFactory& unitFactory, Ptr<const IBattleConfig> config)
    : Ability(owner),
      _definition(std::move(definition)),
      _definitionFactory(definitionFactory),
      _unitFactory(unitFactory),
      _config(std::move(config)),
      _state(state) {
    state.OnBattleStarted.AddAction(this, &DesecratedPlagueAbility::SpawnScarabs);
}

Tiles DesecratedPlagueAbility::PickTiles() const {
    Tiles free = _state.Board().Tiles();
    std::erase_if(free, [&](Link<ITile> tile) {
        return !tile->Movable() || tile->Item() || !TileHelpers::IsEmpty(*tile, _state.Board());
    });
    DetRNG chance =
        _state.RNG;  // a copy, so that the scarabs lie there again in a replay, and all else happens as without
    Tiles picked;
    while (!free.empty() && static_cast<int>(picked.size()) < _definition->SpawnCount) {
        const Link<ITile> next = free[chance.Next(static_cast<int>(free.size()))];
        picked.push_back(next);
        const auto around = next->Neighbors();
        std::erase_if(free, [&](Link<ITile> tile) {
            return tile == next || std::find(around.begin(), around.end(), tile) != around.end();
        });
    }
    return picked;
}

void DesecratedPlagueAbility::SpawnScarabs() {
    const Tiles tiles = PickTiles();
    const Link<GameStateEventDispatcher> dispatcher = Owner().EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();
    for (const Link<ITile> tile : tiles) {
        BaseUnit& scarab = SlaughterAbility::SpawnScarab(Owner(), _state, _definition->ScarabAbility,
                                                         _definitionFactory, _unitFactory, _config);
        SpawnUnitAction(_state.EnvironmentPlayer(), scarab, *tile, *this).Apply(_state);
    }
    EmitWithBatch<DesecratedPlagueEvent>(_definition);
}

}  // namespace BattleLogic

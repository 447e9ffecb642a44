/*
 * Moves a fixed set of six terrain effects around with the unit. The constructor makes them once;
 * after that they are only attached to neighbouring tiles and detached again. Effect i belongs to
 * neighbour i of the current tile, so both loops rely on the same neighbour order and on at most
 * six neighbours. The two subclasses differ in the effect they supply.
 */
#include "rules/abilities/auras/TileAuraAbility.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

TileAuraAbility::TileAuraAbility(BaseUnit& owner, BattleLogic::Board& board,
                                 const std::function<TerrainEffect&()>& makeEffect)
    : Ability(owner), _board(board) {
    for (Link<TerrainEffect>& effect : _effects) effect = makeEffect();
    // Covers a unit that is already on the board; for others the call returns at once.
    AddEffects();
    owner.OnAfterMoveEventHandler.AddAction(this, &TileAuraAbility::AddEffects);
    // Must run while the unit still has its old tile, as RemoveEffects finds the neighbours
    // through it.
    owner.OnBeforeMoveEventHandler.AddAction(this, &TileAuraAbility::RemoveEffects);
    owner.OnAddToBoardEventHandler.AddAction(this, &TileAuraAbility::AddEffects);
    owner.OnRemoveFromBoardEventHandler.AddAction(this, &TileAuraAbility::RemoveEffects);
}

void TileAuraAbility::AddEffects() {
    if (!Owner().ExistsOnBoard()) return;
    const ITile& tile = *Owner().CurrentTile();
    const auto neighbors = tile.Neighbors();
    for (size_t i = 0; i < neighbors.size(); ++i)
        if (TileHelpers::AreSymetricallyConnected(*neighbors[i], tile))
            neighbors[i]->AddTerrainEffect(_board, *_effects[i]);
}

void TileAuraAbility::RemoveEffects() {
    const Link<ITile> tile = Owner().CurrentTile();
    if (!tile) return;
    const auto neighbors = tile->Neighbors();
    // Unlike AddEffects, this does not test the connection, so a tile may be asked to drop an
    // effect it never got.
    for (size_t i = 0; i < neighbors.size(); ++i) neighbors[i]->RemoveTerrainEffect(_board, *_effects[i]);
}

MagicalAuraAbility::MagicalAuraAbility(BaseUnit& unit, Ptr<const IMagicalAuraDefinition> definition,
                                       DizaBattleState& state)
    : MagicalAuraAbility(unit, state.Board(), definition->DamageReductionFactor) {}

// The lambda uses the parameter, because ReductionFactor is set only after the base constructor
// has called it. Capturing by reference is enough, as the base does not keep the function.
MagicalAuraAbility::MagicalAuraAbility(BaseUnit& unit, Board& board, double reductionFactor)
    : TileAuraAbility(
          unit, board,
          [&]() -> TerrainEffect& { return unit.Objects().Make<MagicalAuraEffect>(unit, reductionFactor); }),
      ReductionFactor(reductionFactor) {}

ZoneOfControl::ZoneOfControl(SimpleRanged& unit, Ptr<const IAbilityDefinition>, DizaBattleState& state)
    : ZoneOfControl(unit, state.Board()) {}

ZoneOfControl::ZoneOfControl(SimpleRanged& unit, Board& board)
    : TileAuraAbility(unit, board,
                      [&]() -> TerrainEffect& { return unit.Objects().Make<BattleFieldControlEffect>(unit); }) {}

}  // namespace BattleLogic

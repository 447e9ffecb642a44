/*
 * Fires a ranged shot that can't crit and then puts a movement debuff on the target. The reach
 * comes from the unit's own range, and the valid targets are the attackable contents of those
 * tiles. Shot builds the attack for both the cast and the prediction. The rating of a cast reads
 * its target back from the first step of the built action.
 */
#include "rules/abilities/strikes/CripplingShotAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

// The damage type is read for the base class before the definition is moved into the member, as
// bases are initialized first.
CripplingShotAbility::CripplingShotAbility(SimpleRanged& unit, Ptr<const ICripplingShotDefinition> definition,
                                           DizaBattleState& state)
    : StrikeAbility(unit, definition->DamageType),
      RangedUnit(unit),
      _definition(std::move(definition)),
      TurnSystem(state),
      attackStrategy(unit) {}

Tiles CripplingShotAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return attackStrategy.Start(tile, RangedUnit.Range(), board);
}

std::vector<Link<ITargetable>> CripplingShotAbility::ValidCastTiles(ITile& tile, Board& board) {
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(ZoneOfTerror(tile, board), Owner(), board), board);
}

Ptr<AttackAction> CripplingShotAbility::Shot(Link<BaseUnit> target) const {
    return Make<NoCritsAttackAction>(Owner(), target, 0, _definition->BaseDamageMultiplier, damageType);
}

Ptr<TileObjectAction> CripplingShotAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
    if (!unit) return {};
    // The shot has to stay the first step, because ComputeFitness looks for the attack at index 0.
    // The debuff follows it and lasts for the configured number of turns.
    return Cast(target,
                {Shot(unit), Make<AddStatsBuffAction>(Owner(), *unit, Make<MovementOverrideDebuff>(DebuffName, 1),
                                                      TurnSystem, _definition->BuffExpireTurns, false)});
}

IActiveAbility::Predictions CripplingShotAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                            Link<ITile>) {
    // The target tile is ignored: the result covers each valid target from the casting tile.
    return PredictEach(ValidCastTiles(casterTile, board),
                       [&](BaseUnit& unit) { return Shot(unit)->MyDamagePrediction(casterTile, {}); });
}

Ptr<IGameStateEvent> CripplingShotAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<CripplingShotEvent>(Owner());
}

std::optional<float> CripplingShotAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                          DizaBattleState& state) {
    const Link<BaseUnit> target = At(action.Action->Actions, 0).As<AttackAction>()->Target;
    // Slowing is pointless for these targets. A movement range below 2 is already as low as the
    // debuff's value of 1, and a hindering tile holds the unit back anyway.
    if (target->AsEnvironmentUnit() || target->MovementRange() < 2 ||
        AffectedTile(*target->CurrentTile(), state.Board())->Hinders(*target))
        return {};
    const UnitClass unitClass = target->DamageSystem().Class();
    // The class outweighs small differences in terrain: a mage with a position benefit of 5 scores
    // 55, a light cavalry unit with the same benefit 45.
    const float score = unitClass == UnitClass::Mage ? 50 : unitClass == UnitClass::LightCavalry ? 40 : 30;
    return score + TerrainHelpers::BenefitOfPosition(castedFrom, state.Board(), action.Source->AsUnit(), 0);
}

}  // namespace BattleLogic

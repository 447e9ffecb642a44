/*
 * Pins an adjacent enemy for a number of turns and may strike it in the same cast. ValidCastTiles
 * picks targets from the zone one step around the caster, and BuildActionTo turns the chosen one
 * into a sequence of debuffs, followed by the optional strike. The unit found there travels inside
 * the action as its data, and EmitEvent takes it out again. The prediction uses the same
 * multipliers as the action, and ComputeFitness weighs both positions with the predicted damage.
 */
#include "rules/abilities/strikes/LockAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/ReceivedDamageModifiers.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

// The base class reads DamageType before _definition takes over the pointer, because bases are
// initialized before members.
LockAbility::LockAbility(SimpleRanged& unit, Ptr<const ILockDefinition> definition, DizaBattleState& state)
    : StrikeAbility(unit, definition->DamageType),
      _definition(std::move(definition)),
      _turnSystem(state),
      _attackStrategy(unit) {}

Tiles LockAbility::ZoneOfTerror(ITile& tile, Board& board) { return _attackStrategy.Start(tile, 1, board); }

std::vector<Link<ITargetable>> LockAbility::ValidCastTiles(ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> targets;
    for (const Link<ITile> near : ZoneOfTerror(tile, board))
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*near, board);
            unit && unit->Owner() != Owner().Owner() && unit->DamageSystem().Class() != UnitClass::Environment)
            targets.push_back(unit);
    return targets;
}

Ptr<TileObjectAction> LockAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& tile = *At(to, 0);
    const Link<BaseUnit> found = TileHelpers::UnitOn(tile, board);
    // A tile without a unit gives an empty action, so callers must check the result.
    if (!found) return {};
    BaseUnit& target = *found;
    const int turns = _definition->BuffExpireTurns;
    // Each call makes a new modifier. Both are tied to the target, even the one that the caster
    // receives below.
    const auto lock = [&](double factor) { return Make<LockDamageModifier>(target, factor); };
    SequenceAction::List steps{
        Make<AddDamageBuffAction>(Owner(), target, lock(_definition->DamageMultiplier), _turnSystem, turns, false),
        Make<AddRelocationBuffAction>(Owner(), target, false, _turnSystem, turns, false),
        Make<AddStatsBuffAction>(Owner(), target, Make<MovementOverrideDebuff>(DebuffName, 0), _turnSystem, turns,
                                 false)};
    // With an AttackMultiplier of 0 the cast only places the three debuffs. Otherwise the strike
    // goes last in the list, behind the buffs that change its damage.
    if (Strikes()) {
        steps.push_back(
            Make<AddDamageBuffAction>(target, Owner(), lock(_definition->AttackMultiplier), _turnSystem, turns, true));
        steps.push_back(Make<NoCritsAttackAction>(Owner(), found, 0, 1, damageType));
    }
    // The strike may kill the target and leave the tile empty, so the event keeps the unit itself.
    return Make<AbilityActionWithData<Link<BaseUnit>>>(found, Owner(), tile, *this,
                                                       Make<SequenceAction>(std::move(steps), Owner()));
}

IActiveAbility::Predictions LockAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    // Without a strike the factor is 1, so DamageMultiplier is passed on unchanged. With 1.2 and
    // 1.0 the product is 1.2.
    const double strike = Strikes() ? _definition->AttackMultiplier : 1;
    return PredictHits(casterTile, board, _definition->DamageMultiplier * strike);
}

Ptr<IGameStateEvent> LockAbility::EmitEvent(AbilityAction& action) {
    // The cast to a reference throws std::bad_cast for an action that BuildActionTo didn't make.
    return EmitWithBatch<LockEvent>(Owner(), *dynamic_cast<AbilityActionWithData<Link<BaseUnit>>&>(action).Data);
}

std::optional<float> LockAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    const Link<BaseUnit> source = action.Source->AsUnit();
    const Link<BaseUnit> target = TargetOf(action, state);
    if (!source || !target || target->AsEnvironmentUnit()) return {};
    Board& board = state.Board();
    ITile& targetTile = *target->CurrentTile();
    const int32_t damage = SumOfExpected(AllMinDamagePredictionsOn(castedFrom, board, {}));
    const float ours = TerrainHelpers::BenefitOfPosition(*source->CurrentTile(), board, source, 0);
    const float theirs = TerrainHelpers::BenefitOfPosition(targetTile, board, target, damage);
    // With 3 for the caster and 2 for the target the cast scores 30, or 40 against an archer. With
    // 1 and 2 it is refused, unless the target's tile has a positive swamp bonus; then it scores
    // 10 or 20.
    if (ours <= theirs && targetTile.SwampBonus() <= 0) return {};
    return ours * 10 + (target->DamageSystem().Class() == UnitClass::Archer ? 10.0f : 0.0f);
}

}  // namespace BattleLogic

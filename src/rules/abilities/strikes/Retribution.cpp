/*
 * Pays back lost hit points as damage to one target in range. CalculateDamage derives the number
 * from the unit's current hit points, and StrikeOn puts it into an attack action. Both the cast
 * and the predictions get their action from StrikeOn, so they start from the same damage.
 */
#include "rules/abilities/strikes/Retribution.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

Retribution::Retribution(SimpleRanged& unit, Ptr<const IRetributionDefinition> definition)
    : StrikeAbility(unit, definition->DamageType),
      _unit(unit),
      _definition(std::move(definition)),
      _attackStrategy(unit) {}

Tiles Retribution::ZoneOfTerror(ITile& tile, Board&) { return {tile.Neighbors().begin(), tile.Neighbors().end()}; }

std::vector<Link<ITargetable>> Retribution::ValidCastTiles(ITile& tile, Board& board) {
    const Tiles reached = _attackStrategy.Start(tile, _unit.Range(), board);
    auto targets = TileHelpers::ContentsOf(TileHelpers::AttackableBy(reached, _unit, board), board);
    // Environment units within range are dropped here, so they are neither offered as targets nor
    // predicted.
    std::erase_if(targets, [](Link<ITargetable> target) { return target.As<EnvironmentUnit>(); });
    return targets;
}

int32_t Retribution::CalculateDamage() const {
    // A unit with 70 of 100 hit points has lost 30. At 0.75 that makes 22.5 before Truncate turns
    // it into a whole number. At full health the result is 0.
    const float lost = static_cast<float>(_unit.DamageSystem().OriginalHP() - _unit.HP());
    const float damage = _definition->DamagePercentage * lost;
    return Truncate(damage);
}

Ptr<SpecificAttackAction> Retribution::StrikeOn(BaseUnit& target) {
    // The damage is fixed when the action is made; hit points lost afterwards don't change the
    // number passed in.
    return Make<SpecificAttackAction>(_unit, target, CalculateDamage(), damageType, 0, false, false);
}

Ptr<TileObjectAction> Retribution::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& tile = *At(to, 0);
    const Link<BaseUnit> target = TileHelpers::UnitOn(tile, board);
    if (!target) return {};
    return Cast(tile, {StrikeOn(*target)});
}

IActiveAbility::Predictions Retribution::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictEach(ValidCastTiles(casterTile, board),
                       [&](BaseUnit& unit) { return StrikeOn(unit)->MyDamagePrediction(casterTile, {}); });
}

std::optional<float> Retribution::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState&) {
    const auto strike = At(action.Action->Actions, 0).As<SpecificAttackAction>();
    BaseUnit& target = *strike->Target;
    // An environment unit on the attacker's own side is never recommended.
    if (target.AsEnvironmentUnit() && target.Side() == strike->Attacker->Owner()) return {};
    const auto expected = static_cast<float>(strike->MyDamagePrediction(*target.CurrentTile(), {}).ExpectedValue());
    const auto ordinary =
        static_cast<float>(strike->Attacker->DamagePrediction(target, {}, castedFrom).ExpectedValue());
    // The strike must beat the ordinary attack by more than a fifth. If that one expects 50, a
    // strike of 60 is refused and one of 61 scores 610.
    if (ordinary * 1.2f >= expected) return {};
    return expected * 10;
}

Ptr<IGameStateEvent> Retribution::EmitEvent(AbilityAction&) { return EmitWithBatch<RetributionEvent>(Owner()); }

}  // namespace BattleLogic

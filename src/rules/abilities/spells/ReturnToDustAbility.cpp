/*
 * Strikes one unit within attack range and leaves the outcome to ReturnToDustAction, which
 * receives the definition. The search supplies the reachable tiles, ValidCastTiles narrows them to
 * attackable contents, and the predictions are made for exactly those. ComputeFitness compares the
 * strike with the caster's ordinary attack and uses IsWeak to decide whether the cast is worth a
 * score.
 */
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

// The base class is initialized before the members, so the damage type is read before the
// definition is moved away.
ReturnToDustAbility::ReturnToDustAbility(SimpleRanged& unit, Ptr<const IReturnToDustDefinition> definition,
                                         DizaBattleState&)
    : StrikeAbility(unit, definition->DamageType),
      _unit(unit),
      _definition(std::move(definition)),
      _attackStrategy(unit) {}

Tiles ReturnToDustAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return _attackStrategy.Start(tile, _unit.Range(), board);
}

std::vector<Link<ITargetable>> ReturnToDustAbility::ValidCastTiles(ITile& tile, Board& board) {
    // The tile supplies the range, so the result can depend on where the caster would stand.
    const Tiles reached = _attackStrategy.Start(tile, tile.RangeFor(_unit), board);
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(reached, _unit, board), board);
}

Ptr<TileObjectAction> ReturnToDustAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& tile = *At(to, 0);
    const Link<BaseUnit> target = TileHelpers::UnitOn(tile, board);
    // Without a unit on the tile there is nothing to strike, and callers get a null action.
    if (!target) return {};
    return Cast(tile, {Make<ReturnToDustAction>(_unit, *target, _definition)});
}

IActiveAbility::Predictions ReturnToDustAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                           Link<ITile>) {
    return PredictEach(ValidCastTiles(casterTile, board), [&](BaseUnit& unit) {
        return _unit.RawDamagePrediction(unit, _definition->DamagePercentage, damageType);
    });
}

bool ReturnToDustAbility::IsWeak(const BaseUnit& unit) const {
    const float limit = _definition->HPPercentage * static_cast<float>(unit.DamageSystem().OriginalHP());
    // The limit itself isn't weak: with a share of 0.5 and 200 original HP, 99 HP is weak and 100
    // is not.
    return static_cast<float>(unit.HP()) < limit;
}

std::optional<float> ReturnToDustAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                         DizaBattleState& state) {
    const Link<BaseUnit> caster = action.Source->AsUnit();
    const Link<BaseUnit> target = TargetOf(action, state);
    if (!caster || !target) return {};
    const Link<AttackAbility> attack = caster->FindAbility<AttackAbility>();
    // A caster without an ordinary attack counts as dealing 0.
    const int32_t ordinary =
        attack ? SumOfExpected(attack->AllMinDamagePredictionsOn(castedFrom, state.Board(), {})) : 0;
    // No score if the ordinary figure reaches the target's HP, or if neither the target nor the
    // caster is weak.
    if (ordinary >= target->HP() || !(IsWeak(*target) || IsWeak(*caster))) return {};
    return static_cast<float>(SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {})));
}

Ptr<IGameStateEvent> ReturnToDustAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<ReturnToDustEvent>(_definition, Owner());
}

}  // namespace BattleLogic

/*
 * Wraps an ordinary attack so that some of its bonuses count more. BuildActionTo puts the ability
 * itself on the defender as a damage modifier, lets the attack run and takes the modifier off
 * again; Modify does the scaling in between. Predictions take another path: DamagePrediction
 * applies a temporary buff to the stats instead of calling Modify. Both paths read the same
 * Multiplier, so a change to one usually needs a matching change to the other. ComputeFitness
 * builds on DamagePrediction.
 */
#include "rules/abilities/strikes/MonsterSlayerAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
#include <algorithm>

namespace BattleLogic {

MonsterSlayerAbility::MonsterSlayerAbility(SimpleRanged& unit, Ptr<const IMonsterSlayerDefinition> definition,
                                           DizaBattleState&)
    : AttackSkillAbility(unit, definition->DamageType), _definition(std::move(definition)) {
    ChangeOrdinaryAttacks();
}

std::vector<Link<ITargetable>> MonsterSlayerAbility::ValidCastTiles(ITile& tile, Board& board) {
    // The comparison is strict. With a threshold of 1.0 and 10 units left, an enemy with 9 units
    // is a target and one with 10 is not.
    const double limit = _definition->StackThreshold * Owner().DamageSystem().UnitsLeft();
    return UnitsInReach(tile, board, [&](BaseUnit& unit) { return unit.DamageSystem().UnitsLeft() < limit; });
}

Ptr<TileObjectAction> MonsterSlayerAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Link<BaseUnit> defender = TileHelpers::UnitOn(target, board);
    // Without a defender, or if the ordinary attack can't be built, the whole cast is empty and no
    // modifier is placed.
    const Ptr<TileObjectAction> attack = defender ? _attackAbility.BuildActionTo(from, to, board) : nullptr;
    if (!attack) return {};
    const Link<IDamagePartsModifier> self = this;
    // Both lambdas copy the links, since they run after this method has returned and its locals
    // are gone.
    const auto begin = [=] { defender->DamagePartsModifiers.push_back(self); };
    // This removes every entry equal to this ability, not just the last one added.
    const auto end = [=] { std::erase(defender->DamagePartsModifiers, self); };
    // The order matters: the modifier must be there before the attack and must go after it, or it
    // would also change later damage to the defender. The forecast gets the same pair, so it can
    // assume the modifier as well.
    return Cast(target,
                {Make<GenericUnitAction>(Owner(), begin, [=](Forecast& forecast) { forecast.Assume(begin, end); }),
                 attack, Make<GenericUnitAction>(Owner(), end)});
}

void MonsterSlayerAbility::Modify(DamageResult& damageResult, bool) {
    // The new parts are collected first and replaced after the loop, so that the list isn't
    // changed while it is being read. With a Multiplier of 2, a Class part with a percentage of
    // 0.2 becomes 0.4, while types outside Affected stay as they are.
    DamagePartList greater;
    for (const DamagePart& part : damageResult.Parts())
        if (Affected.Has(part.Type()))
            greater.push_back(DamagePart::Share(
                part.Type(), static_cast<float>(_definition->Multiplier * part.Percentage()), part.ApplyType()));
    for (const DamagePart& part : greater) damageResult.Replace(part);
}

std::optional<DamagePrediction> MonsterSlayerAbility::DamagePrediction(ITile& tile, BaseUnit& enemy, Board& board) {
    // The attack is built only to ask it for a prediction; it isn't run here.
    const Ptr<AttackAction> attack =
        _attackAbility.BuildActionTo(tile, {enemy.CurrentTile()}, board).As<AttackAction>();
    if (!attack) return {};
    const MultiplyBonusesMultiplierBuff buff(BuffName, _definition->Multiplier);
    return attack->MyDamagePrediction(tile, [&](const Ptr<const IStats>& stats) { return buff.Affect(stats); });
}

IActiveAbility::Predictions MonsterSlayerAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                            Link<ITile>) {
    Predictions predictions;
    for (const Link<ITargetable> target : ValidCastTiles(casterTile, board)) {
        const Link<BaseUnit> unit = target.As<BaseUnit>();
        // Enemies without a prediction are left out of the result instead of being entered with
        // zero damage.
        if (const auto prediction = DamagePrediction(casterTile, *unit, board)) predictions.Set(unit, *prediction);
    }
    return predictions;
}

Ptr<IGameStateEvent> MonsterSlayerAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<MonsterSlayerEvent>(Owner());
}

std::optional<float> MonsterSlayerAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                          DizaBattleState& state) {
    const Link<BaseUnit> enemy = TargetOf(action, state);
    if (!enemy) return {};
    const auto prediction = DamagePrediction(castedFrom, *enemy, state.Board());
    if (!prediction) return {};
    const bool isFlanked =
        enemy->FindAbility<ProtectedFlanksAbility>() && !Owner().FindAbility<ProtectedFlanksAbility>();
    const DamagePartList& parts = *prediction->MinDamageParts;
    // One part outside the excluded types is enough. Class alone gives no recommendation, but
    // Class with Downhill does. A ProtectedFlanks part doesn't count if only the enemy has that
    // ability.
    const bool isWorthIt = std::any_of(parts.begin(), parts.end(), [&](const DamagePart& part) {
        return !MonsterSlayerExcludeParts.Has(part.Type()) &&
               !(isFlanked && part.Type() == DamagePartType::ProtectedFlanks);
    });
    if (!isWorthIt) return {};
    return static_cast<float>(prediction->ExpectedValue());
}

}  // namespace BattleLogic

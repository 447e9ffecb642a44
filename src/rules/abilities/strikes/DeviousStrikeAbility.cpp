/*
 * Wraps the unit's ordinary attack in two temporary buffs that change its chances for critical
 * hits and lightning jumps. Only units that have lost enough health are valid targets. The
 * prediction applies the same kinds of modifiers to the stats alone, without buffing the unit. The
 * rating compares that prediction with one where both chances are 0.
 */
#include "rules/abilities/strikes/DeviousStrikeAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/logic/actions/BuffActions.h"

namespace BattleLogic {

DeviousStrikeAbility::DeviousStrikeAbility(BaseUnit& unit, Ptr<const IDeviousStrikeDefinition> definition,
                                           DizaBattleState& state)
    : AttackSkillAbility(unit, definition->DamageType), Definition(std::move(definition)), _battleState(state) {
    ChangeOrdinaryAttacks();
}

std::vector<Link<ITargetable>> DeviousStrikeAbility::ValidCastTiles(ITile& tile, Board& board) {
    return UnitsInReach(tile, board, [&](BaseUnit& unit) {
        // Compares the health already lost with the minimum: with 100 original health and a
        // minimum of 1, a unit at 99 is valid and one at 100 isn't.
        return unit.DamageSystem().OriginalHP() - Definition->MinHPLost >= unit.HP();
    });
}

Ptr<TileObjectAction> DeviousStrikeAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    const Ptr<TileObjectAction> attack = _attackAbility.BuildActionTo(from, to, board);
    // Without an attack there is nothing to buff, so no cast is built.
    if (!attack) return {};
    // Both modifiers are kept in variables because the steps that remove them must name the same
    // objects that were added.
    const Ptr<IStatsModifier> critical = Make<CritHitChanceBuff>(BuffName, Definition->CritChanceOverwriteFactor);
    const Ptr<IStatsModifier> jump =
        Make<LightningJumpChanceBuff>(BuffName, Definition->LightningJumpChanceOverwriteFactor);
    // The order confines the buffs to this attack: both are added before it and removed after it.
    // A removal placed earlier would leave the attack with ordinary chances.
    return Cast(*At(to, 0),
                {Make<AddStatsBuffAction>(Owner(), Owner(), critical, _battleState, 0, false),
                 Make<AddStatsBuffAction>(Owner(), Owner(), jump, _battleState, 0, false), attack,
                 Make<RemoveBuffAction>(Owner(), Owner(), critical), Make<RemoveBuffAction>(Owner(), Owner(), jump)});
}

IActiveAbility::Predictions DeviousStrikeAbility::PredictWith(ITile& tile, Board& board, double critChance,
                                                              double jumpChance) {
    const CritHitChanceBuff critical(BuffName, critChance);
    const LightningJumpChanceBuff jump(BuffName, jumpChance);
    // The modifiers are chained on the stats, critical first and then jump. They live on the stack
    // and never reach the unit, so nothing has to be removed afterwards.
    return PredictHits(tile, board, 1,
                       [&](const Ptr<const IStats>& stats) { return jump.Affect(critical.Affect(stats)); });
}

IActiveAbility::Predictions DeviousStrikeAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                            Link<ITile>) {
    return PredictWith(casterTile, board, Definition->CritChanceOverwriteFactor,
                       Definition->LightningJumpChanceOverwriteFactor);
}

IActiveAbility::Predictions DeviousStrikeAbility::AllNonCritMinDamagePredictionsOn(ITile& tile, Board& board) {
    return PredictWith(tile, board, 0, 0);
}

Ptr<IGameStateEvent> DeviousStrikeAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<DeviousStrikeEvent>(Owner());
}

std::optional<float> DeviousStrikeAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                          DizaBattleState& state) {
    const Link<BaseUnit> defender = TargetOf(action, state);
    if (!action.Source->AsUnit() || !defender) return {};
    // Saves the skill for when it's needed: against 40 health, a plain hit of 45 returns nothing,
    // while a plain hit of 30 goes on to be rated by its boosted damage.
    if (ExpectedOn(*defender, AllNonCritMinDamagePredictionsOn(castedFrom, state.Board())) >= defender->HP()) return {};
    return static_cast<float>(ExpectedOn(*defender, AllMinDamagePredictionsOn(castedFrom, state.Board(), {})));
}

}  // namespace BattleLogic

/*
 * Strikes each enemy within range of the caster with a magical attack whose multiplier rises with
 * the turn number up to a cap. TargetsFrom picks the tiles for both the real attacks and the
 * predictions, and both use CalculateDamageMultiplier, so they match within a turn. ComputeFitness
 * combines the predictions with the steps of the finished action to rate a cast.
 */
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/BFS.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

Nova::Nova(BaseUnit& unit, Ptr<const INovaDefinition> definition, DizaBattleState& state)
    : SingleUseAbility(unit), _definition(std::move(definition)), _state(state) {}

// With a delta of 0.15 and 6 turns, a CurrentTurn of 0 gives 0.15, and from 5 on the result stays
// at 0.9.
double Nova::CalculateDamageMultiplier() const {
    return _definition->TurnDamageDelta * std::min(_state.CurrentTurn() + 1, _definition->TurnsForAccum);
}

Tiles Nova::ZoneOfTerror(ITile& tile, Board& board) { return BFS().Start(tile, _definition->Range, board); }

Tiles Nova::TargetsFrom(ITile& from, Board& board) {
    const Link<BaseDizaPlayer> side = Owner().Owner();
    Tiles tiles = ZoneOfTerror(from, board);
    // Drops empty tiles and units that the caster's owner either owns or has on its side.
    std::erase_if(tiles, [&](Link<ITile> tile) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board);
        return !unit || unit->Owner() == side || unit->Side() == side;
    });
    return tiles;
}

Ptr<TileObjectAction> Nova::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    // Calculated once, so all attacks of this cast share the value of the turn in which the action
    // is built.
    const double multiplier = CalculateDamageMultiplier();
    SequenceAction::List attacks;
    for (const Link<ITile> tile : TargetsFrom(from, board))
        attacks.push_back(Make<NoCritsMagicalAttackAction>(Owner(), TileHelpers::UnitOn(*tile, board), 0, multiplier));
    return attacks.empty() ? Ptr<AbilityAction>() : Cast(*At(to, 0), std::move(attacks));
}

IActiveAbility::Predictions Nova::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    const AttackOptions options{.PreMultiplier = CalculateDamageMultiplier(), .DamageType = DamageType::Magical};
    return PredictEach(TileHelpers::ContentsOf(TargetsFrom(casterTile, board), board),
                       [&](BaseUnit& unit) { return Owner().DamagePrediction(unit, options, casterTile); });
}

Ptr<IGameStateEvent> Nova::EmitEvent(AbilityAction&) { return EmitWithBatch<NovaEvent>(Owner()); }

/// Recommends the cast if it hits at least three regiments, not counting environment units.
std::optional<float> Nova::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    // This sum still includes environment units. The loop subtracts their share again and counts
    // the other targets.
    int32_t damage = SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {}));
    int regiments = 0;
    for (const Ptr<TileObjectAction>& step : action.Action->Actions) {
        const Ptr<NoCritsMagicalAttackAction> attack = step.As<NoCritsMagicalAttackAction>();
        if (!attack) continue;
        if (attack->Target && attack->Target->AsEnvironmentUnit())
            damage -= attack->MyDamagePrediction(castedFrom, {}).ExpectedValue();
        else
            ++regiments;
    }
    if (regiments < 3) return {};
    // Scales the rating by the length of the build-up: an expected damage of 100 with 6 turns
    // gives 600.
    return static_cast<float>(damage) * static_cast<float>(_definition->TurnsForAccum);
}

}  // namespace BattleLogic

#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

namespace {

Ptr<const IExplodeOnDeathDefinition> Dealing(int damage) {
    const auto definition = Make<IExplodeOnDeathDefinition>();
    definition->Type = AbilityTypes::ExplodeOnDeath;
    definition->DamageMax = damage;
    return definition;
}

}  // namespace

ExplodeOnDeath::ExplodeOnDeath(BaseUnit& unit, Ptr<const IExplodeOnDeathDefinition> definition, DizaBattleState& state)
    : Ability(unit), Definition(std::move(definition)), _state(state) {
    unit.OnDeathEventHandler.AddAction(this, &ExplodeOnDeath::OnDeath);
}

ExplodeOnDeath::ExplodeOnDeath(BaseUnit& unit, DizaBattleState& state, int damageToDeal)
    : ExplodeOnDeath(unit, Dealing(damageToDeal), state) {}

std::vector<Link<ITargetable>> ExplodeOnDeath::ValidCastTiles(ITile& tile, Board& board) const {
    return TileHelpers::ContentsOf(TargetsFrom(tile), board);
}

Ptr<AttackAction> ExplodeOnDeath::Hit(BaseUnit& unit) {
    return Make<SpecificAttackAction>(Owner(), unit, Definition->DamageMax, Definition->DamageType, 0, true, true);
}

std::vector<Ptr<TileObjectAction>> ExplodeOnDeath::ValidCastsOn(ITile& tile, Board& board) {
    std::vector<Ptr<TileObjectAction>> casts;
    for (const Link<ITargetable> target : ValidCastTiles(tile, board))
        if (const Link<BaseUnit> unit = target.As<BaseUnit>()) casts.push_back(Hit(*unit));
    return casts;
}

Ptr<TileObjectAction> ExplodeOnDeath::BuildActionTo(Link<ITile>, const Tiles& to, Board& board) {
    return Hit(*TileHelpers::UnitOn(*At(to, 0), board));
}

IActiveAbility::Predictions ExplodeOnDeath::AllMinDamagePredictionsOn(ITile& tile, Board& board) {
    return PredictEach(ValidCastTiles(tile, board),
                       [&](BaseUnit& unit) { return Hit(unit)->MyDamagePrediction(tile, {}); });
}

void ExplodeOnDeath::ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit>, const DamagePrediction&) {
    const Forecast::Change losses = forecast.ChangeOf(victim);
    if (&victim != &Owner() || losses.most < Owner().HP() || !forecast.Takes(*this, 1)) return;
    const auto hits = ValidCastsOn(*Owner().CurrentTile(), _state.Board());
    forecast.Afterwards([hits, isCertain = losses.least >= Owner().HP()](Forecast& after) {
        for (const Ptr<TileObjectAction>& hit : hits) {
            const AttackAction& blow = *hit.As<AttackAction>();
            if (isCertain)
                after.Attack(*blow.Attacker, *blow.Target, blow.Blow());
            else
                after.MaybeAttack(*blow.Attacker, *blow.Target, blow.Blow());
        }
    });
}

void ExplodeOnDeath::OnDeath() {
    ITile& tile = *Owner().CurrentTile();
    const auto hits = Make<SequenceAction>(ValidCastsOn(tile, _state.Board()), Owner());
    _state.ActionSideEffects.PushAction(Make<AbilityAction>(Owner(), tile, *this, hits));
}

Ptr<IGameStateEvent> ExplodeOnDeath::EmitEvent(AbilityAction&) { return EmitWithBatch<ExplodeEvent>(Owner()); }

}  // namespace BattleLogic

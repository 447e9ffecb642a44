#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

FuriousWhirlwindAbility::FuriousWhirlwindAbility(BaseUnit& unit, Ptr<const IFuriousWhirlwindDefinition> definition,
                                                 DizaBattleState&)
    : SingleUseAbility(unit), Definition(std::move(definition)) {
    damageType = Definition->DamageType;
}

std::vector<Link<ITargetable>> FuriousWhirlwindAbility::ValidCastTiles(ITile& tile, Board&) { return {tile}; }

Tiles FuriousWhirlwindAbility::ZoneOfTerror(ITile& tile, Board&) {
    return {tile.Neighbors().begin(), tile.Neighbors().end()};
}

std::vector<Link<BaseUnit>> FuriousWhirlwindAbility::TargetsFrom(ITile& from, Board& board) {
    std::vector<Link<BaseUnit>> units = TileHelpers::AttackableNeighbors(from, board);
    std::erase_if(units, [&](Link<BaseUnit> unit) {
        return unit == &Owner() || !TileHelpers::IsPassableByHeight(*unit->CurrentTile(), from);
    });
    return units;
}

Ptr<TileObjectAction> FuriousWhirlwindAbility::BuildActionTo(ITile& from, const Tiles& on, Board& board) {
    SequenceAction::List hits;
    for (const Link<BaseUnit> unit : TargetsFrom(from, board))
        hits.push_back(Make<NoCritsAttackAction>(Owner(), unit, 0, Definition->DamageMultiplier, damageType));
    if (hits.empty()) return {};
    return Cast(*At(on, 0), std::move(hits));
}

IActiveAbility::Predictions FuriousWhirlwindAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                               Link<ITile>) {
    const AttackOptions options{.StatsModifier = NoCriticalModifier::ModifierFunc,
                                .PreMultiplier = Definition->DamageMultiplier,
                                .DamageType = damageType};
    Predictions predictions;
    for (const Link<BaseUnit> unit : TargetsFrom(casterTile, board))
        predictions.Set(unit, Owner().DamagePrediction(*unit, options));
    return predictions;
}

Ptr<IGameStateEvent> FuriousWhirlwindAbility::EmitEvent(AbilityAction&) {
    return EmitWithBatch<FuriousWhirlwindEvent>(Owner());
}

std::optional<float> FuriousWhirlwindAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                             DizaBattleState& state) {
    int32_t total = SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), {}));
    int friends = 0;
    int enemies = 0;
    const Link<BaseDizaPlayer> side = action.Player();
    for (const Ptr<TileObjectAction>& step : action.Action->Actions) {
        const Ptr<AttackAction> hit = step.As<AttackAction>();
        if (hit->Target->Owner() != side && hit->Target->Side() != side) {
            ++enemies;
            continue;
        }
        ++friends;
        total -= hit->MyDamagePrediction(castedFrom, {}).ExpectedValue();
    }
    if (enemies <= friends || enemies < 2) return {};
    return static_cast<float>(std::max(1, total)) * 10;
}

}  // namespace BattleLogic

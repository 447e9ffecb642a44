#include "rules/abilities/strikes/EternalJavelinAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/ai/AttackFitness.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

namespace {

/// The number of the throwing animation.
constexpr int ThrowAnimation = 3;

}  // namespace

EternalJavelinAbility::EternalJavelinAbility(SimpleRanged& unit, Ptr<const IEternalJavelinDefinition> definition,
                                             DizaBattleState&)
    : StrikeAbility(unit, definition->DamageType), _definition(std::move(definition)), _attackStrategy(unit) {}

Tiles EternalJavelinAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return _attackStrategy.Start(tile, tile.RangeFor(*this), board);
}

std::vector<Link<ITargetable>> EternalJavelinAbility::ValidCastTiles(ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> targets;
    for (const Link<ITile> reached : ZoneOfTerror(tile, board))
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*reached, board); unit && !Owner().IsFriendly(*unit))
            targets.push_back(unit);
    return targets;
}

Ptr<TileObjectAction> EternalJavelinAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
    if (!unit) return {};
    return Cast(target, {Make<AttackAction>(Owner(), unit, 0, _definition->DamagePercentage, ThrowAnimation)});
}

IActiveAbility::Predictions EternalJavelinAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                             Link<ITile>) {
    return PredictHits(casterTile, board, _definition->DamagePercentage);
}

std::optional<float> EternalJavelinAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                           DizaBattleState& state) {
    const Link<BaseUnit> source = action.Source->AsUnit();
    const Link<BaseUnit> defender = TargetOf(action, state);
    if (!source || !defender) return {};
    const Predictions throws = AllMinDamagePredictionsOn(castedFrom, state.Board(), {});
    const DamagePrediction* hit = throws.Find(defender);
    if (!hit) return {};
    if (const Link<AttackAbility> attack = source->FindAbility<AttackAbility>()) {
        const Predictions attacks = attack->AllMinDamagePredictionsOn(castedFrom, state.Board(), {});
        if (const DamagePrediction* plain = attacks.Find(defender); plain && plain->Min >= defender->HP()) return {};
    }
    return DamageMaximizer::Instance()->Apply(*source, *defender, castedFrom, *hit, state.Board());
}

}  // namespace BattleLogic

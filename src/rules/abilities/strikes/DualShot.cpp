#include "rules/abilities/strikes/DualShot.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/ai/AttackFitness.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"
#include <algorithm>

namespace BattleLogic {

DualShot::DualShot(SimpleRanged& unit, Ptr<const IDualShotDefinition> definition, DizaBattleState&)
    : StrikeAbility(unit, definition->DamageType), Ranged(unit), AttackStrategy(unit) {}

std::vector<Link<ITargetable>> DualShot::ValidCastTiles(ITile& tile, Board& board) {
    const Tiles reached = AttackStrategy.Start(tile, tile.RangeFor(Ranged), board);
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(reached, Ranged, board), board);
}

Tiles DualShot::ZoneOfTerror(ITile& tile, Board& board) { return AttackStrategy.Start(tile, Ranged.Range(), board); }

Generator<Ptr<TileObjectAction>> DualShot::ValidCastsOn(ITile& tile, Board& board) {
    const std::vector<Link<ITargetable>> targets = ValidCastTiles(tile, board);
    for (const Link<ITargetable> target : targets) {
        const Link<BaseUnit> unit = target.As<BaseUnit>();
        if (!unit || unit->AsEnvironmentUnit()) continue;
        const Tiles alone{unit->CurrentTile()};
        if (const Ptr<TileObjectAction> cast = BuildActionTo(tile, alone, board)) co_yield cast;
        for (const Link<BaseUnit> next : TileHelpers::AttackableNeighbors(*unit->CurrentTile(), board)) {
            if (next->Owner() == Ranged.Owner() || next->Side() == Ranged.Owner()) continue;
            if (std::find(targets.begin(), targets.end(), next) == targets.end()) continue;
            const Tiles both{unit->CurrentTile(), next->CurrentTile()};
            if (const Ptr<TileObjectAction> cast = BuildActionTo(tile, both, board)) co_yield cast;
        }
    }
}

Ptr<TileObjectAction> DualShot::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& first = *At(to, 0);
    SequenceAction::List shots;
    for (const Link<ITile> tile : to)
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board))
            shots.push_back(Make<AttackAction>(Ranged, unit, 0, 1, 0, damageType));
    if (shots.empty()) return {};
    if (shots.size() == 1)
        if (const Link<BaseUnit> second = SecondTarget(Ranged, first, board))
            shots.push_back(Make<AttackAction>(Ranged, second));  // always deals physical damage
    return Cast(first, std::move(shots));
}

std::vector<Link<BaseUnit>> DualShot::SecondTargets(BaseUnit& shooter, ITile& first, Board& board) {
    std::vector<Link<BaseUnit>> enemies = TileHelpers::AttackableNeighbors(first, board);
    std::erase_if(enemies, [&](Link<BaseUnit> unit) { return shooter.IsFriendly(*unit); });
    if (enemies.size() > 1) enemies.pop_back();
    return enemies;
}

Link<BaseUnit> DualShot::SecondTarget(BaseUnit& shooter, ITile& first, Board& board) {
    std::vector<Link<BaseUnit>> enemies = TileHelpers::AttackableNeighbors(first, board);
    std::erase_if(enemies, [&](Link<BaseUnit> unit) { return shooter.IsFriendly(*unit); });
    if (enemies.empty()) return {};
    return enemies[shooter.DamageSystem().RandomGenerator().Next(0, static_cast<int32_t>(enemies.size()) - 1)];
}

void DualShot::Foresee(Forecast& forecast, ITile&, ITile& target, Board& board) {
    if (const Link<BaseUnit> first = TileHelpers::UnitOn(target, board))
        forecast.Attack(Ranged, *first, {.DamageType = damageType});
    const std::vector<Link<BaseUnit>> others = SecondTargets(Ranged, target, board);
    for (const Link<BaseUnit> second : others)
        if (others.size() == 1)
            forecast.Attack(Ranged, *second, {});
        else
            forecast.MaybeAttack(Ranged, *second, {});
}

IActiveAbility::Predictions DualShot::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictEach(ValidCastTiles(casterTile, board),
                       [&](BaseUnit& unit) { return Ranged.DamagePrediction(unit, {}, casterTile); });
}

Ptr<IGameStateEvent> DualShot::EmitEvent(AbilityAction&) { return EmitWithBatch<DualShotEvent>(Owner()); }

std::optional<float> DualShot::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    const SequenceAction::List& shots = action.Action->Actions;
    if (shots.size() < 2) return {};
    const auto rate = [&](const Ptr<TileObjectAction>& shot) {
        return DamageMaximizer::Instance()->Apply(*shot.As<AttackAction>(), castedFrom, state);
    };
    const float first = rate(shots[0]);
    return first + rate(shots[1]);
}

}  // namespace BattleLogic

/*
 * Strikes a target, the units around it and finally the attacker, each with its own attack action
 * at the same damage factor. GetAdjacentAttackableTiles defines the area for the cast, the
 * predictions and the fitness, so a change there affects all three. Friends in the area are hit
 * too, which is why ComputeFitness counts both sides before it recommends a cast.
 */
#include "rules/abilities/strikes/SlamAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

// The search is made from _attackAbility, which belongs to the base class and therefore exists by
// then.
SlamAbility::SlamAbility(BaseUnit& unit, Ptr<const ISlamDefinition> definition, DizaBattleState&)
    : AttackSkillAbility(unit, definition->DamageType),
      _definition(std::move(definition)),
      _attackBFS(_attackAbility.Ranged()) {}

Tiles SlamAbility::GetAdjacentAttackableTiles(ITile& tile, Board& board) {
    Tiles around = _attackBFS.Start(tile, _definition->RangeAroundTarget, board);
    std::erase_if(around, [&](Link<ITile> near) {
        const Link<TileObject> content = near->GetContent(board);
        // The caster's tile is left out because callers add the caster themselves; otherwise it
        // would be hit twice.
        return !content || content == &Owner();
    });
    return around;
}

Ptr<TileObjectAction> SlamAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    const Link<BaseUnit> target = TileHelpers::UnitOn(*At(to, 0), board);
    if (!target) return {};
    SequenceAction::List hits;
    const auto hit = [&](BaseUnit& unit) {
        hits.push_back(Make<AttackAction>(Owner(), unit, 0, _definition->DamageFactor));
    };
    ITile& tile = *target->CurrentTile();
    hit(*target);
    // There is no check of the owner, so allies near the target are hit as well. Contents that
    // aren't units are skipped.
    for (const Link<ITile> near : GetAdjacentAttackableTiles(tile, board))
        if (const Link<BaseUnit> unit = TileHelpers::UnitOn(*near, board)) hit(*unit);
    // The caster's own hit comes last, after the hits on all the others.
    hit(Owner());
    return Cast(tile, std::move(hits));
}

IActiveAbility::Predictions SlamAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    std::vector<Link<ITargetable>> units;
    // Covers every possible target with its surroundings, not one chosen target. A unit near two
    // targets enters the list twice.
    for (const Link<ITargetable> target : ValidCastTiles(casterTile, board)) {
        units.push_back(target);
        const Tiles around = GetAdjacentAttackableTiles(*target.As<TileObject>()->CurrentTile(), board);
        const auto others = TileHelpers::ContentsOf(around, board);
        units.insert(units.end(), others.begin(), others.end());
    }
    // Added once after the loop, since the surroundings never contain the caster.
    units.push_back(Owner());
    const AttackOptions options{.PreMultiplier = _definition->DamageFactor, .DamageType = damageType};
    return PredictEach(units, [&](BaseUnit& unit) { return Owner().DamagePrediction(unit, options); });
}

std::optional<float> SlamAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    Board& board = state.Board();
    const Link<BaseUnit> attacker = action.Source->AsUnit();
    const Link<BaseUnit> target = TargetOf(action, state);
    if (!attacker || !target) return {};

    // A unit whose tile is in the list twice counts twice.
    Tiles hit = GetAdjacentAttackableTiles(*target->CurrentTile(), board);
    hit.push_back(attacker->CurrentTile());
    hit.push_back(target->CurrentTile());
    const Predictions predictions = AllMinDamagePredictionsOn(castedFrom, board, {});
    int allied = 0, enemy = 0, alliedKills = 0, enemyKills = 0;
    bool selfKilled = false;
    for (const Link<ITile> tile : hit) {
        const Link<TileObject> content = tile->GetContent(board);
        if (!content) continue;
        const bool isAllied = content->Owner() == attacker->Owner();
        ++(isAllied ? allied : enemy);
        const Link<BaseUnit> unit = content->AsUnit();
        // Contents without a prediction still count for their side, but not as kills. Expected
        // damage equal to the hit points is a kill.
        if (!unit || !predictions.Has(unit) || ExpectedOn(*unit, predictions) < unit->HP()) continue;
        ++(isAllied ? alliedKills : enemyKills);
        if (unit == attacker) selfKilled = true;
    }
    // The attacker is one of the allied, so with no other friend in the area three enemies are
    // needed, and four with one friend. If the attacker dies, it is also among the allied kills,
    // so a single enemy kill doesn't justify the cast but two do, if no other friend dies.
    if (enemy < allied + 2 || (selfKilled && enemyKills <= alliedKills)) return {};
    return 10.0f;
}

Ptr<IGameStateEvent> SlamAbility::EmitEvent(AbilityAction&) { return EmitWithBatch<SlamEvent>(Owner()); }

}  // namespace BattleLogic

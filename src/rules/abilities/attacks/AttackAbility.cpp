/*
 * Finds the units that a ranged unit can attack from a tile and turns them into attack actions and
 * damage predictions. One attack search serves the cast tiles, the threatened zone and the refused
 * casts. CastsFrom passes the tile of each unit found to BuildActionTo, which asks the virtual
 * BuildAttackAction for the action and then hooks up the listeners of OnAfterAttack. A subclass
 * therefore replaces only the action and the damage type of its predictions.
 */
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

AttackAbility::AttackAbility(SimpleRanged& unit) : Ability(unit), _ranged(unit), _attackStrategy(unit) {}

AttackAbility::AttackAbility(SimpleRanged& unit, Ptr<const IAbilityDefinition>, DizaBattleState&)
    : AttackAbility(unit) {}

std::vector<Link<ITargetable>> AttackAbility::ValidCastTiles(ITile& tile, Board& board) {
    // The range comes from the tile, which may differ from the unit's own Range used in
    // ZoneOfTerror.
    const Tiles reached = _attackStrategy.Start(tile, tile.RangeFor(_ranged), board);
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(reached, _ranged, board), board);
}

Generator<Ptr<TileObjectAction>> AttackAbility::CastsFrom(ITile& tile, Board& board) {
    for (const Link<ITargetable> target : ValidCastTiles(tile, board)) {
        // Targets that are not units yield no action here, though ValidCastTiles may still return
        // them.
        if (const Link<BaseUnit> unit = target.As<BaseUnit>()) {
            const Tiles to{unit->CurrentTile()};
            co_yield BuildActionTo(tile, to, board);
        }
    }
}

Ptr<TileObjectAction> AttackAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    // The list must hold a tile, as the first one is dereferenced. Further tiles are ignored.
    ITile& attacked = *At(to, 0);
    const Ptr<AttackAction> action = BuildAttackAction(from, attacked, board);
    // Listeners are counted when the action is built, so one added to an empty event later is not
    // reached by this action. The callback keeps references to the ability and both tiles, which
    // must outlive the action.
    if (OnAfterAttack.Count() > 0)
        action->AfterAttackSteps.push_back(action->OnAfterAttack.Listen(
            [this, &from, &attacked](DizaBattleState& state) { OnAfterAttack.Raise(state, from, attacked); }));
    return action;
}

Ptr<AttackAction> AttackAbility::BuildAttackAction(ITile&, ITile& to, Board& board) {
    return Make<AttackAction>(_ranged, TileHelpers::UnitOn(to, board), 0, 1, 0, DamageType);
}

IActiveAbility::Predictions AttackAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    return PredictionsOn(casterTile, board, BattleLogic::DamageType::Physical);
}

IActiveAbility::Predictions AttackAbility::PredictionsOn(ITile& casterTile, Board& board,
                                                         BattleLogic::DamageType damageType) {
    return PredictEach(ValidCastTiles(casterTile, board), [&](BaseUnit& unit) {
        return _ranged.DamagePrediction(unit, {.DamageType = damageType}, casterTile);
    });
}

Tiles AttackAbility::ZoneOfTerror(ITile& tile, Board& board) {
    Tiles zone = _attackStrategy.Start(tile, _ranged.Range(), board);
    // Only a tower changes the zone. A short-ranged unit on it threatens just the tiles connected
    // to the tower, while a long-ranged one gains a tile of range.
    if (tile.TileType() != TileType::Tower) return zone;
    if (!_ranged.IsLongRanged()) {
        std::erase_if(zone, [&](Link<ITile> reached) { return !tile.IsConnected(*reached); });
        return zone;
    }
    // With range 3 this searches again with 4. Both results are joined, so tiles found twice must
    // be removed at the end.
    const Tiles farther = _attackStrategy.Start(tile, _ranged.Range() + 1, board);
    zone.insert(zone.end(), farther.begin(), farther.end());
    return TileHelpers::Distinct(zone);
}

std::vector<InvalidAction> AttackAbility::InvalidCastsFrom(ITile& tile, Board& board) {
    std::vector<InvalidAction> refused = _attackStrategy.RefusedInMelee(tile, _ranged.Range(), board);
    // A refusal is kept only if its target tile holds something that the unit could attack.
    // Otherwise tiles without a target would be reported as well.
    std::erase_if(refused, [&](const InvalidAction& cast) {
        return TileHelpers::AttackableBy({cast.Target}, _ranged, board).empty();
    });
    return refused;
}

Ptr<IGameStateEvent> AttackAbility::EmitEvent(AbilityAction&) { return {}; }

IActiveAbility::Predictions MagicalAttackAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                            Link<ITile>) {
    return PredictionsOn(casterTile, board, BattleLogic::DamageType::Magical);
}

// The DamageType field is not passed on here, so setting it has no effect on magical attacks.
Ptr<AttackAction> MagicalAttackAbility::BuildAttackAction(ITile&, ITile& to, Board& board) {
    return Make<MagicalAttackAction>(Owner(), TileHelpers::UnitOn(to, board), 0, 1);
}

}  // namespace BattleLogic

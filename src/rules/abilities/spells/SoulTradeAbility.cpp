/*
 * Trades health shares between the caster and another unit, friend or enemy. GetAllValidTiles
 * picks the possible partners for both casting and prediction. GetFlatHealthChange turns the other
 * side's share into a gain or loss of HP, and both IsWastedOn and ComputeFitness rest on it. The
 * action carries the partner for EmitEvent.
 */
#include "rules/abilities/spells/SoulTradeAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

// The damage type is read for the base class first; only then do the member initializers move the
// definition.
SoulTradeAbility::SoulTradeAbility(SimpleRanged& unit, Ptr<const ISoulTradeDefinition> definition,
                                   DizaBattleState& state)
    : StrikeAbility(unit, definition->DamageType),
      _definition(std::move(definition)),
      _board(state.Board()),
      _attackBfs(unit) {}

Tiles SoulTradeAbility::ZoneOfTerror(ITile& tile, Board&) { return _attackBfs.Start(tile, _definition->Range, _board); }

Tiles SoulTradeAbility::GetAllValidTiles(ITile& tile, Board& board) {
    Tiles tiles = ZoneOfTerror(tile, board);
    std::erase_if(tiles, [&](Link<ITile> reached) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*reached, board);
        // Friends stay in the list, since trading with them is allowed. The caster can't trade
        // with itself.
        return !unit || unit->AsEnvironmentUnit() || unit == &Owner();
    });
    return tiles;
}

std::vector<Link<ITargetable>> SoulTradeAbility::ValidCastTiles(ITile& tile, Board& board) {
    const Tiles tiles = GetAllValidTiles(tile, board);
    return {tiles.begin(), tiles.end()};
}

Ptr<TileObjectAction> SoulTradeAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& tile = *At(to, 0);
    const Link<BaseUnit> target = TileHelpers::UnitOn(tile, board);
    if (!target) return {};
    // The consequences of the trade may move the target, so the event keeps the unit itself.
    SequenceAction::List steps{Make<SoulTradeAction>(Owner(), *target, _definition)};
    return Make<AbilityActionWithData<Link<BaseUnit>>>(target, Owner(), tile, *this,
                                                       Make<SequenceAction>(std::move(steps), Owner()));
}

IActiveAbility::Predictions SoulTradeAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) {
    auto units = TileHelpers::ContentsOf(GetAllValidTiles(casterTile, board), board);
    // The trade affects the caster too, but GetAllValidTiles leaves it out, so it is added here.
    units.push_back(Owner());
    return PredictEach(units, [&](BaseUnit& unit) {
        const DamageSystem& stack = unit.DamageSystem();
        return DamagePrediction{.Min = stack.UnitsLeft(), .Max = stack.OriginalUnits(), .DamageType = damageType};
    });
}

void SoulTradeAbility::Foresee(Forecast& forecast, ITile&, ITile& target, Board& board) {
    const Link<BaseUnit> partner = TileHelpers::UnitOn(target, board);
    if (!partner) return;
    // Both elements of the braced list must have the same type, hence the explicit Link around the
    // caster.
    for (const Link<BaseUnit> unit : {partner, Link<BaseUnit>(Owner())}) {
        const DamageSystem& stack = unit->DamageSystem();
        const float share = std::max(stack.HPPercentage(), _definition->MinPercentage);
        const float passedOn = share * static_cast<float>(stack.OriginalHP());
        forecast.Show(*unit, {.Min = RoundToInt(passedOn), .Max = stack.OriginalHP(), .DamageType = damageType});
    }
}

bool SoulTradeAbility::IsWastedOn(ITile&, ITile& target, Board& board) {
    const Link<BaseUnit> partner = TileHelpers::UnitOn(target, board);
    // Wasted only if neither side changes after rounding. Equal shares aren't enough: if both are
    // below MinPercentage, both would rise. A tile without a unit isn't reported as wasted.
    return partner && GetFlatHealthChange(Owner(), partner->DamageSystem().HPPercentage()) == 0 &&
           GetFlatHealthChange(*partner, Owner().DamageSystem().HPPercentage()) == 0;
}

std::optional<float> SoulTradeAbility::ComputeFitness(AbilityAction& action, ITile& castFrom, DizaBattleState& state) {
    const Link<BaseUnit> target = TargetOf(action, state);
    if (!target || target->Owner() == Owner().Owner() || !Owner().DamageSystem().HasDamage()) return {};
    const float own = Owner().DamageSystem().HPPercentage();
    const float theirs = target->DamageSystem().HPPercentage();
    // A trade is scored only if the enemy has the larger share, so that the caster gains.
    if (theirs <= own) return {};
    // The target's change is normally negative, so subtracting it adds its loss. With a minimum of
    // at most 0.25, a caster at 0.25 of 100 HP and a target at 0.75 of 200 HP give 50 - (-100) =
    // 150.
    const int32_t value = GetFlatHealthChange(Owner(), theirs) - GetFlatHealthChange(*target, own);
    // An ordinary attack that promises more than the trade wins; a tie still favours the trade.
    if (GetDefaultAttackDamage(*target, castFrom, state.Board()) > value) return {};
    return static_cast<float>(value);
}

int32_t SoulTradeAbility::GetFlatHealthChange(const BaseUnit& target, float otherHealthPercentage) const {
    const DamageSystem& stack = target.DamageSystem();
    // The received share never falls below MinPercentage. If the other side has 0.1, the minimum
    // is 0.25 and this stack is at 0.75 of 200 HP, the change is (0.25 - 0.75) * 200 = -100.
    const float share = std::max(otherHealthPercentage, _definition->MinPercentage) - stack.HPPercentage();
    const float change = share * static_cast<float>(stack.OriginalHP());
    // Rounding up favours the unit: a gain of 2.5 becomes 3, a loss of 2.5 becomes 2, and a loss
    // below 1 disappears.
    return CeilToInt(change);
}

int32_t SoulTradeAbility::GetDefaultAttackDamage(BaseUnit& target, ITile& castFrom, Board& board) const {
    const Link<MagicalAttackAbility> attack = Owner().FindAbility<MagicalAttackAbility>();
    // Without a magical attack the result is 0, so any positive trade value passes the comparison
    // in ComputeFitness.
    return attack ? BestExpected(attack->AllMinDamagePredictionsOn(castFrom, board, target.CurrentTile())) : 0;
}

Ptr<IGameStateEvent> SoulTradeAbility::EmitEvent(AbilityAction& action) {
    // Needs the action type built by BuildActionTo; the cast throws on any other.
    return EmitWithBatch<SoulTradeEvent>(_definition, Owner(),
                                         *dynamic_cast<AbilityActionWithData<Link<BaseUnit>>&>(action).Data);
}

}  // namespace BattleLogic

/*
 * Implements a strike that grows stronger at turn changes and hits up to two tiles in a line.
 * Stacks gained on the turn change event raise the multiplier that GetHits gives to the first
 * target. The cast and the damage prediction both take their hits from GetHits, so they agree on
 * targets and multipliers. A built cast ends with UndoEvents, which stops the growth and undoes
 * the stack events.
 */
#include "rules/abilities/spells/SunLanceAbility.h"
#include "foundation/StringUtils.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/TileHelpers.h"

namespace BattleLogic {

namespace {

// The second tile continues the line from the caster through the target. At the edge of the board
// there is no such tile, and only the target remains.
Tiles Pierced(ITile& casterTile, ITile& targetTile) {
    const EdgeDirection direction = TileHelpers::GetNeighbourDirection(casterTile, targetTile);
    if (const Link<ITile> behind = TileHelpers::NeighbourInDirection(targetTile, direction))
        return {targetTile, behind};
    return {targetTile};
}

}  // namespace

SunLanceAbility::SunLanceAbility(SimpleRanged& unit, Ptr<const ISunLanceDefinition> definition, DizaBattleState& state)
    : SingleUseAbility(unit), _definition(std::move(definition)), _state(state), _attackStrategy(unit) {
    damageType = _definition->DamageType;
    // The subscription is passed on as a callback instead of being made here. UndoEvents removes
    // the same pair of object and method, so the two must stay in step.
    const auto listen = [this](DizaBattleState&) {
        _state.OnTurnChangedEventHandler.AddAction(this, &SunLanceAbility::IncreaseDamageBonus);
    };
    PassiveAbilityExtensions::AddPassiveHook(unit, listen, state);
}

// The growing bonus

float SunLanceAbility::DamageBonusPercentage() const {
    // The bonus is a factor, not an addition: an increase of 0.5 with 3 stacks gives 0.5 * 3 + 1 =
    // 2.5, and no stacks give 1.
    return _definition->PercentageIncreasePerTurn * static_cast<float>(_stackLevel) + 1;
}

void SunLanceAbility::IncreaseDamageBonus() {
    // With a cap of 3 the level rises from 0 to 3, and later turn changes leave it there. Turns
    // that the unit spends off the board add nothing.
    if (_stackLevel >= _definition->TurnCap || !Owner().ExistsOnBoard()) return;
    ++_stackLevel;
    const auto grown = Make<SunLanceEvent>(_definition, Owner(), _stackLevel, _definition->TurnCap);
    // Recorded before the dispatcher is checked, so UndoEvents gets the event even if nobody was
    // there to emit it.
    _undoableEvents.push_back(grown);
    if (const auto dispatcher = Owner().EventDispatcher()) dispatcher->EmitEvent(grown);
}

void SunLanceAbility::UndoEvents() {
    _state.OnTurnChangedEventHandler.RemoveAction(this, &SunLanceAbility::IncreaseDamageBonus);
    // The exchange moves the list into the callback and leaves the member empty, so a second call
    // has no stack to undo twice.
    Owner().Report<GenericEvent>([events = std::exchange(_undoableEvents, {})] {
        for (const Ptr<SunLanceEvent>& event : events) event->Undo();
    });
}

// The strike

Tiles SunLanceAbility::ZoneOfTerror(ITile& tile, Board& board) { return _attackStrategy.Start(tile, 1, board); }

std::vector<Link<ITargetable>> SunLanceAbility::ValidCastTiles(ITile& tile, Board& board) {
    return TileHelpers::ContentsOf(TileHelpers::AttackableBy(ZoneOfTerror(tile, board), Owner(), board), board);
}

// The given tile is the one aimed at; the line starts at the owner's current tile.
Tiles SunLanceAbility::TargetsFrom(ITile& from, Board&) { return Pierced(*Owner().CurrentTile(), from); }

std::vector<SunLanceAbility::Hit> SunLanceAbility::GetHits(ITile& casterTile, ITile& targetTile, Board& board) const {
    std::vector<Hit> hits;
    float multiplier = DamageBonusPercentage();
    for (const Link<ITile> tile : Pierced(casterTile, targetTile)) {
        const Link<BaseUnit> unit = TileHelpers::UnitOn(*tile, board);
        // A gap stops the lance, so a unit behind an empty first tile isn't hit.
        if (!unit) break;
        hits.push_back({unit, multiplier});
        // The reduction applies after the hit is stored, so only the next unit feels it: 2.5 with
        // a reduction of 0.5 gives 2.5, then 1.25.
        multiplier *= _definition->PiercingDamageReduction;
    }
    return hits;
}

Ptr<TileObjectAction> SunLanceAbility::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    SequenceAction::List steps;
    for (const Hit& hit : GetHits(from, target, board))
        steps.push_back(Make<AttackAction>(Owner(), hit.Unit, 0, hit.Multiplier, 3, damageType));
    // Checked before the cleanup step is added, as the list would never be empty after it. A cast
    // without hits thus keeps the gathered stacks.
    if (steps.empty()) return {};
    // Comes last in the sequence. The attacks already hold their multipliers from the time the
    // action was built.
    steps.push_back(Make<GenericUnitAction>(Owner(), [this] { UndoEvents(); }));
    return Cast(target, std::move(steps));
}

IActiveAbility::Predictions SunLanceAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                       Link<ITile> targetTile) {
    Predictions predictions;
    if (!targetTile) return predictions;
    for (const Hit& hit : GetHits(casterTile, *targetTile, board)) {
        const AttackOptions options{.PreMultiplier = hit.Multiplier, .DamageType = damageType};
        const Link<ITile> tile = hit.Unit->CurrentTile();
        predictions.Set(hit.Unit, Owner().DamagePrediction(*hit.Unit, options, tile, tile));
    }
    return predictions;
}

std::optional<float> SunLanceAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom, DizaBattleState& state) {
    const Link<AttackAbility> attack = action.Source->AsUnit()->FindAbility<AttackAbility>();
    if (!attack) return {};
    const auto best =
        static_cast<float>(BestExpected(attack->AllMinDamagePredictionsOn(castedFrom, state.Board(), action.Target)));
    const auto total =
        static_cast<float>(SumOfExpected(AllMinDamagePredictionsOn(castedFrom, state.Board(), action.Target)));
    // The lance must be worth giving up an ordinary attack: with a threshold of 1.5 and a best
    // attack of 100, a total of 149 is rejected and 150 passes.
    if (best * _definition->AIMinDamagePercentage > total) return {};
    return total;
}

Ptr<IGameStateEvent> SunLanceAbility::EmitEvent(AbilityAction& action) {
    return EmitWithBatch<MultiTargetsAttackEvent>(Owner(), _definition, *action.Target);
}

}  // namespace BattleLogic

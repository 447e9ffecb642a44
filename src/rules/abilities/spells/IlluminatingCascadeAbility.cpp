/*
 * Finds a chain of neighbouring units, then heals the friends in it and attacks the others one
 * after another. GetLongestUnitChain is the common source of the chain for the action, the waste
 * check and the predictions, so they agree on who is reached as long as the board stays the same.
 * BuildActionTo fixes the chain and makes one step per unit, which runs Reach in the battle or
 * ForeseeReach in a forecast. EmitEvent later takes the stored chain out of the action, and
 * ComputeFitness weighs the predicted chain against an ordinary attack.
 */
#include "rules/abilities/spells/IlluminatingCascadeAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/events/IlluminatingCascadeEvent.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/board/TileHelpers.h"
#include <algorithm>

namespace BattleLogic {

namespace {

/// Searches for the longest chain of neighbouring units. Among chains of equal length it prefers the one with the most
/// friends of the caster, and then the first one found.
class ChainSearch {
public:
    using Chain = std::vector<Link<BaseUnit>>;

    // The limit counts all units of the chain, including those that Start receives.
    ChainSearch(BaseUnit& caster, Board& board, size_t limit) : _caster(caster), _board(board), _limit(limit) {}

    // Use a new object for each search, since neither the friend count nor the best chain is reset
    // here. The given beginning must be shorter than the limit, because Extend adds the first unit
    // without checking.
    Chain Start(Chain begin, BaseUnit& first) {
        for (const Link<BaseUnit> unit : begin) _friends += unit->IsFriendly(_caster);
        _chain = std::move(begin);
        Extend(first);
        return _best;
    }

private:
    // Searches depth first: adds the unit, records the chain if it is better, tries each neighbour
    // that is not yet in the chain, and then restores the chain and the friend count for the
    // caller's next neighbour.
    void Extend(BaseUnit& unit) {
        const int friendsBefore = _friends;
        _chain.push_back(unit);
        _friends += unit.IsFriendly(_caster);
        // Both comparisons are strict, so a later chain that is merely equal does not replace the
        // first one.
        if (_chain.size() > _best.size() || (_chain.size() == _best.size() && _friends > _mostFriends)) {
            _best = _chain;
            _mostFriends = _friends;
        }
        if (CanImprove())
            for (const Link<BaseUnit> next : TileHelpers::AttackableNeighbors(*unit.CurrentTile(), _board))
                if (std::find(_chain.begin(), _chain.end(), next) == _chain.end()) Extend(*next);
        _chain.pop_back();
        _friends = friendsBefore;
    }
    // Cuts off branches that cannot win. Once a chain of full length is known, only more friends
    // can beat it, so the test assumes that every free place goes to a friend. With a limit of 5,
    // a chain of 3 with 2 friends reaches 4 friends at most and is dropped if the best already has
    // 4.
    bool CanImprove() const {
        const size_t free = _limit - _chain.size();
        return free > 0 && (_best.size() < _limit || _friends + static_cast<int>(free) > _mostFriends);
    }

    BaseUnit& _caster;
    Board& _board;
    size_t _limit;
    Chain _chain;
    int _friends = 0;
    Chain _best;
    int _mostFriends = 0;
};

}  // namespace

IlluminatingCascadeAbility::IlluminatingCascadeAbility(SimpleRanged& unit,
                                                       Ptr<const IIlluminatingCascadeDefinition> definition,
                                                       DizaBattleState&)
    : SingleUseAbility(unit), _unit(unit), _definition(std::move(definition)), _attackBfs(unit) {}

Tiles IlluminatingCascadeAbility::ZoneOfTerror(ITile& tile, Board& board) {
    return _attackBfs.Start(tile, _definition->Range, board);
}

// Any occupied tile in the zone is valid, whether a friend or a foe stands there, because the
// chain can pass through both.
std::vector<Link<ITargetable>> IlluminatingCascadeAbility::ValidCastTiles(ITile& tile, Board& board) {
    std::vector<Link<ITargetable>> targets;
    for (const Link<ITile> reached : ZoneOfTerror(tile, board))
        if (TileHelpers::UnitOn(*reached, board)) targets.push_back(reached);
    return targets;
}

// There must be a unit on the tile, as the tiles from ValidCastTiles guarantee.
std::vector<Link<BaseUnit>> IlluminatingCascadeAbility::TargetsFrom(ITile& from, Board& board) {
    return GetLongestUnitChain(*TileHelpers::UnitOn(from, board), board);
}

std::vector<Link<BaseUnit>> IlluminatingCascadeAbility::GetLongestUnitChain(BaseUnit& first, Board& board) {
    std::vector<Link<BaseUnit>> begin;
    // The caster leads the chain, but it must not appear twice when it is itself the target.
    if (&first != &_unit) begin.push_back(_unit);
    const int limit = _definition->JumpCount;
    // JumpCount includes the caster: 5 means the caster, the target and up to three more. A count
    // of 1 with another unit as target leaves the caster alone. Returning here also keeps zero or
    // negative limits out of ChainSearch, whose unsigned subtraction would wrap around.
    if (static_cast<int>(begin.size()) >= limit) return begin;
    return ChainSearch(_unit, board, limit).Start(std::move(begin), first);
}

bool IlluminatingCascadeAbility::IsWastedOn(ITile&, ITile& target, Board& board) {
    // The caster belongs to the chain too, so its own wound is enough to make the cast useful.
    return std::ranges::all_of(TargetsFrom(target, board), [&](Link<BaseUnit> unit) {
        return unit->IsFriendly(_unit) && unit->HP() >= unit->DamageSystem().OriginalHP();
    });
}

// The chain is settled here and not searched again when the steps run, so a death on the way does
// not redirect the light. The steps capture this ability, which must therefore outlive the action.
Ptr<TileObjectAction> IlluminatingCascadeAbility::BuildActionTo(ITile&, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    std::vector<CascadeTarget> chain;
    SequenceAction::List steps;
    for (const Link<BaseUnit> unit : TargetsFrom(target, board)) {
        chain.push_back({unit, unit->IsFriendly(_unit)});
        steps.push_back(Make<GenericUnitAction>(
            _unit, [this, unit] { Reach(*unit); },
            [this, unit](Forecast& forecast) { ForeseeReach(forecast, *unit); }));
    }
    return Make<AbilityActionWithData<std::vector<CascadeTarget>>>(std::move(chain), _unit, target, *this,
                                                                   Make<SequenceAction>(std::move(steps), _unit));
}

// Collects the events of one hit or heal in a batch and emits them as a single event. StopBatching
// runs before EmitEvent is entered, so the combined event is sent after its own batch has ended.
void IlluminatingCascadeAbility::Reach(BaseUnit& unit) {
    const Link<GameStateEventDispatcher> dispatcher = _unit.EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();
    if (!unit.IsFriendly(_unit))
        _unit.Attack(unit, Light(unit));
    else if (unit.ExistsOnBoard())  // may have died with an earlier victim
        unit.Heal(_unit.ComputeAttackDamage(unit, Light(unit)));
    if (dispatcher) dispatcher->EmitEvent(dispatcher->StopBatching());
}

// Healing is calculated like an attack: with a HealPercentage of 0.5, a friend regains what an
// attack with a multiplier of 0.5 would deal to it.
AttackOptions IlluminatingCascadeAbility::Light(BaseUnit& unit) const {
    if (unit.IsFriendly(_unit))
        return {.PreMultiplier = _definition->HealPercentage, .DamageType = _definition->DamageType};
    return {.PreMultiplier = _definition->DamagePercentage, .DamageType = _definition->DamageType, .AnimationID = 1};
}

void IlluminatingCascadeAbility::ForeseeReach(Forecast& forecast, BaseUnit& unit) {
    if (!unit.IsFriendly(_unit)) return forecast.Attack(_unit, unit, Light(unit));
    const auto [least, most] = forecast.Range(_unit, [&] { return _unit.ComputeAttackDamage(unit, Light(unit)); });
    // Puts the two ends of the range in order, so the forecast gets the smaller one first.
    forecast.Heal(unit, std::min(least, most), std::max(least, most));
}

// Returns an empty result if no target tile is given or nobody stands on it.
IActiveAbility::Predictions IlluminatingCascadeAbility::AllMinDamagePredictionsOn(ITile& casterTile, Board& board,
                                                                                  Link<ITile> targetTile) {
    Predictions predictions;
    const Link<BaseUnit> target = targetTile ? TileHelpers::UnitOn(*targetTile, board) : Link<BaseUnit>();
    if (!target) return predictions;
    AttackOptions options{.DamageType = _definition->DamageType};
    for (const Link<BaseUnit> unit : GetLongestUnitChain(*target, board)) {
        if (unit->Owner() == _unit.Owner()) {
            options.PreMultiplier = _definition->HealPercentage;
            const DamagePrediction amount = _unit.DamagePrediction(*unit, options, casterTile);
            // Healing is capped at the missing hit points, so that computer players do not value
            // healing that has no effect. With 30 missing, a range of 20 to 50 becomes 20 to 30.
            const int32_t missing = unit->DamageSystem().OriginalHP() - unit->HP();
            predictions.Set(unit, DamagePrediction::Heal(std::min(amount.Min, missing), std::min(amount.Max, missing)));
        } else {
            options.PreMultiplier = _definition->DamagePercentage;
            predictions.Set(unit, _unit.DamagePrediction(*unit, options, unit->CurrentTile()));
        }
    }
    return predictions;
}

Ptr<IGameStateEvent> IlluminatingCascadeAbility::EmitEvent(AbilityAction& action) {
    const Ptr<SequenceEvent> batch = CloseBatch();
    if (!batch) return {};
    // The cast to a reference throws if the action is of another type, so this method depends on
    // the type that BuildActionTo creates.
    auto& cast = dynamic_cast<AbilityActionWithData<std::vector<CascadeTarget>>&>(action);
    return Emit(Make<IlluminatingCascadeEvent>(_definition, _unit, batch, cast.Data));
}

/// If the whole chain is worth more than the best ordinary attack, the result is just above that attack's value.
std::optional<float> IlluminatingCascadeAbility::ComputeFitness(AbilityAction& action, ITile& castedFrom,
                                                                DizaBattleState& state) {
    Board& board = state.Board();
    const Link<BaseUnit> target = TileHelpers::UnitOn(*action.Target, board);
    if (!target) return {};
    const Predictions chain = AllMinDamagePredictionsOn(castedFrom, board, action.Target);
    if (static_cast<int>(chain.Count()) < _definition->AiMinimumChainLength) return {};
    const int32_t best = BestStandardDamage(board, *action.Target);
    // With a weight of 1 and a best attack of 40, a chain worth 40 is refused, while chains worth
    // 41 or 90 both yield 41.
    if (_definition->AiStandardDamageWeight * static_cast<float>(best) >= static_cast<float>(SumOfExpected(chain)))
        return {};
    return static_cast<float>(best + 1);
}

// Tries the ordinary attack on the same target from each tile that the unit can move to, and
// returns the highest expected damage, or 0 if none is higher. The unit needs an AttackAbility,
// since the link is used unchecked.
int32_t IlluminatingCascadeAbility::BestStandardDamage(Board& board, ITile& target) {
    const Link<AttackAbility> attack = _unit.FindAbility<AttackAbility>();
    int32_t best = 0;
    for (const Link<ITile> tile :
         _unit.MovementStrategy()->MovableTiles(*_unit.CurrentTile(), _unit.MovementRange(), board))
        best = std::max(best, BestExpected(attack->AllMinDamagePredictionsOn(*tile, board, target)));
    return best;
}

}  // namespace BattleLogic

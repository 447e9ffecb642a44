/*
 * Picks the next action of a unit from its candidates, in small steps between which the caller
 * gets control back. The rating rules share one loop, FitnessSelectionRule::PlayStep: Filter
 * narrows the candidates, Fitness rates those that are left, and the best one is yielded last.
 * ComposedRule links two rules, while RetreatRules and YieldRule decide without a rating.
 * HealingRules fills its unit lists and clears its cache in Filter, so Filter has to be called
 * before Fitness in each selection.
 */
#include "rules/logic/PlayingRules.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

namespace {

[[noreturn]] void ThrowUnknownFitness(const PlayerAction& action) {
    throw DizaGameModelException("Unknown fitness for action: '" + action.ToString() + "'");
}

/// A sequence of a move and another action.
struct MoveThen {
    explicit MoveThen(const SequenceAction& sequence) {
        if (sequence.Actions.size() == 2) Move = sequence.Actions[0].As<MoveAction>();
        // Move stays null both for a wrong length and for a first action that is not a move, so
        // one check rejects both.
        if (!Move) ThrowUnknownFitness(sequence);
        Then = sequence.Actions[1];
    }

    Ptr<MoveAction> Move;
    Ptr<TileObjectAction> Then;
};

float FitnessOfCast(AbilityAction* cast, ITile& from, DizaBattleState& state) {
    // Lies below the -1 with which PlayStep starts, so a cast without a provider or a rating is
    // not chosen. The same holds for a null cast, which stands for an action that is no ability.
    constexpr float NoRating = -100;
    const auto provider = cast ? cast->Ability.As<IFitnessProvider>() : Link<IFitnessProvider>();
    return provider ? provider->ComputeFitness(*cast, from, state).value_or(NoRating) : NoRating;
}

/// Returns the unit's tile at the time when the action takes effect.
Link<ITile> FromTile(const TileObjectAction& action) {
    if (const auto* sequence = dynamic_cast<const SequenceAction*>(&action); sequence && !sequence->Actions.empty())
        if (const auto move = sequence->Actions[0].As<MoveAction>()) return move->To;
    return action.Source->CurrentTile();
}

/// Returns the unit on this tile if it is a wounded friend of `unit`.
Link<BaseUnit> HealableOn(ITile& tile, BaseUnit& unit, DizaBattleState& state) {
    const Link<BaseUnit> other = TileHelpers::UnitOn(tile, state.Board());
    // The unit is excluded because it still stands on its old tile while a move is being rated.
    // That tile can be next to the new one, and a wounded unit would then count as its own friend.
    const bool isHealable = !(other == &unit) && HealAttackRules::IsHealableFriendly(unit.Owner(), other);
    return isHealable ? other : Link<BaseUnit>();
}

bool IsSoft(const BaseUnit& unit) {
    const UnitClass unitClass = unit.DamageSystem().Class();
    return unitClass == UnitClass::Archer || unitClass == UnitClass::Mage;
}

}  // namespace

Generator<Ptr<PlayerAction>> ComposedRule::PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) {
    Ptr<PlayerAction> decision;
    // Every item of the main rule, even its choice, is passed on as an empty step, and the choice
    // follows when the rule has ended. The items empty, empty, A become three empty steps and then
    // A.
    for (const Ptr<PlayerAction>& action : _mainRule->PlayStep(actions, state)) {
        if (action) decision = action;
        co_yield {};
    }
    if (decision) {
        co_yield decision;
        co_return;
    }
    for (const Ptr<PlayerAction>& action : _secondaryRule->PlayStep(actions, state)) co_yield action;
}

Generator<Ptr<PlayerAction>> FitnessSelectionRule::PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) {
    // The field outlives a selection, so without this reset the result of the previous one would
    // shut out weaker actions.
    CurrentBenefit = -1;
    Ptr<PlayerAction> best;
    for (const Ptr<TileObjectAction>& action : Filter(actions, state)) {
        co_yield {};
        const std::optional<float> fitness = Fitness(*action, state);
        // Ratings of nothing, 3, 5 and 5 make the third action the best. A lone rating of -1
        // leaves the choice null, which ComposedRule takes as no decision.
        if (!fitness || CurrentBenefit >= *fitness) continue;
        CurrentBenefit = *fitness;
        best = action;
    }
    co_yield best;
}

Generator<Ptr<TileObjectAction>> FitnessSelectionRule::Filter(Ptr<const Candidates> actions, DizaBattleState&) {
    for (const Ptr<TileObjectAction>& action : *actions) co_yield action;
}

Generator<Ptr<TileObjectAction>> AbilitiesRule::Filter(Ptr<const Candidates> actions, DizaBattleState&) {
    for (const Ptr<TileObjectAction>& action : *actions)
        if (ActionExtensions::IsAbilityAction(action.Get()) && !ActionExtensions::IsMoveToItem(action.Get()))
            co_yield action;
}

std::optional<float> AbilitiesRule::Fitness(TileObjectAction& action, DizaBattleState& state) {
    return AbilityFitness(action, state);
}

float AbilitiesRule::AbilityFitness(TileObjectAction& action, DizaBattleState& state) {
    if (const auto* sequence = dynamic_cast<SequenceAction*>(&action)) {
        // The cast happens after the move, so it is rated from the tile that the move leads to and
        // not from the present one.
        const MoveThen parts(*sequence);
        return FitnessOfCast(parts.Then.As<AbilityAction>().Get(), *parts.Move->To, state);
    }
    if (auto* cast = dynamic_cast<AbilityAction*>(&action))
        return FitnessOfCast(cast, *cast->Source->CurrentTile(), state);
    return 0;
}

Generator<Ptr<TileObjectAction>> AttackRules::Filter(Ptr<const Candidates> actions, DizaBattleState&) {
    for (const Ptr<TileObjectAction>& action : *actions)
        if (ActionExtensions::IsDefaultAttack(action.Get()) && !ActionExtensions::IsMoveToItem(action.Get()))
            co_yield action;
}

std::optional<float> AttackRules::Fitness(TileObjectAction& action, DizaBattleState& state) {
    if (const auto* sequence = dynamic_cast<SequenceAction*>(&action)) {
        const MoveThen parts(*sequence);
        ITile& to = *parts.Move->To;
        const Link<BaseUnit> unit = parts.Move->Source->AsUnit();
        // Only the change in terrain counts: an attack worth 10 from a tile worth 4, with the unit
        // now on one worth 1, gives 10 + 4 - 1 = 13. An attack without a move changes nothing, so
        // the branch below needs no such terms.
        return _fitnessFunction->Apply(*parts.Then.As<AttackAction>(), to, state) +
               TerrainHelpers::BenefitOfPosition(to, state.Board(), unit) -
               TerrainHelpers::BenefitOfPosition(*unit->CurrentTile(), state.Board(), unit);
    }
    if (auto* attack = dynamic_cast<AttackAction*>(&action))
        return _fitnessFunction->Apply(*attack, *attack->Source->CurrentTile(), state);
    return 0.0f;
}

Generator<Ptr<TileObjectAction>> AbilitiesWithDefaultAttackRule::Filter(Ptr<const Candidates> actions,
                                                                        DizaBattleState&) {
    for (const Ptr<TileObjectAction>& action : *actions)
        if (ActionExtensions::IsOffensive(action.Get()) && !ActionExtensions::IsMoveToItem(action.Get()))
            co_yield action;
}

std::optional<float> AbilitiesWithDefaultAttackRule::Fitness(TileObjectAction& action, DizaBattleState& state) {
    // Both kinds of rating compete in one selection, so the numbers of the abilities must be on
    // the same scale as those of the attack fitness. An action of neither kind ends the selection
    // with an exception.
    if (ActionExtensions::IsDefaultAttack(&action)) return AttackRules::Fitness(action, state);
    if (!ActionExtensions::IsAbilityAction(&action)) ThrowUnknownFitness(action);
    return AbilitiesRule::AbilityFitness(action, state);
}

Generator<Ptr<TileObjectAction>> HealAttackRules::Filter(Ptr<const Candidates> actions, DizaBattleState& state) {
    // Naming the base class avoids the virtual call, which would lead back to this method. The
    // tile tested is the one from which the attack is made, so for a sequence it is the target of
    // the move.
    for (const Ptr<TileObjectAction>& action : AttackRules::Filter(actions, state))
        if (HasHealableFriendlyAround(*action->Source->AsUnit(), FromTile(*action), state)) co_yield action;
}

bool HealAttackRules::IsHealableFriendly(Link<BaseDizaPlayer> caster, Link<BaseUnit> other) {
    // A null on either side gives false, so HealableOn can pass on a missing unit without a test
    // of its own.
    return caster && other && other->Owner() == caster && other->DamageSystem().HasDamage();
}

std::vector<Link<BaseUnit>> HealAttackRules::HealableFriendliesAround(Link<BaseUnit> unit, Link<ITile> to,
                                                                      DizaBattleState& state) {
    std::vector<Link<BaseUnit>> friendlies;
    if (!unit || !to) return friendlies;
    for (const Link<ITile> neighbor : to->Neighbors())
        if (const auto other = HealableOn(*neighbor, *unit, state)) friendlies.push_back(other);
    return friendlies;
}

bool HealAttackRules::HasHealableFriendlyAround(Link<BaseUnit> unit, Link<ITile> to, DizaBattleState& state) {
    if (!unit || !to) return false;
    const auto neighbors = to->Neighbors();
    return std::any_of(neighbors.begin(), neighbors.end(),
                       [&](Link<ITile> neighbor) { return HealableOn(*neighbor, *unit, state); });
}

/// Returns the moves, without those to loot, which is left to the player.
static Generator<Ptr<TileObjectAction>> PlainMoves(Ptr<const Candidates> actions) {
    for (const Ptr<TileObjectAction>& action : *actions)
        if (const auto move = action.As<MoveAction>(); move && !move->To->Item()) co_yield action;
}

Generator<Ptr<TileObjectAction>> HealingRules::Filter(Ptr<const Candidates> actions, DizaBattleState& state) {
    // This method is not a coroutine, so Refresh runs during the call itself and not at the first
    // step of the generator. PlainMoves takes its own Ptr to the candidates, which keeps them
    // alive after this method has returned.
    Refresh(state);
    return PlainMoves(actions);
}

void HealingRules::Refresh(DizaBattleState& state) {
    enemies.clear();
    friendlies.clear();
    // The key is the tile alone, although the value also depends on the healer and on all units.
    // The entries therefore hold for one unit and one position of the battle.
    fitnessCache.clear();
    for (const Link<BaseDizaPlayer> side : state.Players())
        for (const Link<TileObject> object : side->GetUnits()) {
            BaseUnit& unit = *object->AsUnit();
            (unit.Owner() == &player ? friendlies : enemies).push_back(unit);
        }
}

std::optional<float> HealingRules::Fitness(TileObjectAction& action, DizaBattleState& state) {
    const auto* move = dynamic_cast<MoveAction*>(&action);
    if (!move) return {};
    BaseUnit& unit = *move->Source->AsUnit();
    const int there = PositionValue(unit, *move->To, state);
    const int here = PositionValue(unit, *unit.CurrentTile(), state);
    // A move must improve on the present tile: with 187 here, a tile of 707 is rated 707, and one
    // of 187 gets no rating. The rating is the full value, not the gain.
    return there > here ? std::optional(static_cast<float>(there)) : std::nullopt;
}

int HealingRules::PositionValue(BaseUnit& source, ITile& tile, DizaBattleState& state) {
    // A new entry starts at 0 and is filled through the reference below. The present tile is
    // looked up for each move but computed only once.
    const auto [cached, isNew] = fitnessCache.try_emplace(tile.Place());
    int& value = cached->second;
    if (!isNew) return value;
    // Enemies at distances 3 and 4 give 7. A wounded archer and a wounded guardian next to the
    // tile raise this to 7 + 400 + 300 = 707. With no such neighbour and a hurt friend at distance
    // 2, the value is 7 + 200 - 20 = 187.
    for (const Link<BaseUnit> enemy : enemies) value += HexMath::Distance(*enemy->CurrentTile(), tile);
    const auto healable = HealAttackRules::HealableFriendliesAround(source, tile, state);
    for (const Link<BaseUnit> unit : healable) value += IsSoft(*unit) ? 400 : 300;
    // Nobody is the largest int, so it has to be kept out of the formula, where multiplying it by
    // 10 would overflow.
    if (healable.empty())
        if (const int distance = DistToClosestHurtFriendly(source, tile); distance != Nobody)
            value += 200 - 10 * distance;
    return value;
}

int HealingRules::DistToClosestHurtFriendly(BaseUnit& source, ITile& tile) const {
    int best = Nobody;
    bool bestIsSoft = false;
    for (const Link<BaseUnit> unit : friendlies) {
        // Refresh puts the healer itself among the friends, so it is passed over here, as are
        // unhurt units. If no one is left, the result is Nobody.
        if (unit == &source || !unit->DamageSystem().HasDamage()) continue;
        const int distance = HexMath::Distance(*unit->CurrentTile(), tile);
        const bool preferred = !bestIsSoft && IsSoft(*unit);
        if (!preferred && distance >= best) continue;
        best = distance;
        bestIsSoft = IsSoft(*unit);
    }
    return best;
}

Generator<Ptr<TileObjectAction>> MovingRules::Filter(Ptr<const Candidates> actions, DizaBattleState&) {
    return PlainMoves(actions);
}

std::optional<float> MovingRules::Fitness(TileObjectAction& action, DizaBattleState& state) {
    // The cast to a reference throws for anything but a move; Filter lets only moves through.
    return TerrainHelpers::PositionAdvantage(player, dynamic_cast<MoveAction&>(action), state);
}

namespace {

using Moves = std::vector<Ptr<MoveAction>>;
using RangedUnits = std::vector<Link<SimpleRanged>>;

Link<ITile> VillageReachedBy(const Ptr<MoveAction>& move) {
    return move && move->To.As<VillageTile>() ? move->To : Link<ITile>();
}

/// Returns the moves to villages from which the unit could do nothing else.
Moves RetreatMoves(const Candidates& actions) {
    // The list needs two passes, because a sequence can come after the plain move to the same
    // village. With moves to villages A and B and a sequence that begins with a move to A, only
    // the move to B is kept.
    Tiles usefulVillages;
    for (const Ptr<TileObjectAction>& action : actions)
        if (const auto sequence = action.As<SequenceAction>(); sequence && !sequence->Actions.empty())
            if (const auto village = VillageReachedBy(sequence->Actions[0].As<MoveAction>()))
                usefulVillages.push_back(village);
    Moves moves;
    for (const Ptr<TileObjectAction>& action : actions) {
        const auto move = action.As<MoveAction>();
        const auto village = VillageReachedBy(move);
        if (village && std::find(usefulVillages.begin(), usefulVillages.end(), village) == usefulVillages.end())
            moves.push_back(move);
    }
    return moves;
}

bool Reaches(const SimpleRanged& enemy, const ITile& tile) {
    return enemy.Range() >= HexMath::Distance(tile, *enemy.CurrentTile());
}

bool CanBeKilled(BaseUnit& unit, const RangedUnits& enemies) {
    // Adds up the expected damage, not the highest, of the enemies that reach the unit from where
    // they stand now. Two of them with 12 and 11 make 23, which is enough against 20 HP.
    int32_t damage = 0;
    for (const Link<SimpleRanged> enemy : enemies)
        if (Reaches(*enemy, *unit.CurrentTile()))
            damage += enemy->DamagePrediction(unit, {}, unit.CurrentTile()).ExpectedValue();
    return unit.HP() < damage;
}

// The vectors are taken by value because the body runs after PlayStep has returned, when
// references to its locals would dangle.
Generator<Ptr<PlayerAction>> FirstSafeMove(Moves moves, RangedUnits enemies) {
    for (const Ptr<MoveAction>& move : moves) {
        if (std::any_of(enemies.begin(), enemies.end(), [&](auto enemy) { return Reaches(*enemy, *move->To); }))
            continue;
        co_yield move;
        co_return;
    }
}

}  // namespace

Generator<Ptr<PlayerAction>> RetreatRules::PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) {
    Moves moves = RetreatMoves(*actions);
    // An empty generator yields no items at all, so a ComposedRule goes straight on to its second
    // rule.
    if (moves.empty()) return {};
    BaseUnit& unit = *moves.front()->Source->AsUnit();
    if (unit.DamageSystem().Class() == UnitClass::Guardian || !unit.DamageSystem().HasDamage()) return {};
    RangedUnits enemies;
    for (const Link<BaseDizaPlayer> side : state.Players()) {
        if (side == &player) continue;
        for (const Link<TileObject> object : side->GetUnits())
            if (const auto enemy = object.As<SimpleRanged>()) enemies.push_back(enemy);
    }
    if (!CanBeKilled(unit, enemies)) return {};
    return FirstSafeMove(std::move(moves), std::move(enemies));
}

Generator<Ptr<PlayerAction>> YieldRule::PlayStep(Ptr<const Candidates> actions, DizaBattleState&) {
    const auto unused = player.UnusedUnits();
    // The default action below needs a unit, so this throws even if the candidates are not empty.
    if (unused.empty()) throw DizaGameModelException("No unit is left to act");
    Ptr<PlayerAction> chosen = Make<YieldAction>(unused.front());
    for (const Ptr<TileObjectAction>& action : *actions)
        if (action.As<YieldAction>()) chosen = action;
    co_yield chosen;
}

}  // namespace BattleLogic

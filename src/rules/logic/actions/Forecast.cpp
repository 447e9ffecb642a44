#include "rules/logic/actions/Forecast.h"
#include "rules/abilities/IAbility.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TileHelpers.h"
#include <ranges>

namespace BattleLogic {

namespace {

Link<ITile> TileOf(Link<ITargetable> target) {
    const Link<TileObject> object = target.As<TileObject>();
    return object ? object->CurrentTile() : target.As<ITile>();
}

/// Changes a unit without telling anybody.
void Silently(BaseUnit& unit, const std::function<void()>& change) {
    const Link<GameStateEventDispatcher> dispatcher = unit.EventDispatcher();
    unit.SetEventDispatcher({});
    change();
    unit.SetEventDispatcher(dispatcher);
}

void Widen(DamagePrediction& known, const DamagePrediction& other) {
    if (known.IsHeal != other.IsHeal) {
        if (known.IsHeal) known = other;  // losses matter more
        return;
    }
    known.Min = std::min(known.Min, other.Min);
    known.Max = std::max(known.Max, other.Max);
}

}  // namespace

// Casts

Forecast::Predictions Forecast::OfCast(IActiveAbility& ability, ITile& from, ITile& target, Board& board) {
    BaseUnit& caster = ability.Owner();
    const auto snapshot = DamageSystem::Snapshot({&caster.DamageSystem()});  // building a cast may draw
    Forecast forecast;
    if (!from.IsSamePlace(*caster.CurrentTile())) forecast.Move(caster, from);
    ability.Foresee(forecast, from, target, board);
    while (!forecast._consequences.empty()) {
        const auto next = std::move(forecast._consequences.front());
        forecast._consequences.pop_front();
        next(forecast);
    }
    return forecast.Result();
}

Forecast::Predictions Forecast::OfAnyCast(IActiveAbility& ability, ITile& from, Board& board) {
    Predictions merged, ofTargets;
    OrderedMap<Link<BaseUnit>, int> hits;
    std::vector<Link<BaseUnit>> chosen;
    int casts = 0;
    for (const Link<ITargetable> candidate : ability.ValidCastTiles(from, board)) {
        const Link<ITile> tile = TileOf(candidate);
        if (!tile) continue;
        ++casts;
        chosen.push_back(TileHelpers::UnitOn(*tile, board));
        for (const auto& [unit, prediction] : OfCast(ability, from, *tile, board)) {
            ++hits[unit];
            if (unit == chosen.back() && HasOneTarget(ability)) ofTargets.Set(unit, prediction);
            if (DamagePrediction* known = merged.Find(unit))
                Widen(*known, prediction);
            else
                merged.Set(unit, prediction);
        }
    }
    for (const auto& [unit, count] : hits)
        if (count < casts && !std::ranges::count(chosen, unit)) merged.Find(unit)->Min = 0;
    for (const auto& [unit, prediction] : ofTargets) merged.Set(unit, prediction);
    return merged;
}

Forecast::Predictions Forecast::OfTargets(IActiveAbility& ability, ITile& from, Board& board) {
    Predictions predictions;
    for (const Link<ITargetable> candidate : ability.ValidCastTiles(from, board)) {
        const Link<ITile> tile = TileOf(candidate);
        const Link<BaseUnit> unit = tile ? TileHelpers::UnitOn(*tile, board) : Link<BaseUnit>();
        if (!unit) continue;
        const Predictions cast = OfCast(ability, from, *tile, board);
        if (const DamagePrediction* own = cast.Find(unit)) predictions.Set(unit, *own);
    }
    return predictions;
}

Forecast::~Forecast() {
    for (const auto& undo : _undos | std::views::reverse) undo();
}

Forecast::Predictions Forecast::Result() {
    Predictions predictions;
    for (const auto& [unit, change] : _changes)
        if (change.most > 0 || change.least >= 0)
            predictions.Set(unit,
                            {.Min = std::max(0, change.least), .Max = change.most, .DamageType = change.damageType});
        else
            predictions.Set(unit, DamagePrediction::Heal(-change.most, -change.least));
    for (const auto& [unit, prediction] : _shown) predictions.Set(unit, prediction);
    return predictions;
}

// Steps

std::pair<int32_t, int32_t> Forecast::Range(BaseUnit& roller, const std::function<int32_t()>& roll) const {
    DamageSystem& stack = roller.DamageSystem();
    const Change change = ChangeOf(roller);
    const auto rollWith = [&](Dice dice, int32_t loss) {
        struct Kept {
            DamageSystem& stack;
            const DamageSystem before = stack;
            ~Kept() { stack = before; }
        } const kept{stack};
        int32_t healed = 0, soldiers = 0;
        if (loss > 0) stack.DealDamage(loss);
        if (loss < 0) stack.Heal(-loss, healed, soldiers);
        return stack.WithDice(dice, roll);
    };
    const int32_t poor = rollWith(Dice::Lowest, change.most);
    return {poor, rollWith(Dice::Highest, change.least)};
}

void Forecast::Attack(BaseUnit& attacker, BaseUnit& target, const AttackOptions& options) {
    const auto [poor, good] = Range(attacker, [&] { return attacker.ForeseenDamage(target, options); });
    Lose(attacker, target, poor, good, options.DamageType);
}

void Forecast::MaybeAttack(BaseUnit& attacker, BaseUnit& target, const AttackOptions& options) {
    const auto [poor, good] = Range(attacker, [&] { return attacker.ForeseenDamage(target, options); });
    Lose(attacker, target, 0, std::max(poor, good), options.DamageType);
}

void Forecast::Damage(Link<BaseUnit> attacker, BaseUnit& target, int32_t poor, int32_t good, DamageType damageType) {
    Lose(attacker, target, target.ForeseenLoss(poor), target.ForeseenLoss(good), damageType);
}

void Forecast::Lose(Link<BaseUnit> attacker, BaseUnit& target, int32_t poor, int32_t good, DamageType damageType) {
    const int32_t least = std::min(poor, good);
    const int32_t most = good < poor ? target.HP() - 1 : good;  // a shield catches only the deadly blow
    Change& change = _changes[target];
    change.least += least;
    change.most += most;
    change.damageType = damageType;
    _lastHit = {.Min = least, .Max = most, .DamageType = damageType};
    const DamagePrediction loss = _lastHit;
    const auto tell = [&](BaseUnit& unit) {
        const auto ask = [&](const auto& abilities) {
            for (const auto ability : abilities)
                if (const Link<IForeseenReaction> reaction = ability.template As<IForeseenReaction>())
                    reaction->ForeseeHit(*this, target, attacker, loss);
        };
        ask(unit.PassiveAbilities);
        ask(unit.Abilities);
    };
    tell(target);
    if (target.Owner())
        for (const Link<TileObject> friendly : target.Owner()->GetUnits())
            if (friendly != &target && friendly->AsUnit()) tell(*friendly->AsUnit());
}

void Forecast::Heal(BaseUnit& target, int32_t lowest, int32_t highest) {
    const int32_t missing = target.DamageSystem().OriginalHP() - target.HP();
    if (std::min(highest, missing) <= 0 && !_changes.Has(target)) return;
    Change& change = _changes[target];
    change.least -= std::min(highest, std::max(0, missing + change.least));
    change.most -= std::min(lowest, std::max(0, missing + change.most));
}

// Assumptions

void Forecast::Move(BaseUnit& unit, ITile& destination) {
    Board& board = *unit.Board();
    ITile& start = *unit.CurrentTile();
    const int distance = unit.MovedDistance();
    const UnitMovedEvent move(unit, start, destination, board, MoveFlags::Normal);
    const auto place = [&board](BaseUnit& placed, ITile& from, ITile& to, int steps) {
        from.ClearContent(board);
        placed.SetCurrentTile(to);
        to.SetContent(board, placed);
        placed.SetMovedDistance(steps);
    };
    place(unit, start, destination, move.Path.empty() ? distance : static_cast<int>(move.Path.size()) - 1);
    _undos.push_back([=, &unit, &start, &destination] { place(unit, destination, start, distance); });
}

void Forecast::Swap(BaseUnit& unit, BaseUnit& other) {
    const auto swap = [&unit, &other] {
        Board& board = *unit.Board();
        const Link<ITile> mine = unit.CurrentTile();
        unit.SetCurrentTile(other.CurrentTile());
        other.SetCurrentTile(mine);
        unit.CurrentTile()->SetContent(board, unit);
        other.CurrentTile()->SetContent(board, other);
    };
    Assume(swap, swap);
}

void Forecast::Assume(BaseUnit& carrier, Ptr<IDamagePostMultiplier> multiplier) {
    Assume([&] { Silently(carrier, [&] { carrier.AddDamageBonus(multiplier); }); },
           [&carrier, multiplier] { Silently(carrier, [&] { carrier.RemoveDamageBonus(multiplier); }); });
}

void Forecast::Assume(BaseUnit& carrier, Ptr<IStatsModifier> modifier) {
    Assume([&] { Silently(carrier, [&] { carrier.AddModifier(modifier); }); },
           [&carrier, modifier] { Silently(carrier, [&] { carrier.RemoveModifier(modifier); }); });
}

void Forecast::Assume(const std::function<void()>& change, std::function<void()> undo) {
    change();
    _undos.push_back(std::move(undo));
}

}  // namespace BattleLogic

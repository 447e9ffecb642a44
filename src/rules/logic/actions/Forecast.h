#pragma once
#include "base/OrderedMap.h"
#include "rules/logic/units/BaseUnit.h"
#include <deque>

namespace BattleLogic {

class IAbility;
class IActiveAbility;
class Board;

/// What a cast would do to each unit. Its steps tell this instead of doing it, and use the same calculation. Places and
/// buffs that count for later steps are assumed until the forecast ends. Critical hits and lightnings aren't foreseen
/// unless they are certain.
class Forecast {
public:
    using Predictions = OrderedMap<Link<BaseUnit>, DamagePrediction>;

    /// A cast at one tile, by a unit that stands on `from` by then.
    static Predictions OfCast(IActiveAbility& ability, ITile& from, ITile& target, Board& board);
    /// All casts from this tile. A unit that isn't hit by each of them may lose nothing, unless it can be chosen. Of an
    /// ability with a single target, each target shows what happens if it is chosen.
    static Predictions OfAnyCast(IActiveAbility& ability, ITile& from, Board& board);
    /// Each unit that can be chosen from this tile, if it is chosen.
    static Predictions OfTargets(IActiveAbility& ability, ITile& from, Board& board);

    Forecast(const Forecast&) = delete;
    ~Forecast();

    // What a step does

    void Attack(BaseUnit& attacker, BaseUnit& target, const AttackOptions& options);
    /// An attack that takes place only by chance.
    void MaybeAttack(BaseUnit& attacker, BaseUnit& target, const AttackOptions& options);
    /// Damage without an attack roll, by a poor and by a good result.
    void Damage(Link<BaseUnit> attacker, BaseUnit& target, int32_t poor, int32_t good, DamageType damageType);
    void Heal(BaseUnit& target, int32_t lowest, int32_t highest);
    /// The results of a poor and of a good roll by this unit.
    std::pair<int32_t, int32_t> Range(BaseUnit& roller, const std::function<int32_t()>& roll) const;
    /// The hit points that the last attack takes.
    const DamagePrediction& LastHit() const { return _lastHit; }
    /// Shows this for the unit, whatever else happens to it.
    void Show(BaseUnit& unit, DamagePrediction prediction) { _shown.Set(unit, prediction); }

    // What it changes for later steps

    void Move(BaseUnit& unit, ITile& destination);
    void Swap(BaseUnit& unit, BaseUnit& other);
    void Assume(BaseUnit& carrier, Ptr<IDamagePostMultiplier> multiplier);
    void Assume(BaseUnit& carrier, Ptr<IStatsModifier> modifier);
    /// Takes effect now and is undone at the end.
    void Assume(const std::function<void()>& change, std::function<void()> undo);

    /// Returns true the first times that this is asked about the ability, up to the limit.
    bool Takes(const IAbility& ability, int limit) { return _uses[&ability]++ < limit; }
    /// Adds what happens after the cast.
    void Afterwards(std::function<void(Forecast&)> consequence) { _consequences.push_back(std::move(consequence)); }
    /// Hit points that a unit loses. A gain is negative.
    struct Change {
        int32_t least = 0;
        int32_t most = 0;
        DamageType damageType = DamageType::Physical;
    };
    Change ChangeOf(BaseUnit& unit) const { return _changes.Get(unit); }

private:
    Forecast() = default;

    void Lose(Link<BaseUnit> attacker, BaseUnit& target, int32_t poor, int32_t good, DamageType damageType);
    Predictions Result();

    OrderedMap<Link<BaseUnit>, Change> _changes;
    Predictions _shown;
    DamagePrediction _lastHit;
    std::vector<std::function<void()>> _undos;
    std::deque<std::function<void(Forecast&)>> _consequences;
    OrderedMap<const IAbility*, int> _uses;
};

/// An ability that answers hits on its unit or on that unit's side.
class IForeseenReaction {
public:
    virtual ~IForeseenReaction() = default;
    /// The attacker may be null.
    virtual void ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit> attacker,
                            const DamagePrediction& loss) = 0;
};

/// A passive ability that follows the ordinary attacks of its unit.
class IForeseenFollower {
public:
    virtual ~IForeseenFollower() = default;
    virtual void ForeseeAttack(Forecast& forecast, BaseUnit& target) = 0;
};

}  // namespace BattleLogic

#pragma once
#include "base/Generator.h"
#include "battle/logic/ai/AttackFitness.h"
#include <limits>
#include <optional>
#include <unordered_map>

namespace BattleLogic {

class AbilityAction;
class BaseDizaPlayer;
class MoveAction;
class PlayerAction;
class TileObjectAction;

/// What a unit could do, shared by all rules of one decision.
using Candidates = std::vector<Ptr<TileObjectAction>>;

/// Picks one of the actions, or passes. A rule gives an empty item for each small step of its thinking, and its choice,
/// if any, last. Only one of its sequences may run at a time; an unfinished one can just be dropped.
class IPlayingRule {
public:
    virtual ~IPlayingRule() = default;
    virtual Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) = 0;
};

/// The second rule decides when the first one passes.
class ComposedRule final : public IPlayingRule {
public:
    ComposedRule(Ptr<IPlayingRule> main, Ptr<IPlayingRule> secondary)
        : _mainRule(std::move(main)), _secondaryRule(std::move(secondary)) {}
    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    Ptr<IPlayingRule> _mainRule;
    Ptr<IPlayingRule> _secondaryRule;
};

struct PlayingRuleExtensions {
    static Ptr<IPlayingRule> OrElse(Ptr<IPlayingRule> rule, Ptr<IPlayingRule> other) {
        return Make<ComposedRule>(std::move(rule), std::move(other));
    }
};

/// Takes the action with the highest fitness above -1, the first one among equals.
class FitnessSelectionRule : public IPlayingRule {
public:
    float CurrentBenefit = -1;  // the best so far

    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;
    /// No value: not to be chosen.
    virtual std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) = 0;
    /// Those that are scored, found one by one.
    virtual Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state);
};

/// The best ability by its own rating.
class AbilitiesRule final : public FitnessSelectionRule {
public:
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

    /// For a cast or a move and a cast; an error for any other sequence.
    static float AbilityFitness(TileObjectAction& action, DizaBattleState& state);
};

/// The best plain attack; better ground counts.
class AttackRules : public FitnessSelectionRule {
public:
    explicit AttackRules(Ptr<IAttackFitness> fitnessFunction = DamageMaximizer::Instance())
        : _fitnessFunction(std::move(fitnessFunction)) {}
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    Ptr<IAttackFitness> _fitnessFunction;
};

/// Abilities and plain attacks in one comparison.
class AbilitiesWithDefaultAttackRule final : public AttackRules {
public:
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;
};

/// Attacks from tiles next to a hurt friend.
class HealAttackRules final : public AttackRules {
public:
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

    static bool IsHealableFriendly(Link<BaseDizaPlayer> caster, Link<BaseUnit> other);
    /// In the order of the tile's neighbours.
    static std::vector<Link<BaseUnit>> HealableFriendliesAround(Link<BaseUnit> unit, Link<ITile> to,
                                                                DizaBattleState& state);
    static bool HasHealableFriendlyAround(Link<BaseUnit> unit, Link<ITile> to, DizaBattleState& state);
};

/// Where a healer should stand: near hurt friends, far from enemies.
class HealingRules final : public FitnessSelectionRule {
public:
    explicit HealingRules(BaseDizaPlayer& player) : player(player) {}
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    static constexpr int Nobody = std::numeric_limits<int>::max();

    void Refresh(DizaBattleState& state);
    int PositionValue(BaseUnit& source, ITile& tile, DizaBattleState& state);
    int DistToClosestHurtFriendly(BaseUnit& source, ITile& tile) const;

    BaseDizaPlayer& player;
    // of the running selection
    std::vector<Link<BaseUnit>> enemies;
    std::vector<Link<BaseUnit>> friendlies;
    std::unordered_map<int, int> fitnessCache;  // by place
};

/// Closer to the enemy, and onto good ground when he is near.
class MovingRules final : public FitnessSelectionRule {
public:
    explicit MovingRules(BaseDizaPlayer& player) : player(player) {}
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    BaseDizaPlayer& player;
};

/// A hurt unit that could be killed where it stands flees to a village that no enemy reaches.
class RetreatRules final : public IPlayingRule {
public:
    explicit RetreatRules(BaseDizaPlayer& player) : player(player) {}
    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    BaseDizaPlayer& player;
};

/// Always decides: the unit ends its turn.
class YieldRule final : public IPlayingRule {
public:
    explicit YieldRule(BaseDizaPlayer& player) : player(player) {}
    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    BaseDizaPlayer& player;
};

}  // namespace BattleLogic

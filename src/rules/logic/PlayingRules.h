#pragma once
#include "base/Generator.h"
#include "rules/logic/ai/AttackFitness.h"
#include <limits>
#include <optional>
#include <unordered_map>

namespace BattleLogic {

class AbilityAction;
class BaseDizaPlayer;
class MoveAction;
class PlayerAction;
class TileObjectAction;

/// The possible actions of a unit. All rules of one decision share them.
using Candidates = std::vector<Ptr<TileObjectAction>>;

/// Chooses one of the actions, or none. While a rule thinks, it yields an empty item for each small step; its choice
/// comes last. Only one of its sequences may run at a time. An unfinished sequence can be dropped.
class IPlayingRule {
public:
    virtual ~IPlayingRule() = default;
    virtual Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) = 0;
};

/// Asks the second rule if the first one chooses nothing.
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

/// Chooses the action with the highest fitness above -1. Of several equal ones it takes the first.
class FitnessSelectionRule : public IPlayingRule {
public:
    float CurrentBenefit = -1;  // the highest fitness so far

    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;
    /// Returns nothing for an action that must not be chosen.
    virtual std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) = 0;
    /// Yields the actions to be rated.
    virtual Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state);
};

/// Chooses the ability that rates itself highest.
class AbilitiesRule final : public FitnessSelectionRule {
public:
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

    /// Rates a cast, or a move followed by a cast. Throws for any other sequence.
    static float AbilityFitness(TileObjectAction& action, DizaBattleState& state);
};

/// Chooses the best plain attack, also considering the terrain.
class AttackRules : public FitnessSelectionRule {
public:
    explicit AttackRules(Ptr<IAttackFitness> fitnessFunction = DamageMaximizer::Instance())
        : _fitnessFunction(std::move(fitnessFunction)) {}
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    Ptr<IAttackFitness> _fitnessFunction;
};

/// Compares abilities and plain attacks with each other.
class AbilitiesWithDefaultAttackRule final : public AttackRules {
public:
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;
};

/// Considers only attacks from tiles next to a wounded friend.
class HealAttackRules final : public AttackRules {
public:
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

    static bool IsHealableFriendly(Link<BaseDizaPlayer> caster, Link<BaseUnit> other);
    /// Returns the units in the order of the tile's neighbours.
    static std::vector<Link<BaseUnit>> HealableFriendliesAround(Link<BaseUnit> unit, Link<ITile> to,
                                                                DizaBattleState& state);
    static bool HasHealableFriendlyAround(Link<BaseUnit> unit, Link<ITile> to, DizaBattleState& state);
};

/// Moves a healer close to wounded friends and away from enemies.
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
    // State of the current selection.
    std::vector<Link<BaseUnit>> enemies;
    std::vector<Link<BaseUnit>> friendlies;
    std::unordered_map<int, int> fitnessCache;  // by tile number (ITile::Place)
};

/// Moves towards the enemy, and prefers good terrain when the enemy is near.
class MovingRules final : public FitnessSelectionRule {
public:
    explicit MovingRules(BaseDizaPlayer& player) : player(player) {}
    std::optional<float> Fitness(TileObjectAction& action, DizaBattleState& state) override;
    Generator<Ptr<TileObjectAction>> Filter(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    BaseDizaPlayer& player;
};

/// Moves a wounded unit that could be killed to a village that no enemy can attack.
class RetreatRules final : public IPlayingRule {
public:
    explicit RetreatRules(BaseDizaPlayer& player) : player(player) {}
    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    BaseDizaPlayer& player;
};

/// Ends the unit's turn. This rule always makes a decision.
class YieldRule final : public IPlayingRule {
public:
    explicit YieldRule(BaseDizaPlayer& player) : player(player) {}
    Generator<Ptr<PlayerAction>> PlayStep(Ptr<const Candidates> actions, DizaBattleState& state) override;

private:
    BaseDizaPlayer& player;
};

}  // namespace BattleLogic

#pragma once
#include "rules/definitions/IBattleDefinition.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DetRNG.h"
#include "rules/logic/PlayingRules.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Chooses one of its units at random, lists the unit's possible actions, and lets a chain of rules choose one. The
/// rules belong to this player.
class RuleBasedAI : public RandomizablePlayer {
public:
    explicit RuleBasedAI(Ptr<IPlayingRule> rules = {}) : rules(std::move(rules)) {}

    /// Chooses the unit and lists its actions at once, but runs the rules only while the caller iterates. An action
    /// must be executed before the next call.
    Generator<Ptr<PlayerAction>> PlayStep(DizaBattleState& battle) override;
    void SetSeed(int32_t seed) override { random = DetRNG(seed); }
    /// The rule must live as long as this player.
    virtual IPlayingRule& GetRulesForUnit(BaseUnit& unit, DizaBattleState& state);
    /// The first unit in the list acts next.
    virtual std::vector<Link<TileObject>> OrderedUnusedUnits();

protected:
    Ptr<IPlayingRule> rules;
    DetRNG random{0};
};

/// Takes the action with the highest immediate value. Healers act last and stay near wounded friends.
class FastGreedyAI : public RuleBasedAI {
public:
    explicit FastGreedyAI(Ptr<BattleLogic::AttackRules> attackRules = Make<BattleLogic::AttackRules>());

    IPlayingRule& GetRulesForUnit(BaseUnit& unit, DizaBattleState& state) override;
    std::vector<Link<TileObject>> OrderedUnusedUnits() override;

    /// Returns the rule for abilities that all computer players share.
    static const Ptr<AbilitiesRule>& AbilitiesUsage();
    static bool IsHealer(Link<BaseUnit> unit);
    template <class T>
    static bool IsUsingActiveAbility(Link<BaseUnit> unit) {
        return unit && HasAny<T>(unit->Abilities);
    }
    template <class T>
    static bool IsUsingPassiveAbility(Link<BaseUnit> unit) {
        return unit && HasAny<T>(unit->PassiveAbilities);
    }

private:
    template <class T, class List>
    static bool HasAny(const List& abilities) {
        return std::any_of(abilities.begin(), abilities.end(), [](auto ability) { return !!ability.template As<T>(); });
    }

    Ptr<IPlayingRule> _healerRules;
    Ptr<IPlayingRule> _aggressiveHealerRules;
    Ptr<IPlayingRule> _javelinRules;
};

/// Controls barrels, mortars and trees.
class EnvironmentAI final : public FastGreedyAI {
public:
    using FastGreedyAI::FastGreedyAI;
};

/// Attacks the enemies that threaten its units most.
class DamagePreventionAI final : public RuleBasedAI {
public:
    DamagePreventionAI();
};

/// Takes the first possible attack.
class RandomAggressiveAI final : public BaseDizaPlayer {
public:
    Ptr<PlayerAction> Play(DizaBattleState& battle) override;
};

/// Returns the computer player for this type, or null for human players and replays.
Link<BaseDizaPlayer> MakeComputerPlayer(BattleObjects& objects, PlayerTypes type, int32_t seed);

}  // namespace BattleLogic

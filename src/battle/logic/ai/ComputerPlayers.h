#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/DetRNG.h"
#include "battle/logic/PlayingRules.h"
#include "battle/logic/units/BaseUnit.h"

namespace BattleLogic {

/// Takes one of its units at random, lists what it could do now and lets a chain of rules pick. The rules belong to the
/// player.
class RuleBasedAI : public RandomizablePlayer {
public:
    explicit RuleBasedAI(Ptr<IPlayingRule> rules = {}) : rules(std::move(rules)) {}

    /// Unit and candidates are settled at once, the rules run while somebody asks. An action must be executed before
    /// the next call.
    Generator<Ptr<PlayerAction>> PlayStep(DizaBattleState& battle) override;
    void SetSeed(int32_t seed) override { random = DetRNG(seed); }
    /// One that lives as long as this player.
    virtual IPlayingRule& GetRulesForUnit(BaseUnit& unit, DizaBattleState& state);
    /// The first one acts.
    virtual std::vector<Link<TileObject>> OrderedUnusedUnits();

protected:
    Ptr<IPlayingRule> rules;
    DetRNG random{0};
};

/// Does what pays most now. Healers act last and stay near hurt friends.
class FastGreedyAI : public RuleBasedAI {
public:
    explicit FastGreedyAI(Ptr<BattleLogic::AttackRules> attackRules = Make<BattleLogic::AttackRules>());

    IPlayingRule& GetRulesForUnit(BaseUnit& unit, DizaBattleState& state) override;
    std::vector<Link<TileObject>> OrderedUnusedUnits() override;

    /// The rule for abilities of all computer players.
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

/// Acts for barrels, mortars and trees.
class EnvironmentAI final : public FastGreedyAI {
public:
    using FastGreedyAI::FastGreedyAI;
};

/// Hits whoever threatens its units most.
class DamagePreventionAI final : public RuleBasedAI {
public:
    DamagePreventionAI();
};

/// Takes the first attack that it is offered.
class RandomAggressiveAI final : public BaseDizaPlayer {
public:
    Ptr<PlayerAction> Play(DizaBattleState& battle) override;
};

/// The computer player that a battle's definition asks for; none for people and replays.
Link<BaseDizaPlayer> MakeComputerPlayer(BattleObjects& objects, PlayerTypes type, int32_t seed);

}  // namespace BattleLogic

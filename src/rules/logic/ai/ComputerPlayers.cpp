#include "rules/logic/ai/ComputerPlayers.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/abilities/strikes/EternalJavelinAbility.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/ai/IntroSort.h"

namespace BattleLogic {

namespace {

/// Combines the rules into a chain. Each rule is asked only if all rules before it have chosen nothing.
template <class... Rules>
Ptr<IPlayingRule> Chain(Ptr<IPlayingRule> first, Rules... others) {
    if constexpr (sizeof...(others) == 0)
        return first;
    else
        return PlayingRuleExtensions::OrElse(std::move(first), Chain(std::move(others)...));
}

}  // namespace

Generator<Ptr<PlayerAction>> RuleBasedAI::PlayStep(DizaBattleState& battle) {
    const auto units = OrderedUnusedUnits();
    const Link<BaseUnit> unit = units.empty() ? Link<BaseUnit>() : units.front()->AsUnit();
    if (!unit) return {};
    const auto candidates = Make<Candidates>();
    for (const Ptr<TileObjectAction>& action : unit->Actions(battle.Board())) candidates->push_back(action);
    return GetRulesForUnit(*unit, battle).PlayStep(candidates, battle);
}

IPlayingRule& RuleBasedAI::GetRulesForUnit(BaseUnit&, DizaBattleState&) { return *rules; }

std::vector<Link<TileObject>> RuleBasedAI::OrderedUnusedUnits() {
    auto units = UnusedUnits();
    const int count = static_cast<int>(units.size());
    for (int i = 0; i < count - 1; ++i) std::swap(units[i], units[i + random.Next(count - i)]);
    return units;
}

FastGreedyAI::FastGreedyAI(Ptr<BattleLogic::AttackRules> attackRules) {
    const auto retreat = Make<RetreatRules>(*this);
    const auto healAttack = Make<HealAttackRules>();
    const auto moving = Make<MovingRules>(*this);
    const auto yield = Make<YieldRule>(*this);
    rules = Chain(retreat, AbilitiesUsage(), attackRules, moving, yield);
    _healerRules = Chain(AbilitiesUsage(), healAttack, Make<HealingRules>(*this), attackRules, moving, yield);
    _aggressiveHealerRules = Chain(AbilitiesUsage(), healAttack, attackRules, moving, yield);
    _javelinRules = Chain(retreat, Make<AbilitiesWithDefaultAttackRule>(), moving, yield);
}

const Ptr<AbilitiesRule>& FastGreedyAI::AbilitiesUsage() {
    static const auto rule = Make<AbilitiesRule>();
    return rule;
}

bool FastGreedyAI::IsHealer(Link<BaseUnit> unit) { return IsUsingPassiveAbility<HealingPresence>(unit); }

IPlayingRule& FastGreedyAI::GetRulesForUnit(BaseUnit& unit, DizaBattleState&) {
    if (!IsHealer(unit)) return IsUsingActiveAbility<EternalJavelinAbility>(unit) ? *_javelinRules : *rules;
    const auto& units = unit.Owner()->GetUnits();
    const bool onlyHealers = std::all_of(units.begin(), units.end(), [](Link<TileObject> other) {
        return !other->AsUnit() || IsHealer(other->AsUnit());
    });
    return onlyHealers ? *_aggressiveHealerRules : *_healerRules;
}

std::vector<Link<TileObject>> FastGreedyAI::OrderedUnusedUnits() {
    auto units = RuleBasedAI::OrderedUnusedUnits();
    IntroSort(units,
              [](Link<TileObject> a, Link<TileObject> b) { return IsHealer(a->AsUnit()) - IsHealer(b->AsUnit()); });
    return units;
}

DamagePreventionAI::DamagePreventionAI() {
    rules = Chain(FastGreedyAI::AbilitiesUsage(), Make<AttackRules>(Make<MaxDamageMinimizer>(*this)),
                  Make<MovingRules>(*this), Make<YieldRule>(*this));
}

Ptr<PlayerAction> RandomAggressiveAI::Play(DizaBattleState& battle) {
    try {
        for (const Ptr<TileObjectAction>& action : Actions(battle.Board()))
            if (ActionExtensions::IsOffensive(action.Get())) return action;
    } catch (const std::exception&) {
        // continue without an attack
    }
    const auto unused = UnusedUnits();
    if (unused.empty()) throw DizaGameModelException("No unit is left to act");
    return Make<YieldAction>(unused.front());
}

Link<BaseDizaPlayer> MakeComputerPlayer(BattleObjects& objects, PlayerTypes type, int32_t seed) {
    const auto greedy = [&](Ptr<IAttackFitness> taste) {
        auto& player = objects.Make<FastGreedyAI>(Make<AttackRules>(std::move(taste)));
        player.SetSeed(seed);
        return Link<BaseDizaPlayer>(player);
    };
    switch (type) {
    case PlayerTypes::StupidAI:
        return objects.Make<StupidAIExample>();
    case PlayerTypes::AggressiveAI:
        return objects.Make<RandomAggressiveAI>();
    case PlayerTypes::FastGreedyAI:
        return greedy(DamageMaximizer::Instance());
    case PlayerTypes::AntiMagesAI:
        return greedy(Make<ClassPreference>(UnitClass::Mage));
    case PlayerTypes::DamagePreventionAI:
        return objects.Make<DamagePreventionAI>();  // this player always uses the same order of units
    case PlayerTypes::AntiRangedAI:
        return greedy(Make<RangedPreference>());
    default:
        return {};
    }
}

}  // namespace BattleLogic

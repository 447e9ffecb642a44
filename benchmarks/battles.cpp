#include "support/battle/FirstBattle.h"
#include "support/game/PlacedBattle.h"

#include <benchmark/benchmark.h>
#include <ctime>

using namespace BattleLogic;

namespace {

/// Of this thread, so that a busy machine doesn't count.
double Milliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// The first battle from its definition to its result, each time with another seed. The longest of all steps in which
/// its sides decide shows whether the game would stutter.
void FirstBattleOf(benchmark::State& run, PlayerTypes sides) {
    FirstBattle first;
    int seed = 0;
    double steps = 0, turns = 0, longestStep = 0, longestBattle = 0;
    for (auto _ : run) {
        const double begin = Milliseconds();
        Diza::PlacedBattle battle(first.Definition(seed++ % 50, sides), first.Regiments());
        Diza::BattleRunner& runner = battle.runner;
        battle.Start();
        while (!runner.IsOver() && runner.CurrentState().CurrentTurn() < 500) {
            auto decision = runner.GetPlayerActionStep(runner.CurrentPlayer());
            for (double before = Milliseconds(); const Ptr<PlayerAction>* action = decision.Next();
                 before = Milliseconds()) {
                longestStep = std::max(longestStep, Milliseconds() - before);
                ++steps;
                if (*action) runner.ExecutePlayerAction(*action);
            }
            runner.ChangeTurnIfNeeded();
        }
        if (!runner.IsOver()) run.SkipWithError("the battle has no result");
        turns += runner.CurrentState().CurrentTurn();
        longestBattle = std::max(longestBattle, Milliseconds() - begin);
    }
    run.counters["turns"] = benchmark::Counter(turns, benchmark::Counter::kAvgIterations);
    run.counters["steps"] = benchmark::Counter(steps, benchmark::Counter::kAvgIterations);
    run.counters["longest_step_ms"] = longestStep;
    run.counters["longest_battle_ms"] = longestBattle;
}
BENCHMARK_CAPTURE(FirstBattleOf, FastGreedyAI, PlayerTypes::FastGreedyAI)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FirstBattleOf, DamagePreventionAI, PlayerTypes::DamagePreventionAI)->Unit(benchmark::kMillisecond);

}  // namespace

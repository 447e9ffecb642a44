#include "support/SteppedEngine.h"
#include "support/game/FirstBattle.h"
#include "support/game/PlacedBattle.h"

#include <algorithm>
#include <array>
#include <benchmark/benchmark.h>
#include <ctime>

using namespace BattleLogic;

namespace {

double Milliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// Plays the first battle from its definition to its result, with ten seeds in turn. The longest step in which a
/// computer player decides shows whether the game would stutter. Other programs may slow down single steps, so each
/// step counts with its shortest time in all repetitions of its battle.
void FirstBattleOf(benchmark::State& run, PlayerTypes sides) {
    SteppedEngine engine;
    FirstBattle first;
    std::array<std::vector<double>, 10> steps;  // by seed
    int64_t played = 0;
    double turns = 0;
    for (auto _ : run) {
        const auto seed = static_cast<int32_t>(played++ % steps.size());
        std::vector<double>& best = steps[seed];
        Diza::PlacedBattle battle(first.Definition(seed, sides), first.Regiments());
        Diza::BattleRunner& runner = battle.runner;
        battle.Start();
        for (size_t at = 0; !runner.IsOver() && runner.CurrentState().CurrentTurn() < 500;) {
            double before = Milliseconds();  // the first step also lists the unit's possible actions
            auto decision = runner.GetPlayerActionStep(runner.CurrentPlayer());
            for (; const Ptr<PlayerAction>* action = decision.Next(); before = Milliseconds()) {
                const double time = Milliseconds() - before;
                if (at == best.size()) best.push_back(time);
                best[at] = std::min(best[at], time);
                ++at;
                if (*action) runner.ExecutePlayerAction(*action);
            }
            runner.ChangeTurnIfNeeded();
        }
        if (!runner.IsOver()) run.SkipWithError("the battle has no result");
        turns += runner.CurrentState().CurrentTurn();
    }
    run.counters["turns"] = benchmark::Counter(turns, benchmark::Counter::kAvgIterations);
    double longest = 0;
    for (const std::vector<double>& best : steps)
        for (const double time : best) longest = std::max(longest, time);
    run.counters["longest_step_ms"] = longest;
}
BENCHMARK_CAPTURE(FirstBattleOf, FastGreedyAI, PlayerTypes::FastGreedyAI)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(FirstBattleOf, DamagePreventionAI, PlayerTypes::DamagePreventionAI)->Unit(benchmark::kMillisecond);

}  // namespace

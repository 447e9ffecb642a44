#include "support/game/PlayedGame.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include <benchmark/benchmark.h>

namespace {

/// The worst entry point: on the world map, with no batch finished and none chosen. The goal is 0.2 ms.
void TutorialTriggers(benchmark::State& state) {
    using namespace Diza;
    PlayedGame game("map");
    game.Play("state WorldMap \n leave");

    std::vector<ATutorialBatchConfig> configs;
    for (const TutorialScript& script : TutorialConfiguration::AllScripts()) configs.emplace_back(script, 0);
    for (auto _ : state)
        for (const ATutorialBatchConfig& config : configs) benchmark::DoNotOptimize(config.CheckTriggers());
}
BENCHMARK(TutorialTriggers)->Unit(benchmark::kMicrosecond);

}  // namespace

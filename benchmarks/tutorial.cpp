#include "frame/tutorial/ITutorialService.h"
#include "frame/tutorial/tutorialCommands.h"
#include "support/game/PlayedGame.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include "tutorial/lookups.h"
#include <benchmark/benchmark.h>

namespace {

/// Measures the worst case: on the world map after a battle, every batch is tried and none is chosen. The goal is 0.2
/// ms.
void TutorialTriggers(benchmark::State& state, const char* start) {
    using namespace Diza;
    PlayedGame game(start);
    game.Play("state WorldMap \n leave");
    TutorialLookups::FindService<TutorialNonPersistentDataModel>()->HasReturnedFromBattleToWorldmap = true;
    const auto& tutorials = PlayedGame::Get<ITutorialService>();

    std::vector<ATutorialBatchConfig> configs;
    for (const TutorialScript& script : TutorialConfiguration::AllScripts()) configs.emplace_back(script, 0);
    for (auto _ : state) {
        for (const ATutorialBatchConfig& config : configs) {
            benchmark::DoNotOptimize(tutorials.IsTutorialFinished(config.BatchId()));
            benchmark::DoNotOptimize(config.CheckTriggers());
        }
        base::FreeEnded();  // done at the end of each frame
    }
}
BENCHMARK_CAPTURE(TutorialTriggers, beginner, "map")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(TutorialTriggers, veteran, "all")->Unit(benchmark::kMicrosecond);

}  // namespace

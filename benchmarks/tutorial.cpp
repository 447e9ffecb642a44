#include "app/flow/GameFlowManager.h"
#include "engine/script/Script.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "support/ContentFolder.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

/// The worst entry point: on the world map, with no batch finished and none chosen. The goal is 0.2 ms.
void TutorialTriggers(benchmark::State& state) {
    using namespace Diza;
    ListClasses();
    const ContentFolder data;
    Options options;
    options.player.data = data.Folder();
    options.player.isStepped = true;
    options.start = "map";
    const Session session(options);
    std::ostringstream printed;
    engine::Script(printed).WaitUntil(
        [] {
            const auto screens = GameFlowManager::UIStateMachine();
            return screens && screens->IsInState(State::WorldMap);
        },
        "the world map");

    std::vector<ATutorialBatchConfig> configs;
    for (const TutorialScript& script : TutorialConfiguration::AllScripts()) configs.emplace_back(script, 0);
    for (auto _ : state)
        for (const ATutorialBatchConfig& config : configs) benchmark::DoNotOptimize(config.CheckTriggers());
}
BENCHMARK(TutorialTriggers)->Unit(benchmark::kMicrosecond);

}  // namespace

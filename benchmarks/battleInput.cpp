#include "battle/logic/BaseDizaPlayer.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "engine/script/ErrorWatch.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

/// Goal: under 2 ms for selecting a unit with its reach, its ability bar and all predictions, none of them known
/// before.
void SelectUnit(benchmark::State& state) {
    ListClasses();
    const ContentFolder data;
    Options options;
    options.player.data = data.Folder();
    options.start = "all";
    engine::ErrorWatch errors;
    Session session(options);
    std::ostringstream printed;
    engine::Script script(printed);
    script.Add(GameCommands(session, errors));
    for (const char* line : {"state WorldMap", "step 3", "battle C01_S181", "fight 5", "turn"}) script.Run(line);

    Diza::BattleRunnerView& view = *engine::FindComponent<Diza::BattleRunnerView>();
    const auto tile = view.CurrentPlayer()->UnusedUnits().at(0)->CurrentTile();
    for (auto _ : state) {
        view.SelectObject(tile->X(), tile->Y());
        state.PauseTiming();
        view.SelectOutside();
        view.BattleRunner().InvalidateAllVisualInfos();
        script.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(SelectUnit)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace

#include "app/flow/GameFlowManager.h"
#include "engine/script/ErrorWatch.h"
#include "features/events/wheel/WheelView.h"
#include "features/worldmap/events/DavorudadEventType.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

/// The whole game on the world map, while the wheel event runs.
struct WheelGame {
    WheelGame() : session(OptionsIn(data)), script(printed) {
        script.Add(GameCommands(session, errors));
        for (const char* line : {"state DailyLoginRewards", "set claimables.dazerudEventCurrencyClaimable.amount 0",
                                 "tap Collect", "state LeaderboardNewSeason", "tap CloseButton", "step 2"})
            script.Run(line);
    }

    static Options OptionsIn(const ContentFolder& folder) {
        ListClasses();
        Options options;
        options.player.data = folder.Folder();
        options.player.isStepped = true;
        options.start = "all";
        return options;
    }

    Diza::WheelView& Open() {
        Diza::GameFlowManager::UIStateMachine()->OpenEventView(Diza::DavorudadEventType::dazerudEvent19);
        while (!engine::FindComponent<Diza::WheelView>()) script.Step();
        return *engine::FindComponent<Diza::WheelView>();
    }

    ContentFolder data;
    engine::ErrorWatch errors;
    Session session;
    std::ostringstream printed;
    engine::Script script;
};

/// Goal: under 50 ms, also the first time, when its views are made.
void OpenWheelScreen(benchmark::State& state) {
    WheelGame game;
    for (auto _ : state) {
        game.Open();
        state.PauseTiming();
        for (const char* line : {"state WheelOfFortune", "step 1", "key back", "gone Disc", "step 1"})
            game.script.Run(line);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenWheelScreen)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenWheelScreen)->Iterations(20)->Unit(benchmark::kMillisecond);

/// Goal: under 2 ms a frame.
void SpinWheel(benchmark::State& state) {
    WheelGame game;
    game.Open().StartWheelRotation({});
    for (auto _ : state) game.script.Step();
}
BENCHMARK(SpinWheel)->Iterations(900)->Unit(benchmark::kMillisecond);

}  // namespace

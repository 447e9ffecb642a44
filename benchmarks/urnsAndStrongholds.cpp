#include "app/composition/MetaGameInstaller.h"
#include "engine/script/ErrorWatch.h"
#include "features/events/urns/views/ZerudEventView.h"
#include "features/worldmap/events/DavorudadEventType.h"
#include "features/worldmap/model/IMissionCacheService.h"
#include "features/worldmap/model/WorldMapController.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

using Diza::MetaGameInstaller;
using Diza::State;

/// The whole game on the world map, on the first day of the urn event.
class UrnEventGame {
public:
    UrnEventGame() {
        script.Add(GameCommands(_session, _errors));
        for (const char* line : {"clock 691200", "restart", "state DailyLoginRewards", "tap Collect",
                                 "state LeaderboardNewSeason", "tap CloseButton", "state WorldMap",
                                 "tap Project_EventRunning", "wait Collect", "tap Collect", "key back", "step 1"})
            script.Run(line);
    }

    /// Until its first frame has been drawn.
    void Open(State screen) {
        auto& screens = MetaGameInstaller::Resolve<Diza::IUIExecutor>();
        const auto& map = MetaGameInstaller::Resolve<Diza::WorldMapController>();
        if (screen == State::ZerudEvent) screens.OpenEventView(Diza::DavorudadEventType::zerudEvent20);
        if (screen == State::ZerudStronghold) screens.OpenZerudStronghold(map.GetPointOfInterestForShire("C01_E002"));
        if (screen == State::Stronghold)
            screens.OpenStronghold(MetaGameInstaller::Resolve<Diza::IMissionCacheService>().GetMission("C01_S181"),
                                   map.GetPointOfInterestForShire("C01_S181"));
        script.WaitUntil([&] { return screens.CurrentState() == screen; }, "the screen");
        script.Step();
    }

private:
    Options MakeOptions() const {
        ListClasses();
        Options options;
        options.player.data = _data.Folder();
        options.player.isStepped = true;
        options.start = "all";
        return options;
    }

    ContentFolder _data;
    engine::ErrorWatch _errors;
    Session _session{MakeOptions()};
    std::ostringstream _printed;

public:
    engine::Script script{_printed};
};

/// Goal: under 50 ms.
void OpenEventScreen(benchmark::State& state, State screen) {
    UrnEventGame game;
    for (auto _ : state) {
        game.Open(screen);
        state.PauseTiming();
        for (const char* line : {"step 1", "key back", "step 1"}) game.script.Run(line);
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(OpenEventScreen, Urns, State::ZerudEvent)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenEventScreen, Pyramid, State::ZerudStronghold)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenEventScreen, Stronghold, State::Stronghold)->Iterations(10)->Unit(benchmark::kMillisecond);

/// Goal: under 2 ms a frame while the player walks through the tomb.
void AnimateUrnScreen(benchmark::State& state) {
    UrnEventGame game;
    game.Open(State::ZerudEvent);
    Diza::ProgressMapComponent& map = *engine::FindComponent<Diza::ProgressMapComponent>();
    int frame = 0;
    for (auto _ : state) {
        if (frame++ % 30 == 0) map.OpenTile(1 + frame / 30 % 3);
        game.script.Step();
    }
}
BENCHMARK(AnimateUrnScreen)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace

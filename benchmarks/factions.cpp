#include "app/flow/GameFlowManager.h"
#include "engine/script/ErrorWatch.h"
#include "engine/ui/UIScrollView.h"
#include "features/factions/map/FactionMapView.h"
#include "frames.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include "ui/screens/IUIExecutor.h"
#include <sstream>

/// Goals: the tavern and the story screen open in under 50 ms, also the first time, and the map scrolls with under 2 ms
/// of our own time a frame.
namespace {

using Diza::IUIExecutor;

/// The whole game on the world map.
struct FactionGame {
    FactionGame() : session(OptionsIn(data)), script(printed) {
        script.Add(GameCommands(session, errors));
        for (const char* line :
             {"state DailyLoginRewards", "tap Collect", "state LeaderboardNewSeason", "tap CloseButton", "step 2"})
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

    static IUIExecutor& Screens() { return *Diza::GameFlowManager::UIStateMachine(); }

    ContentFolder data;
    engine::ErrorWatch errors;
    Session session;
    std::ostringstream printed;
    engine::Script script;
};

/// Until the object that comes last has been drawn. The tavern's time includes its request to the local server.
void OpenScreen(benchmark::State& state, void (IUIExecutor::*open)(Diza::Callback), const char* lastObject) {
    FactionGame game;
    for (auto _ : state) {
        (game.Screens().*open)({});
        game.script.WaitUntil([&] { return engine::SceneObject::Find(lastObject) != nullptr; }, lastObject);
        game.script.Step();
        state.PauseTiming();
        game.Screens().OpenWorldMap();
        game.script.Run("step 1");
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(OpenScreen, firstTavern, &IUIExecutor::OpenFactionTavern, "Story_Button")
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenScreen, tavern, &IUIExecutor::OpenFactionTavern, "Story_Button")
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenScreen, firstStory, &IUIExecutor::OpenFactionStory, "Chapter1(Clone)")
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenScreen, story, &IUIExecutor::OpenFactionStory, "Chapter1(Clone)")
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);

void ScrollCampaignMap(benchmark::State& state) {
    FactionGame game;
    game.Screens().OpenFactionStory({});
    game.script.Run("step 1");
    engine::UIScrollView& map = *engine::FindComponent<Diza::FactionMapView>()->Get<engine::UIScrollView>();
    Counted counted(state);
    float phase = 0;
    for (auto _ : state) {
        map.SetDragAmount((1 - std::cos(phase += 0.02f)) / 2, 0);
        counted.Frame(game.session.Player());
    }
}
BENCHMARK(ScrollCampaignMap)->UseManualTime()->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace

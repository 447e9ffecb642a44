#include "engine/Player.h"
#include "engine/script/Script.h"
#include "flow/GameFlowManager.h"
#include "flow/loadingscreen/LoadingScreenPanel.h"
#include "foundation/time/TaskScheduler.h"
#include "frame/IGameModuleService.h"
#include "frame/composition/MainGameInstaller.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "support/ContentFolder.h"
#include <benchmark/benchmark.h>

namespace {

using namespace Diza;

Options ReturningPlayer(const ContentFolder& data) {
    ListClasses();
    Options options;
    options.player.data = data.Folder();
    options.start = "map";
    return options;
}

/// Runs frames in real time, at the game's own frame rate, until the world map accepts taps.
void RunToWorldMap(const Session& session) {
    const auto listening = session.Player().At(engine::FrameStep::Drawing).Listen([&] {
        const auto* panel = engine::FindComponent<LoadingScreenPanel>();
        if (panel && !panel->IsShown()) session.Player().Quit();
    });
    session.Player().Run();
}

/// Goal: less than a second, including the start of the local server.
void StartToWorldMap(benchmark::State& state) {
    const ContentFolder data;
    const auto play = [&](bool isMeasured) {
        const auto start = std::chrono::steady_clock::now();
        const Session session(ReturningPlayer(data));
        RunToWorldMap(session);
        if (isMeasured)
            state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    };
    play(false);  // registers the player and fills the caches
    for (auto _ : state) play(true);
}
BENCHMARK(StartToWorldMap)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

/// Goal: the counts after twenty reloads are the same as after one.
void Reloads(benchmark::State& state) {
    const ContentFolder data;
    Options options = ReturningPlayer(data);
    options.player.isStepped = true;
    const Session session(options);
    engine::Script script(std::cout);  // steps frames and waits for the server's answers
    const auto arrive = [&] {
        do {
            script.Step();
        } while (MainGameInstaller::Resolve<IGameModuleService>().CurrentModule() != GameModule::WorldMap ||
                 engine::FindComponent<LoadingScreenPanel>());
    };

    arrive();
    for (auto _ : state) {
        GameFlowManager::Instance()->ReloadMetaGame();
        arrive();
    }

    int objects = 0;
    for (const engine::Scene* scene : engine::Scenes::Loaded())
        for (const engine::SceneObject* root : scene->Roots())
            root->Walk(engine::Search::All, [&](const engine::SceneObject&) { return ++objects; });
    state.counters["objects"] = objects;
    state.counters["subscribers"] =
        static_cast<double>(MainGameInstaller::Resolve<engine::SignalBus>().CountHandlers());
    state.counters["timed events"] =
        static_cast<double>(dynamic_cast<TaskScheduler&>(MainGameInstaller::Resolve<ITaskScheduler>()).Count());
}
BENCHMARK(Reloads)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Reloads)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace

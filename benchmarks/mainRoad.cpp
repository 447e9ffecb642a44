#include "engine/drawing/Drawing.h"
#include "engine/drawing/Gpu.h"
#include "features/worldmap/model/WorldMapController.h"
#include "flow/GameFlowManager.h"
#include "frame/composition/MainGameInstaller.h"
#include "gameserver/game/Game.h"
#include "main/launch/whereabouts.h"
#include "support/game/PlayedGame.h"
#include <benchmark/benchmark.h>
#include <malloc.h>

// The whole game on the way that a player takes every day. Only the main thread's time is measured, without waiting and
// without the graphics driver, which may draw in software.
namespace {

using namespace Diza;
using engine::ThreadSeconds;

double HeapMegabytes() {
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

/// Adds up the frames' time and finds the slowest frame that the loading screen didn't hide.
class Stopwatch {
public:
    double total = 0, slowest = 0;  // in milliseconds
    std::string slowestPlace;

private:
    void EndFrame() {
        const double driver = engine::Drawing::Current().LastFigures().driver;
        const double time = (ThreadSeconds() - _start - driver) * 1000;
        total += time;
        if (time <= slowest || _wasLoading || IsLoading()) return;
        slowest = time;
        slowestPlace = ModuleName() + '/' + ScreenName();
    }
    void BeginFrame() {
        _wasLoading = IsLoading() || ModuleName() == "None";
        _start = ThreadSeconds();
    }

    double _start = 0;
    bool _wasLoading = false;
    base::Subscription _begins =
        engine::Player::Current().At(engine::FrameStep::Device).Listen([this] { BeginFrame(); });
    base::Subscription _ends = engine::Player::Current().At(engine::FrameStep::Drawing).Listen([this] { EndFrame(); });
};

struct Visit {
    const char* way;
    const char* screen;
};

constexpr Visit Visits[] = {
    {"tap Nav_Barracks_Button", "RegimentGridBarracks"},
    {"tap Nav_DrillSgt_Button", "DrillSergeant"},
    {"tap Nav_Forge_Button", "ForgeOverview"},
    {"tap Nav_Inventory_Button", "Inventory"},
    {"tap Nav_Eventlog_Button", "Eventlog"},
    {"tap ShopButton", "Shop"},
    {"visit C01_T001", "Harbour"},
    {"visit C01_S011", "Merchant"},
    {"visit C01_S030", "MissionBriefing"},
};

void MainRoad(benchmark::State& state) {
    for (auto _ : state) {
        const double start = ThreadSeconds();
        PlayedGame game("all", engine::Display::OffScreen);
        engine::Drawing::Current().drawsChanges = true;
        Stopwatch watch;
        const double firstFrame = (ThreadSeconds() - start) * 1000;
        game.Arrive(GameModule::WorldMap);
        state.counters["start_ms"] = firstFrame + watch.total;
        game.Play("leave");

        double slowestOpening = 0;
        std::string slowestScreen;
        for (const Visit& visit : Visits) {
            const double before = watch.total;
            game.Play(std::string(visit.way) + "\n state " + visit.screen + "\n step 0.1");
            if (const double time = watch.total - before; time > slowestOpening)
                slowestOpening = time, slowestScreen = visit.screen;
            game.Play("step 1");
            game.Play("leave");
        }
        game.Play("battle C01_S030 \n state Battle \n fight");
        game.Play("leave");

        state.counters["opening_ms"] = slowestOpening;
        state.counters["frame_ms"] = watch.slowest;
        state.counters["heap_MB"] = HeapMegabytes();
        state.SetLabel("slowest to open: " + slowestScreen + ", slowest frame in " + watch.slowestPlace);
    }
}
BENCHMARK(MainRoad)->Iterations(1)->Unit(benchmark::kSecond);

/// Plays five battles, then resets the player on the server and reloads the game, twenty times. Goal: the heap stays
/// within 5 % of its size after the tenth battle.
void HundredBattles(benchmark::State& state) {
    for (auto _ : state) {
        PlayedGame game("all", engine::Display::OffScreen);
        game.Arrive(GameModule::WorldMap);
        game.Play("leave");
        const std::string userId = game.Server().LastUserId();
        gameserver::Json atFirst;
        game.Server().With([&](gameserver::Game& server) { atFirst = *server.FindState(userId); });

        for (int round = 1; round <= 20; ++round) {
            for (int battle = 0; battle < 5; ++battle) {
                game.Play("battle " +
                          MainGameInstaller::Resolve<WorldMapController>().PlayableMissions().Keys().front());
                game.Play("state Battle \n fight");
                game.Play("leave");
            }
            game.Server().With([&](gameserver::Game& server) {
                server.Change(userId, [&](gameserver::Call& call) { call.state = atFirst; });
            });
            GameFlowManager::Instance()->ReloadMetaGame();
            game.Play("state Meta");
            game.Arrive(GameModule::WorldMap);
            game.Play("leave");
            game.Server().Http().Forget();
            if (round == 2 || round % 10 == 0) state.counters["heap_MB_" + std::to_string(5 * round)] = HeapMegabytes();
        }
    }
}
BENCHMARK(HundredBattles)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace

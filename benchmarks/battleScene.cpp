#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/scene/BattleLoader.h"
#include "engine/drawing/Drawing.h"
#include "engine/sound/Sound.h"
#include "flow/loadingscreen/LoadingScreenPanel.h"
#include "main/launch/whereabouts.h"
#include "rules/definitions/IBattleDefinition.h"
#include "support/game/PlayedGame.h"
#include <benchmark/benchmark.h>
#include <thread>

// These run in real time, because the computer's decisions and the placing of scenery have time budgets in real time.
namespace {

using namespace Diza;
using Stopwatch = std::chrono::steady_clock;

double SecondsSince(Stopwatch::time_point start) {
    return std::chrono::duration<double>(Stopwatch::now() - start).count();
}

/// Makes a graphics driver that draws in software skip the filling of pixels, so that the frame rate is similar to that
/// of a graphics card. Set LP_NO_RAST=0 to fill them. A dummy sound device makes the game mix its sounds.
engine::Display StandInDevices() {
    setenv("LP_NO_RAST", "1", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    return engine::Display::OffScreen;
}

/// The whole game on its world map, with sound and at its normal frame rate. It records the processor time of each
/// frame, without that of the graphics driver, which may draw in software.
class TimedGame : public PlayedGame {
public:
    TimedGame() : PlayedGame("all", StandInDevices(), Time::Real) {
        engine::Drawing::Current().drawsChanges = true;
        if (!engine::Sound::Current().OpenDevice()) throw GameError("there is no sound device");
        Play("state DailyLoginRewards \n tap Collect \n state LeaderboardNewSeason \n tap CloseButton");
        Play("state WorldMap");
    }

    void StartBattle() { Play("battle C01_S181"); }
    void AwaitFirstFrame() {
        WaitUntil([] {
            const auto* loader = engine::FindComponent<BattleLoader>();
            return loader && loader->FinishedLoading();
        });
    }

    std::vector<double> Frames;  // in seconds
    double DriverSeconds = 0;

private:
    void BeginFrame() {
        const int rate = engine::FindComponent<LoadingScreenPanel>() ? 120 : 60;
        std::this_thread::sleep_until(_frameStart + std::chrono::microseconds(1'000'000 / rate));
        _frameStart = Stopwatch::now();
        _threadStart = engine::ThreadSeconds();
    }
    void EndFrame() {
        const double driver = engine::Drawing::Current().LastFigures().driver;
        Frames.push_back(engine::ThreadSeconds() - _threadStart - driver);
        DriverSeconds += driver;
    }

    Stopwatch::time_point _frameStart;
    double _threadStart = 0;
    Subscription _frameBegins =
        engine::Player::Current().At(engine::FrameStep::Device).Listen([this] { BeginFrame(); });
    Subscription _frameEnds = Script().stepped.Listen([this] { EndFrame(); });
};

/// Goal: less than 0.5 s from "start" to the first frame of the first battle in a run of the game.
void StartToFirstFrame(benchmark::State& state) {
    for (auto _ : state) {
        TimedGame game;
        game.Frames.clear();
        game.DriverSeconds = 0;
        const auto start = Stopwatch::now();
        game.StartBattle();
        game.AwaitFirstFrame();
        state.SetIterationTime(SecondsSince(start));
        state.counters["frames"] = static_cast<double>(game.Frames.size());
        state.counters["own_ms"] = std::accumulate(game.Frames.begin(), game.Frames.end(), 0.0) * 1000;
        state.counters["driver_ms"] = game.DriverSeconds * 1000;
    }
}
BENCHMARK(StartToFirstFrame)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

/// Gives both sides ten of the player's regiments, on open ground at their ends of the board.
void FieldTwentyRegiments(BattleLogic::IBattleDefinition& battle) {
    constexpr int PerSide = 10;
    const auto board = Make<BattleLogic::IBoardDefinition>(*battle.Board);
    std::vector<int> open;
    for (int index = 0; index < std::ssize(board->Tiles); ++index)
        if (board->Tiles[index].Type == BattleLogic::TileTypes::Default) open.push_back(index);

    const auto regiments = battle.Players.at(0).Units;
    board->SpawnData.clear();
    for (int side = 0; side < 2; ++side) {
        BattleLogic::IPlayerDefinition& player = battle.Players.at(side);
        player.Placement = BattleLogic::PlacementTypes::NoSetup;
        player.Units.clear();
        for (int number = 0; number < PerSide; ++number) {
            player.Units.push_back(regiments.at(number));
            const int tile = open.at(side == 0 ? number : open.size() - 1 - number);
            board->SpawnData.push_back({side, number, tile / board->Height, tile % board->Height});
        }
    }
    battle.Board = board;
}

/// The player fights against the computer with taps, from the end of the loading screen until the results appear. Goal:
/// p99_ms is less than 4 and worst_ms less than 25. The reported time is the mean.
void FramesWithTwentyRegiments(benchmark::State& state) {
    for (auto _ : state) {
        TimedGame game;
        game.StartBattle();
        // The battle's container exists some frames before its scene reads the definition.
        game.WaitUntil([] { return static_cast<bool>(BattleInstaller::Instance()); });
        FieldTwentyRegiments(BattleInstaller::Resolve<BattleLogic::IBattleDefinition>());
        game.AwaitFirstFrame();
        game.WaitUntil([] { return !IsLoading(); });

        game.Frames.clear();
        game.Play("fight");
        game.WaitUntil(
            [] { return engine::SceneObject::Find("VictoryButton") || engine::SceneObject::Find("DefeatButton"); });
        std::vector<double>& frames = game.Frames;
        std::ranges::sort(frames);
        const auto count = static_cast<double>(frames.size());
        state.SetIterationTime(std::accumulate(frames.begin(), frames.end(), 0.0) / count);
        state.counters["frames"] = count;
        state.counters["p99_ms"] = frames[frames.size() * 99 / 100] * 1000;
        state.counters["worst_ms"] = frames.back() * 1000;
    }
}
BENCHMARK(FramesWithTwentyRegiments)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

#include "app/composition/BattleInstaller.h"
#include "app/loadingscreen/LoadingScreenPanel.h"
#include "battle/definitions/IBattleDefinition.h"
#include "battle/runner/scene/BattleLoader.h"
#include "engine/Player.h"
#include "engine/drawing/Drawing.h"
#include "engine/script/ErrorWatch.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include <benchmark/benchmark.h>
#include <sstream>
#include <thread>

// These run by the real clock, because the computer's thinking and the placing of scenery stop at budgets of real time.
namespace {

using namespace Diza;
using Stopwatch = std::chrono::steady_clock;

double SecondsSince(Stopwatch::time_point start) {
    return std::chrono::duration<double>(Stopwatch::now() - start).count();
}

/// The whole game on its map, at the frame rate that it asks for. Notes what each frame costs without the graphics
/// driver's own time, since that may draw in software.
class TimedGame {
public:
    TimedGame() : _session(OptionsFor(_data)), _script(_printed) {
        _script.Add(GameCommands(_session, _errors));
        _script.Step();
        engine::Drawing::Current().drawsChanges = true;
        _frameBegins = _session.Player().At(engine::FrameStep::Device).Listen([this] { BeginFrame(); });
        _frameEnds = _session.Player().At(engine::FrameStep::Drawing).Listen([this] { EndFrame(); });
        Play({"state DailyLoginRewards", "tap Collect", "state LeaderboardNewSeason", "tap CloseButton",
              "state WorldMap"});
    }

    void Play(std::initializer_list<const char*> lines) {
        for (const char* line : lines) _script.Run(line);
    }
    void StepUntil(const std::function<bool()>& condition) {
        for (const auto start = Stopwatch::now(); !condition(); _script.Step())
            if (SecondsSince(start) > 60) throw GameError("the battle doesn't load");
    }
    void StartBattle() { Play({"battle C01_S181"}); }
    void AwaitFirstFrame() {
        StepUntil([] {
            const auto* loader = engine::FindComponent<BattleLoader>();
            return loader && loader->FinishedLoading();
        });
    }

    std::vector<double> Frames;  // seconds
    double DriverSeconds = 0;

private:
    static Options OptionsFor(const ContentFolder& data) {
        ListClasses();
        Options options;
        options.player.data = data.Folder();
        options.player.display = engine::Display::OffScreen;
        options.start = "all";
        return options;
    }
    void BeginFrame() {
        const int rate = engine::FindComponent<LoadingScreenPanel>() ? 120 : 60;
        std::this_thread::sleep_until(_frameStart + std::chrono::microseconds(1'000'000 / rate));
        _frameStart = Stopwatch::now();
    }
    void EndFrame() {
        const double driver = engine::Drawing::Current().LastFigures().driver;
        Frames.push_back(SecondsSince(_frameStart) - driver);
        DriverSeconds += driver;
    }

    ContentFolder _data;
    engine::ErrorWatch _errors;
    Session _session;
    std::ostringstream _printed;
    engine::Script _script;
    Subscription _frameBegins, _frameEnds;
    Stopwatch::time_point _frameStart;
};

/// Goal: under 0.5 s from "start" to the first frame of the battle, in a game that has loaded none before.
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

/// Both sides get ten of the player's regiments, on the open ground at their ends of the board.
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

/// The player fights by taps against the computer. Goal: p99_ms under 4 and worst_ms under 25. The time is the mean.
void FramesWithTwentyRegiments(benchmark::State& state) {
    for (auto _ : state) {
        TimedGame game;
        game.StartBattle();
        // The battle's container stands some frames before its scene reads it.
        game.StepUntil([] { return static_cast<bool>(BattleInstaller::Instance()); });
        FieldTwentyRegiments(BattleInstaller::Resolve<BattleLogic::IBattleDefinition>());
        game.AwaitFirstFrame();
        game.Play({"turn"});

        game.Frames.clear();
        game.Play({"fight 30", "turn"});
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

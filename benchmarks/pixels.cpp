#include "engine/Player.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Gpu.h"
#include "support/game/PlayedGame.h"
#include <benchmark/benchmark.h>

// These draw every pixel, also where a graphics driver does that in software. They measure the processor time of all
// threads for each frame at 30 frames a second, since without a graphics card this decides whether the game runs
// smoothly.
namespace {

double ProcessSeconds() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

class Painted : public PlayedGame {
public:
    explicit Painted(std::string start) : PlayedGame(std::move(start), engine::Display::OffScreen) {
        engine::Drawing::Current().drawsChanges = true;
    }

    /// Plays the lines, and reports the mean time of a frame in them.
    void Measure(benchmark::State& state, std::string_view lines) {
        for (auto _ : state) {
            int frames = 0;
            double driver = 0;
            const base::Subscription counted = engine::Player::Current().At(engine::FrameStep::Drawing).Listen([&] {
                ++frames;
                driver += engine::Drawing::Current().LastFigures().driver;
            });
            const double start = ProcessSeconds(), ownStart = engine::ThreadSeconds();
            Play(lines);
            state.SetIterationTime((ProcessSeconds() - start) / std::max(frames, 1));
            state.counters["own_ms"] = (engine::ThreadSeconds() - ownStart - driver) * 1000 / std::max(frames, 1);
        }
    }
};

/// Goal: 40 ms.
void BattleAtRest(benchmark::State& state) {
    Painted game("new");
    game.Play("turn \n step 3");
    game.Measure(state, "step 4");
}
/// Goal: 60 ms.
void BattleWhileRegimentsFight(benchmark::State& state) {
    Painted game("new");
    game.Play("turn");
    game.Measure(state, "fight 2");
}
void LargeBattleAtRest(benchmark::State& state) {
    Painted game("all");
    game.Play("state DailyLoginRewards \n tap Collect \n state LeaderboardNewSeason \n tap CloseButton");
    game.Play("state WorldMap \n battle C01_S181 \n deploy \n turn \n step 3");
    game.Measure(state, "step 4");
}
void MapAtRest(benchmark::State& state) {
    Painted game("all");
    game.Play("state DailyLoginRewards \n tap Collect \n state LeaderboardNewSeason \n tap CloseButton");
    game.Play("state WorldMap \n step 2");
    game.Measure(state, "step 4");
}
void MapWhileTheCameraMoves(benchmark::State& state) {
    Painted game("map");
    game.Play("state WorldMap \n step 2");
    game.Measure(state, "drag 30% 50% 70% 50% \n drag 70% 50% 30% 50%");
}

BENCHMARK(BattleAtRest)->UseManualTime()->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);
BENCHMARK(BattleWhileRegimentsFight)->UseManualTime()->Iterations(1)->Repetitions(1)->Unit(benchmark::kMillisecond);
BENCHMARK(LargeBattleAtRest)->UseManualTime()->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);
BENCHMARK(MapAtRest)->UseManualTime()->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);
BENCHMARK(MapWhileTheCameraMoves)->UseManualTime()->Iterations(1)->Repetitions(3)->Unit(benchmark::kMillisecond);

}  // namespace

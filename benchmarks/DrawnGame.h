#pragma once
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Gpu.h"
#include "flow/GameFlowManager.h"
#include "support/game/PlayedGame.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>

/// The whole game, drawn as in a window. It measures the time of the main thread without that of the graphics driver,
/// which may draw in software.
class DrawnGame : public PlayedGame {
public:
    explicit DrawnGame(std::string start = "all") : PlayedGame(std::move(start), engine::Display::OffScreen) {
        Watch();
    }

    static Diza::IUIExecutor& Screens() { return *Diza::GameFlowManager::UIStateMachine(); }

    /// Collects the daily reward and closes the new season's popup.
    void GoToMap() {
        Play("state DailyLoginRewards \n tap Collect \n state LeaderboardNewSeason \n tap CloseButton");
        Play("state WorldMap \n step 2");
    }
    void Restart() {
        Play("restart");
        Watch();
    }

    /// The seconds that this thread has worked since it began, without the graphics driver.
    double OwnSeconds() const { return engine::ThreadSeconds() - _driver; }

    /// Measures `open`, which returns when the screen has appeared, and the screen's first three frames. The first
    /// opening is the counter "first_ms", and the benchmark's time is that of the later ones.
    void MeasureOpening(benchmark::State& state, const std::function<void()>& open,
                        const std::function<void()>& close) {
        const auto once = [&] {
            const double start = OwnSeconds();
            open();
            Play("step 0.1");
            const double seconds = OwnSeconds() - start;
            Play("step 0.5");
            close();
            Play("step 0.5");
            return seconds;
        };
        state.counters["first_ms"] = once() * 1000;
        for (auto _ : state) state.SetIterationTime(once());
    }

private:
    void Watch() {
        engine::Drawing::Current().drawsChanges = true;
        _drawn = engine::Player::Current().At(engine::FrameStep::Drawing).Listen([this] {
            _driver += engine::Drawing::Current().LastFigures().driver;
        });
    }

    double _driver = 0;  // in seconds
    base::Subscription _drawn;
};

/// The settings for a benchmark that calls MeasureOpening.
inline void Openings(benchmark::internal::Benchmark* measured) {
    measured->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
}

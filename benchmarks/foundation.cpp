#include "foundation/Foundation.h"
#include "foundation/DebugLog.h"
#include "foundation/StringUtils.h"
#include "foundation/TaskScheduler.h"

#include <benchmark/benchmark.h>

namespace {

using namespace Diza;

class Clock final : public engine::IClock {
public:
    double seconds = 0;

    double Time() const override { return seconds; }
    double DeltaTime() const override { return 0.05; }
    double UnscaledTime() const override { return seconds; }
    double UnscaledDeltaTime() const override { return 0.05; }
    double RealTime() const override { return seconds; }
    double TimeScale() const override { return 1; }
    void SetTimeScale(double) override {}
    int FrameCount() const override { return 1; }
    int64_t UtcTicks() const override { return DateTime(2019, 3, 1).AddSeconds(seconds).Ticks(); }
    TimeSpan LocalOffset() const override { return {}; }
};

/// 10,000 timed events, of which every tick fires as many as the argument says.
void TickOfTimedEvents(benchmark::State& state) {
    Clock clock;
    const Foundation foundation(&clock);
    TaskScheduler scheduler(clock);
    for (int i = 0; i < 10'000; ++i) {
        if (i < state.range(0))
            scheduler.ScheduleRecurringEvent(
                0, [] {}, "due");
        else
            scheduler.ScheduleEvent(
                1e9f, [] {}, 0, "later " + std::to_string(i));
    }
    for (auto _ : state) {
        clock.seconds += 0.06;
        scheduler.Tick();
    }
}
BENCHMARK(TickOfTimedEvents)->Arg(0)->Arg(1)->Arg(100)->Unit(benchmark::kMicrosecond);

void LineThatNobodyWants(benchmark::State& state) {
    Foundation foundation;
    foundation.logRoute = state.range(0) ? LogRoute::CoreLogger : LogRoute::RemoteLogger;
    const std::string name = "a regiment with a name that needs memory of its own";
    int count = 0;
    for (auto _ : state) DebugLog::Info("Loaded {0} of {1}: {2:0.0}", ++count, name, 0.5);
}
BENCHMARK(LineThatNobodyWants)->Arg(0)->Arg(1);

void FormattedText(benchmark::State& state) {
    const std::string name = "Pikemen";
    int count = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(StringUtils::SafeFormat("Loaded {0} of {1}: {2:0.0}", ++count, name, 0.5));
}
BENCHMARK(FormattedText);

}  // namespace

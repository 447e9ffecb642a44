#include "foundation/Foundation.h"
#include "foundation/time/DizaTime.h"
#include "frames.h"
#include "ui/presenters/WaitingTimeTicker.h"
#include "ui/presenters/time/WaitingTimePresenter.h"
#include <deque>

/// Limit: 0.5 ms for the one-second tick of 500 countdowns.
namespace Diza {
namespace {

struct Countdown final : base::Object, IWaitingTimeObserver {
    void RemainingTimeChanged() override {
        benchmark::DoNotOptimize(wait->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()));
    }

    Ptr<IWaitingTimePresenter> wait = Make<WaitingTimePresenter>(0, DizaTime::UtcNowUnix() + 600);
};

void WaitingTimeTick(benchmark::State& state) {
    engine::Player player({.isStepped = true});
    Foundation foundation;
    WaitingTimeTicker ticker;
    std::deque<Countdown> countdowns(500);
    for (Countdown& countdown : countdowns) ticker.Register(countdown, countdown.wait);
    for (auto _ : state) ticker.OnTimerUpdate();
}
BENCHMARK(WaitingTimeTick)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Diza

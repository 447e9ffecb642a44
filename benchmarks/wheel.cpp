#include "DrawnGame.h"
#include "features/events/wheel/WheelView.h"
#include "features/worldmap/events/DavorudadEventType.h"
#include "frames.h"

namespace {

/// On the world map, while the wheel event runs.
struct WheelGame : DrawnGame {
    WheelGame() {
        Play("state DailyLoginRewards \n set claimables.dazerudEventCurrencyClaimable.amount 0");
        GoToMap();
    }

    Diza::WheelView& Open() {
        Screens().OpenEventView(Diza::DavorudadEventType::dazerudEvent19);
        Play("state WheelOfFortune");
        WaitUntil([] { return engine::FindComponent<Diza::WheelView>() != nullptr; });
        return *engine::FindComponent<Diza::WheelView>();
    }
};

/// Goal: under 50 ms, also the first time, when its views are made.
void OpenWheelScreen(benchmark::State& state) {
    WheelGame game;
    game.MeasureOpening(
        state, [&] { game.Open(); }, [&] { game.Play("step 0.5 \n key back \n gone Disc"); });
}
BENCHMARK(OpenWheelScreen)->Apply(Openings);

/// Goal: under 2 ms a frame.
void SpinWheel(benchmark::State& state) {
    WheelGame game;
    Diza::WheelView& wheel = game.Open();
    game.Play("step 1");
    wheel.StartWheelRotation({});
    Counted counted(state);
    for (auto _ : state) counted.Frame(engine::Player::Current());
}
BENCHMARK(SpinWheel)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace

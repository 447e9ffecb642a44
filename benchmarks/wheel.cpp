#include "DrawnGame.h"
#include "features/events/wheel/WheelView.h"
#include "frames.h"
#include "model/config/DavorudadEventType.h"

namespace {

/// The game on the world map, during the wheel event.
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

/// Goal: less than 50 ms, even the first time, when the views are made.
void OpenWheelScreen(benchmark::State& state) {
    WheelGame game;
    game.MeasureOpening(
        state, [&] { game.Open(); }, [&] { game.Play("step 0.5 \n key back \n gone Disc"); });
}
BENCHMARK(OpenWheelScreen)->Apply(Openings);

/// Goal: less than 2 ms a frame.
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

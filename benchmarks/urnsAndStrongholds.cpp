#include "DrawnGame.h"
#include "features/events/urns/views/ZerudEventView.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frames.h"
#include "model/config/DavorudadEventType.h"
#include "model/map/IMissionCacheService.h"
#include "ui/screens/State.h"

namespace {

using Diza::MetaGameInstaller;
using Diza::State;

/// The game on the world map, on the first day of the urn event.
struct UrnEventGame : DrawnGame {
    UrnEventGame() {
        Play("clock 691200");
        Restart();
        GoToMap();
    }

    void Open(State screen) {
        Diza::IUIExecutor& screens = Screens();
        const auto& map = MetaGameInstaller::Resolve<Diza::WorldMapController>();
        if (screen == State::ZerudEvent) screens.OpenEventView(Diza::DavorudadEventType::zerudEvent20);
        if (screen == State::ZerudStronghold) screens.OpenZerudStronghold(map.GetPointOfInterestForShire("C01_E002"));
        if (screen == State::Stronghold)
            screens.OpenStronghold(MetaGameInstaller::Resolve<Diza::IMissionCacheService>().GetMission("C01_S181"),
                                   map.GetPointOfInterestForShire("C01_S181"));
        WaitUntil([&] { return screens.CurrentState() == screen; });
    }
};

/// Goal: less than 50 ms, even the first time. A popup with a gift follows on the urn screen.
void OpenEventScreen(benchmark::State& state, State screen) {
    UrnEventGame game;
    game.MeasureOpening(
        state, [&] { game.Open(screen); }, [&] { game.Play("leave"); });
}
BENCHMARK_CAPTURE(OpenEventScreen, Urns, State::ZerudEvent)->Apply(Openings);
BENCHMARK_CAPTURE(OpenEventScreen, Pyramid, State::ZerudStronghold)->Apply(Openings);
BENCHMARK_CAPTURE(OpenEventScreen, Stronghold, State::Stronghold)->Apply(Openings);

/// Goal: less than 2 ms a frame while the player walks through the tomb.
void AnimateUrnScreen(benchmark::State& state) {
    UrnEventGame game;
    game.Open(State::ZerudEvent);
    game.Play("wait Collect \n tap Collect \n step 1");
    Diza::ProgressMapComponent& map = *engine::FindComponent<Diza::ProgressMapComponent>();
    Counted counted(state);
    int frame = 0;
    for (auto _ : state) {
        if (frame++ % 30 == 0) map.OpenTile(1 + frame / 30 % 3);
        counted.Frame(engine::Player::Current());
    }
}
BENCHMARK(AnimateUrnScreen)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace

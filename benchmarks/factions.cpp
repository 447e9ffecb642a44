#include "DrawnGame.h"
#include "engine/ui/UIScrollView.h"
#include "features/factions/map/FactionMapView.h"
#include "frames.h"

/// Goals: the tavern and the story screen open in less than 50 ms, even the first time. The map scrolls with less than
/// 2 ms a frame, without the graphics driver's time.
namespace {

using Diza::IUIExecutor;

/// `lastObject` is the object that appears last. In the tavern it waits for a request to the server.
void OpenScreen(benchmark::State& state, void (IUIExecutor::*open)(Diza::Callback), const char* lastObject) {
    DrawnGame game;
    game.GoToMap();
    game.MeasureOpening(
        state,
        [&] {
            (game.Screens().*open)({});
            game.WaitUntil([&] { return engine::SceneObject::Find(lastObject) != nullptr; });
        },
        [&] { game.Screens().OpenWorldMap(); });
}
BENCHMARK_CAPTURE(OpenScreen, tavern, &IUIExecutor::OpenFactionTavern, "Story_Button")->Apply(Openings);
BENCHMARK_CAPTURE(OpenScreen, story, &IUIExecutor::OpenFactionStory, "Chapter1(Clone)")->Apply(Openings);

void ScrollCampaignMap(benchmark::State& state) {
    DrawnGame game;
    game.GoToMap();
    game.Screens().OpenFactionStory({});
    game.Play("step 1");
    engine::UIScrollView& map = *engine::FindComponent<Diza::FactionMapView>()->Get<engine::UIScrollView>();
    Counted counted(state);
    float phase = 0;
    for (auto _ : state) {
        map.SetDragAmount((1 - std::cos(phase += 0.02f)) / 2, 0);
        counted.Frame(engine::Player::Current());
    }
}
BENCHMARK(ScrollCampaignMap)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace

#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/TileView.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Touches.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "support/game/PlayedGame.h"
#include <benchmark/benchmark.h>

namespace {

/// The player's turn in a battle in which the armies are in contact.
class Melee {
public:
    Melee() {
        game.Play("state WorldMap \n step 3 \n battle C01_S181 \n fight 5 \n turn");
        view = engine::FindComponent<Diza::BattleRunnerView>();
        tile = view->CurrentPlayer()->UnusedUnits().at(0)->CurrentTile();
        Deselect();
    }

    bool HasSelection() const { return view->BattleUIStateMachine().CurrentState().Name() != "NoUnitSelectedState"; }
    void Deselect() {
        view->SelectOutside();
        view->BattleRunner().InvalidateAllVisualInfos();
        game.Script().Step();
    }

    PlayedGame game{"all"};
    base::Ref<Diza::BattleRunnerView> view;
    base::Link<BattleLogic::ITile> tile;  // the tile of a unit that can act
};

/// Selects a unit, which shows its reach, its abilities and all predictions. None of them is cached. Goal: less than 2
/// ms.
void SelectUnit(benchmark::State& state) {
    Melee melee;
    for (auto _ : state) {
        melee.view->SelectObject(melee.tile->X(), melee.tile->Y());
        state.PauseTiming();
        melee.Deselect();
        state.ResumeTiming();
    }
}
BENCHMARK(SelectUnit)->Iterations(200)->Unit(benchmark::kMillisecond);

/// Goal: the unit is selected one frame after the finger was lifted.
void AnswerATap(benchmark::State& state) {
    constexpr int MostFrames = 60;
    Melee melee;
    const base::Vec2 point =
        engine::Camera::Main()->WorldToScreen(melee.view->Views().GetTileView(*melee.tile)->Position()).XY();
    int frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        melee.Deselect();
        melee.game.Script().Step(1);  // prevents a double tap
        engine::Touches::Down(0, point);
        melee.game.Script().Step();
        engine::Touches::Up(0, point);
        state.ResumeTiming();
        for (int waited = 0; !melee.HasSelection() && waited < MostFrames; ++waited, ++frames)
            melee.game.Script().Step();
    }
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
}
BENCHMARK(AnswerATap)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace

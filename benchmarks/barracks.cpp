#include "app/composition/MainGameInstaller.h"
#include "app/flow/GameFlowManager.h"
#include "features/army/barracks/BarracksScreenView.h"
#include "features/army/grid/RegimentGridView.h"
#include "support/game/PlayedGame.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>

namespace {

using namespace Diza;

/// Times `open`, which brings up a screen of the army with 60 regiments. The sample world has fewer, so they repeat.
void OpenWithLargeArmy(benchmark::State& state,
                       void (*open)(IUIExecutor& screens, PlayedGame& game, const RegimentPresenters& army)) {
    PlayedGame game("map");
    game.Play("state WorldMap \n leave \n step 2");

    const RegimentPresenters owned = MainGameInstaller::Resolve<IViewPresenter>().GetUnlockedPlayerRegiments();
    RegimentPresenters army;
    while (army.size() < 60) army.push_back(owned[army.size() % owned.size()]);

    IUIExecutor& screens = *GameFlowManager::UIStateMachine();
    for (auto _ : state) {
        open(screens, game, army);
        game.Play("step 0");
        state.PauseTiming();
        screens.OpenWorldMap();
        game.Play("state WorldMap");
        game.Play("step 0.5");
        state.ResumeTiming();
    }
}

void OpenBarracks(IUIExecutor& screens, PlayedGame& game, const RegimentPresenters& army) {
    screens.OpenBarracksWithRegiment(army.front());
    game.Play("state Barracks");
    engine::FindComponent<BarracksScreenView>()->ShowRegimentsInGrid(army);
}

void OpenArmyCamp(IUIExecutor& screens, PlayedGame& game, const RegimentPresenters& army) {
    screens.NavBarBarracksButtonPressed();
    game.Play("state RegimentGridBarracks");
    engine::FindComponent<RegimentGridView>()->SetDataContext(
        Make<RegimentGridViewData>(army, RegimentGridType::Barracks, nullptr));
}

// Goal: under 50 ms. The first opening also makes the view.
BENCHMARK_CAPTURE(OpenWithLargeArmy, BarracksFirst, OpenBarracks)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWithLargeArmy, Barracks, OpenBarracks)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWithLargeArmy, ArmyCampFirst, OpenArmyCamp)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

#include "app/composition/MainGameInstaller.h"
#include "app/flow/GameFlowManager.h"
#include "engine/script/ErrorWatch.h"
#include "features/army/barracks/BarracksScreenView.h"
#include "features/army/grid/RegimentGridView.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

using namespace Diza;

/// Times `open`, which brings up a screen of the army with 60 regiments. The sample world has fewer, so they repeat.
void OpenWithLargeArmy(benchmark::State& state,
                       void (*open)(IUIExecutor& screens, engine::Script& script, const RegimentPresenters& army)) {
    ListClasses();
    const ContentFolder data;
    Options options;
    options.player.data = data.Folder();
    options.player.isStepped = true;
    options.start = "map";
    engine::ErrorWatch errors;
    Session session(options);
    std::ostringstream printed;
    engine::Script script(printed);
    script.Add(GameCommands(session, errors));
    for (const char* line : {"state DailyLoginRewards", "tap Collect", "state WorldMap", "step 2"}) script.Run(line);

    const RegimentPresenters owned = MainGameInstaller::Resolve<IViewPresenter>().GetUnlockedPlayerRegiments();
    RegimentPresenters army;
    while (army.size() < 60) army.push_back(owned[army.size() % owned.size()]);

    IUIExecutor& screens = *GameFlowManager::UIStateMachine();
    for (auto _ : state) {
        open(screens, script, army);
        script.Step();
        state.PauseTiming();
        screens.OpenWorldMap();
        script.Run("state WorldMap");
        script.Run("step 0.5");
        state.ResumeTiming();
    }
}

void OpenBarracks(IUIExecutor& screens, engine::Script& script, const RegimentPresenters& army) {
    screens.OpenBarracksWithRegiment(army.front());
    script.Run("state Barracks");
    engine::FindComponent<BarracksScreenView>()->ShowRegimentsInGrid(army);
}

void OpenArmyCamp(IUIExecutor& screens, engine::Script& script, const RegimentPresenters& army) {
    screens.NavBarBarracksButtonPressed();
    script.Run("state RegimentGridBarracks");
    engine::FindComponent<RegimentGridView>()->SetDataContext(
        Make<RegimentGridViewData>(army, RegimentGridType::Barracks, nullptr));
}

// Goal: under 50 ms. The first opening also makes the view.
BENCHMARK_CAPTURE(OpenWithLargeArmy, BarracksFirst, OpenBarracks)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWithLargeArmy, Barracks, OpenBarracks)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWithLargeArmy, ArmyCampFirst, OpenArmyCamp)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

#include "DrawnGame.h"
#include "features/army/barracks/BarracksScreenView.h"
#include "features/army/grid/RegimentGridView.h"
#include "ui/presenters/IViewPresenter.h"

namespace {

using namespace Diza;

/// Measures `open`, which opens a screen with 60 regiments. The sample world has fewer, so they are repeated.
void OpenWithLargeArmy(benchmark::State& state, void (*open)(DrawnGame& game, const RegimentPresenters& army)) {
    DrawnGame game("map");
    game.Play("state WorldMap \n leave \n step 2");

    const RegimentPresenters owned = MainGameInstaller::Resolve<IViewPresenter>().GetUnlockedPlayerRegiments();
    RegimentPresenters army;
    while (army.size() < 60) army.push_back(owned[army.size() % owned.size()]);

    game.MeasureOpening(
        state, [&] { open(game, army); }, [&] { game.Screens().OpenWorldMap(); });
}

void OpenBarracks(DrawnGame& game, const RegimentPresenters& army) {
    game.Screens().OpenBarracksWithRegiment(army.front());
    game.Play("state Barracks");
    engine::FindComponent<BarracksScreenView>()->ShowRegimentsInGrid(army);
}

void OpenArmyCamp(DrawnGame& game, const RegimentPresenters& army) {
    game.Screens().NavBarBarracksButtonPressed();
    game.Play("state RegimentGridBarracks");
    engine::FindComponent<RegimentGridView>()->SetDataContext(
        Make<RegimentGridViewData>(army, RegimentGridType::Barracks, nullptr));
}

// Goal: less than 50 ms, even the first time, when the view is made.
BENCHMARK_CAPTURE(OpenWithLargeArmy, Barracks, OpenBarracks)->Apply(Openings);
BENCHMARK_CAPTURE(OpenWithLargeArmy, ArmyCamp, OpenArmyCamp)->Apply(Openings);

}  // namespace

#include "features/army/inventory/InventoryScreenView.h"
#include "frames.h"
#include "support/game/PlayedGame.h"
#include <benchmark/benchmark.h>

namespace {

/// Goal: less than 2 ms a frame while an inventory of 1,000 entries scrolls.
void ScrollInventory(benchmark::State& state) {
    PlayedGame game("all", engine::Display::OffScreen);
    game.Play("state WorldMap \n leave \n tap Nav_Inventory_Button \n state Inventory \n step 1");

    Diza::InventoryScreenView& view = *engine::FindComponent<Diza::InventoryScreenView>();
    const auto card = engine::FindComponent<Diza::TrainingCardPortraitWidget>()->Presenter();
    view.ShowUpgrades(Diza::UpgradePresenters(1000, card), false);
    engine::Drawing::Current().drawsChanges = true;
    Counted counted(state);
    int row = 0;
    for (auto _ : state) {
        view.ScrollTableView().ScrollToIndex(++row % view.GetNumCells(), false);
        counted.Frame(engine::Player::Current());
    }
}
BENCHMARK(ScrollInventory)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace

#include "engine/script/ErrorWatch.h"
#include "features/army/inventory/InventoryScreenView.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

/// Goal: under 2 ms a frame while an inventory of 1,000 entries scrolls.
void ScrollInventory(benchmark::State& state) {
    ListClasses();
    const ContentFolder data;
    Options options;
    options.player.data = data.Folder();
    options.start = "map";
    engine::ErrorWatch errors;
    Session session(options);
    std::ostringstream printed;
    engine::Script script(printed);
    script.Add(GameCommands(session, errors));
    for (const char* line : {"state DailyLoginRewards", "tap Collect", "state WorldMap", "step 2",
                             "tap Nav_Inventory_Button", "state Inventory", "step 1"})
        script.Run(line);

    Diza::InventoryScreenView& view = *engine::FindComponent<Diza::InventoryScreenView>();
    const auto card = engine::FindComponent<Diza::TrainingCardPortraitWidget>()->Presenter();
    view.ShowUpgrades(Diza::UpgradePresenters(1000, card), false);
    int row = 0;
    for (auto _ : state) {
        view.ScrollTableView().ScrollToIndex(++row % view.GetNumCells(), false);
        script.Step();
    }
}
BENCHMARK(ScrollInventory)->Iterations(900)->Unit(benchmark::kMillisecond);

}  // namespace

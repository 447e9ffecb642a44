#include "DrawnGame.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "frames.h"
#include "meta/presenters/CostPresenter.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/table/TableSeparatorCell.h"
#include "ui/table/UIScrollTableView.h"

/// Goals: a change of screen or a popup takes less than 16 ms, and less than 50 ms the first time. The cost of
/// scrolling a table depends only on the visible rows.
namespace {

using namespace Diza;

void ChangeOfScreen(benchmark::State& state, void (IUIExecutor::*open)(float), const std::string& screen) {
    DrawnGame game;
    game.GoToMap();
    game.MeasureOpening(
        state,
        [&] {
            (game.Screens().*open)(0);
            game.Play("state " + screen);
        },
        [&] { game.Screens().OpenWorldMap(); });
}
BENCHMARK_CAPTURE(ChangeOfScreen, barracks, &IUIExecutor::NavBarBarracksButtonPressed, "RegimentGridBarracks")
    ->Apply(Openings);
BENCHMARK_CAPTURE(ChangeOfScreen, training, &IUIExecutor::NavBarDrillSergeantButtonPressed, "DrillSergeant")
    ->Apply(Openings);
BENCHMARK_CAPTURE(ChangeOfScreen, forge, &IUIExecutor::OpenForgeOverview, "ForgeOverview")->Apply(Openings);
BENCHMARK_CAPTURE(ChangeOfScreen, inventory, &IUIExecutor::OpenInventory, "Inventory")->Apply(Openings);
BENCHMARK_CAPTURE(ChangeOfScreen, rankings, &IUIExecutor::OpenLeaderboard, "Leaderboard")->Apply(Openings);
BENCHMARK_CAPTURE(ChangeOfScreen, reports, &IUIExecutor::OpenEventLog, "Eventlog")->Apply(Openings);

void Popup(benchmark::State& state) {
    DrawnGame game;
    game.GoToMap();
    IPopupFactory& popups = game.Get<IPopupFactory>();
    game.MeasureOpening(
        state, [&] { popups.ShowNotEnoughDiamondsPopup(Make<CostPresenter>("hardCurrency", 50), ""); },
        [&] { popups.CloseCurrentPopup(); });
}
BENCHMARK(Popup)->Apply(Openings);

struct TitledRows final : AUITableViewCellSource {
    int GetNumCells() override { return count; }
    float GetHeightForCellAtIndex(int) override { return 48; }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override {
        auto* cell = dynamic_cast<TableSeparatorCell*>(
            table.DequeueCellWithReuseIdentifier(TableSeparatorCell::ClassReuseIdentifier));
        if (!cell) cell = UiUtils::ResourcesManager().GetInstance<TableSeparatorCell>().Get();
        cell->ShowTitle("Row " + std::to_string(index));
        return cell;
    }

    int count = 0;
};

void ScrollingATable(benchmark::State& state) {
    DrawnGame game;
    game.GoToMap();
    auto& panel = engine::UIKit::AddChild<engine::UIPanel>(UiUtils::RootPanel().Object(), "Table");
    panel.SetClipping(engine::PanelClipping::Soft);
    panel.SetBaseRegion({}, {500, 600});
    auto& rows = panel.Object().AddComponent<TitledRows>();
    rows.count = static_cast<int>(state.range(0));
    auto& table = panel.Object().AddComponent<UIScrollTableView>();
    table.SetCellSourceDelegate(rows);
    table.Reload(false);

    Counted counted(state);
    int frame = 0;
    for (auto _ : state) {
        table.MoveRelative({0, frame++ / 100 % 2 ? -30.0f : 30.0f, 0});
        counted.Frame(engine::Player::Current());
    }
}
BENCHMARK(ScrollingATable)->Arg(100)->Arg(10000)->UseManualTime()->Iterations(400)->Unit(benchmark::kMicrosecond);

}  // namespace

#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "app/modules/IGameModuleService.h"
#include "assets/IResourcesManager.h"
#include "engine/script/Script.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "foundation/Foundation.h"
#include "frames.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "support/ContentFolder.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/resources/CostPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/table/TableSeparatorCell.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/utils/UiUtils.h"
#include <iostream>

/// Goals: a change of screen or a popup under 16 ms, and under 50 ms the first time; a table scrolls at the cost of the
/// rows that are seen, however many it has.
namespace {

using namespace Diza;

/// The whole game, stepped, on the world map.
class GameOnMap {
public:
    GameOnMap() : _session(OptionsFor(_data)) {
        const auto isLoading = [] {
            return engine::SceneObject::Find("LoadingScreen(Clone)") ||
                   MainGameInstaller::Resolve<IGameModuleService>().CurrentModule() != GameModule::WorldMap;
        };
        engine::Script script(std::cout);
        script.Step();
        script.WaitUntil([&] { return !isLoading(); }, "the world map");
        // The greetings come one after the other.
        for (int greeting = 0; greeting < 4; ++greeting) {
            Step(60);
            if (Screens().CurrentState() != State::WorldMap) Screens().CloseState();
        }
    }

    /// The game starts once in a process, and lasts as long.
    static const GameOnMap& Shared() {
        static const GameOnMap game;
        return game;
    }
    static IUIExecutor& Screens() { return MetaGameInstaller::Resolve<IUIExecutor>(); }
    engine::Player& Player() const { return _session.Player(); }
    void Step(int frames = 1) const {
        for (int i = 0; i < frames; ++i) Player().Step();
    }

    /// Times `open` and the frames until it stands. The first run is the counter "first ms".
    void Measure(benchmark::State& state, const std::function<void()>& open, const std::function<void()>& close) const {
        const auto once = [&] {
            const auto start = std::chrono::steady_clock::now();
            open();
            Step(4);
            const std::chrono::duration<double> took = std::chrono::steady_clock::now() - start;
            close();
            Step(30);
            return took.count();
        };
        state.counters["first ms"] = once() * 1000;
        for (auto _ : state) state.SetIterationTime(once());
    }

private:
    static Options OptionsFor(const ContentFolder& data) {
        ListClasses();
        Options options;
        options.player.data = data.Folder();
        options.player.isStepped = true;
        options.start = "all";
        return options;
    }

    ContentFolder _data;
    Foundation _foundation;
    Session _session;
};

void ChangeOfScreen(benchmark::State& state, void (IUIExecutor::*open)(float)) {
    const GameOnMap& game = GameOnMap::Shared();
    game.Measure(
        state, [&] { (game.Screens().*open)(0); }, [&] { game.Screens().OpenWorldMap(); });
}
void TwentyTimes(benchmark::internal::Benchmark* measured) {
    measured->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(ChangeOfScreen, barracks, &IUIExecutor::NavBarBarracksButtonPressed)->Apply(TwentyTimes);
BENCHMARK_CAPTURE(ChangeOfScreen, training, &IUIExecutor::NavBarDrillSergeantButtonPressed)->Apply(TwentyTimes);
BENCHMARK_CAPTURE(ChangeOfScreen, forge, &IUIExecutor::OpenForgeOverview)->Apply(TwentyTimes);
BENCHMARK_CAPTURE(ChangeOfScreen, inventory, &IUIExecutor::OpenInventory)->Apply(TwentyTimes);
BENCHMARK_CAPTURE(ChangeOfScreen, rankings, &IUIExecutor::OpenLeaderboard)->Apply(TwentyTimes);
BENCHMARK_CAPTURE(ChangeOfScreen, reports, &IUIExecutor::OpenEventLog)->Apply(TwentyTimes);

void Popup(benchmark::State& state) {
    const GameOnMap& game = GameOnMap::Shared();
    IPopupFactory& popups = MainGameInstaller::Resolve<IPopupFactory>();
    game.Measure(
        state, [&] { popups.ShowNotEnoughDiamondsPopup(Make<CostPresenter>("hardCurrency", 50), ""); },
        [&] { popups.CloseCurrentPopup(); });
}
BENCHMARK(Popup)->Apply(TwentyTimes);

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
    const GameOnMap& game = GameOnMap::Shared();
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
        counted.Frame(game.Player());
    }
    panel.Object().SetActive(false);
}
BENCHMARK(ScrollingATable)->Arg(100)->Arg(10000)->UseManualTime()->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

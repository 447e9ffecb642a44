#include "app/flow/GameFlowManager.h"
#include "engine/script/ErrorWatch.h"
#include "features/rewards/rankings/LeaderboardScreenView.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

/// Goal: under 2 ms a frame while a ranking of 1,000 players scrolls.
void ScrollRanking(benchmark::State& state) {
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
    for (const char* line : {"state WorldMap", "gone LoadingScreen", "tap Collect", "step 2"}) script.Run(line);
    Diza::GameFlowManager::UIStateMachine()->OpenLeaderboard();
    script.Run("wait \"no trophies\"");

    std::vector<base::Ptr<Diza::PlayerRanking>> rows;
    for (int rank = 1; rank <= 1000; ++rank)
        rows.push_back(
            base::Make<Diza::PlayerRanking>(Diza::PlayerRanking{rank, "Commander", 5000 - rank, "bot", {}, {}}));
    Diza::LeaderboardScreenView& view = *engine::FindComponent<Diza::LeaderboardScreenView>();
    view.Show(rows, rows[0], nullptr);
    int row = 0;
    for (auto _ : state) {
        view.ScrollTableView->ScrollToIndex(++row % 1000, false);
        script.Step();
    }
}
BENCHMARK(ScrollRanking)->Iterations(900)->Unit(benchmark::kMillisecond);

}  // namespace

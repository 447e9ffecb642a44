#include "features/rewards/rankings/LeaderboardScreenView.h"
#include "flow/GameFlowManager.h"
#include "frames.h"
#include "support/game/PlayedGame.h"
#include "ui/screens/IUIExecutor.h"
#include <benchmark/benchmark.h>

namespace {

/// Goal: less than 2 ms a frame while a ranking of 1,000 players scrolls.
void ScrollRanking(benchmark::State& state) {
    PlayedGame game("map", engine::Display::OffScreen);
    game.Play("state WorldMap \n leave");
    Diza::GameFlowManager::UIStateMachine()->OpenLeaderboard();
    game.Play("wait \"no trophies\"");

    std::vector<base::Ptr<Diza::PlayerRanking>> rows;
    for (int rank = 1; rank <= 1000; ++rank)
        rows.push_back(
            base::Make<Diza::PlayerRanking>(Diza::PlayerRanking{rank, "Commander", 5000 - rank, "bot", {}, {}}));
    Diza::LeaderboardScreenView& view = *engine::FindComponent<Diza::LeaderboardScreenView>();
    view.Show(rows, rows[0], nullptr);
    engine::Drawing::Current().drawsChanges = true;
    Counted counted(state);
    int row = 0;
    for (auto _ : state) {
        view.ScrollTableView->ScrollToIndex(++row % 1000, false);
        counted.Frame(engine::Player::Current());
    }
}
BENCHMARK(ScrollRanking)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace

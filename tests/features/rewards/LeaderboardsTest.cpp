#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/rankings/LeaderboardScreenView.h"
#include "flow/GameFlowManager.h"
#include "net/transport/Server.h"
#include "support/game/PlayedGame.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

TEST(SeasonRowsTest, DividersStandAboveTheirBracketsAndThePlayerAlwaysHasARow) {
    std::vector<Ptr<MonthlyRanking>> five;
    for (const char* id : {"a", "b", "c", "d", "e"}) five.push_back(Make<MonthlyRanking>(MonthlyRanking{id, 1, id}));
    std::vector<Ptr<ParsedBracketConfig>> brackets;
    for (const auto& [id, first] : {std::pair(3, 1), {2, 4}, {1, 10}})
        brackets.push_back(Make<ParsedBracketConfig>(ParsedBracketConfig{id, "", first, 0, 0, ""}));

    const struct {
        const char* player;
        const char* order;
        int position, bracket;
    } cases[] = {{"c", "3abc2de1", 3, 3}, {"x", "3abc2dex1", 7, 2}};
    for (const auto& [player, order, position, bracket] : cases) {
        const SeasonRows season(five, {player, 1, player, -1}, brackets);
        std::string shown;
        for (const auto& row : season.rows)
            shown += row.BracketData ? std::to_string(row.BracketData->id) : row.RankingData->userId;
        EXPECT_EQ(shown, order);
        EXPECT_EQ(season.selfPosition, position);
        EXPECT_EQ(season.ReachedBracketId(), bracket);
    }
}

TEST(LeaderboardsTest, ALateReplyIsKeptButDoesNotReplaceAnotherBoard) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    game.Play("tap Collect\n state WorldMap\n step 1");
    GameFlowManager::UIStateMachine()->OpenLeaderboard();
    game.Play("wait \"no trophies\"");
    LeaderboardScreenView& view = *engine::FindComponent<LeaderboardScreenView>();

    view.SwitchSeasonState(Season::allTime);
    view.SwitchSeasonState(Season::season);
    game.WaitUntil([] { return Server::Instance().IsIdle(); });
    EXPECT_EQ(view.DavorudadTab->CurrentState(), DavorudadTabState::empty);

    view.SwitchSeasonState(Season::allTime);
    EXPECT_EQ(view.GetNumCells(), 21);
    EXPECT_EQ(game.Server().Count("RequestRanking"), 1);
}

TEST(LeaderboardsTest, ACollectionWithoutAReplyDoesNotBlockTheNext) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);
    game.WaitUntil([] { return Server::Instance().IsIdle(); });
    const auto reward = Make<ParsedPendingAction>();
    reward->actionType = LeaderboardsController::PENDING_ACTION_LEADERBOARD_REWARDS;
    reward->details = Make<ParsedPendingActionDetails>();
    reward->uuid = "lost";

    auto& leaderboards = game.Get<LeaderboardsController>();
    leaderboards.QueuePendingAction(reward);
    Server::Instance().ResetQueue();
    ASSERT_TRUE(Server::Instance().IsIdle());
    game.Play("disturb CollectLeaderboardRewards GameLogicException");
    leaderboards.QueuePendingAction(reward);
    EXPECT_FALSE(Server::Instance().IsIdle());
    game.WaitUntil([] { return Server::Instance().IsIdle(); });
    leaderboards.QueuePendingAction(reward);
    EXPECT_FALSE(Server::Instance().IsIdle());

    // One that has been paid is asked for until the player has seen it, or until the server refuses.
    reward->state = PendingActionState::Claimed;
    game.WaitUntil([] { return Server::Instance().IsIdle(); });
    leaderboards.QueuePendingAction(reward);
    EXPECT_TRUE(Server::Instance().IsIdle());
    Server::Instance().ResetQueue();
}

}  // namespace Diza

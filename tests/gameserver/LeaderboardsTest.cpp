#include "gameserver/Played.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/story.h"
#include <gtest/gtest.h>
#include <set>

namespace gameserver {

namespace {

void StartBattle(Played& played, const char* shireId = "C01_S030") {
    played.Ask("StartPvpBattle", {{"shireId", shireId}});
}

void EndBattle(Played& played, const char* result, const char* shireId = "C01_S030") {
    played.Change([&](Call& call) {
        Battle battle(call, {{"result", result}, {"turncount", 3}, {"regiments", Json::object()}}, {{"type", "PVP"}});
        battle.shireId = shireId;
        for (const Rules::BattleStep& step : call.Rules().afterBattle) step(call, battle);
    });
}

void FightRatedBattle(Played& played, const char* result) {
    StartBattle(played);
    EndBattle(played, result);
}

Json CollectSeasonReward(Played& played) {
    const Json open = played.Ask("LeaderboardSeasonEnded").at("pendingActions");
    return open.empty() ? Json() : played.Ask("CollectLeaderboardRewards", {{"txId", open[0].at("uuid")}});
}

}  // namespace

TEST(LeagueTest, RatedBattlesBringTrophiesAndARiseBringsTheChestBelow) {
    Played played("all");
    FightRatedBattle(played, "lose");
    EXPECT_EQ(played.At("leaderboard.global.seasons.pvp_Wolf_1.points.stock"), 390);
    EXPECT_TRUE(CollectSeasonReward(played).is_null());

    for (int win = 0; win < 5; ++win) FightRatedBattle(played, "win");
    EXPECT_EQ(played.At("leaderboard.global.seasons.pvp_Wolf_1.rank"), 6);
    EXPECT_EQ(CollectSeasonReward(played).at("rewards").at("rewardTableId"), "LeagueGold");
    EXPECT_TRUE(CollectSeasonReward(played).is_null());
}

TEST(LeagueTest, TheLimitOfRatedBattlesIsOneForEachDay) {
    Played played("all");
    played.Change([](Call& call) { call.state["leaderboard"]["global"]["seasons"]["pvp_Wolf_1"]["maxBattles"] = 1; });
    const auto points = [&] { return played.At("leaderboard.global.seasons.pvp_Wolf_1.points.stock"); };
    FightRatedBattle(played, "win");
    FightRatedBattle(played, "win");
    EXPECT_EQ(points(), 430);
    played.game.MoveClock(SecondsPerDay);
    FightRatedBattle(played, "win");
    EXPECT_EQ(points(), 460);
}

TEST(LeagueTest, EachRatedBattleCountsForItselfWhateverElseThePlayerHasBegun) {
    Played played("all");
    played.Change([](Call& call) { call.state["leaderboard"]["global"]["seasons"]["pvp_Wolf_1"]["maxBattles"] = 2; });
    const auto points = [&] { return played.At("leaderboard.global.seasons.pvp_Wolf_1.points.stock"); };
    StartBattle(played, "C01_S030");
    played.game.MoveClock(10);
    StartBattle(played, "C01_S031");
    EndBattle(played, "win", "C01_S030");
    EndBattle(played, "win", "C01_S031");
    EXPECT_EQ(points(), 460);

    // A victory that the game tells only days later brings its trophies, too.
    played.game.MoveClock(SecondsPerDay);
    StartBattle(played);
    played.game.MoveClock(2 * SecondsPerDay);
    EndBattle(played, "win");
    EXPECT_EQ(points(), 490);

    // One that is begun anew after the limit doesn't take the place of the one that the player has left.
    StartBattle(played);
    FightRatedBattle(played, "lose");
    FightRatedBattle(played, "win");
    EXPECT_EQ(points(), 480);
}

TEST(LeagueTest, ARatedBattleThatBeganInTimeCountsUntilTheSeasonIsPaid) {
    for (const int before : {0, 400, 500}) {
        SCOPED_TRACE(before);
        Played played("all");
        const auto points = [&] { return played.At("leaderboard.global.seasons.pvp_Wolf_1.points.stock"); };
        played.Change([&](Call& call) {
            call.state["leaderboard"]["global"]["seasons"]["pvp_Wolf_1"]["points"]["stock"] = before;
        });
        played.game.MoveClock(6 * SecondsPerDay);
        StartBattle(played, "C01_S030");
        StartBattle(played, "C01_S031");
        played.game.MoveClock(SecondsPerDay);
        EndBattle(played, "win", "C01_S030");
        EXPECT_EQ(points(), before + 30);
        EXPECT_FALSE(CollectSeasonReward(played).is_null());
        if (before == 500) {  // the last battle has brought a rise, too
            EXPECT_EQ(CollectSeasonReward(played).at("previousSeasonState").at("bracket"), 3);
        }
        EXPECT_TRUE(CollectSeasonReward(played).is_null());
        // Logins forget what the player took long ago.
        played.Change([](Call& call) { call.state["pendingActions"].clear(); });
        EndBattle(played, "win", "C01_S031");
        EXPECT_EQ(points(), before + 30);
        EXPECT_TRUE(CollectSeasonReward(played).is_null());
    }
}

TEST(LeagueTest, TheEndOfASeasonPaysOnceAndTheNextOneStartsEmpty) {
    Played played("all");
    const int coins = played.At("resources.war_coins.stock");
    played.game.MoveClock(8 * 24 * 3600);
    EXPECT_EQ(CollectSeasonReward(played).at("currentSeasonState").at("bracket"), 3);
    EXPECT_TRUE(CollectSeasonReward(played).is_null());
    EXPECT_EQ(played.At("resources.war_coins.stock"), coins + 200 + 60);
    EXPECT_EQ(played.At("leaderboard.global.seasons.pvp_Stag_2.points.stock"), 0);
}

TEST(LeagueTest, EachRiseHasItsOwnChestAlsoIfTheyAreOpenedLater) {
    Played played("all");
    const auto riseFrom = [&](int points, int bracket) {
        played.Change([&](Call& call) {
            Json& season = call.state["leaderboard"]["global"]["seasons"]["pvp_Wolf_1"];
            season["points"]["stock"] = points;
            season["bracket"]["rewarded"] = bracket;
        });
        FightRatedBattle(played, "win");
    };
    riseFrom(400, 2);
    riseFrom(500, 3);
    for (const int chest : {2, 3})
        EXPECT_EQ(CollectSeasonReward(played).at("previousSeasonState").at("bracket"), chest);
}

TEST(LeagueTest, OnlyTheLatestSeasonsAreTold) {
    Played played("all");
    for (int week = 0; week < 5; ++week) {
        FightRatedBattle(played, "win");
        played.game.MoveClock(7 * SecondsPerDay);
        while (!CollectSeasonReward(played).is_null()) continue;
    }
    played.Login();
    EXPECT_LE(played.At("leaderboard.global.seasons").size(), 3u);
}

TEST(LeagueTest, EvenANewWorldHonoursTheBestOfTheLastSeason) {
    Played played("new");
    const Json best = played.Ask("LeaderboardPreviousSeasonTop3");
    for (const char* list : {"rankings", "allianceRankings"}) {
        ASSERT_EQ(best.at(list).size(), 3u) << list;
        for (const Json& row : best.at(list)) EXPECT_GT(row.at("points"), 0) << row;
    }
    // The next one is honoured as soon as it has ended.
    played.game.MoveClock(7 * SecondsPerDay - 8 * 3600 - 1800);  // half an hour before midnight
    EXPECT_NE(played.Ask("LeaderboardPreviousSeasonTop3"), best);
}

TEST(LeagueTest, ParagonLevelsAndIslandMedalsCountInTheirRankings) {
    Played played("all");
    played.Change([](Call& call) {
        call.state["regiments"]["GUA_1"]["dust"] = 250;
        call.state["regiments"]["PIK_1"]["dust"] = 249;
        call.state["world"]["pvseBattleMode"]["levels"] = {
            {"a", {{"medal", 2}}}, {"b", {{"medal", 2}}}, {"c", {{"medal", 3}}}, {"d", {{"medal", 0}}}};
    });
    const Json paragon = played.Ask("RequestRanking", {{"category", "paragon_levels"}}).at("ranking");
    EXPECT_EQ(paragon.at("you").at("points"), 3);
    EXPECT_GT(paragon.at("top").at(0).at("points"), 3);
    const Json island = played.Ask("RequestRanking", {{"category", "pvse_medals"}}).at("ranking");
    EXPECT_EQ(island.at("you").at("details"), Json({{"2", 2}, {"3", 1}}));
}

TEST(LeagueTest, AnInvaderIsTheCommanderWhomTheRankingsKnow) {
    Played played("all");
    const std::string first = played.At("invasions.0.userId");
    played.Ask("BuyInvasionTarget", {{"shireId", "C01_S030"}, {"force", true}});
    std::set<std::string> names{first};
    for (const Json& invader : played.At("invasions")) {
        const std::string id = invader.at("userId");
        EXPECT_TRUE(names.insert(id).second) << id;
        const Json profile =
            played.Ask("RequestPlayerProfiles", {{"userIds", Json::array({id})}}).at("profiles").at(id);
        EXPECT_EQ(invader.at("rankingDetails").at("rankingPoints"), profile.at("pvpPoints"));
        EXPECT_EQ(invader.at("regiments"), profile.at("regiments"));
    }
}

TEST(LeagueTest, InvadersAreAMatchForTheArmyThatThePlayerCanBring) {
    Played played("all");
    played.Change([](Call& call) {
        constexpr int MostInBattle = 6;
        ASSERT_GT(call.state["regiments"].size(), MostInBattle) << "some have to stay at home";
        double last = 0;
        for (const double score : {800, 2000, 5400}) {
            for (Json& regiment : call.state["regiments"]) regiment["score"] = score / MostInBattle;
            double weakest = 1e9, strongest = 0;
            for (int draw = 0; draw < 20; ++draw) {
                SpawnInvasion(call, "C01_S030");
                const double foe = ArmyScoreOf(call.state["invasions"]["0"]);
                weakest = std::min(weakest, foe);
                strongest = std::max(strongest, foe);
            }
            EXPECT_GT(weakest, std::max(last, 0.5 * score)) << score;
            EXPECT_LT(strongest, 1.5 * score) << score;
            last = strongest;
        }
    });
}

}  // namespace gameserver

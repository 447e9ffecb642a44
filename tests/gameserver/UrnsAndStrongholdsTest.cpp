#include "Played.h"
#include "gameserver/rules/rewards.h"
#include "gameserver/rules/story.h"

namespace gameserver {
namespace {

Json UrnsAt(const std::vector<int>& positions) { return {{"selectedPositions", positions}}; }

TEST(UrnRoutes, AnUrnOpensOnceAndOnlyForItsPriceDuringTheEvent) {
    Played played("all");
    played.Change([](Call& call) { call.state["resources"]["zerud_event_currency"]["stock"] = 25; });
    EXPECT_EQ(played.RefusalOf("SpinAndProgress", UrnsAt({0})), "RuleViolation");

    played.game.MoveClock(8 * SecondsPerDay);
    played.Ask("SpinAndProgress", UrnsAt({4}));
    EXPECT_FALSE(played.Ask("SpinAndProgress", UrnsAt({4})).contains("redeemables")) << "another device has opened it";
    for (const std::vector<int>& positions : {std::vector<int>{6}, {-1}, {}, {1, 2}})
        EXPECT_EQ(played.RefusalOf("SpinAndProgress", UrnsAt(positions)), "RuleViolation") << Json(positions);
    EXPECT_EQ(played.At("resources.zerud_event_currency.stock"), 15);
    EXPECT_EQ(played.At("ingameEvents.wheelOfFortune.storedPositions"), Json::array({4}));
}

TEST(StrongholdRoutes, TheFirstLoginOfADayAlreadyTellsOnWhichMapsTheBattlesAre) {
    Played played("all");
    played.Change([](Call& call) {
        SetStrongholdLevel(call, "C01_S181", 1);
        const Json firstMap = PlayableShire(call, "C01_S181").at("mission").at("mapId");
        SetStrongholdLevel(call, "C01_S181", 2);
        call.state["server"]["lastBattle"] = {{"id", "another"}, {"map", firstMap}};
    });
    played.game.MoveClock(SecondsPerDay);
    played.Login();
    const Json told = played.At("world.shires");
    played.Ask("RefetchWheel");
    EXPECT_EQ(Json::diff(told, played.At("world.shires")), Json::array());
}

TEST(StrongholdRoutes, ABattleThatAnotherDeviceHasWonIsNotWonAgain) {
    Played played("all");
    Json report{{"uuid", "here"},
                {"shireId", "C01_S181"},
                {"enemyArmyScore", played.At("world.shires.C01_S181.mission.armyScore")},
                {"battleResults", played.BattleResults("win", 5, 10)}};
    played.Ask("FinishBattle", report);
    report["uuid"] = "there";
    EXPECT_TRUE(Find(played.Ask("FinishBattle", report), "redeemables.there_void"));
    EXPECT_EQ(played.At("world.strongholdDetails.C01_S181.currentLevel"), 2);

    // The second battle was won in the evening, and is reported on the next day.
    report.update({{"uuid", "evening"}, {"enemyArmyScore", played.At("world.shires.C01_S181.mission.armyScore")}});
    played.game.MoveClock(SecondsPerDay);
    played.Login();
    EXPECT_EQ(played.At("world.strongholdDetails.C01_S181.currentLevel"), 1);
    played.Ask("FinishBattle", report);
    EXPECT_EQ(played.At("world.strongholdDetails.C01_S181.currentLevel"), 2);
}

TEST(StrongholdRoutes, AVictoryCountsAlthoughTheSeriesHasBegunAnewWithAStrongerEnemy) {
    Played played("all");
    const Json report{{"uuid", "evening"},
                      {"shireId", "C01_E001"},
                      {"enemyArmyScore", played.At("world.shires.C01_E001.mission.armyScore")},
                      {"battleResults", played.BattleResults("win", 5, 10)}};
    played.Change([](Call& call) { call.state["server"]["storyBattles"] = StoryProgress(call) + 3; });
    played.game.MoveClock(SecondsPerDay);
    played.Login();
    EXPECT_EQ(played.RefusalOf("FinishBattle", report), "");
}

TEST(StrongholdRoutes, AnEventIsFoughtForBeforeTheProvinceAroundItIsExplored) {
    Played played("map");
    EXPECT_EQ(played.At("world.shires.C01_E002"), Json());
    played.Change([](Call& call) { Grant(call, Json::array({Reward("feature", "Events")})); });
    played.Login();
    EXPECT_EQ(played.At("world.strongholdDetails.C01_E002.currentLevel"), 1);
    played.Ask("FinishBattle", {{"uuid", "early"},
                                {"shireId", "C01_E002"},
                                {"enemyArmyScore", played.At("world.shires.C01_E002.mission.armyScore")},
                                {"battleResults", played.BattleResults("win", 5, 10)}});
    played.Change([](Call& call) { OpenProvince(call, "C01_P15"); });
    EXPECT_EQ(played.At("world.strongholdDetails.C01_E002.currentLevel"), 2);
    const Json shires = played.At("world.shires");
    EXPECT_EQ(std::ranges::count_if(shires, [](const Json& shire) { return shire.at("id") == "C01_E002"; }), 1);
}

TEST(StrongholdRoutes, TheFreeResetWaitsForItsTimeAndKeepsTheBestResult) {
    Played played("all");
    played.Change([](Call& call) { SetStrongholdLevel(call, "C01_S181", 5); });
    const auto record = [&] { return played.At("world.strongholdDetails.C01_S181"); };
    played.Ask("StrongholdTimeoutReset");
    EXPECT_EQ(record()["currentLevel"], 5);

    const int64_t due = record()["resetAt"];
    played.game.MoveClock(due - 1 - Played::Began);  // the client's clock is a second ahead
    played.Ask("StrongholdTimeoutReset");
    EXPECT_EQ(record()["currentLevel"], 1);
    EXPECT_EQ(record()["maxLevel"], 4);
    EXPECT_EQ(record()["resetAt"], due + SecondsPerDay);
}

}  // namespace
}  // namespace gameserver

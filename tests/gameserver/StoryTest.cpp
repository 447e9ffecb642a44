#include "gameserver/rules/story.h"
#include "gameserver/Played.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/regiments.h"
#include <gtest/gtest.h>

namespace gameserver {
namespace {

/// Reports a battle in which only the regiment GUA_1 fought. `remaining` is the number of its soldiers afterwards.
Json Fight(Played& played, const std::string& shireId, const std::string& result = "win", int remaining = 20) {
    static int battles = 0;
    return played.Ask("FinishBattle", {{"shireId", shireId},
                                       {"uuid", "battle" + std::to_string(++battles)},
                                       {"battleResults", played.BattleResults(result, 3, remaining)}});
}

TEST(Story, AWinFreesTheShireAndOpensTheNextAndALossDoesNot) {
    Played played("new");
    EXPECT_THROW(Fight(played, "C01_T002"), Refusal) << "not reachable yet";
    Fight(played, "C01_T001", "lose", 0);
    EXPECT_EQ(played.At("world.shires.C01_T001.mission.id"), "first_battles_001");
    EXPECT_EQ(played.At("regiments.GUA_1.availableAt"), played.game.Now() + 20);

    const Json diff = Fight(played, "C01_T001");
    EXPECT_TRUE(Find(diff, "newRegiments.PIK_1"));
    EXPECT_TRUE(FindEntry(diff.at("redeemables").front().at("rewards"), "PIK_1", "name"));
    EXPECT_FALSE(played.At("world.shires.C01_T001").contains("mission"));
    EXPECT_EQ(played.At("world.shires.C01_T002.reachable"), true);
    EXPECT_EQ(played.At("metaData.battleCount.PVE"), (Json{{"win", 1}, {"lose", 1}, {"surrender", 0}}));
}

TEST(Story, TheVictoryThatOpensTheHarbourBringsItsShipsAndOffers) {
    Played played("new");
    played.Change([](Call& call) { OpenProvince(call, "C01_P02"); });
    Json diff;
    for (const char* shire : {"C01_T006", "C01_T007", "C01_T008", "C01_T009"}) diff = Fight(played, shire);
    EXPECT_FALSE(diff.at("transientState").at("shopItemDetails").at("MerchantShip").at("availabilities").empty());
    EXPECT_TRUE(FindEntry(diff.at("shop").at("newProductValues"), "starter_bundle"));
}

TEST(Story, ADefeatPaysForEnemiesThatFellBesideOthersOfTheirKindAndARetreatDoesNot) {
    Played played("all");
    const auto gained = [&](const char* result) {
        const int before = played.At("regiments.GUA_1.xp");
        Json results = played.BattleResults(result, 3, 10);
        results["regiments"][played.userId]["GUA_1"]["killingBlows"] = 2;
        results["regiments"]["enemy"] = {{"Gorgers", {{"remaining", 5}}}};  // one of several
        played.Ask("FinishBattle", {{"shireId", "C01_S096"}, {"uuid", result}, {"battleResults", results}});
        return played.At("regiments.GUA_1.xp").get<int>() - before;
    };
    EXPECT_EQ(gained("surrender"), 0);
    EXPECT_GT(gained("lose"), 0);
}

TEST(Story, ExploringIsPaidOnceAndTakesItsTime) {
    Played played("map");
    const Json province = {{"provinceId", "C01_P34"}};
    const int gold = played.At("resources.gold.stock"), diamonds = played.At("resources.hardCurrency.stock");
    EXPECT_THROW(played.Ask("UnlockProvince", {{"provinceId", "C01_P35"}}), Refusal);
    played.Ask("UnlockProvince", province);
    played.Ask("UnlockProvince", province);
    EXPECT_EQ(played.At("resources.gold.stock"), gold - 150);
    EXPECT_THROW(played.Ask("FinishProvinceUnlock", province), Refusal);
    played.Ask("InstantFinishProvince", province);
    EXPECT_EQ(played.At("resources.hardCurrency.stock"), diamonds - 2);
    EXPECT_TRUE(Find(played.Ask("FinishProvinceUnlock", province), "redeemables.C01_P34"));
    const int left = played.At("resources.hardCurrency.stock");
    for (const char* late : {"UnlockProvince", "InstantFinishProvince", "FinishProvinceUnlock"})
        EXPECT_FALSE(played.Ask(late, province).contains("redeemables")) << "another device has explored it";
    EXPECT_EQ(played.At("resources.hardCurrency.stock"), left);
    EXPECT_TRUE(Find(Fight(played, "C01_S017"), "redeemables.C01_S017_unlock"));
    EXPECT_EQ(played.At("world.shires.C01_S141.reachable"), true) << "the island bars nothing";
}

TEST(Story, ALandWithAGateIsSeenBeforeItCanBeExplored) {
    Played played("map");
    played.game.Change(played.userId, [](Call& call) { OpenProvince(call, "C01_P04"); });
    EXPECT_EQ(played.At("world.nextProvinces"), Json::array({"C01_P36"}));
    const Json province = {{"provinceId", "C01_P36"}};
    EXPECT_THROW(played.Ask("UnlockProvince", province), Refusal);
    Fight(played, "C01_S034");
    played.Ask("UnlockProvince", province);
    EXPECT_TRUE(played.At("queues.provinces").contains("C01_P36"));
}

TEST(Story, ABossLeavesHisGuardBehindAndComesBackWithAnotherAbility) {
    Played played("map");
    played.Change([](Call& call) { OpenProvince(call, "C01_P34"); });
    for (const char* shire : {"C01_S017", "C01_S141"}) Fight(played, shire);
    const auto abilitiesOfBoss = [&] {
        const Json army = played.At("world.shires.C01_S020.mission.army");
        const Json* boss = FindEntry(army, "TrutBoss", "regimentId");
        return boss ? boss->at("abilities") : Json();
    };
    const auto wait = [&] { return played.At("bosses.trut.nextSpawn").get<int64_t>() - played.game.Now(); };
    EXPECT_EQ(abilitiesOfBoss(), Json::array({"Lock"}));
    Fight(played, "C01_S020");
    EXPECT_EQ(abilitiesOfBoss(), nullptr);
    EXPECT_EQ(wait(), 0) << "his guard is there already";
    Fight(played, "C01_S020");
    EXPECT_EQ(abilitiesOfBoss(), Json::array({"Lock", "EmbraceThePain"}));
    EXPECT_EQ(wait(), 90);
    Fight(played, "C01_S020");
    EXPECT_EQ(played.At("metaData.counters.trut_kills"), 2);
}

TEST(Story, ABossWhoComesBackGrowsUntilAFullArmyIsHardPressed) {
    Played played("all");
    std::vector<int> strengths;
    for (int day = 0; day < 5; ++day) {
        played.game.MoveClock(SecondsPerDay);
        played.Ask("State");
        strengths.push_back(played.At("world.shires.C01_S102.mission.metaData.battleIndex"));
        Fight(played, "C01_S102");
    }
    EXPECT_LT(strengths[0], strengths[1]);
    EXPECT_EQ(strengths[3], strengths[4]);
}

TEST(Story, ABossReturnsAfterADayAndHisDefeatDoesNotCountForTheStory) {
    Played played("map");
    played.game.MoveClock(24 * 3600);
    played.Login();
    Fight(played, "C01_T011");
    EXPECT_EQ(played.At("metaData.counters.grubak_kills"), 2);
    EXPECT_EQ(played.At("metaData.battleCount.PVE.win"), 14);
}

TEST(Story, StrongholdsAndOtherCommandersPayWhatTheirBriefingsAnnounce) {
    Played played("all");
    for (const char* shire : {"C01_S181", "C01_S181", "C01_S030"}) {
        const Json announced = played.At("world.shires." + std::string(shire) + ".mission.rewardPreviews").front();
        const Json diff = Fight(played, shire);
        const Json& paid = diff.at("redeemables").front().at("rewards");
        for (const Json& preview : announced.at("rewards"))
            if (const std::string name = preview.at("details").at("name"); !name.empty() && name != "rankingPoints")
                EXPECT_TRUE(FindEntry(paid, name, "name")) << shire << " announces " << name;
        EXPECT_GT(announced.at("rewards").size(), 3u) << shire << " pays no more than the story";
    }
}

TEST(Story, NobodyWithinReachWaitsOnTheMapOfTheLastBattleUnlessItWasLost) {
    Played played("all");
    const auto mapOf = [&](const std::string& shire) { return played.At("world.shires." + shire + ".mission.mapId"); };
    for (const char* shire : {"C01_S181", "C01_S097", "C01_S030", "C01_S181", "C01_E001"}) {
        const Json map = mapOf(shire);
        Fight(played, shire);
        for (const Json& next : played.At("world.shires"))
            if (next.contains("mission")) EXPECT_NE(next.at("mission").at("mapId"), map) << next.at("id");
    }
    const Json map = mapOf("C01_S124");
    Fight(played, "C01_S124", "lose", 0);
    EXPECT_EQ(mapOf("C01_S124"), map);
}

TEST(Story, WinningEveryBattleReachesTheLastLevelAndEveryFeature) {
    Played played("all");
    EXPECT_EQ(played.At("metaData.battleCount.PVE.win"), 58);
    EXPECT_EQ(played.At("player.vorgauntLevel"), 23);
    EXPECT_EQ(played.At("world.shires").size(), 55u);
    EXPECT_EQ(played.At("regiments").size(), 12u);
    for (const char* feature : {"FactionsUnlockable", "Factions", "UltraProgression"})
        EXPECT_TRUE(played.At("unlocks.features").contains(feature)) << feature;
}

TEST(Story, EachBattleCountsAsSoonAsTheMapOffersIt) {
    Played played("new");
    const auto isOffered = [&](const Json& shire) {
        // The client opens these while their event runs.
        for (const auto& [event, feature] : {std::pair("C01_E001", "DazerudEvent"), {"C01_E002", "ZerudEvent"}})
            if (shire.at("id") == event) return played.At("unlocks.features").contains(feature);
        return shire.at("reachable").get<bool>();
    };
    std::set<std::string> fought;
    const auto retreatFromNewEnemies = [&] {
        for (const Json& shire : played.At("world.shires"))
            if (shire.contains("mission") && isOffered(shire) && fought.insert(shire.at("mission").at("id")).second)
                EXPECT_NO_THROW(Fight(played, shire.at("id"), "surrender")) << shire.at("id");
    };
    std::vector<StoryShire> story;
    played.Change([&](Call& call) { story = StoryShires(call.World()); });
    for (const StoryShire& shire : story) {
        if (played.At("world.shires." + shire.Id()).is_null())
            played.Change([&](Call& call) { OpenProvince(call, shire.province->at("id")); });
        for (int battle = 0; battle < shire.Battles(); ++battle) {
            retreatFromNewEnemies();
            Fight(played, shire.Id());
            played.game.MoveClock(SecondsPerDay / 4);  // raiders and bosses come back
        }
    }
    EXPECT_TRUE(fought.contains("C01_E002_stronghold_1"));
}

TEST(Story, RaidersComeOneKindAtATimeAndInvadersAreRelievedAfterADay) {
    Played played("map");
    played.Ask("UnlockProvince", {{"provinceId", "C01_P34"}});
    played.Ask("InstantFinishProvince", {{"provinceId", "C01_P34"}});
    played.Ask("FinishProvinceUnlock", {{"provinceId", "C01_P34"}});
    for (const char* shire : {"C01_S017", "C01_S141"}) Fight(played, shire);
    const auto haveCome = [&](const std::string& kind) {
        return played.At("world.missionTypeMetaData." + kind + ".lastSpawnAt") > 0;
    };
    played.Login();
    played.game.MoveClock(24 * 3600);
    played.Login();
    played.Login();
    EXPECT_TRUE(haveCome("Bandits"));
    EXPECT_FALSE(haveCome("Invaders"));
    played.game.MoveClock(24 * 3600);
    played.Login();
    EXPECT_TRUE(haveCome("Invaders"));

    const auto invaders = [&] {
        for (const Json& shire : played.At("world.shires"))
            if (const Json* type = Find(shire, "mission.type"); type && *type == "Invaders") return shire;
        return Json();
    };
    const Json first = invaders();
    played.game.MoveClock(23 * 3600);
    played.Login();
    EXPECT_EQ(invaders(), first);
    played.game.MoveClock(3600);
    played.Login();
    EXPECT_EQ(invaders()["id"], first["id"]);
    EXPECT_NE(invaders()["mission"]["id"], first["mission"]["id"]) << "fresh troops have taken their place";
}

TEST(Story, ABeatenInvaderIsFollowedByAnotherAtNoon) {
    Played played("all");  // at 8 in the morning
    const auto isInvaded = [&] { return played.At("world.shires.C01_S030").contains("mission"); };
    Fight(played, "C01_S030");
    EXPECT_FALSE(isInvaded());
    played.game.MoveClock(4 * 3600 - 1);
    played.Login();
    EXPECT_FALSE(isInvaded());
    played.game.MoveClock(1);
    played.Login();
    EXPECT_TRUE(isInvaded());
}

TEST(Story, APaidOrderForAnotherInvaderIsFreeIfItComesWhenHeIs) {
    Played played("all");
    const Json order = {{"shireId", "C01_S030"}, {"force", true}};
    played.Ask("BuyInvasionTarget", order);
    const int gold = played.At("resources.gold.stock");
    played.Ask("BuyInvasionTarget", order);
    const int paid = played.At("resources.gold.stock");
    EXPECT_LT(paid, gold);
    played.game.MoveClock(120);
    played.Ask("BuyInvasionTarget", order);
    EXPECT_EQ(played.At("resources.gold.stock"), paid);
}

TEST(Story, AnAssaultEndsWithItsMedalsOrWithItsTime) {
    Played played("all");
    EXPECT_THROW(played.Ask("MountPvseAssault", {{"level_id", "BI_002"}}), Refusal);
    played.Ask("MountPvseAssault", {{"level_id", "BI_001"}});
    Fight(played, "C01_S227");
    Fight(played, "C01_S227");
    EXPECT_EQ(played.At("world.shires.C01_S227.mission.id"), "BI_001_3");
    const Json report = {
        {played.userId,
         {{"GUA_1", {{"remaining", 1}, {"itemIds", Json::array({"bronze", "silver", "Prop_LootWagon_01"})}}}}}};
    const Json diff = played.Ask(
        "FinishBattle",
        {{"shireId", "C01_S227"}, {"uuid", "last"}, {"battleResults", {{"result", "win"}, {"regiments", report}}}});
    EXPECT_EQ(played.At("world.pvseBattleMode.levels.BI_001.medal"), 2);
    std::map<std::string, std::string> contents;  // of the chests that the results open, by category
    for (const Json& reward : *Find(diff, "redeemables.last.rewards"))
        contents[reward.at("category")] = reward.at("name");
    EXPECT_EQ(contents["medal_silver"], "hardCurrency");
    EXPECT_EQ(contents["lootwagon"], "GUA_1_token") << "gold would be shown without its chest";

    EXPECT_THROW(played.Ask("MountPvseAssault", {{"level_id", "BI_002"}}), Refusal) << "the brigands are out raiding";
    played.game.MoveClock(4 * 3600);
    played.Ask("MountPvseAssault", {{"level_id", "BI_002"}});
    played.game.MoveClock(3601);
    played.Ask("State", Json::object());
    EXPECT_EQ(played.At("world.pvseBattleMode.accessState"), "OPEN");
    Fight(played, "C01_S227");
    EXPECT_EQ(played.At("world.pvseBattleMode.currentLevelBattleCount"), 1) << "the battle began in time";
}

TEST(Army, ARecruitJoinsAsTheCampShowsItALittleBehindTheBest) {
    Played played("all");
    const auto join = [&](const char* id) {
        const Json shown = played.At("transientState.lockedRegiments." + std::string(id));
        played.Change([&](Call& call) { UnlockRegiment(call, id); });
        Json joined = played.At("regiments." + std::string(id));
        EXPECT_GT(std::exchange(joined["score"], 0), 0);
        EXPECT_EQ(joined, shown);
        return shown;
    };
    const Json best = played.At("regiments.GUA_1"), recruit = join("GUA_4");
    EXPECT_EQ(recruit.at("level"), best.at("level").get<int>() - 2);
    EXPECT_EQ(recruit.at("starLevel"), best.at("starLevel").get<int>() - 1);
    EXPECT_EQ(recruit.at("upgradeSetStates").size(), best.at("upgradeSetStates").size());
    EXPECT_GT(recruit.at("stackSize"), 30);

    played.Change([](Call& call) {
        for (Json& regiment : call.state["regiments"]) regiment = NewRegiment(call, regiment.at("name"));
        AddRegimentXp(call, call.state["regiments"]["GUA_1"], 1000);
    });
    EXPECT_EQ(join("PIK_3").at("stackSize"), 20) << "nobody in this army has been trained";
}

TEST(Army, ALoginPutsTheRecruitsOfAnEarlierVersionBehindTheRegiments) {
    Played played("all");
    const char* score = "transientState.lockedRegiments.GUA_4.score";
    played.Change([](Call& call) { call.state["transientState"]["lockedRegiments"]["GUA_4"]["score"] = 600; });
    ASSERT_EQ(played.At(score), 600);
    played.Login();
    EXPECT_EQ(played.At(score), 0);
}

TEST(Army, ACardIsUsedOnceAndMissingGoldIsPaidInDiamonds) {
    Played played("new");
    Fight(played, "C01_T001");
    Fight(played, "C01_T002");
    played.game.Change(played.userId, [](Call& call) { call.state["resources"]["gold"]["stock"] = 0; });
    played.Ask("State");
    const int diamonds = played.At("resources.hardCurrency.stock");
    const Json place = {{"regimentId", "GUA_1"}, {"setId", "GuardianSet1"}, {"setIndexId", "0"}};
    played.Ask("UpgradeRegimentInSet", place);
    played.Ask("UpgradeRegimentInSet", place);
    EXPECT_EQ(played.At("regiments.GUA_1.stackSize"), 22);
    EXPECT_EQ(played.At("resources.hardCurrency.stock"), diamonds - 1);
    EXPECT_THROW(played.Ask("FinishRegimentUpgradeSet", place), Refusal);
}

TEST(Army, AnItemIsWornByOneRegimentAndIsForgedInItsTime) {
    Played played("all");
    const std::string item = played.At("itemStates").begin().key();
    played.Ask("EquipItem", {{"regimentId", "GUA_1"}, {"itemId", item}});
    played.Ask("EquipItem", {{"regimentId", "PIK_1"}, {"itemId", item}});
    EXPECT_TRUE(played.At("regiments.GUA_1.items").empty());
    played.Ask("UpgradeItem", {{"itemId", item}});
    EXPECT_EQ(played.At("itemStates." + item + ".level"), 1);
    played.game.MoveClock(20);
    const int gold = played.At("resources.gold.stock");
    played.Ask("DestroyItems", {{"itemIds", Json::array({item})}});
    EXPECT_EQ(played.At("resources.gold.stock"), gold + 150) << "its worth, and half of what the second level cost";
    EXPECT_TRUE(played.At("regiments.PIK_1.items").empty());
}

TEST(Expeditions, PayWhenTheirTimeIsUp) {
    Played played("all");
    const int gold = played.At("resources.gold.stock");
    played.Ask("StartExpedition",
               {{"expeditionId", "ExpeditionShort"}, {"regimentIds", Json::array({"GUA_1", "MAG_7"})}});
    EXPECT_THROW(played.Ask("CollectExpeditionRewards", {{"uuid", "early"}}), Refusal);
    played.game.MoveClock(120);
    played.Ask("CollectExpeditionRewards", {{"uuid", "late"}});
    EXPECT_EQ(played.At("resources.gold.stock"), gold + 80);
    EXPECT_EQ(played.At("regiments.MAG_7.onExpedition"), false);
    EXPECT_GT(played.At("regiments.MAG_7.xp"), 0);
}

TEST(Expeditions, KeepTheirSpoilsIfTheyAreCalledBackTooLate) {
    Played played("all");
    const Json order = {{"expeditionId", "ExpeditionShort"}, {"regimentIds", Json::array({"GUA_1"})}};
    for (const bool isHome : {false, true}) {
        played.Ask("StartExpedition", order);
        if (isHome) played.game.MoveClock(120);
        played.Ask("CancelExpedition");
        EXPECT_EQ(played.At("regiments.GUA_1.onExpedition"), isHome);
    }
    played.Ask("CollectExpeditionRewards", {{"uuid", "home"}});
    EXPECT_EQ(played.At("expeditionData.expeditionCount"), 1);
}

}  // namespace
}  // namespace gameserver

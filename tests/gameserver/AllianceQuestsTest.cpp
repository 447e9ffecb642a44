#include "gameserver/Played.h"
#include <gtest/gtest.h>

namespace gameserver {
namespace {

/// A veteran who has just joined the open alliance.
class AllianceMember : public testing::Test {
protected:
    static constexpr int Hour = 3600, Day = 24 * Hour;

    AllianceMember() { Join(played.userId); }

    void Join(const std::string& userId) {
        played.AskAs(userId, "JoinAlliance", {{"allianceId", "wayfarers"}});
        played.AskAs(userId, "RefetchAllianceQuest");
    }
    std::string Comrade() {
        const std::string userId = played.OtherPlayer("Mira");
        Join(userId);
        return userId;
    }
    Json Alliance(std::string_view path) {
        return *Find(played.Ask("GetAlliance", {{"allianceId", "wayfarers"}}).at("alliance"), path);
    }
    int Stock(const std::string& resource) { return played.At("resources." + resource + ".stock"); }

    /// Replaces all quests by a single one for GUA_1.
    void TakeQuest(const char* configId) {
        played.Change([&](Call& call) {
            Json& quests = call.state["allianceQuest"]["quests"];
            for (Json& quest : quests) quest["regiment"] = "MAG_7";
            quests[0].update({{"configId", configId}, {"regiment", "GUA_1"}, {"progress", 0}, {"isCompleted", false}});
            quests[0]["bonusCondition"] = {{"jsonClass", "RegimentSurvivedBonusCondition"},
                                           {"questPoints", 3},
                                           {"rewardPoints", 30},
                                           {"progress", 0}};
        });
    }
    Json Report(const char* result, const char* regiment = "GUA_1", int bossDamage = 0) {
        const Json boss = {{"remaining", 1}, {"totalHitpointsLost", bossDamage}};
        const Json sides = {{played.userId, {{regiment, {{"remaining", 1}}}}},
                            {"RaidOpponent", {{"PassTerror", boss}}}};
        return {{"uuid", "battle-" + std::to_string(++battles)},
                {"shireId", "C01_S030"},
                {"battleResults", {{"result", result}, {"regiments", sides}}}};
    }
    void Raid(const char* regiment, int damage) {
        played.Ask("StartRaidBattle", {{"regiments", Json::array({regiment})}});
        played.Ask("FinishRaidBattle", Report("lose", regiment, damage));
    }

    Played played{"all"};
    int battles = 0;
};

TEST_F(AllianceMember, AQuestCountsTheBattlesThatItAsksFor) {
    const struct {
        const char *quest, *result, *regiment;
        int progress;
    } cases[] = {{"play_hard", "lose", "GUA_1", 1},
                 {"play_hard", "surrender", "GUA_1", 0},
                 {"play_hard", "lose", "PIK_1", 0},
                 {"win_hard", "lose", "GUA_1", 0},
                 {"win_hard", "win", "GUA_1", 1}};
    for (const auto& one : cases) {
        TakeQuest(one.quest);
        played.Ask("FinishBattle", Report(one.result, one.regiment));
        EXPECT_EQ(played.At("allianceQuest.quests.0.progress"), one.progress) << one.quest << " " << one.result;
    }
}

TEST_F(AllianceMember, ASeasonRewardsItsMembersOnceAndBeginsAnew) {
    const std::string early = Comrade();
    TakeQuest("win_easy");
    played.Ask("FinishBattle", Report("win"));
    EXPECT_EQ(Alliance("allianceQuest.questPoints"), 33);
    EXPECT_EQ(Alliance("allianceQuest.tier"), 1);
    const Json done = played.At("allianceQuest.quests.0.id"), open = played.At("allianceQuest.quests.1.id");

    played.game.MoveClock(Day);
    EXPECT_FALSE(played.Ask("CollectAllianceQuestReward").contains("redeemables"));
    EXPECT_NE(played.At("allianceQuest.quests.0.id"), done);
    EXPECT_EQ(played.At("allianceQuest.quests.1.id"), open);

    played.game.MoveClock(5 * Day);
    EXPECT_FALSE(played.AskAs(Comrade(), "CollectAllianceQuestReward").contains("redeemables")) << "came too late";
    EXPECT_TRUE(played.Ask("CollectAllianceQuestReward").contains("redeemables"));
    EXPECT_FALSE(played.Ask("CollectAllianceQuestReward").contains("redeemables"));
    EXPECT_EQ(played.At("allianceQuest.areQuestsActive"), false);

    played.game.MoveClock(Day);
    EXPECT_EQ(Alliance("allianceQuest.questPoints"), 0);
    EXPECT_EQ(played.At("allianceQuest.areQuestsActive"), true);
    EXPECT_TRUE(played.AskAs(early, "CollectAllianceQuestReward").contains("redeemables"));
}

TEST_F(AllianceMember, TheQuestsEndWithTheReplyThatLeavesTheAlliance) {
    const Json reply = played.Ask("LeaveAlliance", {{"allianceId", "wayfarers"}});
    EXPECT_EQ(*Find(reply, "stateDiff.allianceQuest.areQuestsActive"), false);
}

TEST_F(AllianceMember, TheFirstRerollOfADayIsFree) {
    const auto reroll = [&] {
        const int before = Stock("hardCurrency");
        played.Ask("RerollAllianceQuest", {{"questId", played.At("allianceQuest.quests.2.id")}});
        return before - Stock("hardCurrency");
    };
    EXPECT_EQ(reroll(), 0);
    EXPECT_EQ(reroll(), 10);
    played.game.MoveClock(Day);
    EXPECT_EQ(reroll(), 0);
}

TEST_F(AllianceMember, ARaidOpensForAllAndRewardsThoseWhoFought) {
    const std::string comrade = Comrade();
    EXPECT_NE(played.RefusalOf("StartRaidBattle", {{"regiments", Json::array({"GUA_1"})}}), "");
    EXPECT_NE(played.RefusalOf("DonateRaidAccessCurrency", {{"amount", -1}}), "");
    played.AskAs(comrade, "DonateRaidAccessCurrency", {{"amount", 7}});
    played.Ask("DonateRaidAccessCurrency", {{"amount", 12}});
    EXPECT_EQ(Stock("alliance_raid_access_currency"), 9);
    EXPECT_EQ(played.AskAs(comrade, "FetchAllianceRaid").at("unlockedRaidUuid"), Alliance("allianceRaid.uuid"));

    Raid("GUA_1", 99'999);
    played.Ask("FinishRaidBattle", Report("lose", "GUA_1", 500));  // the battle was never started
    EXPECT_EQ(Alliance("allianceRaid.remainingLife"), 4000);
    EXPECT_NE(played.RefusalOf("StartRaidBattle", {{"regiments", Json::array({"GUA_1"})}}), "");

    const int diamonds = Stock("hardCurrency");
    played.game.MoveClock(Hour / 2);
    played.Ask("HealRaidRegiment", {{"regimentId", "GUA_1"}});
    EXPECT_EQ(Stock("hardCurrency"), diamonds - 7 * 2);
    Raid("GUA_1", 2000);
    Raid("PIK_1", 2000);
    EXPECT_EQ(Alliance("allianceRaid.state"), "ENDED");

    played.game.MoveClock(Day);
    EXPECT_EQ(Alliance("allianceRaid.state"), "DONATION");
    EXPECT_FALSE(played.AskAs(comrade, "CollectAllianceRaidReward").contains("redeemables"));
    EXPECT_TRUE(played.Ask("CollectAllianceRaidReward").contains("redeemables"));
    EXPECT_FALSE(played.Ask("CollectAllianceRaidReward").contains("redeemables"));
}

TEST_F(AllianceMember, ARewardThatOnlyTheRaidItselfAnnouncedIsToldToBeCollected) {
    played.Change([](Call& call) { call.state["resources"]["alliance_raid_access_currency"]["stock"] = 10; });
    played.Ask("DonateRaidAccessCurrency", {{"amount", 10}});
    Raid("GUA_1", 100);
    played.game.MoveClock(3 * Day);
    EXPECT_EQ(played.Ask("FetchAllianceRaid").at("canCollectReward"), true);
    EXPECT_EQ(played.Ask("CollectAllianceRaidReward").at("allianceRaid").at("canCollectReward"), false);
}

TEST_F(AllianceMember, WhoStillFightsWhenTheBossFallsIsRewardedToo) {
    const std::string comrade = Comrade();
    const Json regiments = {{"regiments", Json::array({"ARC_1"})}};
    played.Change([](Call& call) { call.state["resources"]["alliance_raid_access_currency"]["stock"] = 10; });
    played.Ask("DonateRaidAccessCurrency", {{"amount", 10}});
    played.AskAs(comrade, "StartRaidBattle", regiments);
    for (const char* regiment : {"GUA_1", "PIK_1", "MAG_7"}) Raid(regiment, 2000);
    EXPECT_TRUE(played.AskAs(comrade, "CollectAllianceRaidReward").contains("redeemables"));

    EXPECT_NE(played.RefusalOf("StartRaidBattle", regiments), "") << "they would fight for nothing";
    EXPECT_EQ(played.At("regiments.ARC_1.availableInRaidAt"), 0);
}

TEST_F(AllianceMember, EachDeviceMayFightABattleOfItsOwnInTheRaid) {
    played.Change([](Call& call) { call.state["resources"]["alliance_raid_access_currency"]["stock"] = 10; });
    played.Ask("DonateRaidAccessCurrency", {{"amount", 10}});
    for (const char* regiment : {"GUA_1", "PIK_1"})
        played.Ask("StartRaidBattle", {{"regiments", Json::array({regiment})}});
    for (const char* regiment : {"GUA_1", "PIK_1"}) played.Ask("FinishRaidBattle", Report("lose", regiment, 500));
    EXPECT_EQ(Alliance("allianceRaid.remainingLife"), 5000);
}

TEST_F(AllianceMember, ARaidsRewardOutlastsTheNextRaid) {
    played.Change([](Call& call) { call.state["resources"]["alliance_raid_access_currency"]["stock"] = 20; });
    for (int raid = 0; raid < 2; ++raid) {
        played.Ask("DonateRaidAccessCurrency", {{"amount", 10}});
        for (const char* regiment : {"GUA_1", "PIK_1", "ARC_1"}) Raid(regiment, 2000);
        played.game.MoveClock(Day);
    }
    played.Ask("CollectAllianceRaidReward");
    EXPECT_EQ(played.At("metaData.counters.alliance_raids_completed"), 2);
}

}  // namespace
}  // namespace gameserver

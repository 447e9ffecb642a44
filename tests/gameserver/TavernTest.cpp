#include "gameserver/Played.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/rewards.h"
#include <gtest/gtest.h>

namespace gameserver {
namespace {

constexpr const char* EnergyStock = "resources.faction_energy.stock";

Json FinishStage(Played& played, const std::string& stageId, const std::string& result, int turns, int remaining) {
    static int battles = 0;
    return played.Ask("FinishFactionsBattle", {{"stageId", stageId},
                                               {"uuid", "stage" + std::to_string(++battles)},
                                               {"battleResults", played.BattleResults(result, turns, remaining)}});
}

Json FarmRequest(int amount) {
    static int runs = 0;
    return {{"stageId", "Faction1_01_01"}, {"amount", amount}, {"redeemableId", "farm" + std::to_string(++runs)}};
}

TEST(Tavern, NoStageIsOpenUntilTheFactionsAre) {
    Played played("map");
    EXPECT_EQ(played.At("factions.unlockedFactions"), Json::array());
    played.Change([](Call& call) { call.state["unlocks"]["features"]["Factions"] = true; });
    played.Ask("RefetchFactions");
    EXPECT_EQ(played.RefusalOf("StartFactionsBattle", {{"stageId", "Faction1_01_01"}}), "");
}

TEST(Tavern, AStageKeepsItsBestGradeAndPaysItsMilestonesOnce) {
    Played played("all");
    const Json first = {{"stageId", "Faction1_01_01"}};
    EXPECT_THROW(played.Ask("StartFactionsBattle", {{"stageId", "Faction1_01_02"}}), Refusal) << "not reached";
    EXPECT_THROW(FinishStage(played, "Faction1_01_01", "win", 3, 20), Refusal) << "not paid for";
    EXPECT_THROW(played.Ask("FactionsFarmStage", FarmRequest(1)), Refusal) << "no gold yet";

    const auto cards = [&] {
        int amount = 0;
        played.Change([&](Call& call) { amount = AmountInInventory(call, "regimentUpgrades", "vigor"); });
        return amount;
    };
    const int before = cards();
    const struct {
        const char* result;
        int turns, remaining;
        const char* grade;
        size_t reached;
    } battles[] = {{"lose", 3, 0, "None", 1},
                   {"win", 40, 0, "Bronze", 2},
                   {"win", 3, 0, "Silver", 2},
                   {"win", 3, 20, "Gold", 2},
                   {"win", 40, 0, "Gold", 2}};
    for (const auto& battle : battles) {
        played.Ask("StartFactionsBattle", first);
        FinishStage(played, "Faction1_01_01", battle.result, battle.turns, battle.remaining);
        const Json stages = played.At("factions.unlockedFactions").front().at("unlockedStages");
        EXPECT_EQ(stages.front().at("status"), battle.grade);
        EXPECT_EQ(stages.size(), battle.reached);
    }
    EXPECT_EQ(cards(), before + 1);
    EXPECT_EQ(played.At(EnergyStock), 40);

    for (const int amount : {0, -1, 11}) EXPECT_THROW(played.Ask("FactionsFarmStage", FarmRequest(amount)), Refusal);
    played.Change([](Call& call) { call.state["resources"]["faction1_coins"]["stock"] = 1950; });
    played.Ask("FactionsFarmStage", FarmRequest(10));
    EXPECT_EQ(played.At("resources.faction1_coins.stock"), 2000) << "the cap";
    EXPECT_THROW(played.Ask("FactionsFarmStage", FarmRequest(1)), Refusal) << "no energy";
}

TEST(Tavern, AStagesWinnerTakesTheLootWagonHome) {
    Played played("all");
    for (const char* result : {"lose", "win"}) {
        Json results = played.BattleResults(result, 3, 20);
        results["regiments"][played.userId].front()["itemIds"] = {"Prop_LootWagon_01"};
        played.Ask("StartFactionsBattle", {{"stageId", "Faction1_01_01"}});
        const Json diff = played.Ask("FinishFactionsBattle",
                                     {{"stageId", "Faction1_01_01"}, {"uuid", result}, {"battleResults", results}});
        const std::string rewards = Find(diff, "redeemables")->dump();
        EXPECT_EQ(rewards.find("lootwagon") != rewards.npos, std::string(result) == "win") << rewards;
    }
}

TEST(Tavern, BattlesThatTwoDevicesBeganBothCount) {
    Played played("all");
    const std::string stage = "Faction1_01_01";
    for (int device = 0; device < 2; ++device) played.Ask("StartFactionsBattle", {{"stageId", stage}});
    for (int device = 0; device < 2; ++device)
        EXPECT_TRUE(FinishStage(played, stage, "win", 3, 20).contains("redeemables"));
    EXPECT_THROW(FinishStage(played, stage, "win", 3, 20), Refusal);
}

TEST(Tavern, EnergyGrowsFromItsFirstUseAndCostsMoreUntilTheNextDay) {
    Played played("all");
    played.game.MoveClock(1000);
    played.Ask("StartFactionsBattle", {{"stageId", "Faction1_01_01"}});
    played.game.MoveClock(650);
    played.Ask("RefetchFactions");
    EXPECT_EQ(played.At(EnergyStock), 58);

    const int diamonds = played.At("resources.hardCurrency.stock");
    played.Ask("BuyFactionEnergy");
    played.Ask("BuyFactionEnergy");
    EXPECT_EQ(played.At("resources.hardCurrency.stock"), diamonds - 20 - 40);

    played.game.MoveClock(20 * 3600);
    played.Ask("RefetchFactions");
    EXPECT_EQ(played.At(EnergyStock), 178) << "bought energy is not cut down to the cap";
    EXPECT_EQ(played.At("factions.amountOfEnergyPurchases"), 0);
    EXPECT_EQ(played.At("factions.activeFactionIndex"), 1);
    EXPECT_GT(played.At("factions.nextRotation"), played.game.Now());
}

}  // namespace
}  // namespace gameserver

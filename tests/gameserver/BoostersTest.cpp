#include "gameserver/Played.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

/// The gold of a won battle whose reward is 100 without boosters.
int BoostedGold(Played& played, const char* battleType) {
    int gold = 0;
    played.Change([&](Call& call) {
        Battle battle(call, {{"result", "win"}, {"regiments", Json::object()}},
                      {{"id", "fair"}, {"mapId", "Woods"}, {"type", battleType}, {"armyScore", 0}});
        battle.rewards.push_back(Reward("resource", "gold", 100));
        Conclude(call, battle, "battle");
        for (const Json& reward : battle.rewards)
            if (reward.at("category") == "booster") gold += reward.at("amount").get<int>();
    });
    return gold;
}

}  // namespace

TEST(BoosterRoutes, AScrollIsSpentOnceAndWorksUntilItsTimeIsOver) {
    Played played("all");
    const Json scroll = {{"boosterScrollId", "ScrollOfFortuneXS"}};
    EXPECT_NE(played.RefusalOf("ActivateBoosterScroll", scroll), "");
    played.Change([](Call& call) { Grant(call, RewardsOf({"scroll:ScrollOfFortuneXS 2"})); });
    played.Ask("ActivateBoosterScroll", scroll);
    played.Ask("ActivateBoosterScroll", scroll);
    EXPECT_EQ(FindEntry(played.At("inventory.consumables"), "ScrollOfFortuneXS")->at("amount"), 1);
    EXPECT_EQ(BoostedGold(played, "PVE"), 50);
    played.game.MoveClock(1800);
    played.Login();
    EXPECT_EQ(BoostedGold(played, "PVE"), 0);
}

TEST(BoosterRoutes, AScrollThatComesBackAfterItsUseIsToldAgain) {
    Played played("all");
    const auto grant = [](Call& call) { Grant(call, RewardsOf({"scroll:ScrollOfFortuneXS"})); };
    played.Change(grant);
    played.Login();
    const Json used = played.Ask("ActivateBoosterScroll", {{"boosterScrollId", "ScrollOfFortuneXS"}});
    EXPECT_EQ(used.at("inventory").at("removedConsumables"), Json::array({"ScrollOfFortuneXS"}));
    played.Change(grant);
    const Json diff = played.Ask("AppRatingDecision", {{"decision", "later"}, {"increaseCount", true}});
    EXPECT_EQ(diff.at("inventory").at("consumables").at(0).at("id"), "ScrollOfFortuneXS");
}

TEST(BoosterRoutes, TheEndOfAScrollIsToldEvenIfNoDiffEverToldItsUse) {
    Played played("all");
    played.Change([](Call& call) { Grant(call, RewardsOf({"scroll:ScrollOfFortuneXS"})); });
    played.Login();
    played.Ask("ActivateBoosterScroll", {{"boosterScrollId", "ScrollOfFortuneXS"}});
    played.game.MoveClock(1800);
    const Json diff = played.Ask("AppRatingDecision", {{"decision", "later"}, {"increaseCount", true}});
    EXPECT_EQ(diff.at("boosterData").at("activeBoosters"), Json::array());
}

TEST(BoosterRoutes, TheGlobalBoostersTakeTurnsOnWeekends) {
    Played played("all");
    std::string days;
    for (int day = 0; day < 11; ++day, played.game.MoveClock(86400)) {
        played.Login();
        days += played.At("boosterData.activeBoosters").empty() ? '-' : BoostedGold(played, "PVE") == 100 ? 'B' : 'F';
        EXPECT_EQ(BoostedGold(played, "PVP"), 0);
    }
    EXPECT_EQ(days, "-BB-----FF-");
}

}  // namespace gameserver

#include "gameserver/Played.h"
#include "gameserver/rules/resources.h"

namespace gameserver {

TEST(Lotteries, EachSectorIsWonOnceUntilTheWheelIsRefilled) {
    Played played("all");
    EXPECT_NE(played.RefusalOf("SpinWheel", Json::object()), "");  // the player has no doubloons
    played.Change([](Call& call) { AddToStock(call, "dazerud_event_currency", 200); });

    std::set<std::string> won;
    for (int spin = 0; spin < 9; ++spin)
        won.insert(JsonText(*Find(played.Ask("SpinWheel"), "redeemables.SpinRedeemable.rewards.0")));
    EXPECT_EQ(won.size(), 9u);
    EXPECT_NE(played.RefusalOf("SpinWheel", Json::object()), "");

    played.Ask("ResetAndSpinWheel");
    const Json sectors = played.At("ingameEvents.wheelOfFortune.rewards");
    EXPECT_EQ(std::ranges::count_if(sectors, [](const Json& sector) { return sector.at("isClaimed") == true; }), 1);
    EXPECT_EQ(played.At("resources.dazerud_event_currency.stock"), 100);
    EXPECT_EQ(played.At("resources.dazerud_progress_currency.stock"), 10);
}

TEST(Lotteries, TheWheelIsReadyBeforeItIsUnlockedButDoesNotTurn) {
    Played played("map");
    played.Change([](Call& call) { AddToStock(call, "dazerud_event_currency", 200); });
    EXPECT_EQ(played.At("ingameEvents.wheelOfFortune.rewards").size(), 9u);
    EXPECT_TRUE(played.At("claimables").empty());
    EXPECT_NE(played.RefusalOf("SpinWheel", Json::object()), "");
}

TEST(Lotteries, TheDailyGiftIsGivenOnceADay) {
    Played played("all");
    const Json claim = {{"id", "dazerudEventCurrencyClaimable"}, {"amount", 500}};
    for (const int expected : {10, 20}) {
        played.Ask("UseClaimable", claim);
        played.Ask("UseClaimable", claim);
        EXPECT_EQ(played.At("resources.dazerud_event_currency.stock"), expected);
        played.game.MoveClock(SecondsPerDay);
    }
}

TEST(DailyGifts, GoOnWithinAMonthAndBeginAnewInAnotherOne) {
    Played played("map");
    for (const auto& [days, expected] : {std::pair(0, 1), {1, 2}, {5, 3}, {28, 1}, {1, 2}, {365, 1}, {1, 2}}) {
        played.game.MoveClock(days * SecondsPerDay);
        played.Login();
        const Json gift = played.At("pendingActions").back();
        EXPECT_EQ(gift.at("details").at("rewardedDay"), expected) << "after " << days << " days";
        played.Ask("CollectDailyLoginRewards", {{"uuid", gift.at("uuid")}});
    }
}

TEST(DailyGifts, OneThatThePlayerLeftWithoutWaitsAndIsFollowedByTheNewDaysOne) {
    for (const auto& [daysAway, month, day] : {std::tuple(1, "January", 2), {30, "February", 1}}) {
        Played played("map");
        const Json missed = played.At("pendingActions").back();
        played.game.MoveClock(daysAway * SecondsPerDay);
        played.Login();
        EXPECT_EQ(played.At("pendingActions").back(), missed);
        played.Ask("CollectDailyLoginRewards", {{"uuid", missed.at("uuid")}});
        EXPECT_EQ(played.At("pendingActions").back().at("details"),
                  Json({{"rewardedBonusSetId", month}, {"rewardedDay", day}}));
    }
}

TEST(Lotteries, TheEventsTakeTurnsAndEachBeginsOnItsFirstMap) {
    Played played("all");
    played.Change([](Call& call) { AddToStock(call, "dazerud_progress_currency", 20); });
    const std::tuple<int, const char*, bool> days[] = {{6, "dazerudEvent19", true},
                                                       {7, "dazerudEvent19", false},
                                                       {8, "zerudEvent20", false},
                                                       {23, "zerudEvent20", false},
                                                       {24, "dazerudEvent19", true}};
    int today = 0;
    for (const auto& [day, event, sails] : days) {
        played.game.MoveClock((day - std::exchange(today, day)) * SecondsPerDay);
        played.Ask("RefetchWheel");
        EXPECT_EQ(played.At("ingameEvents.wheelOfFortune.eventMechanic"), event) << day;
        EXPECT_EQ(played.At("ingameEvents.wheelOfFortune.progressMap.step") == 0, day != 7) << day;
        EXPECT_EQ(played.RefusalOf("WheelMapProgress", Json::object()).empty(), sails) << day;
    }
}

}  // namespace gameserver

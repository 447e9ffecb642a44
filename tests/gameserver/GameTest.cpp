#include "Played.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/storage/files.h"
#include "gameserver/GameServer.h"
#include "gameserver/game/differ.h"
#include "gameserver/rules/resources.h"
#include <csignal>
#include <fstream>
#include <sys/wait.h>

namespace gameserver {
namespace {

TEST(Differ, TellsEachKindOfSectionInItsOwnWay) {
    const struct {
        const char *known, *present, *diff;
    } cases[] = {
        {R"({"player":{"a":1,"b":1},"server":{"x":1}})", R"({"player":{"a":1,"b":2},"server":{"x":2}})",
         R"({"player":{"a":1,"b":2}})"},
        {R"({"itemStates":{"a":{"l":1},"b":{"l":1},"c":{"l":1}}})", R"({"itemStates":{"a":{"l":1},"c":{"l":2}}})",
         R"({"itemStates":{"c":{"l":2}},"removedItemStates":["b"]})"},
        {R"({"inventory":{"consumables":[{"id":"a","amount":1},{"id":"b","amount":1}]}})",
         R"({"inventory":{"consumables":[{"id":"b","amount":2}]}})",
         R"({"inventory":{"consumables":[{"id":"b","amount":2}],"removedConsumables":["a"]}})"},
        {R"({"shop":{"products":[{"id":"a"}],"vouchers":{}}})",
         R"({"shop":{"products":[{"id":"b"}],"vouchers":{"v":1}}})",
         R"({"shop":{"newVouchersValues":{"v":1},"newProductValues":[{"id":"b"}],"removedProducts":["a"]}})"},
        {R"({"resources":{"gold":{"stock":5}}})", R"({"resources":{}})", R"({"resources":{"gold":{"stock":0}}})"},
        {R"({"regiments":{"A":{"level":1,"xp":5}}})", R"({"regiments":{"A":{"level":2,"xp":5},"B":{"level":1}}})",
         R"({"regiments":{"A":{"level":2}},"newRegiments":{"B":{"level":1}}})"},
        {R"({"allianceRaid":{"unlockedRaidUuid":"r","canCollectReward":true}})",
         R"({"allianceRaid":{"canCollectReward":true}})", R"({"allianceRaid":{"unlockedRaidUuid":""}})"},
        {R"({"eventLog":[1],"settings":{"a":1}})", R"({"eventLog":[],"settings":{"a":2}})", R"({"eventLog":[]})"},
        {R"({})", R"({"newSection":{"a":1}})", R"({"newSection":{"a":1}})"},
    };
    for (const auto& row : cases)
        EXPECT_EQ(JsonText(Diff(ParseJson(row.known, "known"), ParseJson(row.present, "present"))), row.diff);
}

/// A player, and a route that grants one pearl.
class Resending : public testing::Test {
protected:
    Resending() {
        played.game.rules.Route("Dive", [](Call& call) {
            AddToStock(call, "pearls", 1);
            call.FileToken("dive", Json::array({call.Random(1'000'000)}));
            Require(!call.payload.contains("fails"), "the dive fails");
        });
        received = played.received[played.userId];
    }
    Game::Reply Ask(const std::string& route, const Json& payload = Json::object()) {
        return played.game.Ask(played.userId, route, payload, received);
    }
    Json Received(const Game::Reply& reply) {
        received = reply.sequenceNumber;
        return reply.body;
    }

    Played played;
    int64_t received = 0;
};

TEST_F(Resending, ALostRequestIsAppliedOnceAndAReceivedOneAgain) {
    const Json lost = Ask("dive").body;
    EXPECT_EQ(Ask("dive").body, lost);
    const Json between = Received(Ask("finish_tutorial", {{"tutorialId", "t"}}));
    EXPECT_EQ(between["resources"]["pearls"]["stock"], 1) << "the next diff tells what the lost one would have";
    EXPECT_FALSE(between.contains("redeemables"));

    EXPECT_EQ(Received(Ask("dive")), (Json{{"redeemables", lost["redeemables"]}}));
    EXPECT_EQ(played.At("resources.pearls.stock"), 1);
    EXPECT_NE(Received(Ask("dive"))["redeemables"], lost["redeemables"]);
    EXPECT_EQ(played.At("resources.pearls.stock"), 2);
    Ask("dive");
    Received(Ask("dive"));
    EXPECT_EQ(played.At("resources.pearls.stock"), 3) << "the second of two equal decisions was lost";
}

TEST_F(Resending, WhatHappensBetweenDoesNotConfirmALostReply) {
    const Json lost = Ask("dive").body;
    played.Change([](Call& call) { AddToStock(call, "corals", 1); });
    played.Login();  // on another device
    played.Ask("Dive");
    const Json repeated = Received(Ask("dive"));
    EXPECT_EQ(repeated["redeemables"], lost["redeemables"]);
    EXPECT_EQ(repeated["resources"]["corals"]["stock"], 1);
    EXPECT_EQ(repeated["resources"]["pearls"]["stock"], 2) << "what the other device has found, too";
    EXPECT_EQ(played.At("resources.pearls.stock"), 2);
}

TEST_F(Resending, ALoginTellsTheRewardsOfEachReplyThatTheClientHasNotConfirmed) {
    const auto atLogin = [&] { return Received(Ask("login", {{"language", "en"}}))["user"]["redeemables"]; };
    const Json lost = Ask("dive").body["redeemables"]["dive"];
    Received(Ask("finish_tutorial", {{"tutorialId", "t"}}));
    const Json last = Received(Ask("dive"))["redeemables"]["dive"];  // the repeated reply takes the lost one's place
    EXPECT_EQ(last, lost);
    EXPECT_EQ(atLogin(), (Json{{"dive", last}})) << "the game may have ended before it showed them";
    EXPECT_EQ(atLogin(), (Json{{"dive", last}})) << "the login's reply isn't confirmed either";

    Ask("dive");
    Ask("dive", {{"uuid", "a"}});
    EXPECT_EQ(atLogin().size(), 2) << "two of one id";
    Ask("login", {{"language", "en"}});
    Ask("dive", {{"uuid", "a"}});
    EXPECT_EQ(atLogin().size(), 2) << "the lost login and the repeated call have told the same one";
    Received(Ask("finish_tutorial", {{"tutorialId", "u"}}));
    EXPECT_TRUE(atLogin().empty());
}

TEST_F(Resending, ARequestThatWasOnItsWayForLongIsNotAppliedAfterItsRetry) {
    const auto arriveLate = [&, before = received] { played.game.Ask(played.userId, "dive", Json::object(), before); };
    Received(Ask("dive"));
    arriveLate();
    EXPECT_EQ(played.At("resources.pearls.stock"), 1);
    Received(Ask("dive"));
    EXPECT_EQ(played.At("resources.pearls.stock"), 2) << "a new decision";
    EXPECT_THROW(arriveLate(), Refusal);
}

TEST_F(Resending, ADecisionWithAnIdIsAppliedOnceWhateverTheNumber) {
    Received(Ask("dive", {{"uuid", "a"}}));
    Received(Ask("login", {{"language", "en"}}));
    Received(Ask("dive", {{"uuid", "a"}}));
    EXPECT_EQ(played.At("resources.pearls.stock"), 1);
    Received(Ask("dive", {{"uuid", "b"}}));
    EXPECT_EQ(played.At("resources.pearls.stock"), 2);
}

TEST_F(Resending, AFailedRequestChangesNothing) {
    const Json before = *played.game.FindState(played.userId);
    EXPECT_THROW(Ask("dive", {{"fails", true}}), Refusal);
    EXPECT_THROW(Ask("no_such_route"), Refusal);
    EXPECT_EQ(*played.game.FindState(played.userId), before);
}

TEST_F(Resending, WhatARecordDoesNotTellComesWithTheNextDiff) {
    played.game.rules.Settle(
        [](Call& call) { call.state["resources"]["hours"]["stock"] = (call.now - Played::Began) / 3600; });
    played.game.MoveClock(7200);
    EXPECT_EQ(Received(Ask("activate_marketing_campaign", {{"campaignId", "c"}})), NoChange());
    EXPECT_EQ(Received(Ask("finish_tutorial", {{"tutorialId", "t"}}))["resources"]["hours"]["stock"], 2);
    EXPECT_EQ(Received(Ask("finish_tutorial", {{"tutorialId", "t"}})), NoChange());
}

TEST(Account, TheNewsIsInThePlayersLanguage) {
    Played played("all");
    played.Change([](Call& call) {
        call.state["settings"]["matchedLocale"] = "de";
        call.state["lastLogin"] = Played::Began - 31 * SecondsPerDay;
    });
    const Json news = played.Login().at("announcements");
    EXPECT_EQ(*Find(news, "welcome_back.buttonText"), "Abholen");
    const std::string link = *Find(news, "voodoo_news.link");
    const Answer page = played.game.files.Serve(link.substr(link.find("news/")));
    EXPECT_TRUE(page.body.starts_with("Eine Schriftrolle")) << page.body;
}

TEST(Account, NewsStaysUntilThePlayerHasAcceptedIt) {
    Played played("all");
    played.Change([](Call& call) { call.state["lastLogin"] = Played::Began - 31 * SecondsPerDay; });
    const auto isTold = [&] { return FindEntry(played.Login().at("announcements"), "welcome_back") != nullptr; };
    EXPECT_TRUE(isTold());
    EXPECT_TRUE(isTold()) << "the game ended before the player saw it";
    played.Ask("AcceptAnnouncement", {{"announcementId", "welcome_back"}});
    EXPECT_FALSE(isTold());
}

TEST(Account, ALoginTellsTheStateWithoutTheServersOwnSection) {
    Played played;
    EXPECT_FALSE(played.session["user"].contains("server"));
    EXPECT_EQ(played.session["user"]["settings"]["matchedLocale"], "en");
    EXPECT_EQ(played.RefusalOf("SwitchLocale", {{"locale", "../../x"}}), "RuleViolation");
    EXPECT_EQ(played.game.files.Serve("bundles/..").status, 404);
}

TEST(Account, ANameBelongsToOnePlayer) {
    Played played;
    const std::string other = played.game.NewPlayer();
    played.game.Ask(other, "update_player_name", {{"name", "Ulrike"}});
    EXPECT_EQ(played.RefusalOf("UpdatePlayerName", {{"name", "ulrike"}}), "TAKEN");
    EXPECT_EQ(played.RefusalOf("UpdatePlayerName", {{"name", "[b]Ulf"}}), "NOT_ALLOWED");
    EXPECT_EQ(played.RefusalOf("UpdatePlayerName", {{"name", 5}}), "RuleViolation");
    played.game.Ask(other, "update_player_name", {{"name", "Berta"}});
    EXPECT_EQ(played.Ask("UpdatePlayerName", {{"name", " Ulrike "}})["player"]["name"], "Ulrike");
}

TEST(Account, ADeviceMovesOnlyToThePlayerOfItsConflict) {
    Played played;
    const std::string linked = played.game.NewPlayer();
    Json payload{{"socialNetwork", "n"}, {"socialNetworkId", "p"}};
    EXPECT_EQ(played.game.Ask(linked, "social_login", payload).body["status"], "connected");
    const Json conflict = played.Ask("SocialLogin", payload);
    EXPECT_TRUE(conflict["userIds"].contains(linked));

    const auto switchTo = [&](const std::string& userId, const Json& etag) {
        payload.update({{"newUserId", userId}, {"etag", etag}});
        played.game.Ask(played.userId, "social_switch", payload, 0, "d1");
        return played.game.store.Get("device.user", "d1").value_or("stays");
    };
    EXPECT_EQ(switchTo(played.game.NewPlayer(), conflict["etag"]), "stays");
    EXPECT_EQ(switchTo(linked, "guess"), "stays");
    EXPECT_EQ(switchTo(linked, conflict["etag"]), linked);
}

/// A server whose players are stored.
class Keeping : public testing::Test {
protected:
    const engine::ScratchFolder folder;
    const std::filesystem::path file = folder.Path() / "game.sqlite";
    const std::string userId = Played("new", folder.Path()).userId;
    const GameSettings settings{.data = folder.Path(), .clock = [] { return Played::Began; }};
};

TEST_F(Keeping, WhatWasAnsweredOutlivesAKilledServer) {
    const pid_t child = fork();
    if (child == 0) {
        Game game(settings);
        game.MoveClock(500);
        game.Ask(userId, "update_player_name", {{"name", "Ulrike"}});
        std::raise(SIGKILL);
    }
    waitpid(child, nullptr, 0);

    Game game(settings);
    EXPECT_EQ(game.FindState(userId)->at("player").at("name"), "Ulrike");
    EXPECT_EQ(game.Now(), Played::Began + 500);
    EXPECT_THROW(Game{settings}, FolderInUse) << "two servers would overwrite each other's players";
}

TEST_F(Keeping, APlayerOfAnEarlierVersionGetsTheNewSections) {
    {
        Store store(file);
        Json state = ParseJson(store.Get("player", userId).value(), "the player");
        state.erase("factions");
        store.Put({{"player", userId, JsonText(state)}});
    }
    EXPECT_EQ(Game(settings).FindState(userId)->at("factions"), World("content").Data("player").at("factions"));
}

TEST(Store, ForgetsWhatWasWrittenLongAgo) {
    Store store("");
    for (const char* decision : {"b", "c", "a", "b"}) store.Put({{"applied", decision, "{}"}, {"player", "p", "{}"}});
    store.KeepLatest("applied", 2);
    EXPECT_FALSE(store.Get("applied", "c"));
    EXPECT_TRUE(store.Get("applied", "a") && store.Get("applied", "b") && store.Get("player", "p"));
}

TEST_F(Keeping, AMachinesClockThatWasWrongDoesNoLastingHarm) {
    constexpr int64_t Year = 365 * SecondsPerDay;
    int64_t machine = Played::Began;
    const GameSettings settings{.data = folder.Path(), .clock = [&] { return machine; }};
    const auto runs = [&](int64_t time) {
        machine = time;
        Game game(settings);
        game.Change(userId, [](Call& call) { AddToStock(call, "pearls", 1); });
        const int64_t began = game.Now();
        machine += 60;
        EXPECT_EQ(game.Now(), began + 60);
        machine -= Year / 2;
        EXPECT_EQ(game.Now(), began + 60) << "it never runs backwards";
        machine += 60;
        EXPECT_EQ(game.Now(), began + 120);
        game.Change(userId, [](Call& call) { AddToStock(call, "pearls", 1); });
        return began - Played::Began;
    };
    EXPECT_EQ(runs(Played::Began + 1000), 1000);
    EXPECT_EQ(runs(Played::Began + 14 * Year), 1120 + Year) << "clients can't read dates after January 2038";
    EXPECT_EQ(runs(Played::Began + 3000), 1240 + Year);
}

TEST_F(Keeping, AMachinesClockThatIsOnlySetAfterEachStartDoesNotMoveTheTimeEverFurther) {
    int64_t machine = 0, today = Played::Began;
    const auto clock = [&] { return machine; };
    EXPECT_GT(Game({.clock = clock}).Now(), Played::Began - 2 * 365 * SecondsPerDay) << "a new world isn't in 1970";
    for (const int64_t wrong : {int64_t{7200}, Played::Began, int64_t{7200}, int64_t{7200}}) {
        machine = today - wrong;
        Game game({.data = folder.Path(), .clock = clock});
        game.Change(userId, [](Call& call) { AddToStock(call, "pearls", 1); });
        machine = today + 1000;
        EXPECT_GE(game.Now(), machine);
        EXPECT_LE(game.Now(), machine + 7200);
        today += SecondsPerDay;
    }
}

TEST_F(Keeping, AnEmptiedOrDeletedFileComesBackFromItsCopy) {
    std::ofstream(file).close();
    EXPECT_NE(Game(settings).FindState(userId), nullptr) << "after the very first session";
    std::filesystem::remove(file);
    EXPECT_NE(Game(settings).FindState(userId), nullptr);
}

TEST_F(Keeping, ADamagedFileIsSetAsideForItsCopy) {
    const std::string world = Game(settings).store.Get("world", "id").value();
    for (const int place : {0, 5000, 0}) {
        std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(place) << std::string(9000, '?');
        EXPECT_NE(Game(settings).FindState(userId), nullptr) << "damaged from byte " << place;
    }
    // Damage inside a player's document, which leaves the database itself intact.
    const size_t place = engine::ReadFile(file)->find("\"resources\"");
    std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(place) << std::string(20, '\0');
    EXPECT_NE(Game(settings).FindState(userId), nullptr);
    EXPECT_TRUE(exists(std::filesystem::path(file.string() + ".damaged4")));

    remove(std::filesystem::path(file.string() + ".copy"));
    std::ofstream(file) << "no database at all";
    Game anew(settings);
    EXPECT_EQ(anew.FindState(userId), nullptr);
    EXPECT_NE(anew.store.Get("world", "id"), world) << "so that the device knows that it is a stranger here";
}

}  // namespace
}  // namespace gameserver

#include "gameserver/Played.h"
#include <gtest/gtest.h>

namespace gameserver {
namespace {

/// A veteran, with other players on the same server.
class Alliances : public testing::Test {
protected:
    Json ErrorOf(const std::string& userId, std::string_view request, const Json& payload) {
        const Json reply = played.AskAs(userId, request, payload);
        return (reply.contains("error") ? reply.at("error") : reply).value("errorType", "none");
    }
    static Json Profile(const Json& changes = Json::object()) {
        Json profile = {{"name", "The Iron Oath"},  {"tag", "OATH"},    {"description", ""},
                        {"iconId", "T_Common_004"}, {"language", "en"}, {"status", "application"}};
        profile.update(changes);
        return profile;
    }
    /// Founds an alliance, and returns a payload with its id.
    Json Found(const std::string& userId, const Json& changes = Json::object()) {
        return {{"allianceId", played.AskAs(userId, "CreateAlliance", Profile(changes)).at("alliance").at("id")}};
    }
    /// The player's alliance and the latest entry of their event log, after the server has applied all changes.
    std::string StandingOf(const std::string& userId) {
        const Json state = played.AskAs(userId, "State");
        const Json* entry = FindEntry(state.at("eventLog"), "alliance", "historyType");
        return (state.at("player").at("allianceId") == "" ? "out " : "in ") +
               (entry ? entry->at("details").value("action", "") : "");
    }

    Played played{"all"};
    const std::string me = played.userId;
};

TEST_F(Alliances, AnApplicantHearsOfEachDecisionOfTheLeader) {
    const Json oath = Found(me);
    const std::string tam = played.OtherPlayer("Tam");
    const Json aboutTam = {{"userId", tam}};
    EXPECT_EQ(ErrorOf(tam, "JoinAlliance", oath), "alliance_not_open");
    played.AskAs(tam, "ApplyToAlliance", oath);
    played.game.MoveClock(120);
    EXPECT_EQ(StandingOf(tam), "out ");
    played.Ask("DeclineAllianceApplication", aboutTam);
    EXPECT_EQ(StandingOf(tam), "out application_declined");
    EXPECT_EQ(ErrorOf(me, "AcceptAllianceApplication", aboutTam), "add_user_failed");

    played.AskAs(tam, "ApplyToAlliance", oath);
    played.AskAs(tam, "ApplyToAlliance", {{"allianceId", "wolves"}});
    played.Ask("AcceptAllianceApplication", aboutTam);
    played.game.MoveClock(120);
    EXPECT_EQ(StandingOf(tam), "in application_accepted");
    EXPECT_EQ(*Find(played.Ask("RequestPlayerProfiles", {{"userIds", {tam}}}), "profiles." + tam + ".allianceTag"),
              "OATH");

    const Json aboutMe = {{"userId", me}};
    for (const char* request : {"KickAllianceMember", "TransferLeadership", "AcceptAllianceApplication",
                                "DeclineAllianceApplication", "GetAllianceApplications", "EditAlliance"})
        EXPECT_EQ(ErrorOf(tam, request, aboutMe), "no_permission") << request;
    EXPECT_EQ(ErrorOf(me, "KickAllianceMember", aboutMe), "you_can_not_kick_yourself");

    played.Ask("TransferLeadership", aboutTam);
    EXPECT_EQ(StandingOf(tam), "in leadership_transferred");
    played.AskAs(tam, "KickAllianceMember", aboutMe);
    EXPECT_EQ(StandingOf(me), "out kicked");
    EXPECT_EQ(ErrorOf(tam, "TransferLeadership", aboutMe), "none") << "the reply tells that he is gone";
    EXPECT_EQ(StandingOf(tam), "in leadership_transferred");
    played.AskAs(tam, "LeaveAlliance", oath);
    EXPECT_EQ(ErrorOf(me, "GetAlliance", oath), "alliance_does_not_exist");
}

TEST_F(Alliances, ApplicationsAreFewAndLapse) {
    std::vector<Json> alliances;
    std::string leader;
    for (const std::string name : {"Ash", "Birch", "Cedar", "Elm"})
        alliances.push_back(Found(leader = played.OtherPlayer(name), {{"name", name}, {"tag", name.substr(0, 3)}}));
    for (const int freeSlots : {2, 1, 0})
        EXPECT_EQ(played.Ask("ApplyToAlliance", alliances[3 - freeSlots]).at("freeSlots"), freeSlots);
    EXPECT_EQ(ErrorOf(me, "ApplyToAlliance", alliances[0]), "no_free_application_slots");
    played.game.MoveClock(SecondsPerDay);
    EXPECT_EQ(ErrorOf(leader, "AcceptAllianceApplication", {{"userId", me}}), "add_user_failed");
    EXPECT_EQ(ErrorOf(me, "ApplyToAlliance", alliances[0]), "none");
}

TEST_F(Alliances, AProfileIsCheckedBeforeItIsPaid) {
    const int gold = played.At("resources.gold.stock");
    const std::pair<Json, const char*> faults[] = {
        {{{"name", nullptr}}, R"([{"field":"name","error":"not_enough_chars"}])"},
        {{{"name", "winter WOLVES"}, {"tag", " x "}},
         R"([{"field":"name","error":"already_in_use"},{"field":"tag","error":"not_enough_chars"}])"},
        {{{"description", "Ask the Admin"}}, R"([{"field":"description","error":"bad_word"}])"}};
    for (const auto& [changes, details] : faults)
        EXPECT_EQ(JsonText(played.Ask("CreateAlliance", Profile(changes)).at("errorDetails")), details);
    EXPECT_EQ(ErrorOf(me, "CreateAlliance", Profile({{"iconId", "T_Gilded"}})), "invalid_iconId");
    EXPECT_EQ(played.RefusalOf("CreateAlliance", Profile({{"description", std::string(10000, 'x')}})), "RuleViolation");

    Found(me);
    played.Ask("EditAlliance", Profile({{"name", nullptr}, {"description", "Free of charge"}}));
    EXPECT_EQ(played.At("resources.gold.stock"), gold - 2000);
    played.Ask("EditAlliance", Profile({{"tag", "IRON"}}));
    EXPECT_EQ(played.At("resources.gold.stock"), gold - 2200);
    played.Change([](Call& call) { call.state["resources"]["gold"]["stock"] = 199; });
    EXPECT_EQ(ErrorOf(me, "EditAlliance", Profile()), "not_enough_resources");
}

TEST_F(Alliances, OnlyAnOldMemberDeposesALeaderWhoStaysAway) {
    const std::string tam = played.OtherPlayer("Tam");
    const Json oath = Found(tam, {{"status", "open"}});
    played.Ask("JoinAlliance", oath);
    EXPECT_EQ(ErrorOf(me, "BeginImpeachment", oath), "no_impeachment_young_member");
    played.game.MoveClock(6 * SecondsPerDay);
    StandingOf(tam);
    played.game.MoveClock(6 * SecondsPerDay);
    EXPECT_EQ(ErrorOf(me, "BeginImpeachment", oath), "no_impeachment_active_leader");
    played.game.MoveClock(2 * SecondsPerDay);
    EXPECT_EQ(*Find(played.Ask("BeginImpeachment", oath), "alliance.members.1.role"), "leader");
    EXPECT_EQ(StandingOf(tam), "in leadership_lost_impeachment");
}

TEST_F(Alliances, TrophiesCountAfterADay) {
    const std::string id = Found(me).at("allianceId");
    const auto points = [&](const char* list) {
        return FindEntry(played.Ask("GetAllianceRanking").at(list), id, "allianceId")->at("points").get<int>();
    };
    EXPECT_GT(points("ranking"), 0);
    EXPECT_EQ(points("pvpRanking"), 0);
    played.game.MoveClock(SecondsPerDay);
    EXPECT_EQ(points("pvpRanking"), 400);
    EXPECT_EQ(points("pvpSeasonRanking"), 400);
}

}  // namespace
}  // namespace gameserver

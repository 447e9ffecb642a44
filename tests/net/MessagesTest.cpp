#include "engine/storage/KeyValueStore.h"
#include "foundation/Foundation.h"
#include "foundation/json/JsonMapper.h"
#include "net/AsyncJsonLoader.h"
#include "net/KeptReport.h"
#include "net/accounts/SecurePlayerPrefs.h"
#include "net/accounts/credentials.h"
#include "net/messages/TrackingMessage.h"
#include "net/messages/accountRequests.h"
#include "net/messages/armyRequests.h"
#include "net/messages/leaderboardRequests.h"
#include "net/messages/worldRequests.h"
#include "net/transport/RequestSigning.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

namespace Diza {
namespace {

TEST(Messages, KnowTheirEndpointAndPayload) {
    const auto battle = Make<FinishBattlePayload>();
    battle->shireId = "S1";
    battle->uuid = "b";
    const std::pair<Ptr<IDizaMessage>, const char*> cases[] = {
        {Make<Network::LeaderboardPreviousSeasonTop3>(""), "api/user//leaderboard_previous_season_top3 {}"},
        {Make<Network::StartExpedition>("u", "e", std::vector<std::string>{"a", "b"}),
         R"(api/user/u/start_expedition {"expeditionId":"e","regimentIds":["a","b"]})"},
        {Make<Network::BuyInvasionTarget>("u", "s", true),
         R"(api/user/u/buy_invasion_target {"shireId":"s","force":true})"},
        {Make<Network::Login>("u", "", "US", "en", "id"),
         R"(api/user/u/login {"deviceName":"","country":"US","language":"en"})"},
        {Make<Network::FinishBattle>("u", battle),
         R"(api/user/u/finish_battle {"shireId":"S1","uuid":"b","enemyArmyScore":0.0,"playerArmyScore":0.0,)"
         R"("missionDiff":0,"battleDuration":0,"battleResults":null})"},
    };
    for (const auto& [message, wire] : cases)
        EXPECT_EQ(message->Endpoint() + " " + JsonMapper::ToJson(message->Payload()), wire);
}

TEST(Messages, TrackingMessagesAreEqualByTheirValues) {
    using Network::TrackingMessage;
    EXPECT_TRUE(TrackingMessage("x", {{"a", 1}}) == TrackingMessage("y", {{"b", 1}}));
    EXPECT_FALSE(TrackingMessage("x", {{"a", 1}, {"b", 2}}) == TrackingMessage("x", {{"a", 1}, {"b", 1}}));
    EXPECT_FALSE(TrackingMessage("x", {{"a", 1}}) == TrackingMessage("x", {{"a", "1"}}));
}

// The expected values of these two were calculated with openssl.

TEST(Signing, GivesTheDigestsOfAnotherImplementation) {
    const CredentialsResponsePayload credentials("d1", "u1", "sesame");
    const DateTime time(2026, 12, 18, 9, 5, 3);
    EXPECT_EQ(RequestSigning::GetRequestSignature("POST", "payload=%7B%7D", "application/x-www-form-urlencoded",
                                                  "/api/user/u1/state", credentials, time),
              "TKV d1:EZ9Ia0W/EXUu0mKGYJTBSGpfPqc=");
    EXPECT_EQ(RequestSigning::GetRequestSignature("GET", "", "", "/user/check_authentication", credentials, time),
              "TKV d1:Tg1WywC1Y+HcKCV1YBCY/gJe9tY=");
}

TEST(StoredIdentity, ReadsWhatAnotherImplementationHasEnciphered) {
    SteppedEngine engine;
    engine::KeyValueStore::SetText("FE5A976D9ACB26125FF67B9D044E84CD", "AQIDBAUGBwjAaO/R/dpLSWYj8sIC9c+e");
    EXPECT_EQ(SecurePlayerPrefs::GetString("deviceKey", "open", "0"), "the device key");
    EXPECT_EQ(SecurePlayerPrefs::GetString("deviceKey", "default", "open", "1"), "");
    EXPECT_EQ(SecurePlayerPrefs::GetString("other", "default", "open", "0"), "default");

    EXPECT_NE(DESEncryption::Encrypt("", "p"), DESEncryption::Encrypt("", "p"));
    std::string text;
    EXPECT_TRUE(DESEncryption::TryDecrypt(DESEncryption::Encrypt("", "p"), "p", text));
    for (const char* damaged : {"?", "AQID", "AQIDBAUGBwjAaO/R"})
        EXPECT_FALSE(DESEncryption::TryDecrypt(damaged, "p", text));
}

class KeptReports : public testing::Test {
protected:
    KeptReports() { engine::KeyValueStore::SetText("userId", "u"); }

    static Network::FinishBattle ReportOf(const char* battle, const char* result = "win") {
        const auto payload = Make<FinishBattlePayload>();
        payload->uuid = battle;
        payload->battleResults = Make<BattleResultsPayload>(BattleResultsPayload{.result = result});
        return {"u", payload};
    }
    static std::string First() {
        const auto report = KeptReport::Find();
        return report ? JsonMapper::ToJson(report->Payload()) : "none";
    }

    SteppedEngine engine;
};

TEST_F(KeptReports, WaitInTheirOrderAndOnlyTheLastOfABattleCounts) {
    KeptReport::Keep(ReportOf("ford", "lose"));
    KeptReport::Keep(ReportOf("mill"));
    KeptReport::Keep(ReportOf("ford"));
    EXPECT_EQ(KeptReport::Find()->Endpoint(), ReportOf("ford").Endpoint());
    EXPECT_EQ(First(), JsonMapper::ToJson(ReportOf("ford").Payload()));
    KeptReport::Answer(ReportOf("ford"), {"ford"});
    KeptReport::Answer(ReportOf("ford"), {"ford"});
    EXPECT_EQ(First(), JsonMapper::ToJson(ReportOf("mill").Payload()));
    KeptReport::Answer(*KeptReport::Find(), {});  // a victory without rewards
    EXPECT_EQ(First(), "none");

    KeptReport::Keep(ReportOf("ford"));
    KeptReport::Keep(ReportOf("mill"));
    KeptReport::ForgetCounted({"ford", "another"});
    EXPECT_EQ(First(), JsonMapper::ToJson(ReportOf("mill").Payload())) << "a login has told the ford's spoils";
    EXPECT_EQ(KeptReport::UntoldLoss(), KeptReport::Loss::None);
}

TEST_F(KeptReports, AreDroppedWhenDamaged) {
    for (const char* damaged : {"?", R"({"calls":[{"endpoint":"api/us)", "null", R"({"calls":[{}]})"}) {
        engine::KeyValueStore::SetText("keptReports_u", damaged);
        EXPECT_EQ(First(), "none") << damaged;
        EXPECT_FALSE(engine::KeyValueStore::Has("keptReports_u")) << damaged;
    }
}

TEST_F(KeptReports, AVictoryThatDoesNotCountIsNotedForThePlayer) {
    const std::function<void(const IDizaMessage&)> answers[] = {
        KeptReport::Refuse, [](const IDizaMessage& report) { KeptReport::Answer(report, {"ford_void"}); }};
    for (const auto& answer : answers) {
        const auto isNotedAfter = [&](const char* result) {
            KeptReport::Keep(ReportOf("ford", result));
            answer(*KeptReport::Find());
            EXPECT_EQ(First(), "none");
            return KeptReport::UntoldLoss() == KeptReport::Loss::RefusedVictory;
        };
        EXPECT_FALSE(isNotedAfter("lose"));
        EXPECT_TRUE(isNotedAfter("win"));
        KeptReport::ForgetLoss();
        EXPECT_EQ(KeptReport::UntoldLoss(), KeptReport::Loss::None);
    }
}

TEST(JsonLoader, CompletesOnceAndReportsABrokenTextInTheNextFrame) {
    SteppedEngine engine;
    struct : Object, IExceptionRecorder {
        void RecordException(const std::string& name, const std::string& reason, const std::exception*) override {
            text += name + reason;
        }
        std::string text;
    } recorder;
    Foundation::Current().exceptionRecorder = recorder;
    std::string results;
    for (const char* json : {R"({"userId":"u"})", "{broken"}) {
        AsyncJsonLoader<CredentialsResponsePayload> loader(
            json, [&](const auto& record) { results += record ? record->userId : "-"; });
        loader.WaitUntilFinish();
        loader.WaitUntilFinish();
    }
    EXPECT_EQ(results + recorder.text, "u-");
    engine.Step();
    EXPECT_TRUE(recorder.text.starts_with(
        "[AsyncJsonLoader]Error while parsing json of type Diza::CredentialsResponsePayload"));
}

}  // namespace
}  // namespace Diza

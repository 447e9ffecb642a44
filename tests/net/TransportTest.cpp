#include "Online.h"
#include "engine/web/WebStandIn.h"
#include "foundation/time/DizaTime.h"
#include "net/exceptions.h"
#include "net/messages/leaderboardRequests.h"
#include "net/messages/playerRequests.h"
#include "net/signon/socialRecords.h"
#include "net/tools/NetworkHttp.h"
#include "net/tools/NetworkStatusMonitor.h"
#include "ui/input/InputBlockerService.h"

namespace Diza {
namespace {

/// The transport with a table of answers instead of a server.
class Transport : public Online {
protected:
    using Answer = engine::WebStandIn::Answer;
    static constexpr const char* Fine = R"({"status":"fine"})";

    void SetUp() override {
        Online::SetUp();
        web.emplace();
        services.Resolve<MetaData>().UseServer("http://test/base");
        Server::Instance().SessionCred = Make<CredentialsResponsePayload>("s1", "u1", "sesame");
    }
    void Answers(Answer answer) { web->Set("http://test/base/api/user/u1/state", std::move(answer)); }
    bool IsInputBlocked() { return services.Resolve<IInputBlockerService>().IsInputBlocked(); }
    void Send(float delay = -1) {
        Server::Instance().SendAsync<SocialStatusResponse>(
            Make<Network::State>("u1"), [&](const auto& reply) { outcomes.push_back(reply->status); },
            [&](const Ptr<GameError>& failure) { outcomes.push_back((error = failure)->TypeName()); }, delay);
    }
    std::string LastHeader(std::string_view name) {
        for (const auto& header : web->Asked().back().headers)
            if (header.name == name) return header.value;
        return "none";
    }

    std::optional<engine::WebStandIn> web;
    std::vector<std::string> outcomes;
    Ptr<GameError> error;
};

TEST_F(Transport, CallsGoOneAtATimeWithWhatTheLastReplyHasSaid) {
    Answers({200,
             Fine,
             {{"x-diza-seq", "17"},
              {"X-DIZA-SERVERTIME", "2000000000"},
              {"Set-Cookie", "a=1; Path=/"},
              {"Set-Cookie", "b=2; HttpOnly"}},
             1});
    Send();
    Send();
    Send();
    Pass(0.5);
    EXPECT_EQ(web->Asked().size(), 1u);
    Answers({200, Fine, {{"X-DIZA-SERVERTIME", "soon"}}, 1});
    Pass(1);
    std::string names;
    for (const auto& header : web->Asked().back().headers) names += header.name + " ";
    EXPECT_EQ(names, "buildNumber buildBranch metaVersion environment x-vt-device-info platform Authorization "
                     "Session-Authorization X-TKV-DATE X-TKV-USER-ID X-DIZA-SEQ COOKIE Content-Type ");
    EXPECT_EQ(web->Asked().back().body, "payload=%7B%7D");
    EXPECT_EQ(LastHeader("X-DIZA-SEQ"), "17");
    EXPECT_NEAR(DizaTime::UtcNowUnix(), 2000000000, 2);
    Pass(2);
    EXPECT_EQ(LastHeader("X-DIZA-SEQ"), "none");
    EXPECT_EQ(LastHeader("COOKIE"), "a=1; b=2");
    EXPECT_EQ(outcomes, std::vector<std::string>(3, "fine"));
}

TEST_F(Transport, EachFailedReplyBecomesItsError) {
    const std::pair<Answer, const char*> cases[] = {
        {{503}, "GatewayException"},
        {{501}, "HttpException"},
        {{200, ""}, "HttpException"},
        {{200, "{}"}, "JsonException"},
        {{.networkError = "Connection refused"}, "HttpException"},
        {{500, R"({"type":"ExpiredSessionException"})"}, "ExpiredSessionException"},
        {{500, R"({"type":"UserIdNotAuthorized","subType":null})"}, "UserIdNotAuthorized"},
        {{500, R"({"type":"expiredSessionException"})"}, "BackendException"},
    };
    for (const auto& [answer, type] : cases) {
        Answers(answer);
        Send();
        Pass(0.3);
        EXPECT_EQ(outcomes.back(), type) << answer.status << answer.body;
    }
    EXPECT_FALSE(error.As<BackendException>()->IsRetryableException);

    for (const char* line : {"Could not parse reponse body", "line 1", "<html>"}) engine.Expect(line);
    Answers({500, "<html>"});
    Send();
    Pass(0.3);
    EXPECT_TRUE(error.As<BackendException>()->IsRetryableException);

    Server::Instance().UnAuthorize();
    Send();
    Pass(0.3);
    EXPECT_EQ(outcomes.back(), "NoSessionException");
    EXPECT_EQ(blockingCalls, 0);
}

TEST_F(Transport, TheTimeOutGrowsAndAnUnknownHostIsTriedFourTimes) {
    Send();
    Pass(44);
    EXPECT_TRUE(outcomes.empty());
    Pass(3);
    EXPECT_EQ(web->Asked().size(), 4u);
    EXPECT_EQ(outcomes.back(), "WWWDnsAutoBan");

    Answers({.delay = 1000});
    for (const int seconds : {15, 30, 45, 60, 75, 90}) {
        Send();
        Pass(seconds + 0.3);
        EXPECT_TRUE(error->Message().ends_with("'" + std::to_string(std::min(seconds + 15, 90)) + "'."))
            << error->Message();
    }
}

TEST_F(Transport, AResetEndsWaitingDelayedAndRunningCallsAndSparesLaterOnes) {
    Answers({200, Fine, {}, 1});
    for (const float delay : {-1.f, 2.f}) {
        Send(delay);
        Send();
        Pass(0.5);
        Server::Instance().ResetQueue();
        EXPECT_EQ(blockingCalls, 0);
        outcomes.clear();
        Send();
        Send();
        Pass(6);
        EXPECT_EQ(outcomes, std::vector<std::string>(2, "fine"));
    }
}

TEST_F(Transport, TheNewerWayCountsItsAttemptsAndHoldsTheQueue) {
    Answers({.delay = 1000});
    Server::Instance().SendFromService<SocialStatusResponse>(Make<Network::State>("u1"), {});
    Send();
    Pass(1);
    EXPECT_EQ(LastHeader("X-DIZA-RETRY"), "0");
    Server::Instance().RetryTaskFromQueue();  // as the button of an earlier popup does
    Pass(1);
    EXPECT_EQ(web->Asked().size(), 1u);
    Pass(60);
    EXPECT_EQ(LastHeader("X-DIZA-RETRY"), "1");
    Send();
    Pass(1);
    EXPECT_EQ(web->Asked().size(), 2u);
    EXPECT_FALSE(IsInputBlocked()) << "calls that wait for the player's answer keep him from giving it";
    Answers({200, Fine});
    Tap("RetryButton");
    EXPECT_TRUE(IsInputBlocked()) << "a player who left now would miss the answer";
    EXPECT_EQ(LastHeader("X-DIZA-RETRY"), "0");
    Pass(0.5);
    EXPECT_EQ(outcomes.size(), 2u);
    EXPECT_EQ(blockingCalls, 0);

    Answers({.delay = 1000});
    Server::Instance().SendFromService<SocialStatusResponse>(Make<Network::State>("u1"), {});
    Pass(1);
    EXPECT_EQ(Shown("Title"), "Waiting for the Messenger");
    Server::Instance().ResetQueue();
    EXPECT_EQ(Shown("Title"), "");
}

TEST_F(Transport, ACallBlocksTheInputAlsoWhileItWaitsForAnother) {
    Answers({200, Fine, {}, 1});
    web->Set("http://test/base/api/user/u1/leaderboard_season_ended", {200, Fine, {}, 1});
    for (const bool isNewer : {false, true}) {
        Server::Instance().SendAsync<SocialStatusResponse>(Make<Network::LeaderboardSeasonEnded>("u1"), {}, {});
        Pass(0.5);
        EXPECT_FALSE(IsInputBlocked());
        if (isNewer)
            Server::Instance().SendFromService<SocialStatusResponse>(Make<Network::State>("u1"), {});
        else
            Send();
        EXPECT_TRUE(IsInputBlocked()) << "a second tap would buy a second time";
        Pass(3);
        EXPECT_FALSE(IsInputBlocked());
    }
}

TEST_F(Transport, APopupThatOutlastsItsCallLeavesNoNotice) {
    Answers({.delay = 1000});
    Send();
    Send();
    Pass(46);  // from now on a call may take longer than the popup waits
    Answers({200, Fine, {}, 35});
    Sender().Send<SocialStatusResponse>(Make<Network::State>("u1"),
                                        [&](const auto& reply) { outcomes.push_back(reply->status); });
    Pass(36);
    EXPECT_EQ(outcomes.back(), "fine");
    Tap("RetryButton");
    Pass(6);
    EXPECT_EQ(Shown("Title"), "");
}

TEST_F(Transport, EachRefusedAuthenticationProposesItsFollowUp) {
    web->Set("http://test/base/api/user/register", {200, R"({"deviceId":"d2","userId":"u2","secret":"x"})"});
    const struct {
        Answer answer;
        AuthenticateResultType result;
        const char* followUp;  // the body of the call that follows
    } cases[] = {
        {{500, R"({"type":"NoDeviceCredentialsException"})"},
         AuthenticateResultType::FailNoDeviceCredentials,
         "%22userId%22%3A%22u1%22"},
        {{500, R"({"type":"UserIdNotAuthorized"})"},
         AuthenticateResultType::FailUserIdNotAuthorizedChanged,
         "%22userId%22%3A%22%22"},
        {{504}, AuthenticateResultType::FailedUnknownException, ""},
    };
    for (const auto& [answer, type, followUp] : cases) {
        std::vector<AuthenticateResult> results;
        Server::Instance().TkvCred = Make<CredentialsResponsePayload>("d1", "u1", "sesame");
        web->Set("http://test/base/user/check_authentication", answer);
        Server::Instance().Authenticate([&](const AuthenticateResult& result) { results.push_back(result); }, "0");
        Pass(0.3);
        EXPECT_EQ(results.at(0).Result, type);
        web->Set("http://test/base/user/check_authentication", {200, R"({"deviceId":"s","userId":"u3","secret":"y"})"});
        const size_t asked = web->Asked().size();
        AuthenticateResult(results[0]).Continue();
        Pass(0.6);
        EXPECT_TRUE(Contains(web->Asked().at(asked).body, followUp)) << web->Asked().at(asked).body;
        EXPECT_EQ(results.at(1).Result, AuthenticateResultType::SuccessUserIdChanged);
        results[1].Continue();
        EXPECT_EQ(Server::Instance().TkvCred->UserId(), "u3");
    }
}

TEST_F(Transport, TheMonitorConfirmsThatTheNetworkIsBack) {
    struct : engine::Reachability {
        engine::NetworkReach Reach() const override { return reach; }
        engine::NetworkReach reach = engine::NetworkReach::None;
    } platform;
    engine::Container phone(&services);
    phone.Bind<engine::Reachability>().FromInstance(platform);
    phone.Bind<NetworkStatusMonitor>().FromNewObject().Single();
    auto& monitor = phone.Resolve<NetworkStatusMonitor>();
    const auto listening =
        monitor.OnStatusChanged.Listen([&](NetworkStatus status) { outcomes.emplace_back(NameOf(status)); });
    const auto channel = Make<ThirdPartyChannelRequestTime>();
    monitor.StartMonitoring({channel}, 2);
    Pass(4);
    platform.reach = engine::NetworkReach::Carrier;
    Pass(3);
    EXPECT_EQ(web->Asked().size(), 3u);
    web->Set("http://test/base/files/reachable", {});
    Pass(3);
    channel->MarkAsBusy();
    Pass(6);
    EXPECT_EQ(Join(outcomes, " "), "Offline Online Busy");
    monitor.Destroy();
}

TEST_F(Transport, ThePlainClientTakesOnlyTheTwoHundredsForSuccess) {
    NetworkHttp http(coroutines);
    for (const int status : {204, 302, 404}) {
        web->Set("http://other/", {status, status == 204 ? "" : "why"});
        http.Put(
            "x", "http://other/", [&](const auto& bytes, const auto&) { outcomes.push_back(bytes.value_or("none")); },
            [&](const auto&, const HttpResponse& response) { outcomes.push_back(*response.Body); }, {});
        Pass(0.3);
    }
    EXPECT_EQ(Join(outcomes, " "), "none why why");
}

}  // namespace
}  // namespace Diza

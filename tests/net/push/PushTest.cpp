#include "../Online.h"
#include "frame/features/IFeatureController.h"
#include "frame/worldMapSignals.h"
#include "model/services/SocketMetaInstallerSubset.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "net/push/CoreJwtToken.h"
#include "net/push/ISocketConnectionService.h"
#include "net/push/SocketMessageDispatcher.h"
#include "net/push/StompHeartBeats.h"

namespace Diza {
namespace {

std::string WithNul(std::string text) { return ReplaceAll(text, "^@", std::string(1, '\0')); }

TEST(StompFrames, AreReadLineByLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"RECEIPT\r\nreceipt-id:3\r\n\r\n^@", "RECEIPT\nreceipt-id:3\n\n^@"},
        {"MESSAGE\na:1:2\na:3\nno colon\n\nx\ny^@\nmore", "MESSAGE\na:1:2\n\nx\ny^@"},
        {"MESSAGE\n\nx^@y", "MESSAGE\n\nx^@y\n^@"},
        {"DISCONNECT", "DISCONNECT\n\n^@"},
    };
    for (const auto& [text, frame] : cases)
        EXPECT_EQ(StompMessage::FromMessage(WithNul(text)).ToString(), WithNul(frame));
    EXPECT_EQ(StompHeartBeats::ParseHeartBeats(" 5000,10000 "), (std::pair<int64_t, int64_t>(5000, 10000)));
    EXPECT_EQ(StompHeartBeats::ParseHeartBeats("5").first, 0);
    EXPECT_THROW(StompHeartBeats::ParseHeartBeats("a,1"), GameError);
}

TEST(AccessToken, IsKeptWithItsClaims) {
    SteppedEngine engine;
    EXPECT_TRUE(CoreJwtToken().IsExpired());
    CoreJwtToken().Save("h." + std::string(TrimEnd(Base64(R"({"sub":7,"exp":99999999999,"x":1})"), "=")) + ".s");
    EXPECT_THROW(CoreJwtToken().Save("h.abcde"), GameError);
    EXPECT_EQ(CoreJwtToken().PlayerId(), 7);
    EXPECT_FALSE(CoreJwtToken().IsExpired());
}

struct SpawnPayload : BaseParsedSocketPayload {
    std::string shireId;
    FIELDS(shireId)
};

/// The game's push connection, with a listener that records everything it receives.
class Pushing : public Online,
                public IStompSocketServiceMessageCallback,
                public BaseSocketHandlerService<SpawnPayload>,
                public IFeatureController {
protected:
    Pushing() {
        services.Bind<ISocketHandlerService, IFeatureController>().FromInstance(*this);
        services.Signals().Declare<WorldMapLoadedSignal>();
        SocketMetaInstallerSubset(services).InstallBindings();
    }
    void SetUp() override {
        Online::SetUp();
        LogIn();
        Connection().SocketService().RegisterPluginMessageCallback("chat", *this);
        Connection().OnSocketDisconnected.Add(this, &Pushing::OnDisconnected);
    }

    ISocketConnectionService& Connection() { return services.Resolve<ISocketConnectionService>(); }
    void AwaitState(StompSocketServiceState state) {
        Await([&] { return Connection().ConnectionStatus() == state; });
    }
    void Connect() {
        Connection().Connect();
        AwaitState(StompSocketServiceState::Connected);
    }
    /// Replaces the broker by a server that answers CONNECT with these texts and then sends nothing.
    void AnswerWith(std::vector<std::string> texts) {
        server.Http().Route("/ws/stomp",
                            gameserver::SocketRoute{.text = [=, this](const auto& peer, const std::string& text) {
                                if (text == "\n") ++heartBeats;
                                if (!text.starts_with("CONNECT")) return;
                                for (const std::string& answer : texts) peer->Send(WithNul(answer));
                            }});
    }

    void OnStompFrameReceived(const IStompMessage& message) override {
        heard.push_back(*message["X-SocketServer-Method"]);
    }
    void OnDisconnected(bool wasClean) { heard.push_back(wasClean ? "clean" : "lost"); }
    SocketMessageType MessageType() const override { return SocketMessageType::Bandit; }
    void HandleInternal(const Ptr<SpawnPayload>& message) override {
        heard.push_back(message ? message->shireId : "none");
    }
    void LoadGlobalUnlocks(const std::vector<std::string>&) override {}
    bool IsFeatureUnlocked(FeatureType) const override { return true; }
    DateTime GetUnlockTime(FeatureType) const override { return {}; }

    std::vector<std::string> heard;
    std::atomic<int> heartBeats = 0;
};

TEST_F(Pushing, SatisfiesTheStrictBrokerFromLoginToFarewell) {
    server.SetValue("player.allianceId", "\"7\"");
    Connect();
    EXPECT_EQ(Connection().SocketService().HeartBeatOutgoingIntervalInMilliseconds(), 10000);
    Connection().SocketService().SubscribeToQueue();
    const StompHeaderMap headers{{"destination", "/queue/1"},
                                 {"X-SocketServer-Topic", "alliance_7"},
                                 {"X-SocketServer-Plugin", "chat"},
                                 {"X-SocketServer-Method", "send"}};
    Connection()
        .SocketService()
        .SendMessage(Make<StompMessage>("SEND", R"({"message":"hail"})", headers))
        ->OnSuccess([&](const IStompMessage& receipt) { heard.push_back(*receipt["receipt-id"]); });
    Await([&] { return heard.size() == 4; });
    Connection().Disconnect();
    AwaitState(StompSocketServiceState::Closed);
    EXPECT_EQ(Join(heard, " "), "connected user-joined send 2 clean");
}

TEST_F(Pushing, ARefusedOrUnansweredLoginIsTriedAgainAMinuteLater) {
    std::string& token = Model().User().State()->transientState->chatUserToken;
    token.back() ^= 1;
    engine.Expect("Socket Disconnected Unexpectedly");
    Connection().Connect();
    AwaitState(StompSocketServiceState::Closed);
    token.back() ^= 1;

    // Other brokers don't say which frame they refuse, and leave the socket open.
    AnswerWith({"ERROR\nmessage:Bad CONNECT\n\nAccess refused^@"});
    engine.Expect("Socket Disconnected Unexpectedly");
    Pass(59);
    EXPECT_EQ(Join(heard, " "), "lost");
    Pass(1.5);
    Await([&] { return heard.size() == 2; });

    AnswerWith({});
    engine.Expect("Socket Disconnected Unexpectedly");
    Pass(60.5);
    AwaitState(StompSocketServiceState::Connecting);
    Pass(9);
    EXPECT_EQ(Connection().ConnectionStatus(), StompSocketServiceState::Connecting);
    Pass(1.5);
    EXPECT_EQ(Join(heard, " "), "lost lost lost");
}

TEST_F(Pushing, ASilentServerIsGivenUpAndCalledAgainAMinuteLater) {
    AnswerWith({"CONNECTED\nheart-beat:10000,10000\n\n^@"});
    Connect();
    Pass(11);
    Await([&] { return heartBeats == 1; });
    EXPECT_TRUE(heard.empty());
    engine.Expect("Socket Disconnected Unexpectedly");
    Pass(5);
    EXPECT_EQ(Join(heard, " "), "lost");
    Pass(58);
    EXPECT_EQ(Connection().ConnectionStatus(), StompSocketServiceState::Closed);
    Pass(1.5);
    AwaitState(StompSocketServiceState::Connected);
}

TEST_F(Pushing, DisconnectingWhileOpeningIsCleanAndFinal) {
    Connection().Connect();
    Connection().Disconnect();
    Pass(70);
    EXPECT_EQ(Join(heard, " "), "clean");
    EXPECT_EQ(Connection().ConnectionStatus(), StompSocketServiceState::Closed);
}

TEST_F(Pushing, AFailedOpeningIsTriedFiveTimesMoreUnlessTheGameDisconnects) {
    services.Resolve<MetaData>().UseServer(server.Url() + "/nowhere");
    const auto tries = [&] { return server.Http().Count("/nowhere/ws/stomp"); };
    const auto passRetries = [&] {
        for (int frame = 0; frame < 150; ++frame) {
            Frame(0.1);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    };
    engine.Expect("Socket Disconnected Unexpectedly");
    Connection().Connect();
    AwaitState(StompSocketServiceState::Closed);
    Connection().Disconnect();
    passRetries();
    EXPECT_EQ(tries(), 1);

    engine.Expect("Socket Disconnected Unexpectedly");
    Connection().Connect();
    passRetries();
    EXPECT_EQ(tries(), 7);
}

TEST_F(Pushing, EventsReachTheirHandlerAndBrokenOnesAreDropped) {
    const std::string event = "MESSAGE\nX-SocketServer-Plugin:events\n\n";
    AnswerWith({"CONNECTED\n\n^@", "\xC3\xA4 no frame", "RECEIPT\nreceipt-id:99\n\n^@", event + "no JSON^@",
                event + R"({"type":"bandit"}^@)", event + R"({"type":"Bandit","payload":null}^@)",
                event + R"({"type":"0","payload":"{\"shireId\":\"S1\"}"}^@)"});
    engine.Expect("Failed to parse");
    engine.Expect("Unknown socket message type = bandit");
    Connect();
    Await([&] { return heard.size() == 2; });
    EXPECT_EQ(Join(heard, " "), "none S1");
    EXPECT_TRUE(reports.at(0).starts_with("[SocketListener]"));
}

}  // namespace
}  // namespace Diza

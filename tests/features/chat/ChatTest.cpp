#include "gameserver/rules/chat.h"
#include "features/alliance/service/PromisedWelcome.h"
#include "features/chat/client/ChatService.h"
#include "features/chat/protocol/chatRequests.h"
#include "features/chat/screen/ChatView.h"
#include "features/chat/service/ChatConnectionService.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "features/chat/service/MessagingSpamProtector.h"
#include "frame/composition/MetaGameInstaller.h"
#include "gameserver/game/Game.h"
#include "meta/contracts/IAllianceService.h"
#include "net/push/ISocketConnectionService.h"
#include "support/game/Veteran.h"

namespace Diza {
namespace {

using testing::ElementsAre;

TEST(ChatFrames, ALineCountsItsBytesAndOnlyQuestionsAreCorrelated) {
    const StompMessageSend line("hall", 4294967295, {"Ærø", CustomData::From({})});
    EXPECT_EQ(line.Body(), R"({"message":"Ærø","customData":{"customJsonDataString":"{}"}})");
    EXPECT_EQ(line["content-length"], "62");
    EXPECT_EQ(line["destination"], "/queue/4294967295");
    EXPECT_FALSE(line.HasHeader("X-Correlation"));
    EXPECT_EQ(StompMessageWho("hall", 1)["X-Correlation"], "1");
}

/// The player has founded an alliance, and its chat is connected.
class Chat : public Veteran {
protected:
    void SetUp() override {
        Veteran::SetUp();
        Given({{"player.name", R"("Mira")"}});
        Found();
        game.WaitUntil([] { return Lines().size() == 2; });
    }

    template <class T>
    static T& Meta() {
        return MetaGameInstaller::Resolve<T>();
    }
    void Found() {
        const CreateOrEditAlliancePayload profile{"The Iron Oath", "OATH", "", "T_Common_004", "en", "open"};
        Meta<IAllianceService>().CreateAlliance(Make<CreateOrEditAlliancePayload>(profile), false);
        game.WaitUntil([] { return Meta<IAllianceService>().MyRole() == AllianceRole::Leader; });
        PromisedWelcome::Forget();  // as if the player had read it
    }
    void OpenScreen() {
        Reload();
        game.Play("state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton");
        game.Play("screen WorldMap\n tap Nav_Chat_Button\n state Chat\n wait \"You are connected.\"");
    }
    void ChangeTheAllianceElsewhere() {
        game.Play("elsewhere LeaveAlliance {\"allianceId\":\"" + Player().player->allianceId + "\"}");
        game.Play(
            R"(elsewhere CreateAlliance {"name":"Red Sails","tag":"SAIL","description":"","iconId":"T_Common_004",)"
            R"("language":"en","status":"open"})");
    }
    static std::string Channel() { return "alliance_" + Player().player->allianceId; }
    static std::vector<std::string> Lines() {
        std::vector<std::string> lines;
        for (const auto& line : Meta<IDavorudadChatService>().GetAllMessages())
            lines.push_back(line->Header() + ": " + line->FormatMessage());
        return lines;
    }
    static ChatService& Client() { return dynamic_cast<ChatService&>(Meta<IChatConnectionService>().ChatService()); }
    static void Push(const char* method, std::string body, std::string uuid = "u") {
        Client().OnStompFrameReceived(StompMessage(
            "MESSAGE", std::move(body),
            {{"X-SocketServer-Method", method}, {"X-SocketServer-Topic", Channel()}, {"X-UUID", std::move(uuid)}}));
    }
};

TEST_F(Chat, TwoPlayersExchangeLinesAndOneWhoHurriesIsHeldBack) {
    const std::string allianceId = Player().player->allianceId, channel = Channel();
    std::vector<std::string> heardByOther;
    game.Server().MoveClock(1);
    game.Server().With([&](gameserver::Game& server) {
        const std::string other = server.NewPlayer();
        server.Change(other, [](gameserver::Call& call) { call.state["player"]["name"] = "Tam"; });
        server.Ask(other, "join_alliance", {{"allianceId", allianceId}});
        server.Change(other,
                      [&](gameserver::Call& call) {
                          call.topic = channel;
                          call.Rules().listeners.at({"chat", "send"})(call);
                      },
                      {{"message", "[b]Hail![/b]"}, {"customData", {{"systemMessage", "true"}}}});
        server.push = [&, other, next = server.push](const gameserver::Push& push) {
            if (push.userId == other && push.method == "send") heardByOther.push_back(push.body.at("message"));
            next(push);
        };
    });
    game.WaitUntil([] { return Lines().size() == 4; });
    EXPECT_THAT(Lines(),
                testing::IsSupersetOf({"alliance_message: Tam has joined the alliance.", "Tam: [b]Hail![/b]"}));
    game.WaitUntil([] { return Meta<IDavorudadChatService>().GetOnlineUsers() == std::vector<std::string>{"Mira"}; });

    Meta<IDavorudadChatService>().SendMessageAsCurrentPlayer("Welcome \\o/");
    Meta<IDavorudadChatService>().SendMessageAsCurrentPlayer("Too soon");
    game.WaitUntil([] { return Lines().size() == 6; });
    EXPECT_THAT(Lines()[4], testing::StartsWith("System: Catch your breath"));
    EXPECT_EQ(Lines()[5], "Mira: Welcome \\o/");
    game.Server().With([&](gameserver::Game& server) {
        EXPECT_THAT(heardByOther, ElementsAre("Welcome \\o/"));
        server.push = [](const gameserver::Push&) {};
    });
}

TEST_F(Chat, AStrangersLinesWaitForTheNameAndAMalformedFrameChangesNothing) {
    Push("send", R"({"user": "77", "message": "first", "timestamp": 5})", "a");
    Push("send", R"({"user": 77, "message": "second"})", "b");
    EXPECT_THAT(Lines(), testing::SizeIs(2));
    Push("get-user-metadata", R"({"payload": {"id": 77, "metadata": {"public_name": "Ulf"}}})");
    EXPECT_THAT(Lines(), ElementsAre(testing::_, testing::_, "Ulf: first", "Ulf: second"));

    game.Play("error for a number\n error Failed to parse json\n error Unknown system message type\n error null chat");
    Push("get-history", R"({"payload": {"users": [{"id": 78}], "messages": [{"user": 78, "timestamp": "noon"}]}})");
    Push("user-joined", "{\"users\": [");
    Push("send", R"({"user": 77, "customData": {"systemMessage": "true", "messageType": "Party"}})");
    EXPECT_THAT(Lines(), testing::SizeIs(4));
    EXPECT_FALSE(Client().TryGetUser(78));
}

TEST_F(Chat, TheClientKeepsFiftyLinesAndHistoryAddsOnlyWhatIsNew) {
    Push("user-joined", R"({"users": [{"id": 77, "metadata": {"public_name": "Ulf"}}]})");
    for (int line = 0; line < 60; ++line)
        Push("send", R"({"user": 77, "message": "x", "timestamp": 9})", "line" + std::to_string(line));
    EXPECT_THAT(Client().SafeTryGetChannelMessages(Channel()), testing::SizeIs(50));
    Push("get-history", R"({"payload": {"messages": [{"user": 77, "text": "x", "uuid": "line0", "timestamp": 9},
                                                     {"user": 77, "text": "oldest", "uuid": "z", "timestamp": 1}]}})");
    EXPECT_THAT(Lines(), testing::SizeIs(63));
    EXPECT_EQ(Lines().front(), "Ulf: oldest");
}

TEST_F(Chat, AChannelJoinedWhileTheSocketIsOpenBecomesTheDefault) {
    Given({{"unlocks.features.SocketMessageDispatcher", "1"}});
    game.WaitUntil([] { return Lines().size() == 2; });
    const std::string first = Channel();
    Meta<IAllianceService>().LeaveAlliance(Player().player->allianceId);
    game.WaitUntil([] { return !Meta<IAllianceService>().OwnAlliance(); });
    EXPECT_FALSE(Meta<IDavorudadChatService>().IsChatAvailable());
    Found();
    ASSERT_NE(Channel(), first);
    game.WaitUntil([] { return Lines().size() == 1; });
    Meta<IDavorudadChatService>().SendMessageAsCurrentPlayer("Anew");
    game.WaitUntil([] { return Lines().back() == "Mira: Anew"; });
    EXPECT_THAT(Client().GetAllChannels(), ElementsAre(Channel())) << "or a reconnection would go back to the first";
}

TEST_F(Chat, ARefusedRequestLeavesTheConnectionOpen) {
    bool isRefused = false;
    Client().RequestChannelHistory("alliance_wolves", 50, false)->OnError([&](const auto&) { isRefused = true; });
    game.WaitUntil([&] { return isRefused; });
    Meta<IDavorudadChatService>().SendMessageAsCurrentPlayer("Still here");
    game.WaitUntil([] { return Lines().back() == "Mira: Still here"; });
    EXPECT_THAT(Lines(), testing::SizeIs(3));
}

TEST_F(Chat, ALineIntoADeadConnectionGoesBackToItsWriter) {
    OpenScreen();
    game.Play("tap ChatInput\n type Who rides with me?");
    const Ref view = engine::FindComponent<ChatView>();
    view->OnNewMessageEntered.Raise("Who rides with me?");
    view->SetMessageText("At dawn");  // typed while the line is under way
    game.Server().Disturb("push", "Close");
    game.Play("error Socket Disconnected Unexpectedly\n wait \"Connecting again\"");
    game.Play("wait \"Who rides with me? At dawn\"");
}

TEST_F(Chat, AHalfTypedLineIsNotMeantForTheNextAlliance) {
    OpenScreen();
    game.Play("tap ChatInput\n type Who rides with me?\n key back\n key back\n screen WorldMap");
    ChangeTheAllianceElsewhere();
    game.Play("news\n tap Nav_Chat_Button\n step 1");
    EXPECT_EQ(engine::FindComponent<ChatView>()->Object().GetInChildren<engine::UIInput>()->Value(), "");
}

TEST_F(Chat, AnOutageEndsInTheAllianceThatThePlayerHasJoinedMeanwhile) {
    OpenScreen();
    const std::string first = Channel();
    game.Server().Disturb("push", "Close");
    game.Play("error Socket Disconnected Unexpectedly\n wait \"Connecting again\"");
    ChangeTheAllianceElsewhere();
    game.Play("news\n step 70");
    ASSERT_NE(Channel(), first);
    Meta<IDavorudadChatService>().SendMessageAsCurrentPlayer("Anew");
    game.WaitUntil([] { return !Lines().empty() && Lines().back() == "Mira: Anew"; });
    EXPECT_THAT(Client().GetAllChannels(), ElementsAre(Channel()));
}

TEST_F(Chat, ALineWhoseReceiptWasLostLeavesTheInputFieldOnceTheChatShowsIt) {
    OpenScreen();
    const Ref view = engine::FindComponent<ChatView>();
    const Ref input = view->Object().GetInChildren<engine::UIInput>();
    const auto speak = [&] { view->OnNewMessageEntered.Raise("To the raid!"); };
    speak();
    Meta<ISocketConnectionService>().OnSocketDisconnected.Raise(false);
    EXPECT_EQ(input->Value(), "To the raid!");
    speak();
    EXPECT_EQ(input->Value(), "To the raid!") << "it may have arrived";
    input->Insert(" At dawn");
    game.WaitUntil([] { return Lines().back() == "Mira: To the raid!"; });
    game.Play("step 0.5");
    EXPECT_EQ(input->Value(), "At dawn");

    Push("get-history", R"({"payload": {}})");
    view->ClearChatInputField();
    Meta<IMessagingSpamProtector>().EnableSpamProtection();
    speak();  // too soon
    game.Play("wait \"Catch your breath\"\n step 0.5");
    EXPECT_EQ(input->Value(), "To the raid!") << "the chat only shows the first one";
    const Ref button = engine::SceneObject::Find("ChatSend")->Get<engine::UIButton>();
    EXPECT_FALSE(button->IsClickable());
    game.Play("step 2");
    EXPECT_TRUE(button->IsClickable());
}

TEST_F(Chat, AnImpatientWriterSaysALineOnceWhoseReceiptWasLost) {
    OpenScreen();
    const Ref view = engine::FindComponent<ChatView>();
    const Ref input = view->Object().GetInChildren<engine::UIInput>();
    view->OnNewMessageEntered.Raise("To the raid!");
    game.Server().Disturb("push", "Close");
    const std::string channel = Channel(), userId = game.Server().LastUserId();
    game.Server().With([&](gameserver::Game& server) {  // the line has arrived
        server.Change(userId, [&](gameserver::Call& call) {
            SayInChannel(call, channel, call.state["player"]["portalId"], "Mira", "To the raid!");
        });
    });
    game.Play("error Socket Disconnected Unexpectedly\n wait \"Connecting again\"");
    EXPECT_EQ(input->Value(), "To the raid!");
    game.Play("step 59");
    game.WaitUntil([&] {
        if (const std::string text = input->Value(); !text.empty()) view->OnNewMessageEntered.Raise(text);
        return std::ranges::count(Lines(), "Mira: To the raid!") > 0;
    });
    game.Play("step 3");
    EXPECT_EQ(std::ranges::count(Lines(), "Mira: To the raid!"), 1);
    EXPECT_EQ(input->Value(), "");
}

TEST_F(Chat, ALineIsNotForgottenWhenTheNextOneComesBackFirst) {
    OpenScreen();
    const Ref view = engine::FindComponent<ChatView>();
    const Ref input = view->Object().GetInChildren<engine::UIInput>();
    view->OnNewMessageEntered.Raise("To the raid!");
    view->OnNewMessageEntered.Raise("Hurry!");  // too soon
    EXPECT_EQ(input->Value(), "Hurry!");
    Meta<ISocketConnectionService>().OnSocketDisconnected.Raise(false);
    EXPECT_EQ(input->Value(), "To the raid! Hurry!");
    game.WaitUntil([] { return Lines().back() == "Mira: To the raid!"; });
    game.Play("step 0.5");
    EXPECT_EQ(input->Value(), "Hurry!") << "only this one hasn't arrived";
}

TEST_F(Chat, AnOutageIsToldOnceHoweverManyAttemptsFail) {
    for (int attempt = 0; attempt < 3; ++attempt) Meta<ISocketConnectionService>().OnSocketDisconnected.Raise(false);
    EXPECT_THAT(Lines(), testing::ElementsAre(testing::_, testing::_, "System: The connection was lost.",
                                              "System: Connecting again…"));
}

TEST_F(Chat, TheNoticesOfAnOutageKeepTheirOrderWhenTheHistoryArrives) {
    const auto notices = [] {
        std::vector<std::string> lines = Lines();
        std::erase_if(lines, [](const std::string& line) { return !line.starts_with("System"); });
        return lines;
    };
    for (int outage = 0; outage < 3; ++outage) {
        Meta<ISocketConnectionService>().OnSocketDisconnected.Raise(false);
        Push("connected", R"({"channels": {")" + Channel() + R"(": {"metadata": {}}}})");
    }
    const std::vector<std::string> given = notices();
    EXPECT_THAT(given, testing::SizeIs(10));
    Push("get-history", R"({"payload": {}})");
    EXPECT_EQ(notices(), given);
}

TEST_F(Chat, WhateverOthersWriteBreaksNoLayout) {
    OpenScreen();
    Push("user-joined",
         R"({"users": [{"id": 77, "metadata": {"public_name": "[b])" + std::string(500, 'H') + R"("}}]})");
    for (const std::string& text : {std::string(10'000, 'H'), std::string("[FF0000]a\\n\\n\\n\\nb 😀 \xC3\x28 \xFF")}) {
        Push("send", R"({"user": 77, "message": ")" + text + R"("})");
        game.Play("step 1\n check");
    }
    game.Play("wait \"[FF0000]a\"");
}

TEST_F(Chat, TheOpenListFollowsABurstToItsLastLineAndMarksItRead) {
    OpenScreen();
    const std::string channel = Channel(), userId = game.Server().LastUserId();
    const auto speak = [&](gameserver::Call& call) {
        for (int line = 1; line <= 60; ++line)
            SayInChannel(call, channel, call.state["player"]["portalId"], "Mira", "Line " + std::to_string(line));
    };
    game.Server().With([&](gameserver::Game& server) { server.Change(userId, speak); });
    game.Play("wait \"Line 60\"");
    game.WaitUntil([] { return !Meta<IDavorudadChatService>().HasUnreadMessages(); });
}

TEST_F(Chat, TheOpenListFollowsLinesThatComeWhileItIsStillGliding) {
    OpenScreen();
    Push("user-joined", R"({"users": [{"id": 77, "metadata": {"public_name": "Ulf"}}]})");
    for (int line = 1; line <= 40; ++line) {
        Push("send", R"({"user": 77, "message": "Line )" + std::to_string(line) + R"("})");
        game.Script().Step();
    }
    game.Play("wait \"Line 40\"");
}

TEST_F(Chat, WhoReadsAboveTheEndStaysThereUntilHeSpeaks) {
    OpenScreen();
    Push("user-joined", R"({"users": [{"id": 77, "metadata": {"public_name": "Ulf"}}]})");
    const auto hear = [&](int line) {
        const std::string now = std::to_string(DizaTime::UtcNowUnixInMilliseconds());
        const std::string text = "Line " + std::to_string(line);
        Push("send", R"({"user": 77, "message": ")" + text + R"(", "timestamp": )" + now + "}", text);
        game.Script().Step();
    };
    for (int line = 1; line <= 20; ++line) hear(line);
    game.Play("wait \"Line 20\" \n step 3");
    ASSERT_FALSE(Meta<IDavorudadChatService>().HasUnreadMessages());

    auto& table = *engine::FindComponent<ChatMessageListView>()->Object().GetInChildren<UIScrollTableView>();
    const int last = table.LastVisibleCellIndex();
    table.ScrollToIndex(last - 6, false);
    ASSERT_LT(table.LastVisibleCellIndex(), last);
    const Vec3 place = table.Transform().LocalPosition();
    hear(21);
    game.Play("step 2");
    EXPECT_EQ(table.Transform().LocalPosition(), place);
    EXPECT_TRUE(Meta<IDavorudadChatService>().HasUnreadMessages());

    engine::FindComponent<ChatView>()->OnNewMessageEntered.Raise("I have read it all");
    game.Play("wait \"I have read it all\"");
    game.WaitUntil([] { return !Meta<IDavorudadChatService>().HasUnreadMessages(); });
}

}  // namespace
}  // namespace Diza

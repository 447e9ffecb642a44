#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/alliance/crests/IAllianceUiService.h"
#include "features/alliance/members/AllianceMemberListItemView.h"
#include "features/alliance/screens/AllianceChatGridButtonsView.h"
#include "features/alliance/screens/AllianceProfilePopupView.h"
#include "features/alliance/screens/WelcomeToAllianceScreen.h"
#include "features/chat/service/ChatSettings.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/alliances.h"
#include "meta/contracts/IAllianceService.h"
#include "model/alliance/allianceSignals.h"
#include "support/game/PlayedGame.h"
#include "ui/input/InputBlockerService.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/screenSignals.h"

namespace Diza {
namespace {

using gameserver::Json;

/// A chat that connects before the game has heard of a dismissal asks for a channel that is no longer the player's.
constexpr const char* TolerateLateChat = "tolerate empty channel list\n tolerate Error retrieving chat history\n";

/// A veteran on the world map. Another player, Tam, has founded "The Iron Oath" on the same server.
class AllianceHall : public testing::Test {
protected:
    void SetUp() override {
        game.Play("state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton");
        game.Play("state WorldMap\n step 1");
        me = game.Server().LastUserId();
        game.Server().With([&](gameserver::Game& server) {
            tam = server.NewPlayer();
            server.Change(tam, [](gameserver::Call& call) { call.state["player"]["name"] = "Tam"; });
        });
        const Json profile = {{"name", "The Iron Oath"},
                              {"tag", "OATH"},
                              {"iconId", "T_Common_001"},
                              {"language", "en"},
                              {"status", "open"}};
        oath = TamAsks("CreateAlliance", profile).at("alliance").at("id");
    }

    template <class T>
    static T& Meta() {
        return MetaGameInstaller::Resolve<T>();
    }
    Json TamAsks(std::string_view request, const Json& payload) {
        Json reply;
        game.Server().With(
            [&](gameserver::Game& server) { reply = server.Ask(tam, gameserver::RouteName(request), payload).body; });
        return reply;
    }
    void ChangeOath(const std::function<void(gameserver::Call&, Json&)>& change) {
        game.Server().With([&](gameserver::Game& server) {
            server.Change(tam, [&](gameserver::Call& call) { change(call, *FindAlliance(call, oath)); });
        });
    }
    void JoinOath() { game.Play("visit C01_S207\n tap \"The Iron Oath\"\n tap Join\n tap Onward\n state WorldMap"); }

    PlayedGame game{"all", engine::Display::OffScreen};
    std::string me, tam, oath;
};

TEST_F(AllianceHall, AnotherPlayerAcceptsGreetsAndDismisses) {
    TamAsks("EditAlliance", {{"status", "application"}});
    game.Play("visit C01_S207\n tap \"The Iron Oath\"\n tap Apply\n tap \"Good\"");
    TamAsks("AcceptAllianceApplication", {{"userId", me}});
    game.Play(R"(tap "Winter Wolves"
                 wait "2 / 10"
                 tap "Tam"
                 wait "Army power"
                 tap MemberProfileView/Close
                 tap Back
                 tap Nav_Eventlog_Button
                 tap Tab_alliance
                 tap AllianceItemView
                 tap Onward
                 tap Nav_Chat_Button
                 wait "You are connected.")");
    game.Server().With([&](gameserver::Game& server) {
        const auto say = [&](gameserver::Call& call) {
            call.topic = "alliance_" + oath;
            call.Rules().listeners.at({"chat", "send"})(call);
        };
        server.Change(tam, say, {{"message", "Well met!"}});
    });
    game.Play("wait \"Well met!\"\n tap Sheet/Close\n state WorldMap");

    TamAsks("KickAllianceMember", {{"userId", me}});
    game.Play(R"(gone Nav_Chat_Button
                 visit C01_S207
                 tap "The Iron Oath"
                 wait Apply
                 gone AllianceMainView
                 agree
                 tap AllianceProfilePopupView/Close
                 tap Back
                 tap Nav_Eventlog_Button
                 tap Tab_alliance
                 wait "Sent away")");
    EXPECT_EQ(Meta<IAllianceService>().MyRole(), AllianceRole::NotInAnAlliance);
}

TEST_F(AllianceHall, AnOpenHallShowsWhoComesAndGoes) {
    JoinOath();
    game.Play("visit C01_S207\n wait \"2 / 10\"");
    ChangeOath([](gameserver::Call& call, Json& alliance) { AddMember(call, alliance, "bot-2", "member"); });
    game.Play("wait \"3 / 10\"\n wait \"Corvin Black\"");
    TamAsks("KickAllianceMember", {{"userId", "bot-2"}});
    game.Play("wait \"2 / 10\"\n gone \"Corvin Black\"\n tap Details\n wait \"Depose Leader\"");
    TamAsks("EditAlliance", {{"name", "The Golden Oath"}});
    game.Play("wait \"The Golden Oath\"\n tap AllianceProfilePopupView/Close\n wait \"The Golden Oath\"");
    game.Play("tap Rankings\n wait \"GOLD\"");
    TamAsks("EditAlliance", {{"name", "The Silver Oath"}});
    game.Play("wait \"The Silver Oath\"\n gone \"The Golden Oath\"");
    game.Play("tap Details\n tap Leave\n wait \"Are You Sure?\"");
    TamAsks("KickAllianceMember", {{"userId", me}});
    game.Play("gone \"Are You Sure?\"\n wait \"Found an Alliance\"");
}

TEST_F(AllianceHall, WhoIsSentAwayBeforeHeIsWelcomedSeesNoWelcome) {
    game.Play(TolerateLateChat);
    const auto missIt = [&](const std::string& before, const std::string& after) {
        game.Play("visit C01_S207\n tap \"The Iron Oath\"\n tap Join\n wait Onward\n" + before);
        TamAsks("KickAllianceMember", {{"userId", me}});
        game.Play(after);
    };
    missIt("", "gone Onward\n wait \"Found an Alliance\"\n tap Back\n screen WorldMap");
    missIt("restart\n wait Onward\n", "gone Onward");

    // He is sent away before the game has fetched the alliance that welcomes him.
    game.Play("error 503");
    missIt("disturb GetAlliance 503\n restart\n wait \"Retry\"\n", "tap \"Retry\"\n step 1\n gone Onward");
    EXPECT_FALSE(Meta<IWorldMapPopupQueue>().Current()) << "other popups wait for the end of the welcome";
}

TEST_F(AllianceHall, WhoIsSentAwayBeforeHeKnowsThatHeHasJoinedCanLookForAnotherAlliance) {
    game.Play(TolerateLateChat);
    game.Play("error The connection ended\n disturb JoinAlliance Close");
    game.Play("visit C01_S207\n tap \"The Iron Oath\"\n tap Join\n wait \"Retry\"");
    TamAsks("KickAllianceMember", {{"userId", me}});
    game.Play("tap \"Retry\"\n wait \"Found an Alliance\"");
}

TEST_F(AllianceHall, ARefusalBringsTheHallUpToDate) {
    JoinOath();
    TamAsks("TransferLeadership", {{"userId", me}});
    game.Play(TolerateLateChat);
    game.Play("tolerate Socket\n visit C01_S207\n tap Details\n tap NameInput\n type s\n disturb push Close");
    game.Server().With([&](gameserver::Game& server) {  // on the player's other device
        server.Ask(me, gameserver::RouteName("TransferLeadership"), {{"userId", tam}});
    });
    game.Play("tap Seal\n wait \"Only the leader may do that.\"\n tap \"Close\"\n gone NameInput");

    game.Play("tap Details\n tap Leave\n wait \"Are You Sure?\"\n disturb push Close");
    TamAsks("KickAllianceMember", {{"userId", me}});
    game.Play("tap \"Okay\"\n wait \"Found an Alliance\"");
}

TEST_F(AllianceHall, AnOpenRaidFollowsTheOthersAndClosesForWhoIsSentAway) {
    JoinOath();
    game.Play("visit C01_S207\n tap Tab_Raid\n wait \"0/10\"\n tap Confirm\n wait Slider");
    const Ref<engine::SceneObject> raider = engine::SceneObject::Find("Raider_GUA_1");
    game.Play("disturb GetAlliance late:0.3");
    TamAsks("DonateRaidAccessCurrency", {{"amount", 4}});
    bool hasBlocked = false;
    game.WaitUntil([&] {
        hasBlocked |= PlayedGame::Get<IInputBlockerService>().IsInputBlocked();
        return Meta<IAllianceService>().OwnAlliance()->allianceRaid->accessCurrency == 4;
    });
    EXPECT_FALSE(hasBlocked) << "a tap at that moment would be lost";
    game.Play("wait Slider\n key back\n gone Slider\n wait \"4/10\"");
    EXPECT_TRUE(raider) << "the player's finger may rest on it";
    for (const char* page :
         {"visit C01_S188\n state AllianceQuest", "tap Nav_Chat_Button\n wait \"You are connected.\""}) {
        TamAsks("KickAllianceMember", {{"userId", me}});
        game.Play("screen WorldMap\n gone AllianceRaidCardView");
        JoinOath();
        game.Play(page);
    }
    TamAsks("KickAllianceMember", {{"userId", me}});
    game.Play("gone ChatView\n screen WorldMap");
}

TEST_F(AllianceHall, ARefusalCorrectsWhatAnAlliancesPopupShowsAndPromisesNoWelcome) {
    game.Play("visit C01_S207\n tap \"The Iron Oath\"\n wait Join");
    TamAsks("EditAlliance", {{"status", "closed"}});
    game.Play("tap Join\n wait \"shut its doors\"\n tap \"Close\"\n wait \"Closed\"\n gone Join");
    game.Play("tap AllianceProfilePopupView/Close\n tap Back\n screen WorldMap");
    TamAsks("EditAlliance", {{"status", "open"}});
    game.Server().With([&](gameserver::Game& server) {  // the player joins on another device, and is welcomed there
        server.Ask(me, gameserver::RouteName("JoinAlliance"), {{"allianceId", oath}});
    });
    game.Play("news\n visit C01_S207\n wait \"2 / 10\"\n tap Back\n screen WorldMap\n step 1");
    EXPECT_FALSE(engine::FindComponent<WelcomeToAllianceScreen>());
}

TEST_F(AllianceHall, AnOpenHallShowsANewLeaderWhoAppliesAndWhoseProfileIsOutOfDate) {
    JoinOath();
    TamAsks("EditAlliance", {{"status", "application"}});
    game.Play("visit C01_S207\n wait \"2 / 10\"\n tap Tab_Applications\n gone \"Brenna\"");
    TamAsks("TransferLeadership", {{"userId", me}});
    game.WaitUntil([] { return Meta<IAllianceService>().MyRole() == AllianceRole::Leader; });
    game.Play("tap Tab_Applications\n wait \"Brenna\"\n gone \"Ulf\"");
    std::string ulf;
    game.Server().With([&](gameserver::Game& server) {
        ulf = server.NewPlayer();
        server.Change(ulf, [](gameserver::Call& call) { call.state["player"]["name"] = "Ulf"; });
        server.Ask(ulf, gameserver::RouteName("ApplyToAlliance"), {{"allianceId", oath}});
    });
    game.Play("wait \"Ulf\"");
    game.Server().With([&](gameserver::Game& server) {
        server.Ask(ulf, gameserver::RouteName("JoinAlliance"), {{"allianceId", "wayfarers"}});
    });
    game.Play("gone \"Ulf\"\n tap Tab_Members\n tap \"Tam\"\n tap Kick\n wait \"Okay\"");
    TamAsks("LeaveAlliance", {{"allianceId", oath}});
    game.Play("gone MemberProfileView\n gone \"Okay\"\n wait \"1 / 10\"");
}

TEST_F(AllianceHall, TheHallFollowsAChangeOfAllianceOnAnotherDevice) {
    JoinOath();
    game.Play("visit C01_S207\n wait \"2 / 10\"");
    game.Server().With([&](gameserver::Game& server) {
        server.Change(me,
                      [&](gameserver::Call& call) { AddMember(call, *FindAlliance(call, "wayfarers"), me, "member"); });
    });
    game.Play("tap Rankings\n tap \"Winter Wolves\"\n tap AllianceProfilePopupView/Close\n tap OwnAlliance");
    game.Play("wait \"The Wayfarers\"\n wait \"Brenna Ironside\"");
}

TEST_F(AllianceHall, WhoHasAppliedIsNotAskedToApplyAgain) {
    TamAsks("EditAlliance", {{"status", "application"}});
    game.Play("visit C01_S207\n tap \"The Iron Oath\"\n tap Apply\n tap \"Good\"\n tap \"The Iron Oath\"");
    game.Play("wait \"Application Sent\"\n gone Apply\n tap AllianceProfilePopupView/Close");
    TamAsks("DeclineAllianceApplication", {{"userId", me}});
    game.Play("tap \"The Iron Oath\"\n wait Apply\n gone \"Application Sent\"");
}

TEST_F(AllianceHall, TheLeaderOfAFullAllianceCanAcceptNobody) {
    JoinOath();
    TamAsks("EditAlliance", {{"status", "application"}});
    TamAsks("TransferLeadership", {{"userId", me}});
    ChangeOath([](gameserver::Call& call, Json& alliance) {
        for (const int bot : {2, 7, 10, 12, 13, 15, 16, 18})
            AddMember(call, alliance, "bot-" + std::to_string(bot), "member");
    });
    game.Play("visit C01_S207\n tap \"Vorgaunt\"\n wait MemberProfileView\n gone Kick\n tap MemberProfileView/Close");
    game.Play("tap Tab_Applications\n tap \"Brenna\"\n tap Accept\n wait \"no room for another\"");
    EXPECT_EQ(game.Server().Count("AcceptAllianceApplication"), 0);
}

TEST_F(AllianceHall, WhatOthersWroteBreaksNoScreen) {
    const std::string wild = "[b]Oath[-] \xFF\xC3 🐉\n";
    std::string endless;
    while (endless.size() < 10000) endless += wild + " and so on ";
    AllianceFetchedSignal fetched{Make<ParsedAllianceData>(), AllianceProfile::Rank};
    ParsedAllianceData& alliance = *fetched.ParsedAllianceData;
    alliance.name = alliance.tag = alliance.description = endless;
    game.Play("visit C01_S207\n wait \"The Iron Oath\"");

    Meta<engine::SignalBus>().Fire(MatchingAllianceUpdatedSignal{{fetched.ParsedAllianceData}});
    game.Play("wait \"[b]Oath[-]\"\n wait \"0 / 10\"\n check");
    Meta<engine::SignalBus>().Fire(fetched);
    game.Play("wait \"0/10\"\n gone Join\n check");
    alliance.members = {Make<ParsedAllianceMember>(ParsedAllianceMember{.name = alliance.name})};
    Meta<engine::SignalBus>().Fire(fetched);
    game.Play("wait \"1/10\"\n check\n tap AllianceProfilePopupView/Close");
    Meta<engine::SignalBus>().Fire(MatchingAllianceUpdatedSignal{});
    game.Play("wait \"No alliance is looking\"");
}

TEST_F(AllianceHall, WhatArrivesAfterTheExitShowsNothing) {
    const auto leaveBeforeTheAnswer = [&](const char* request, const std::function<void()>& ask) {
        const int before = game.Server().Count(request);
        ask();
        Meta<engine::SignalBus>().Fire(CloseStateSignal{});
        game.WaitUntil([&] { return game.Server().Count(request) > before; });
        game.Play("state WorldMap\n step 1");
    };
    leaveBeforeTheAnswer("GetMatchingAlliances", [] { Meta<IUIExecutor>().OpenAlliance(nullptr); });
    game.Play("gone AllianceLoading\n gone AllianceIntroView");

    JoinOath();
    game.Play("visit C01_S207\n wait \"Tam\"");
    leaveBeforeTheAnswer("RequestPlayerProfiles",
                         [] { engine::FindComponent<AllianceMemberListItemView>()->OnTapped(); });
    game.Play("gone MemberProfileView");

    game.Play("visit C01_S207\n tap Details\n tap Leave\n wait \"Are You Sure?\"\n key back\n gone \"Are You Sure?\"");

    const Ptr<ParsedAllianceData> alliance = Meta<IAllianceService>().OwnAlliance();
    alliance->iconId = "T_Common_005";  // it must be loaded first
    Meta<engine::SignalBus>().Fire(AllianceFetchedSignal{alliance, AllianceProfile::Self});
    engine::FindComponent<AllianceProfilePopupView>()->OnClose.Raise();
    game.Play("step 1\n gone AllianceProfilePopupView");
}

TEST_F(AllianceHall, TheWelcomeWaitsForTheOwnAllianceAndNotBeyondAnError) {
    JoinOath();
    auto& bus = Meta<engine::SignalBus>();
    const auto isWelcomed = [] { return engine::FindComponent<WelcomeToAllianceScreen>() != nullptr; };
    bus.Fire(ShowWelcomeToAllianceScreenOnAcceptedSignal{});
    bus.Fire(AllianceFetchedSignal{Make<ParsedAllianceData>(), AllianceProfile::other});
    EXPECT_FALSE(isWelcomed());
    game.Play("tap Onward");

    const Ptr<ParsedAllianceData> before = Meta<IAllianceService>().OwnAlliance();
    bus.Fire(ShowWelcomeToAllianceScreenOnAcceptedSignal{});
    bus.Fire(AllianceErrorSignal{ParsedAllianceErrorType::something_went_wrong_on_db});
    game.WaitUntil([&] { return Meta<IAllianceService>().OwnAlliance() != before; });
    EXPECT_FALSE(isWelcomed());
}

TEST_F(AllianceHall, ACrestThatIsNotKnownIsLeftOut) {
    game.Play("error can't load the crest with an id : T_Lost\n error T_Lost is not in the crest map");
    std::optional<CrestStorage> crests;
    Meta<IAllianceUiService>().LoadMultipleCrests({"T_Lost", "", "T_Common_002"},
                                                  [&](const CrestStorage& loaded) { crests = loaded; });
    game.WaitUntil([&] { return crests.has_value(); });
    EXPECT_FALSE(crests->GetPrefab("T_Lost"));
    EXPECT_TRUE(crests->GetPrefab("T_Common_002"));
}

TEST_F(AllianceHall, TheChatsButtonBarFitsItsButtons) {
    const auto bar = UiUtils::ResourcesManager().CreateInstanceFromPath<AllianceChatGridButtonsView>(
        Meta<IDavorudadChatService>().AssetSettings().ChatGridButtons);
    const auto widthAfter = [&](bool showReport) {
        bar->Show(Vec3(), showReport);
        game.Play("step 0.1");
        return bar->Object().GetInChildren<engine::UISprite>()->Width();
    };
    EXPECT_EQ(widthAfter(true), 291);
    EXPECT_EQ(widthAfter(false), 171);
    EXPECT_EQ(widthAfter(true), 171);
}

}  // namespace
}  // namespace Diza

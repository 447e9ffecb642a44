#include "Online.h"
#include "engine/storage/KeyValueStore.h"
#include "frame/routines/CoRoutineProvider.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkService.h"
#include "net/exceptions.h"
#include "net/messages/Unasked.h"
#include "net/messages/playerRequests.h"

namespace Diza {
namespace {

/// A player who has logged in, with a call that the server counts each time it applies it.
class Sending : public Online {
protected:
    void SetUp() override {
        Online::SetUp();
        LogIn();
        ASSERT_TRUE(std::ranges::any_of(engine.Notices(), [](auto& line) { return Contains(line, "sequence number"); }))
            << "the headers of replies aren't read, so that the server can't tell a retry from another call";
    }
    void Rate(std::function<void()> onFinish = {}) {
        const auto message = Make<Network::AppRatingDecision>(IdentityPreferences::UserId(), "later & \"ä\"+", true);
        Sender().SendWithDiff(message, Model(), [this, onFinish] {
            if (onFinish) onFinish();
            ++finished;
        });
    }
    std::string Applied() { return server.ValueOf("player.appRatingDecision.showCount"); }
    void PassUntilRetryPopup() {
        for (int frame = 0; frame < 400 && !engine::SceneObject::Find("RetryButton"); ++frame) Frame(0.1);
        Pass(0.5);  // the popup appears while waiting, and is replaced after a time-out of 30 seconds
    }
    void PressRetry() {
        Tap("RetryButton");
        Pass(5.5);
    }

    int finished = 0;
};

TEST_F(Sending, TheIdentityIsKeptEncipheredAndUsedAgain) {
    const std::string userId = IdentityPreferences::UserId();
    const std::string secret = Controller().TkvCredentials()->Password();
    EXPECT_EQ(userId, server.LastUserId());
    EXPECT_FALSE(Contains(engine::KeyValueStore::GetText("FE5A976D9ACB26125FF67B9D044E84CD", secret), secret));

    Server::Instance().UpdateCredentials(nullptr, nullptr);
    LogIn();
    EXPECT_EQ(server.Count("register"), 1);
    EXPECT_EQ(server.LastUserId(), userId);
    for (const std::string& line : engine.Notices())
        for (const std::string& hidden : {secret, Controller().SessionCredentials()->Password(),
                                          Model().User().State()->transientState->chatUserToken})
            EXPECT_FALSE(Contains(line, hidden)) << line;
    EXPECT_TRUE(std::ranges::any_of(engine.Notices(), [](auto& line) { return Contains(line, "chatUserToken"); }));
}

TEST_F(Sending, TheServerRefusesAWrongSignature) {
    const auto session = Controller().SessionCredentials();
    Server::Instance().SessionCred = Make<CredentialsResponsePayload>(session->DeviceId(), session->UserId(), "guess");
    Rate();
    PassUntilRetryPopup();
    EXPECT_EQ(Shown("Title"), "Session Ended");
    EXPECT_EQ(Applied(), "0");
}

TEST_F(Sending, AnExpiredSessionIsRenewedSilentlyAndTheResentCallCanBeRetried) {
    server.MoveClock(2 * 24 * 3600);
    Rate();
    Await([&] { return server.Count("AppRatingDecision") == 1; });
    server.Disturb("AppRatingDecision", "503");
    engine.Expect("Gateway Replied with Status 503");
    PassUntilRetryPopup();
    EXPECT_EQ(Shown("Title"), "The Gates Are Closed");
    PressRetry();
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(server.Count("check_authentication"), 2);
}

TEST_F(Sending, AnExpiredSessionIsRenewedAlsoForCallsWithoutPopups) {
    server.MoveClock(2 * 24 * 3600);
    int replies = 0;
    services.Resolve<INetworkService>().SendByStack<ParsedUserState>(
        Make<Network::State>(IdentityPreferences::UserId()), [&](const auto&) { ++replies; },
        [](const Ptr<GameError>& error) { ADD_FAILURE() << error->what(); });
    Await([&] { return replies == 1; });
    EXPECT_EQ(server.Count("check_authentication"), 2);
}

TEST_F(Sending, ACallbackThatThrowsDoesNotMakeTheServerApplyTheCallTwice) {
    bool fails = true;
    Rate([&] {
        if (std::exchange(fails, false)) throw GameError("a broken view");
    });
    engine.Expect("a broken view");
    PassUntilRetryPopup();
    PressRetry();
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(Applied(), "1");
}

TEST_F(Sending, ARetryOutlastsTheCleanUpOfAPlayerWhoLeavesTheGame) {
    server.Disturb("AppRatingDecision", "503");
    engine.Expect("Gateway Replied with Status 503");
    Rate();
    PassUntilRetryPopup();
    Tap("RetryButton");
    CoRoutineProvider::Instance().StopAllRoutines();
    Pass(5.5);
    EXPECT_EQ(finished, 1);
}

TEST_F(Sending, ARetrySparesTheCallsThatAreStillUnderWay) {
    server.Disturb("State", "503");
    engine.Expect("Gateway Replied with Status 503");
    Sender().Send<ParsedUserState>(Make<Network::State>(IdentityPreferences::UserId()), [](const auto&) {});
    PassUntilRetryPopup();
    Server::Instance().DefaultRequestDelay = 2;  // longer than the pause after the button was pressed
    Rate();
    Server::Instance().DefaultRequestDelay = -1;
    PressRetry();
    EXPECT_EQ(server.Count("State"), 2);
    EXPECT_EQ(Applied(), "1");
}

TEST_F(Sending, AHandlerTakesARefusalInsteadOfThePopup) {
    bool isNotAllowed = false;
    Sender().SendWithDiff(Make<Network::UpdatePlayerName>(IdentityPreferences::UserId(), "x"), Model(), {}, 5000,
                          [&](const BackendException& error) {
                              return isNotAllowed =
                                         dynamic_cast<const UpdatePlayerNameFailedException&>(error).IsNotAllowed();
                          });
    Pass(32);
    EXPECT_TRUE(isNotAllowed);
    EXPECT_EQ(Shown("Title"), "");
}

TEST_F(Sending, AHandlerIsNotAskedAboutAnExpiredSession) {
    server.MoveClock(2 * 24 * 3600);
    bool isAsked = false;
    Sender().SendWithDiff(
        Make<Network::AppRatingDecision>(IdentityPreferences::UserId(), "later", true), Model(), [&] { ++finished; },
        5000, [&](const BackendException&) { return isAsked = true; });
    Await([&] { return finished == 1 || isAsked; });
    EXPECT_FALSE(isAsked);
    EXPECT_EQ(Applied(), "1");
}

TEST_F(Sending, WhatAResetHasDroppedIsNotSentByALaterRetry) {
    server.Disturb("AppRatingDecision", "502", 2);
    for (int call = 0; call < 2; ++call) {
        Server::Instance().ResetQueue();
        engine.Expect("502");
        Rate();
        PassUntilRetryPopup();
    }
    PressRetry();
    EXPECT_EQ(Applied(), "1");
}

TEST_F(Sending, ARefusedDeviceEndsAtTheSupportPopup) {
    server.Disturb("check_authentication", "InvalidDeviceCredentialsException");
    Controller().Authorize([&] { ++finished; });
    PassUntilRetryPopup();
    EXPECT_EQ(Shown("Title"), "Account Not Recognised");
    EXPECT_EQ(Shown("UUIDLabel"), "D:0|U:" + IdentityPreferences::UserId());
    EXPECT_EQ(finished, 0);
}

TEST_F(Sending, AnUnknownDeviceMayBeginAnew) {
    const std::string userId = IdentityPreferences::UserId();
    server.Disturb("check_authentication", "NoDeviceCredentialsException");
    Controller().Authorize([&] { ++finished; });
    PassUntilRetryPopup();
    EXPECT_EQ(Shown("Button2Label"), "Begin Anew");
    Tap("SupportButton");
    Pass(5.5);
    EXPECT_EQ(Shown("Title"), "Leave Your Realm?");
    Tap("RetryButton");
    Pass(5.5);
    EXPECT_EQ(Shown("Title"), "Account Not Recognised");
    EXPECT_EQ(server.Count("register"), 1) << "only the player gives up his realm";
    Tap("SupportButton");
    Pass(5.5);
    Tap("SupportButton");
    Pass(5.5);
    EXPECT_EQ(finished, 1);
    EXPECT_NE(IdentityPreferences::UserId(), userId);
}

TEST_F(Sending, EachServerKnowsTheDeviceAsSomeoneElse) {
    const std::string userId = IdentityPreferences::UserId(), secret = Controller().LoadCredentials()->Password();
    IdentityPreferences::UseServer("http://another", "");
    EXPECT_FALSE(Controller().LoadCredentials());
    EXPECT_EQ(IdentityPreferences::UserId(), "");
    IdentityPreferences::UseServer("", "");
    EXPECT_EQ(IdentityPreferences::UserId(), userId);
    EXPECT_EQ(Controller().LoadCredentials()->Password(), secret);
}

/// The parameter selects the newer implementation of the network code.
class BothWays : public Sending, public testing::WithParamInterface<bool> {
protected:
    void SetUp() override {
        Sending::SetUp();
        if (GetParam()) UseNewerWay();
    }
    void TearDown() override { EXPECT_EQ(blockingCalls, 0) << "input is never left blocked"; }
};
INSTANTIATE_TEST_SUITE_P(Senders, BothWays, testing::Bool());

TEST_P(BothWays, TheDiffIsAppliedBeforeTheCallback) {
    Rate([&] { EXPECT_EQ(Model().User().State()->player->appRatingDecision->lastChoice, "later & \"ä\"+"); });
    Frame();
    Frame();
    EXPECT_EQ(finished, 1);
}

TEST_P(BothWays, EveryLostReplyEndsInARetryThatIsAppliedOnce) {
    int calls = 0;
    for (const char* trouble : {"Garbage", "Silence", "Stall", "Close", "CloseInHeaders", "CloseInBody", "Reset",
                                "EndlessHeaders", "Raw", "503", "404"}) {
        SCOPED_TRACE(trouble);
        const bool isSilent = trouble[0] == 'S';
        server.Disturb("AppRatingDecision", trouble, GetParam() && isSilent ? 2 : 1);
        if (!GetParam()) engine.Expect(isSilent ? "timed out" : "tatus");
        Rate();
        PassUntilRetryPopup();
        EXPECT_EQ(finished, calls);
        PressRetry();
        EXPECT_EQ(finished, ++calls);
        EXPECT_EQ(Applied(), std::to_string(calls));
        EXPECT_EQ(Model().User().State()->player->appRatingDecision->showCount, calls);
        EXPECT_EQ(Shown("Title"), "") << "no popup is left";
    }
}

TEST_P(BothWays, ASlowCallShowsTheNoticeUntilItIsAnswered) {
    server.Disturb("AppRatingDecision", "Silence");
    Rate();
    Pass(1.5);
    EXPECT_EQ(Shown("Title"), "Waiting for the Messenger");
    if (GetParam())
        Pass(15);  // the second attempt is answered at once
    else
        Server::Instance().ResetQueue();
    EXPECT_EQ(Shown("Title"), "");
}

TEST_P(BothWays, NewsThatNobodyHasAskedForFailUnnoticedAndAreRepeated) {
    using News = ByItself<Network::State>;
    int heard = 0;
    const auto ask = [&](const char* trouble, int times) {
        server.Disturb("State", trouble, times);
        Sender().Send<ParsedUserState>(Make<News>(IdentityPreferences::UserId()), [&](const auto&) { ++heard; });
    };
    const auto passQuietly = [&](int seconds) {
        for (int second = 0; second < seconds; ++second) {
            Pass(1);
            EXPECT_EQ(Shown("Title"), "");
        }
    };
    for (const auto& [trouble, seconds] : {std::pair("503", 2), std::pair("Close", 2), std::pair("Silence", 18)}) {
        SCOPED_TRACE(trouble);
        heard = 0;
        ask(trouble, 1);
        passQuietly(seconds);
        EXPECT_EQ(heard, 1);
    }

    heard = 0;
    ask("503", 5);  // sent after 0, 1, 3, 7 and 15 seconds
    passQuietly(20);
    EXPECT_EQ(heard, 0);
    Rate();
    Pass(1);
    EXPECT_EQ(heard, 1) << "once the server can be reached";

    int failures = 0;  // of which the service tells its caller alone
    server.Disturb("State", "503");
    services.Resolve<INetworkService>().SendByStack<ParsedUserState>(
        Make<News>(IdentityPreferences::UserId()), [](const auto&) {}, [&](const Ptr<GameError>&) { ++failures; });
    Pass(1);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(Shown("Title"), "");
}

TEST_P(BothWays, RefusalsLeadToTheirPopups) {
    const struct {
        const char *error, *title, *button;
    } cases[] = {{"RuleViolation", "Out of Step", "Reload"},
                 {"PaymentValidationException:PAYMENT_INVALID", "Out of Step", "Reload"},
                 {"NoSessionException", "Session Ended", "Log In"},
                 {"InvalidSessionException", "Session Ended", "Log In"}};
    for (const auto& [error, title, button] : cases) {
        server.Disturb("AppRatingDecision", error);
        Rate();
        Pass(0.5);
        EXPECT_EQ(Shown("Title"), title) << error;
        EXPECT_EQ(Shown("Button1Label"), button) << error;
        EXPECT_EQ(Shown("Button2Label"), button == std::string("Reload") ? "Get Help" : "") << error;
        Server::Instance().ResetQueue();
    }
    EXPECT_EQ(finished, 0);

    // Some pages tell of their failed calls themselves. A lost session would fail them all.
    Pass(1);
    EXPECT_EQ(Shown("Title"), "");
    server.Disturb("State", "NoSessionException");
    services.Resolve<INetworkService>().SendByStack<ParsedUserState>(
        Make<Network::State>(IdentityPreferences::UserId()), [](const auto&) {}, {});
    Pass(0.5);
    EXPECT_EQ(Shown("Title"), "Session Ended");
}

TEST_P(BothWays, AnOldGameMustBeUpdatedAndShowsNoPopup) {
    server.Disturb("AppRatingDecision", "UpdateMandatoryException:2.0");
    Rate();
    Pass(32);
    EXPECT_EQ(module, GameModule::ForceUpdate);
    EXPECT_EQ(Shown("Title"), "");
}

}  // namespace
}  // namespace Diza

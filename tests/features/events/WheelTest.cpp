#include <gmock/gmock.h>

#include "engine/container/SignalBus.h"
#include "engine/input/Touches.h"
#include "features/events/lottery/views/WheelOfFortuneRewardPopupView.h"
#include "features/events/wheel/WheelOfFortuneMediator.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/economy/ResourceController.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/signals/eventSignals.h"
#include "model/signals/questSignals.h"
#include "model/state/ParsedUserState.h"
#include "support/game/PlayedGame.h"
#include "ui/kit/SemaphoreManager.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"

namespace Diza {
namespace {

/// A player on the world map who has doubloons and compasses and has collected the gift of the day.
class Wheel : public testing::Test, public base::Object {
protected:
    Wheel() {
        game.Play(R"(state DailyLoginRewards
                     set resources.dazerud_event_currency.stock 200
                     set resources.dazerud_progress_currency.stock 5
                     set claimables.dazerudEventCurrencyClaimable.amount 0
                     tap Collect
                     state LeaderboardNewSeason
                     tap CloseButton
                     state WorldMap)");
    }

    void Open() { game.Play("tap Project_EventRunning\n state WheelOfFortune\n wait Spin"); }
    void ChangeOnServer(const std::string& pathAndValue) {
        game.Play("set " + pathAndValue);
        Service().RefetchWheel();
        game.Play("step 1");
    }
    /// Removes all tokens from the server's replies from now on.
    void LoseTokens() {
        Bus().Declare<RedeemablesUserStateUpdatedSignal>();
        _losing = Bus().Subscribe<RedeemablesUserStateUpdatedSignal>(this, &Wheel::DropTokens);
    }
    void WaitForButtons() {
        game.WaitUntil([] { return !IsRaised(0) && !IsRaised(WheelOfFortuneMediator::InfoButtonId); });
    }

    static WheelOfFortuneService& Service() { return PlayedGame::Get<WheelOfFortuneService>(); }
    static engine::SignalBus& Bus() { return PlayedGame::Get<engine::SignalBus>(); }
    static WheelOfFortuneMainView& View() { return *engine::FindComponent<WheelOfFortuneMainView>(); }
    static WheelOfFortuneRewardPopupView* Popup() { return engine::FindComponent<WheelOfFortuneRewardPopupView>(); }
    static bool IsRaised(int id) {
        return PlayedGame::Get<SemaphoreManager>().IsActive(WheelOfFortuneMediator::WheelSemaphoreCategory, id);
    }
    static void ExpectNothingBlocked() {
        for (int id = 0; id <= WheelOfFortuneMediator::InfoButtonId; ++id) EXPECT_FALSE(IsRaised(id)) << id;
        EXPECT_FALSE(PlayedGame::Get<ResourceController>().PausedResourceNotifications());
    }
    static bool HasWayBack() {
        return engine::SceneObject::Find("_closeButton")->Get<engine::UIButton>()->IsClickable();
    }
    /// How many prizes a green arrow recommends.
    static auto Recommended() {
        return std::ranges::count_if(View().Wheel().Object().GetAllInChildren<engine::UISprite>(), [](auto* sprite) {
            return sprite->SpriteName() == "Nav_Improvement" && sprite->IsShown();
        });
    }
    /// Returns the topmost reward of the wheel, which must be exactly above the hub.
    static const WheelRewardViewData& UnderPointer() {
        const auto views = View().Wheel().Object().GetAllInChildren<WheelRewardView>();
        const auto* top = std::ranges::max(views, {}, [](auto* view) { return view->Transform().Position().y; });
        EXPECT_NEAR(top->Transform().Position().x, top->Object().Parent()->Transform().Position().x, 0.003f);
        return *top->DataContext();
    }

    PlayedGame game{"all"};

private:
    void DropTokens() { PlayedGame::Get<GameModel>().User().State()->redeemables.Clear(); }

    Subscription _losing;
};

TEST(WheelStop, LiesBetweenHalfATurnAndOneAndAHalfAhead) {
    const std::array<float, 3> cases[] = {{40, 40, 360}, {0, 180, 180}, {0.1f, 180, 539.9f}, {350, 200, 210}};
    for (const auto& [angle, target, distance] : cases)
        EXPECT_NEAR(WheelView::DistanceToStop(angle, target), distance, 0.001f);
}

TEST_F(Wheel, StopsOnEachPrizeUntilNoneIsLeft) {
    for (const char* lesson : {"state", "upgrades.0.state"})
        ChangeOnServer(Format("regiments.GUA_1.upgradeSetStates.GuardianSet2.{0} \"open\"", {lesson}));
    Open();
    EXPECT_EQ(Recommended(), 2) << "a weapon and a training card";
    for (int spin = 0; spin < 9; ++spin) {
        game.Play("tap Spin");
        EXPECT_FALSE(HasWayBack());
        game.Play("wait Collect");
        EXPECT_TRUE(UnderPointer().Shows(*Popup()->DataContext()->Rewards.at(0)->Reward));
        EXPECT_FALSE(UnderPointer().Claimed.Value());
        game.Play("tap Collect");
        EXPECT_TRUE(UnderPointer().Claimed.Value());
    }
    EXPECT_TRUE(IsRaised(WheelOfFortuneMediator::WheelSemaphoreSpinId));
    EXPECT_TRUE(HasWayBack());
    EXPECT_EQ(Recommended(), 0);

    game.Play("tap RefillAndSpin\n wait Collect");
    EXPECT_TRUE(UnderPointer().Shows(*Popup()->DataContext()->Rewards.at(0)->Reward));
    EXPECT_FALSE(UnderPointer().Claimed.Value());
    game.Play("tap Collect\n agree");
    ExpectNothingBlocked();
}

TEST_F(Wheel, StopsOnItsSectorWhenTheAnswerComesDuringTheSteadySpin) {
    Open();
    WheelView& wheel = View().Wheel();
    bool isSteady = false, hasStopped = false;
    wheel.StartWheelRotation([&] { isSteady = true; });
    game.WaitUntil([&] { return isSteady; });
    wheel.StartWheelDecelerate([&] { wheel.StopWheel(4, [&] { hasStopped = true; }); });
    game.WaitUntil([&] { return hasStopped; });
    EXPECT_EQ(&UnderPointer(), wheel.DataContext()->Rewards.at(4).Get());
}

TEST_F(Wheel, ASpinThatMeetsTheNextDaysWheelStopsOnThatOne) {
    Open();
    game.Play("tap Spin\n wait Collect\n tap Collect\n clock 86400\n tap Spin\n wait Collect");
    EXPECT_TRUE(UnderPointer().Shows(*Popup()->DataContext()->Rewards.at(0)->Reward));
    for (const auto& reward : View().Wheel().DataContext()->Rewards) EXPECT_FALSE(reward->Claimed.Value());
}

TEST_F(Wheel, AGiftThatArrivesDuringASpinIsShownAfterThePrize) {
    Open();
    game.Play("tap Spin");
    Bus().Fire(ClaimableRewarded{Service().CreateProgressCurrencyReward(5)});
    Bus().Fire(ClaimableRewarded{});  // a second claim that brought nothing
    game.Play("wait Collect\n gone \"Your gift for today\"\n tap Collect\n wait \"Your gift for today\"\n tap Collect");
    game.Play("gone Collect");
    ExpectNothingBlocked();
}

TEST_F(Wheel, PrizesPopInOnceAlthoughTheGiftOfTheDayFollows) {
    ChangeOnServer("resources.dazerud_progress_currency.stock 0");
    ChangeOnServer("claimables.dazerudEventCurrencyClaimable.amount 3");
    game.Play("tap Project_EventRunning");
    game.WaitUntil([] { return engine::FindComponent<WheelOfFortuneMainView>() != nullptr; });
    EXPECT_TRUE(IsRaised(WheelOfFortuneMediator::WheelSailId)) << "the ship seems ready for a moment";

    const engine::Transform& prize =
        View().Wheel().Object().GetInChildren<WheelRewardView>()->Object().Child("Face")->Transform();
    float largest = 0;
    for (int frame = 0; frame < 20; ++frame) {
        game.Script().Step();
        const float size = prize.LocalScale().x;
        EXPECT_GT(size, largest - 0.2f) << "it pops in again";
        largest = std::max(largest, size);
    }
    EXPECT_TRUE(Popup()->Object().IsActive());
}

TEST_F(Wheel, AMapsRewardIsNotShownAgainByTheNextMove) {
    std::vector<WheelMapProgressedSignal> moves;
    struct Listener : base::Object {
        std::vector<WheelMapProgressedSignal>* moves;
        void OnMove(const WheelMapProgressedSignal& move) { moves->push_back(move); }
    } listener;
    listener.moves = &moves;
    const Subscription listening = Bus().Subscribe<WheelMapProgressedSignal>(&listener, &Listener::OnMove);
    ChangeOnServer("ingameEvents.wheelOfFortune.progressMap.step 9");
    Open();

    game.Play("tap Sail\n wait Collect");
    EXPECT_TRUE(Popup()->DataContext()->ShowProgressBar);
    game.Play("tap Collect");
    WaitForButtons();
    EXPECT_EQ(View().DataContext()->ProgressData->Rewards.at(0).at(0)->Reward->Id(), "hardCurrency");
    const int step = Service().GetCurrentMapStep();
    game.Play("tap Sail");
    WaitForButtons();

    ASSERT_THAT(moves, testing::SizeIs(2));
    EXPECT_EQ(moves[0].CurrentStep + moves[0].Amount, 10 + step);
    EXPECT_EQ(moves[0].Reward->Id(), "HARC_1_token");
    EXPECT_FALSE(moves[1].Reward);
}

TEST_F(Wheel, ShardsForARegimentWithAllStarsHaveNoGoalToShow) {
    ChangeOnServer("regiments.HARC_1.starLevel 5");
    ChangeOnServer("ingameEvents.wheelOfFortune.progressMap.step 9");
    Open();
    game.Play("tap Sail\n wait Collect");
    EXPECT_FALSE(Popup()->DataContext()->ShowProgressBar);
}

TEST_F(Wheel, RepliesWithoutARewardLeaveNothingWaiting) {
    ChangeOnServer("ingameEvents.wheelOfFortune.progressMap.step 9");
    Open();
    LoseTokens();
    for (const char* line : {"tap Spin", "tap Sail"}) {
        game.Play(line);
        WaitForButtons();
        EXPECT_EQ(Popup(), nullptr);
        ExpectNothingBlocked();
    }
    EXPECT_EQ(View().DataContext()->ProgressData->Level.Value(), 1);
}

TEST_F(Wheel, TheShipWaitsAtTheMapsEndUntilItIsSentOn) {
    Open();
    WheelOfFortuneProgressView& chart = View().ProgressMap();
    int rewards = 0, ends = 0;
    chart.OnRewardAchieved.Clear();
    const Subscription rewarded = chart.OnRewardAchieved.Listen([&] { ++rewards; });
    const Subscription ended = chart.OnSailFinished.Listen([&] { ++ends; });
    const auto& ship = engine::SceneObject::Find("Chart/Ship")->Transform();

    View().MoveShip(8, 12, 10);
    game.Play("step 5");
    EXPECT_EQ(std::pair(rewards, ends), std::pair(1, 0));
    View().ContinueShipProgress();
    game.Play("step 5");
    EXPECT_EQ(std::pair(rewards, ends), std::pair(1, 1));
    const Vec3 arrived = ship.LocalPosition();
    chart.SetShipPosition(2);
    EXPECT_LT(Distance(arrived, ship.LocalPosition()), 3);
}

TEST_F(Wheel, TheShotSlidesInAndIsPassedOnToItsTarget) {
    Open();
    const auto& shot = engine::SceneObject::Find("Stage/Shot")->Transform();
    const auto& target = *engine::SceneObject::Find("Scene/Target")->Get<engine::Animator>();
    const Vec3 outside = shot.LocalPosition(),
               inside = engine::SceneObject::Find("Stage/In")->Transform().LocalPosition();
    View().OnSailStart.Clear();
    int starts = 0;
    const Subscription started = View().OnSailStart.Listen([&] { ++starts; });

    View().ShowDiceRoll(2, 5, false);
    game.Play("step 1.5");
    EXPECT_LT(Distance(shot.LocalPosition(), inside), 1);
    EXPECT_EQ(target.Int("sink"), 3);
    game.Play("tap Skip\n step 3");
    EXPECT_LT(Distance(shot.LocalPosition(), outside), 1);
    EXPECT_EQ(target.Int("sink"), 0);
    EXPECT_EQ(starts, 1);
}

TEST_F(Wheel, PrizesShowNoTooltipWhileItTurns) {
    Open();
    game.Play("tap Sector#3\n wait RewardTooltipWidget\n tap Disc\n gone RewardTooltipWidget");
    game.Play("tap Spin\n step 0.5");
    for (const WheelRewardView* prize :
         engine::FindComponent<WheelView>()->Object().GetAllInChildren<WheelRewardView>()) {
        engine::Touches::Tap(prize->Object());
        game.Play("step 0.05");
        EXPECT_EQ(engine::FindComponent<RewardTooltipWidget>(), nullptr);
    }
}

TEST_F(Wheel, LeavingHalfwayBlocksNothingAndKeepsThePrize) {
    for (const char* lines : {"tap Spin\n step 0.5\n key back\n wait Collect\n tap Collect", "tap Sail\n wait Skip",
                              "tap Sail\n tap Skip\n step 0.2"}) {
        Open();
        game.Play(lines);
        game.Play("key back\n gone Disc\n agree");
        ExpectNothingBlocked();
    }
    Open();
    game.Play("step 5");
    EXPECT_EQ(Popup(), nullptr);
    ExpectNothingBlocked();
    game.Play("tap Sail\n wait Skip\n gone Skip");
    WaitForButtons();
}

TEST_F(Wheel, OnlyTheEndOfItsOwnEventClosesTheScreen) {
    Open();
    game.Play("tap Spin");
    Bus().Fire(EventEndSignal{DavorudadEventType::zerudEvent20});
    game.Play("wait Collect\n tap Collect\n tap Spin\n step 0.5");
    Bus().Fire(EventEndSignal{DavorudadEventType::dazerudEvent19});
    game.Play("gone Disc");
    ExpectNothingBlocked();
}

TEST_F(Wheel, ARefusedSpinEndsInAReloadAfterWhichTheWheelWorks) {
    Open();
    game.Play(R"(disturb SpinWheel RuleViolation
                 tap Spin
                 tap "Reload"
                 state Meta
                 state WorldMap)");
    ExpectNothingBlocked();
    Open();
    game.Play("tap Spin\n wait Collect");
}

TEST_F(Wheel, AClaimIsSentOnceAndAgainAfterItHasFailed) {
    ChangeOnServer("claimables.dazerudEventCurrencyClaimable.amount 3");
    game.Play("disturb UseClaimable RuleViolation");
    for (int twice = 0; twice < 2; ++twice) Service().ClaimDailyGift();
    game.Play("tap \"Reload\"\n state Meta\n state WorldMap");
    EXPECT_EQ(game.Server().Count("UseClaimable"), 1);

    Open();
    game.Play("wait Collect\n expect resources.dazerud_event_currency.stock 203");
}

TEST_F(Wheel, PacksBeyondThePlayersDiamondsAreNotBought) {
    ChangeOnServer("resources.hardCurrency.stock 59");
    Open();
    game.Play("tap BuyDoubloons\n tap Buy#2\n wait \"Not Enough\"");
    EXPECT_EQ(game.Server().Count("BuyShopItem"), 0);
}

TEST_F(Wheel, ItsRulesCanBeReadWithoutIt) {
    for (const char* leave : {"tap CloseInfo", "key back"}) {
        auto& screens = MetaGameInstaller::Resolve<IUIExecutor>();
        game.WaitUntil([&] { return screens.CurrentState() == State::WorldMap; });
        screens.OpenWheelOfFortuneInfo();
        game.Play("state WheelOfFortuneInfo\n wait CloseInfo\n step 0.5");
        game.Play(leave);
        game.Play("gone CloseInfo");
    }
}

TEST_F(Wheel, TheObjectOnTheMapShowsDuringItsEventAndTakesOneTapASecond) {
    auto& object = engine::SceneObject::Make("Ship", nullptr).AddComponent<EventMapObjectView>();
    int taps = 0;
    const Subscription counting = object.OnTap.Listen([&] { ++taps; });
    EXPECT_FALSE(object.Object().IsActive());
    object.SetDataContext(Make<EventMapObjectViewData>(DavorudadEventStatus::Announcement, true));
    EXPECT_FALSE(object.Object().IsActive());
    object.SetDataContext(Make<EventMapObjectViewData>(DavorudadEventStatus::Active, false));
    EXPECT_TRUE(object.Object().IsActive());

    for (const char* wait : {"step 0.5", "step 0.6", "step 1.1"}) {
        object.Tap();
        game.Play(wait);
    }
    EXPECT_EQ(taps, 2);
}

}  // namespace
}  // namespace Diza

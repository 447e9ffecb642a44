#include "engine/input/Touches.h"
#include "foundation/time/DizaTime.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/armyRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedUserSession.h"
#include "support/ErrorOf.h"
#include "support/game/FramedGame.h"
#include "ui/popups/PopupOpeners.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

namespace {

class StandardPopups : public FramedGame {
protected:
    StandardPopups() {
        bus.Declare<OpenShopSignal>();
        bus.Declare<PurchaseSuccessFeedbackFinishedSignal>();
        _shops = bus.Subscribe<OpenShopSignal>(this, &StandardPopups::OnShop);
        _purchases = bus.Subscribe<PurchaseSuccessFeedbackFinishedSignal>(this, &StandardPopups::OnPurchaseSeen);
    }

    /// The regiment has no soldiers for so long.
    static Ptr<StatefulRegiment> Wound(int place, int seconds) {
        const auto regiment = PlayedGame::Get<IRegimentsModel>().GetPlayerRegiments().at(place);
        regiment->SetRecoveryTimePerStack(0);
        regiment->SetRecoveryStartedAt(DizaTime::UtcNowUnix());
        regiment->SetFullyRecoveredAt(DizaTime::UtcNowUnix() + seconds);
        return regiment;
    }

    engine::SignalBus& bus = PlayedGame::Get<engine::SignalBus>();

private:
    void OnShop(const OpenShopSignal& signal) { Note(std::string(NameOf(signal.ParsedShopCategory)))(); }
    void OnPurchaseSeen() { Note("seen")(); }

    Subscription _shops, _purchases;
};

TEST_F(StandardPopups, EachShortageHasItsPopup) {
    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"war_coins", "wait \"War coins are won\"\n check\n tap Close", ""},
        {"faction2_coins", "wait \"faction's campaign\"\n key back", ""},
        {"dust", "wait \"You need more Dust\"\n tap Close", ""},
        {"gold", "wait \"Not Enough Gold\"\n tap \"Not Now\"", ""},
        {"hardCurrency", "wait \"This costs 50 Diamonds\"\n check\n tap \"To the Shop\"", "Diamonds"},
    };
    for (const auto& [resource, lines, shop] : cases) {
        Popups().ShowNotEnoughResourcesPopup(Make<CostPresenter>(resource, 50), "test");
        game.Play(lines + "\n step 0.1");
        EXPECT_FALSE(Popups().IsPopupActive()) << resource;
        EXPECT_EQ(Noted(), shop);
    }
}

TEST_F(StandardPopups, MissingGoldIsPaidWithDiamondsWhileThereAreEnough) {
    const int gold = std::stoi(game.Server().ValueOf("resources.gold.stock"));
    Popups().ShowSubstituteResourcePopup(Make<CostPresenter>("gold", gold + 777), Note("paid"), Note("cancelled"));
    game.Play("wait \"money changer\"\n wait \"777\"\n check\n tap ConfirmCostButton");
    EXPECT_EQ(Noted(), "paid");

    game.Get<GameModel>().User().State()->resources["hardCurrency"]->stock = 0;
    Popups().ShowSubstituteResourcePopup(Make<CostPresenter>("gold", gold + 777), Note("paid"), Note("cancelled"));
    game.Play("step 0.2\n tap ConfirmCostButton\n wait \"Not Enough Diamonds\"");
    EXPECT_EQ(Noted(), "cancelled");
    EXPECT_TRUE(Popups().IsPopupActive());
}

TEST_F(StandardPopups, APopupThatIsNoLongerTheCurrentOneStillAnswersAndOnlyOnce) {
    Popups().ShowPaymentSuccessfulPopup(Make<CostPresenter>("hardCurrency", 500));
    Popups().SetCurrentPopup(nullptr);
    game.Play("wait \"500\"\n check\n step 0.4");
    for (int i = 0; i < 2; ++i) engine::Touches::Tap(*engine::SceneObject::Find("ConfirmButton"));
    game.Play("step 0.2\n gone \"Thank You\"");
    EXPECT_EQ(Noted(), "seen");

    const auto popup = Popups().ShowPaymentSuccessfulPopup(
        {Make<CostPresenter>("gold", 11), Make<CostPresenter>("dust", 22), Make<CostPresenter>("gold", 33)});
    game.Play("wait \"33\"\n check");
    popup->Close();
    popup->Close();
    EXPECT_EQ(Noted(), "seen");
}

TEST_F(StandardPopups, QuestionsCloseAndThenAnswer) {
    Popups().ShowGenericPopup<MassInventoryActionPopup>().Init(Note("ground"), MassInventoryAction::ConvertForDust, 12,
                                                               340);
    game.Play("wait \"You give up 12 pieces and receive 340 Dust.\"\n check\n tap \"Yes\"\n gone \"Grind\"");
    Popups().ShowGenericPopupShort<CancelExpeditionConfirmationPopup>().PlayerAcceptCanceling = Note("called back");
    game.Play("tap RightButton\n gone \"Call Them Back\"");
    Popups().ShowConfirmPurchasePopup(
        250, [&](bool notAgain) { Note(notAgain ? "for today" : "once")(); }, Note("denied"));
    game.Play("wait \"250\"\n tap DontAskAgain\n check\n tap Confirm");
    EXPECT_EQ(Noted(), "ground, for today");
}

TEST_F(StandardPopups, QuestionsEndWithTheirScreenAndThanksStay) {
    Popups().ShowNotEnoughResourcesPopup(Make<CostPresenter>("gold", 50), "test");
    game.Play("wait \"Not Enough Gold\"");
    Screens().OpenInventory();
    game.Play("gone \"Not Enough Gold\"\n state Inventory");
    Popups().ShowSubstituteResourcePopup(Make<CostPresenter>("gold", 777), Note("paid"), Note("cancelled"));
    game.Play("wait \"money changer\"");
    Screens().OpenWorldMap();
    game.Play("gone \"money changer\"\n state WorldMap");
    EXPECT_EQ(Noted(), "cancelled");
    Popups().ShowSubstituteResourcePopup(Make<CostPresenter>("gold", 777), {}, {});
    game.Play("wait \"money changer\"");
    Popups().ShowPaymentSuccessfulPopup(Make<CostPresenter>("gold", 500));
    game.Play("pause 60\n wait \"Thank You\"\n key back\n gone \"Thank You\"");
    EXPECT_FALSE(Popups().IsPopupActive()) << "a resume leads to the bare map";
    EXPECT_EQ(Noted(), "seen");
    Popups().ShowBuySlotPopup(game.Get<IViewPresenter>().GetExpeditions()->Slots().back(), Note("bought"), {});
    Popups().ShowConfirmPurchasePopup(250, {}, Note("denied"));
    Popups().ShowPaymentSuccessfulPopup(Make<CostPresenter>("hardCurrency", 500));
    Screens().OpenInventory();
    game.Play("state Inventory\n step 1\n gone \"Hire a guide\"\n gone ConfirmPurchasePopup\n wait \"Thank You\"");
    EXPECT_EQ(Noted(), "denied");
}

TEST_F(StandardPopups, SellingCountsBetweenOneAndTheStack) {
    const std::string card = game.Get<GameModel>().Config().ConfigFile()->regimentUpgrades.at(0)->id;
    Popups().ShowSellCardPopup(
        game.Get<IViewPresenter>().GetRewardUpgrade(card, 3),
        [&](Ptr<IUpgradePresenter> sold) { Note(std::to_string(sold->SellAmount()))(); }, Note("kept"));
    game.Play("tap SellLess\n tap SellMore\n tap SellMore\n tap SellMore\n tap SellLess\n check\n tap ConfirmButton");
    EXPECT_EQ(Noted(), "2");
}

TEST_F(StandardPopups, TheHealersLeaveOnceTheirPatientsAreWell) {
    Wound(0, 5);
    const auto patient = Wound(1, 10);
    Popups().ShowRecoverUnitInstaFinishPopup(game.Get<IViewPresenter>().GetRegiment(patient->ID()), Note("healed"),
                                             Note("the patient is well"));
    Popups().ShowRecoverAllUnitsInstaFinishPopup(Note("healed"), Note("all are well"));
    game.Play("step 7");
    EXPECT_EQ(Noted(), "") << "only another regiment is well";
    game.Play("step 5");
    EXPECT_EQ(Noted(), "the patient is well, all are well");
}

TEST_F(StandardPopups, ABattleWaitsForEnoughRegimentsUnlessThePlayerHasTurnedAway) {
    Wound(0, 5);
    const int fit = game.Get<IViewPresenter>().GetRegimentCollection()->NumAvailableRegiments();
    Popups().ShowNotEnoughRegimentsPopup(nullptr, fit + 1, Note("heal"), Note("turned away"))->Close();
    const auto tooFew = Popups().ShowNotEnoughRegimentsPopup(nullptr, fit + 2, Note("heal"), Note("too early"));
    Popups().ShowNotEnoughRegimentsPopup(nullptr, fit + 1, Note("heal"), Note("enough"));
    game.Play("step 6");
    EXPECT_EQ(Noted(), "enough");
    EXPECT_TRUE(tooFew->IsShown());
}

TEST_F(StandardPopups, TheHealersCountDownWhileTheirOfferIsOpen) {
    const auto regiment = Wound(0, 900);
    Popups().ShowRecoverUnitInstaFinishPopup(game.Get<IViewPresenter>().GetRegiment(regiment->ID()), Note("healed"),
                                             Note("cancelled"));
    game.Play("wait \"14m 57s\"\n check\n key back\n gone \"Time left\"");
    EXPECT_EQ(Noted(), "") << "the back key only closes";
}

TEST_F(StandardPopups, AnExpeditionSlotIsBoughtAfterAQuestion) {
    Popups().ShowBuySlotPopup(game.Get<IViewPresenter>().GetExpeditions()->Slots().back(), Note("bought"),
                              Note("cancelled"));
    game.Play("wait \"Hire a guide\"\n check\n tap ConfirmButton\n gone \"Hire a guide\"");
    EXPECT_EQ(Noted(), "bought");
}

TEST_F(StandardPopups, TheBackKeyAlsoClosesAPopupThatAnotherOneHadCovered) {
    Popups().ShowBuySlotPopup(game.Get<IViewPresenter>().GetExpeditions()->Slots().back(), {}, {});
    Popups().ShowNotEnoughResourcesPopup(Make<CostPresenter>("gold", 50), "test");
    game.Play("tap \"Not Now\"\n wait \"Hire a guide\"\n step 0.1\n key back\n gone \"Hire a guide\"");
    EXPECT_FALSE(Popups().IsPopupActive());
}

TEST_F(StandardPopups, AnAnnouncementIsAcceptedOnceAndClosesAfterItsRewardHasFlown) {
    const auto announced = [] { return PlayedGame::Get<GameModel>().User().ParsedUserSession()->announcements; };
    EXPECT_THAT(announced(), testing::IsEmpty());
    game.Play("clock 2600000\n restart");
    ShowFrame();
    const auto announcement = announced().at(0);
    announcement->link = "https://example.com/news";
    announcement->linkText = "Read more";
    Screens().AnnouncementsPendingActionExecuted(announcement, Popups(), Note("done"));
    game.Play("step 0.2\n check\n tap ClaimButton\n step 0.5\n tap LinkButtonGO");
    EXPECT_EQ(Screens().CurrentState(), State::Announcements);
    game.WaitUntil([&] { return Screens().CurrentState() == State::WorldMap; });
    EXPECT_EQ(Noted(), "done");
    EXPECT_EQ(game.Server().Count("AcceptAnnouncement"), 1);
}

TEST_F(StandardPopups, TheRatingSendsOnlyTheSecondAnswerAndStartsAnewEachTime) {
    Screens().AppRatingPendingActionExecuted({}, Popups(), Note("done"));
    game.Play("tap yesButton\n wait \"Spread the Word\"\n key back\n gone yesButton");
    Screens().AppRatingPendingActionExecuted({}, Popups(), Note("done"));
    game.Play("check\n tap noButton twice\n wait \"Tell Us Why\"");
    game.Play("step 0.5\n tap noButton\n gone noButton\n expect player.appRatingDecision.lastChoice Negative_no");
    EXPECT_EQ(Noted(), "done, done");
    EXPECT_EQ(game.Server().Count("AppRatingDecision"), 1);
}

TEST_F(StandardPopups, ARequestOpensItsPopupForTheBackKey) {
    Popups().Open(CreditsPopupRequest{});
    EXPECT_TRUE(Popups().IsPopupActive());
    game.Play("step 0.5\n key back\n step 0.5");
    EXPECT_FALSE(Popups().IsPopupActive());
}

TEST(PopupOpeners, ARequestThatNoClassOpensIsAnErrorWithItsName) {
    engine::Container none;
    EXPECT_THAT(ErrorOf([&] { PopupOpeners(none).Open(CreditsPopupRequest{}); }),
                testing::HasSubstr("CreditsPopupRequest"));
}

}  // namespace

}  // namespace Diza

#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "model/GameModel.h"
#include "model/config/ParsedCost.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedUserState.h"
#include "support/game/FramedGame.h"

namespace Diza {

namespace {

/// Popups that name a price, or what the player lacks for it.
class QuestionsAboutPrices : public FramedGame {
protected:
    static void Own(const std::string& resource, int amount) {
        auto& resources = PlayedGame::Get<IResourceController>();
        resources.GetAvailableAmount(resource);  // makes one that the player has never had
        PlayedGame::Get<GameModel>().User().State()->resources[resource]->stock = amount;
    }

    static void WaitForMidnight() {
        auto& clock = dynamic_cast<engine::Clock&>(engine::Player::Clock());
        clock.SetUtcTicks(clock.UtcTicks() + base::TimeSpan::TicksPerDay);
    }

    /// 100 at first
    Ptr<ICostPresenter> PriceIn(const std::string& resource) {
        _price = 100;
        return Make<CostPresenter>(resource, [this] { return _price; });
    }

    int _price = 0;
};

}  // namespace

TEST_F(QuestionsAboutPrices, CloseUnansweredOnceThePlayerWouldBeAskedSomethingElse) {
    struct Case {
        std::string question, resource;
        int owned, ownedLater;
        std::string answer;
        std::function<void(Ptr<ICostPresenter>)> ask;
    };
    const auto lacks = [](Ptr<ICostPresenter> price) { Popups().ShowNotEnoughResourcesPopup(price, "test"); };
    const Case cases[] = {
        {"a price in diamonds", "hardCurrency", 500, 99, "refused",
         [&](Ptr<ICostPresenter> price) {
             PlayedGame::Get<IDiamondConfirmationService>().ShowConfirmationPopup(price, Note("paid"), Note("refused"));
         }},
        {"too few diamonds", "hardCurrency", 10, 100, "", lacks},
        {"too little gold", "gold", 10, 100, "", lacks},
        {"too few war coins", "war_coins", 10, 100, "", lacks},
        {"too few tokens of a faction", "faction2_coins", 10, 100, "", lacks},
        {"too little dust", "dust", 10, 100, "", lacks},
        {"diamonds in place of gold", "gold", 10, 11, "refused",
         [&](Ptr<ICostPresenter> price) {
             Popups().ShowSubstituteResourcePopup(price, Note("paid"), Note("refused"));
         }},
    };
    const std::pair<const char*, std::function<void(const Case&)>> changes[] = {
        {"midnight", [](const Case&) { WaitForMidnight(); }},
        {"nothing left to pay for", [this](const Case&) { _price = 0; }},
        {"another purse", [](const Case& question) { Own(question.resource, question.ownedLater); }},
    };
    for (const Case& question : cases)
        for (const auto& [change, happen] : changes) {
            SCOPED_TRACE(question.question + ", " + change);
            Own(question.resource, question.owned);
            question.ask(PriceIn(question.resource));
            game.Play("step 2.1");
            EXPECT_TRUE(Popups().IsPopupActive()) << "nothing has changed yet";
            happen(question);
            game.Play("step 1.1");
            EXPECT_FALSE(Popups().IsPopupActive());
            EXPECT_EQ(Noted(), question.answer);
        }
}

TEST_F(QuestionsAboutPrices, NameThePriceAsItIsNow) {
    Own("hardCurrency", 10);
    Popups().ShowNotEnoughResourcesPopup(PriceIn("hardCurrency"), "test");
    game.Play("wait \"This costs 100\"");
    _price = 90;
    game.Play("wait \"This costs 90\"\n key back");

    Own("hardCurrency", 500);
    PlayedGame::Get<IDiamondConfirmationService>().ShowConfirmationPopup(PriceIn("hardCurrency"), Note("paid"));
    game.Play("wait \"This takes 100\"");
    _price = 90;
    game.Play("wait \"This takes 90\"\n tap Confirm");
    EXPECT_EQ(Noted(), "paid");
}

}  // namespace Diza

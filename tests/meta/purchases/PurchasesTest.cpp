#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/config/ParsedCost.h"
#include "support/game/Veteran.h"

namespace Diza {

class Purchases : public Veteran {
protected:
    std::function<void()> Note(std::string text) {
        return [this, text] { answers += text; };
    }
    void Ask(const char* type, int amount) {
        Get<IDiamondConfirmationService>().ShowConfirmationPopup(Make<CostPresenter>(type, amount), Note("yes "),
                                                                 Note("no "));
    }

    std::string answers;
};

TEST_F(Purchases, ManyDiamondsAreAskedForUnlessThePlayerHasWavedThatOffForToday) {
    Ask("gold", 5000);
    Ask("hardCurrency", 1);
    EXPECT_EQ(answers, "yes yes ");

    answers.clear();
    Ask("hardCurrency", 500);
    game.Play("tap DontAskAgain\n tap Deny\n gone ConfirmPurchasePopup");
    Ask("hardCurrency", 500);
    EXPECT_EQ(answers, "no ") << "a refusal silences nothing";
    game.Play("tap DontAskAgain\n tap Confirm\n gone ConfirmPurchasePopup");
    Ask("hardCurrency", 500);
    EXPECT_EQ(answers, "no yes yes ");

    answers.clear();
    Pass(86400);
    Ask("hardCurrency", 500);
    EXPECT_EQ(answers, "");
    game.Play("wait Confirm\n step 1\n key back\n gone ConfirmPurchasePopup");
    EXPECT_EQ(answers, "no ");
}

TEST_F(Purchases, OnlyWhatThePlayerCanPayGoesAhead) {
    Given({{"resources.gold.stock", "500"}});
    const auto buy = [&](int gold, bool isSubstitutable) {
        const auto price =
            Make<CostPresenter>(ParsedCost{.substitutable = isSubstitutable, .resource = "gold", .amount = gold});
        Get<IPurchaseService>().PurchaseWithCost(price, Note("bought "), Note("left "));
    };
    buy(500, false);
    buy(501, false);
    game.Play("wait \"You don't have enough gold.\"");
    buy(501, true);
    game.Play("step 1");
    EXPECT_EQ(answers, "bought ");
}

}  // namespace Diza

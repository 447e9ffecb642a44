#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "meta/economy/ResourceController.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "meta/presenters/observers.h"
#include "model/config/CostCurve.h"
#include "model/config/ParsedCost.h"
#include "support/game/Veteran.h"

namespace Diza {

TEST(CostCurve, RunsStraightBetweenItsPointsAndLevelBeyondThem) {
    const CostCurve curve({"wait", {{10, 1}, {20, 5}, {120, 55}}});
    for (const auto& [x, y] :
         {std::pair{-5, 1.f}, {10, 1.f}, {15, 3.f}, {20, 5.f}, {70, 30.f}, {120, 55.f}, {9999, 55.f}})
        EXPECT_FLOAT_EQ(curve.Evaluate(x), y) << x;
    EXPECT_EQ(CostCurve({"empty", {}}).Evaluate(3), 0);
    EXPECT_THROW(CostCurve({"broken", {{1}}}), GameError);
}

class Economy : public Veteran {
protected:
    struct Purse : base::Object, IUserResourceChangeObserver {
        void ResourceChanged(int amount) override { amounts.push_back(amount); }
        void ResourceGranted(std::optional<Vec3>) override {}
        std::vector<int> amounts;
    };

    void SetUp() override {
        Veteran::SetUp();
        Given({{"resources.gold.stock", "500"}, {"resources.hardCurrency.stock", "15"}});
    }
    static int Stock(const char* type) { return Get<IResourceController>().GetAvailableAmount(type); }
};

TEST_F(Economy, DiamondsStandInForMissingGoldOnly) {
    const struct {
        const char* type;
        int amount;
        bool plainly, withDiamonds;
    } prices[] = {{"gold", 500, true, true},         {"gold", 501, false, true},
                  {"gold", 1500, false, true},       {"gold", 1600, false, false},
                  {"hardCurrency", 15, true, true},  {"hardCurrency", 16, false, false},
                  {"war_coins", 99999, false, false}};
    for (const auto& [type, amount, plainly, withDiamonds] : prices) {
        EXPECT_EQ(View().CanAfford(Make<CostPresenter>(type, amount), false), plainly) << amount << type;
        EXPECT_EQ(View().CanAfford(Make<CostPresenter>(type, amount), true), withDiamonds) << amount << type;
    }
    const Ptr<ICostPresenter> price = Make<CostPresenter>("gold", 600);
    View().CanAfford(price, true);
    EXPECT_EQ(View().GetHCNecessaryForSubstitution(price)->Amount(), 2);

    Get<IResourceController>().DeductResource({.substitutable = true, .resource = "gold", .amount = 600});
    EXPECT_EQ(Stock("gold"), 0);
    EXPECT_EQ(Stock("hardCurrency"), 13);
    EXPECT_EQ(Get<IInstantCurrencyController>().CalculateInstaFinishCost(InstantFinishType::Default, 121), 5)
        << "rounded up";
}

TEST_F(Economy, APurseHearsOfLocalChangesAlsoAfterTheScreensWereReset) {
    Purse before, after;
    const auto gold = View().GetPlayerResource("gold");
    gold->ListenChange(before);
    Get<IResourceController>().GrantResource({.resource = "gold", .amount = 20});
    game.Play("step 0.1");
    EXPECT_THAT(before.amounts, testing::Each(520));
    EXPECT_EQ(gold->Amount(), 520);

    View().UnregisterAll();
    before.amounts.clear();
    const auto again = View().GetPlayerResource("gold");
    again->ListenChange(after);
    Get<ISupplyController>().SetSupply("gold", 7);
    EXPECT_THAT(before.amounts, testing::IsEmpty());
    EXPECT_THAT(after.amounts, testing::ElementsAre(7));
}

TEST_F(Economy, APurseHearsWhenAWholeStateTakesALocalPaymentBack) {
    Purse purse;
    const auto gold = View().GetPlayerResource("gold");
    gold->ListenChange(purse);
    Get<IResourceController>().DeductResource({.resource = "gold", .amount = 20});
    Player().resources.At("gold")->stock = 500;
    Get<GameModel>().User().NotifyModelReloaded();
    EXPECT_THAT(purse.amounts, testing::ElementsAre(480, 500));

    Get<IResourceController>().DeductResource({.resource = "gold", .amount = 20});
    purse.amounts.clear();
    Player().resources.Remove("gold");
    Get<GameModel>().User().NotifyModelReloaded();
    EXPECT_THAT(purse.amounts, testing::ElementsAre(0)) << "a state without gold";
}

TEST_F(Economy, AReloadEndsThePauseOfARewardThatWasNeverRevealed) {
    Get<ResourceController>().SetPausedResourceNotifications(true);
    Reload();
    EXPECT_FALSE(Get<ResourceController>().PausedResourceNotifications());
}

}  // namespace Diza

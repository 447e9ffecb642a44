#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "features/forge/smithy/IForgeService.h"
#include "features/offers/dailyoffer/DailyOfferRegimentBackgroundSettings.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/shop/items/ShopController.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/presenters/observers.h"
#include "meta/rewards/RewardToken.h"
#include "model/config/ParsedConfigFile.h"
#include "model/regiments/Regiment.h"
#include "model/signals/shopSignals.h"
#include "rules/logic/units/BaseUnit.h"
#include "support/game/Veteran.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IDailyOfferService.h"

namespace Diza {
namespace {

class Buyer final : public base::Object, public ITransactionObserver {
public:
    void HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>&, const Ptr<RewardToken>& token) override {
        tokens.push_back(token);
    }

    std::vector<Ptr<RewardToken>> tokens;
};

class ShopAndForge : public Veteran {
protected:
    void SetUp() override {
        Veteran::SetUp();
        game.Play("tap Collect\n tap SeasonInformationView/CloseButton\n step 2");  // the popups that greet the player
    }

    template <class T>
    static T& Meta() {
        return MetaGameInstaller::Resolve<T>();
    }
};

TEST_F(ShopAndForge, AShipThatIsAskedForTwiceAndARegimentAreEachBoughtOnce) {
    const int diamonds = OnServer("resources.hardCurrency.stock");
    const auto buyer = Make<Buyer>();
    for (const char* id : {"SmugglerShip", "SmugglerShip", "GUA_4"})
        Get<ShopController>().PurchaseShopItem(View().GetShopItem(id), buyer);
    game.WaitUntil([&] { return buyer->tokens.size() == 2; });

    EXPECT_EQ(OnServer("resources.hardCurrency.stock"), diamonds - 60);
    EXPECT_FALSE(buyer->tokens.front()->Rewards().empty());
    EXPECT_TRUE(View().GetRegiment("GUA_4")->IsUnlocked());
    game.Play("agree");
}

TEST_F(ShopAndForge, TheDailyOfferEndsWhenItIsBought) {
    const auto& offer = Meta<IDailyOfferModel>();
    ASSERT_TRUE(offer.IsAvailable());
    const std::string stock = "resources." + offer.ShardId() + ".stock";
    const int shards = OnServer(stock);
    Meta<IDailyOfferService>().BuyOffer({});
    game.WaitUntil([&] { return !offer.IsAvailable(); });
    EXPECT_EQ(OnServer(stock), shards + offer.ShardAmount());
}

TEST_F(ShopAndForge, TheDailyOfferHasAPictureOfEachRegiment) {
    const auto& pictures = *Get<MasterAssetSettings>().DailyOfferRegimentBackgroundSettings;
    for (const auto& regiment : Get<GameModel>().Config().ConfigFile()->regiments)
        if (!regiment->shopItemId.empty()) EXPECT_EQ(pictures.GetBackgroundData(regiment->id).RegimentId, regiment->id);
}

TEST_F(ShopAndForge, TheSubscriptionsBadgeLeadsToItsOfferAndThenToHowItStands) {
    EXPECT_EQ(Meta<SubscriptionController>().SubscriptionState(), SubscriptionState::OfferAvailable);
    Get<engine::SignalBus>().Fire(SubscriptionBadgeClickSignal{});
    game.Play("tap ShopItemDetailPopup/Buy\n tap \"Splendid\"");
    EXPECT_EQ(Meta<SubscriptionController>().SubscriptionState(), SubscriptionState::Open);
    Get<engine::SignalBus>().Fire(SubscriptionBadgeClickSignal{});
    game.Play("wait \"29 deliveries to come\"\n tap \"Splendid\"\n gone SubscriptionPopupWidget\n agree");
}

TEST_F(ShopAndForge, PotionsBecomeDustAndDustBecomesSoldiers) {
    Given({{"regiments.GUA_1.level", "23"}, {"resources.dust.stock", "40"}});
    auto& paragon = Get<IUltraProgressionService>();
    Meta<IPopupFactory>().ShowConvertPopup(
        View().GetConsumable("PotionL", ConsumableType::Potion),
        [&](const std::string& id, int amount) { paragon.ConvertInventoryItem(id, amount, {}); }, {});
    game.Play("tap More\n tap ConfirmConvert\n step 1\n expect resources.dust.stock 104");

    bool hasGrown = false;
    Meta<IPopupFactory>().ShowDustApplicationPopup("GUA_1", [&](bool changed) { hasGrown = changed; });
    game.Play("tap ApplyDust\n wait \"Paragon level 1\"\n tap DustConsumablePopup/Close\n expect resources.dust.stock "
              "4\n agree");
    EXPECT_TRUE(hasGrown);
    EXPECT_EQ(paragon.GetProgressionBonusStackSize("GUA_1"), 1);
}

TEST_F(ShopAndForge, AnImprovedWeaponRaisesTheAttackInBattle) {
    const auto attackOfAllUnits = [&] {
        game.Play("battle C01_S181\n deploy\n turn");
        double sum = 0;
        for (const auto unit : engine::FindComponent<BattleRunnerView>()->BattleRunner().AllActiveUnits())
            sum += unit->DamageSystem().UnitStats()->Attack();
        game.Play("restart");
        game.Arrive(GameModule::WorldMap);
        return sum;
    };
    const double before = attackOfAllUnits();
    for (const std::string& id : Player().regiments.Keys()) {
        game.Server().SetValue("resources.item_upgrade_base.stock", "3");
        Get<IForgeService>().Improve(id, Slot::Weapon, 3, {});
        game.Play("step 0.5\n expect regiments." + id + ".equipment.weapon.level 2");
    }
    EXPECT_GT(attackOfAllUnits(), before);
}

}  // namespace
}  // namespace Diza

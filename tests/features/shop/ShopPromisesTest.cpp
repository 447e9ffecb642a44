#include "support/game/KeptPromises.h"

namespace Diza {
namespace {

/// What merchants, the shop, ships, scrolls and gifts announce.
using ShopPromises = KeptPromises;

TEST_P(ShopPromises, OfMerchants) {
    for (const char* shire : {"C01_S011", "C01_S034", "C01_S200", "C01_S222"}) {
        game.Play(Format("visit {0}\n wait MerchantItemWidget\n step 0.5", {shire}));
        for (const auto* offer : engine::SeenScreen::Named("MerchantItemWidget")) {
            const std::string name = offer->Name();
            SCOPED_TRACE(shire + (" " + Text(name + "/_name")));
            if (!Seen(name + "/Buy")) continue;
            const bool isBought = Buy(name + "/Buy", GoodsOn(*offer)) != Payment::Refused;
            const bool isEndless = shire == std::string("C01_S200");
            EXPECT_EQ(Seen(name + "/_status") != nullptr, isBought && !isEndless) << "it is marked as sold";
        }
        game.Play("leave");
    }
    game.Play("agree");
}

TEST_P(ShopPromises, OfTheShop) {
    game.Play("tap GoldShopButton\n state Shop");
    for (const char* tab : {"HighlightsTab", "DailyDealsTab", "DiamondsTab", "GoldTab"}) {
        game.Play(Format("tap {0}\n step 0.5", {tab}));
        std::vector<std::string> products;
        for (const auto* product : engine::SeenScreen::Named("_shelf/Buy"))
            products.push_back(product->Parent()->Name());
        for (const std::string& name : products) {
            SCOPED_TRACE(name);
            if (Buy(name + "/Buy", GoodsOn(*Seen(name))) != Payment::Refused)
                game.Play("tap \"Splendid\"\n gone \"Splendid\"\n step 0.5");
        }
    }
    game.Play("agree");
}

TEST_P(ShopPromises, OfShips) {
    game.Play("visit C01_T001\n state Harbour\n step 1");
    for (const char* ship : {"Buy_MerchantShip", "Buy_SmugglerShip", "Buy_ImperialShip", "Buy_MerchantShip_5Times"}) {
        SCOPED_TRACE(ship);
        const Goods owned = Owned(), paid = PriceOn(ship);
        game.Play("tap " + std::string(ship) + "\n step 0.5");
        if (Seen("Confirm")) game.Play("tap Confirm");
        game.Play("state GatchaRewards\n wait ReturnButton\n step 2");
        ExpectGains(owned, GoodsOn(*Seen("GatchaRewardScreenView")) + paid);
        game.Play("tap ReturnButton\n state Harbour\n step 0.5");
    }
    game.Play("agree");
}

TEST_P(ShopPromises, OfTheInventory) {
    game.Play("tap Nav_Inventory_Button\n state Inventory\n step 1");
    for (const char* tab : {"Cards", "Potions", "Shards"}) {
        game.Play(Format("tap \"{0}\"\n step 0.5", {tab}));
        std::vector<std::string> things;
        for (const auto& button : engine::SeenScreen::Buttons())
            if (button.object->IsInside(*Seen("_scrollTableView"))) things.push_back(button.object->Name());
        for (const std::string& thing : things) {
            game.Play("tap _scrollTableView/" + thing + "\n step 0.3");
            for (const std::string trade : {"TrainingCard_Sell_Button", "Btn_Dust"}) {
                SCOPED_TRACE(trade + " for " + thing);
                if (!Seen(trade)) continue;
                const Goods owned = Owned(), revenue = Goods() - PriceOn(trade);
                game.Play("tap " + trade + "\n step 0.5");
                for (const char* answer : {"GenericPopupContainer/LeftButton", "ConfirmConvert", "ConfirmButton"})
                    if (Seen(answer)) game.Play("tap " + std::string(answer) + "\n step 0.5");
                ExpectGains(owned, revenue + Goods{{IdIn(thing), -1}});
            }
        }
    }
    game.Play("agree");
}

TEST_P(ShopPromises, OfScrolls) {
    game.Play("visit C01_S030\n state MissionBriefing\n step 1");
    const auto scrolls = engine::SeenScreen::Named("BoosterView/BoosterItemUseView/Button");
    EXPECT_THAT(scrolls, testing::SizeIs(3));
    for (const auto* scroll : scrolls) {
        SCOPED_TRACE(scroll->Child("Picture/Icon")->Get<engine::UISprite>()->SpriteName());
        game.Script().Tap(*scroll);
        game.Play("step 0.5");
        if (Seen("ConfirmPurchase")) {
            Buy("ConfirmPurchase", GoodsOn(*Seen("BuyMerchantConfirmationPopup")));
            game.Script().Tap(*scroll);
            game.Play("step 0.5");
        }
        const Goods owned = Owned();
        const int left = Number("BoosterInfo/UseButtonLabel"), minutes = Number("BoosterInfo/Description");
        game.Play("tap BoosterInfo/Use\n step 0.5");
        const Json running = State()["boosterData"]["activeBoosters"].back();
        const std::string id = running["boosterName"];
        ExpectGains(owned, {{id, -1}});
        EXPECT_EQ(left, owned.at(id));
        EXPECT_NEAR(running["activeConditions"][0]["expiresAt"], DizaTime::UtcNowUnix() + 60 * minutes, 3);
    }
    game.Play("leave\n agree");
}

TEST_P(ShopPromises, OfTheDay) {
    for (int day = 0; day < 3; ++day) {
        game.Play("clock 86400\n restart\n state DailyLoginRewards\n step 1");
        Goods goods = GoodsOn(*Seen("_currentMarker")->Parent()), owned = Owned();
        game.Play("tap Collect\n step 2");
        ExpectGains(owned, goods);
    }
    game.Play("leave\n agree");
}

INSTANTIATE_TEST_SUITE_P(, ShopPromises, testing::Values(2));

}  // namespace
}  // namespace Diza

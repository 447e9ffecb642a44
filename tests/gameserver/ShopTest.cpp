#include "gameserver/Played.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {
namespace {

Json Purchase(const std::string& uuid, const std::string& id) { return {{"uuid", uuid}, {"shopItemId", id}}; }

int Held(Played& played, const std::string& resource) {
    const Json stock = played.At("resources." + resource + ".stock");
    return stock.is_null() ? 0 : stock.get<int>();
}

TEST(Shop, OnlyRewardsThatAreShownWithAnAmountAreAddedUp) {
    Json rewards = RewardsOf({"item:CommonWeapon 2", "gold 5"});
    AddReward(rewards, Reward("item", "CommonWeapon"));
    AddReward(rewards, Reward("resource", "gold", 5));
    ASSERT_EQ(rewards.size(), 4);
    EXPECT_EQ(rewards[0], rewards[3]);
    EXPECT_EQ(rewards[2].at("amount"), 10);
}

TEST(Shop, AShipIsFreeThenTakesAVoucherThenItsPriceAndEachPurchaseCountsOnce) {
    Played played("all");
    played.Change([](Call& call) {
        call.state["shop"]["vouchers"]["MerchantShip"] = {{"shopItemId", "MerchantShip"}, {"amount", 1}};
    });
    const int cargo = 150;
    int gold = Held(played, "gold");
    for (const auto& [uuid, change] :
         {std::pair{"free", cargo}, {"voucher", cargo}, {"paid", cargo - 1000}, {"paid", 0}}) {
        played.Ask("BuyShopItem", Purchase(uuid, "MerchantShip"));
        EXPECT_EQ(Held(played, "gold"), gold += change) << uuid;
    }
    played.game.MoveClock(SecondsPerDay);
    played.Ask("BuyShopItem", Purchase("next day", "MerchantShip"));
    EXPECT_EQ(Held(played, "gold"), gold + cargo);
}

TEST(Shop, NothingCostsMoreThanTheDeviceHasShown) {
    Played played("all");
    played.game.Ask(played.userId, RouteName("BuyShopItem"), Purchase("free", "MerchantShip"));  // on another device
    const int gold = played.At("resources.gold.stock");
    EXPECT_NE(played.RefusalOf("BuyShopItem", Purchase("no longer free", "MerchantShip")), "");
    EXPECT_EQ(played.At("resources.gold.stock"), gold);

    played.Ask("State");
    EXPECT_EQ(played.RefusalOf("BuyShopItem", Purchase("paid", "MerchantShip")), "");
    EXPECT_LT(played.At("resources.gold.stock"), gold);
}

TEST(Shop, AGiftComesBackTheNextDayAndTheDailyOfferIsPaidOnce) {
    Played played("map");
    const int diamonds = Held(played, "hardCurrency");
    played.Ask("BuyShopItem", Purchase("a", "diamonds_small"));
    EXPECT_NE(played.RefusalOf("BuyShopItem", Purchase("b", "diamonds_small")), "");
    played.game.MoveClock(SecondsPerDay);
    played.Ask("BuyShopItem", Purchase("c", "diamonds_small"));
    for (int times = 0; times < 2; ++times)
        played.Ask("BuyDailyOffer", {{"offerId", played.At("dailyOffer.bundleId")}});
    EXPECT_EQ(Held(played, "hardCurrency"), diamonds + 2 * 25 - 40);
}

TEST(Shop, OffersAreForRegimentsThatLackStars) {
    Played played("all");
    const auto setStars = [&](int stars) {
        played.Change([=](Call& call) {
            for (const auto& [id, regiment] : call.state["regiments"].items())
                if (id != "PIK_1") regiment["starLevel"] = stars;
        });
        played.Ask("State");
    };
    const auto expectNoShardsBut = [&](std::string_view useful) {
        const Json merchants = played.At("merchants");
        for (const auto& [id, merchant] : merchants.items())
            for (const Json& offer : merchant.at("items")) {
                const std::string good = offer.at("reward").at("name");
                EXPECT_TRUE(offer.at("used") || good == useful || !good.ends_with("_token")) << id << " sells " << good;
            }
    };
    setStars(0);
    const char* const withShards[] = {"lion_drill", "starter_bundle"};
    for (const char* product : withShards) EXPECT_TRUE(FindEntry(played.At("shop.products"), product));
    EXPECT_NE(played.At("dailyOffer.bundleId"), "PIK_1");
    for (int day = 0; day < 3; ++day) {
        setStars(3);
        EXPECT_EQ(played.At("dailyOffer.bundleId"), "PIK_1");
        for (const char* product : withShards) EXPECT_FALSE(FindEntry(played.At("shop.products"), product)) << product;
        played.game.MoveClock(SecondsPerDay);
        played.Login();
        expectNoShardsBut("PIK_1_token");
    }
    played.Change([](Call& call) {
        call.state["regiments"]["PIK_1"]["starLevel"] = 2;
        Grant(call, Json::array({Reward("resource", "PIK_1_token", 50)}));
    });
    played.Ask("PromoteRegiment", {{"regimentId", "PIK_1"}});
    EXPECT_LE(played.At("dailyOffer.validUntil"), played.game.Now()) << "nobody lacks a star any longer";
    expectNoShardsBut("");
}

TEST(Shop, CardsOnSaleAreThoseThatRegimentsLack) {
    Played played("map");
    played.Change([](Call& call) { call.state["unlocks"]["features"].erase("Forge"); });
    const auto cardsOfTheNextDay = [&] {
        played.game.MoveClock(SecondsPerDay);
        played.Login();
        std::set<std::string> cards;
        const auto note = [&](const Json& reward) {
            if (reward.at("type") == "regimentupgrade") cards.insert(reward.at("name"));
        };
        const Json products = played.At("shop.products"), merchants = played.At("merchants");
        for (const Json& product : products) std::ranges::for_each(product.at("rewards"), note);
        for (const Json& merchant : merchants)
            for (const Json& offer : merchant.at("items")) note(offer.at("reward"));
        return cards;
    };
    EXPECT_EQ(cardsOfTheNextDay(), std::set<std::string>()) << "all sets are complete";
    played.Change([](Call& call) {
        Json& set = call.state["regiments"]["GUA_1"]["upgradeSetStates"]["GuardianSet2"];
        set["state"] = set["upgrades"][1]["state"] = set["upgrades"][2]["state"] = "open";
    });
    EXPECT_EQ(cardsOfTheNextDay(), (std::set<std::string>{"armor", "damage"}));
    EXPECT_TRUE(FindEntry(played.At("shop.products"), "daily_drill"));
    played.Change([](Call& call) { AddToInventory(call, "regimentUpgrades", "armor", 1); });
    EXPECT_FALSE(FindEntry(played.At("shop.products"), "daily_drill")) << "only one more card is of use";
}

TEST(Shop, TheSubscriptionPaysThirtyTimesAndThenIsOnSaleAgain) {
    Played played("all");
    const std::string product = "davorudad_0_starter.subscription_30";
    const int diamonds = Held(played, "hardCurrency");
    played.Ask("BuyShopItem", Purchase("a", product));
    EXPECT_NE(played.RefusalOf("BuyShopItem", Purchase("b", product)), "");
    for (int day = 0; day < 32; ++day) {
        const Json before = played.At("pendingActions");
        played.game.MoveClock(SecondsPerDay);
        played.Ask("State");
        for (const Json& action : before)
            EXPECT_TRUE(FindEntry(played.At("pendingActions"), action.at("uuid").get<std::string>(), "uuid"))
                << "a diff can't take an action away";
        for (const Json& action : played.At("pendingActions"))
            if (action.at("actionType").get<std::string>().starts_with("subscription"))
                played.Ask("CollectSubscriptionLoginRewards", {{"uuid", action.at("uuid")}});
    }
    EXPECT_EQ(Held(played, "hardCurrency"), diamonds + 30 * 20);
    EXPECT_EQ(played.RefusalOf("BuyShopItem", Purchase("c", product)), "");
}

TEST(Merchants, AnOfferIsSoldOnceAndNewGoodsCostOnlyBeforeTheirTime) {
    Played played("all");
    const Json offer = played.At("merchants.merchant.items.0");
    const int gold = Held(played, "gold"), diamonds = Held(played, "hardCurrency");
    for (int times = 0; times < 2; ++times)
        played.Ask("BuyMerchantItem", {{"merchantId", "merchant"}, {"merchantItemId", offer.at("id")}});
    EXPECT_EQ(Held(played, "gold"), gold - offer.at("cost").at("amount").get<int>());

    const auto isRestocked = [&](const char* purchase) {
        const Json before = played.At("merchants.merchant.items.0.id");
        played.Ask("ReloadMerchant", {{"merchantId", "merchant"}, {"purchase", purchase}});
        return played.At("merchants.merchant.items.0.id") != before;
    };
    EXPECT_FALSE(isRestocked("timer"));
    EXPECT_TRUE(isRestocked("paid"));
    played.game.MoveClock(4 * 3600);
    EXPECT_TRUE(isRestocked("paid"));
    EXPECT_EQ(Held(played, "hardCurrency"), diamonds - 10);
}

TEST(Forge, MaterialsAreWorkedInBitByBitAndGoodsBecomeDust) {
    Played played("all");
    const int gold = Held(played, "gold"), dust = Held(played, "dust");
    for (const auto& [amount, level, progress] : {std::tuple{2, 1, 2}, {1, 2, 0}}) {
        played.Ask(
            "ImproveEquipment",
            {{"regimentId", "GUA_1"}, {"slot", "armor"}, {"materialId", "item_upgrade_base"}, {"amount", amount}});
        EXPECT_EQ(played.At("regiments.GUA_1.equipment.armor"),
                  Json({{"level", level}, {"upgradeProgress", progress}}));
    }
    EXPECT_EQ(Held(played, "gold"), gold - 3 * 20);

    const int shards = Held(played, "GUA_1_token") + Held(played, "GUA_4_token");
    played.Ask("MassConvertItemToDust", {{"itemIds", {"GUA_1_token", "GUA_4_token"}}, {"itemType", "resource"}});
    EXPECT_EQ(Held(played, "dust"), dust + 10 * shards);
    EXPECT_EQ(Held(played, "GUA_1_token"), 0);
}

TEST(Forge, RefusesWhatTheRulesForbid) {
    Played played("all");
    const auto improve = [](const char* slot, const char* material, int amount) {
        return Json{{"regimentId", "GUA_1"}, {"slot", slot}, {"materialId", material}, {"amount", amount}};
    };
    const auto trade = [](const char* to, int amount) {
        return Json{{"fromId", "item_upgrade_base"}, {"toId", to}, {"amount", amount}};
    };
    const std::pair<const char*, Json> requests[] = {
        {"ImproveEquipment", improve("weapon", "item_upgrade_base", 4)},
        {"ImproveEquipment", improve("weapon", "item_upgrade_base", -1)},
        {"ImproveEquipment", improve("weapon", "item_reforge_base", 1)},
        {"ImproveEquipment", improve("hat", "item_upgrade_base", 1)},
        {"TradeMaterials", trade("item_upgrade_rare", 1)},
        {"TradeMaterials", trade("item_upgrade_common", -1)},
        {"TradeMaterials", trade("item_upgrade_common", 2'000'000'000)},
        {"ConvertItemToDust", {{"itemId", "gold"}, {"amount", 1}}},
        {"ConvertItemToDust", {{"itemId", "PotionL"}, {"amount", -1}}},
        {"ApplyDust", {{"regimentId", "GUA_1"}, {"amount", -1}}},
        {"BuyMerchantItem",
         {{"merchantId", "faction1Merchant"}, {"merchantItemId", played.At("merchants.faction1Merchant.items.0.id")}}},
    };
    for (const auto& [route, payload] : requests)
        EXPECT_EQ(played.RefusalOf(route, payload), "RuleViolation") << route << JsonText(payload);
}

}  // namespace

}  // namespace gameserver

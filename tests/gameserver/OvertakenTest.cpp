#include "gameserver/Played.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

/// Two devices of a player order the same before either hears of the other.
TEST(Overtaken, AnOrderCostsNothingIfAnotherDeviceHasJustGivenIt) {
    Played played("all");
    played.Change([](Call& call) {
        Grant(call, RewardsOf({"GUA_1_token 500", "dust 500", "item_upgrade_base 9", "consumable:PotionS 3",
                               "regimentupgrade:damage 3"}));
        Json& regiment = call.state["regiments"]["GUA_1"];
        regiment.update({{"level", 23}, {"starLevel", 1}, {"availableInRaidAt", call.now + 9000}});
    });
    played.Login();

    const Json guard = {{"regimentId", "GUA_1"}};
    const auto of = [&](Json more) {
        more.update(guard);
        return more;
    };
    const std::pair<const char*, Json> orders[] = {
        {"PromoteRegiment", guard},
        {"ApplyDust", of({{"amount", 100}})},
        {"HealRaidRegiment", guard},
        {"ApplyConsumable", of({{"consumableId", "PotionS"}})},
        {"ApplyConsumableForLevel", of({{"consumables", {{"PotionS", 2}}}})},
        {"ImproveEquipment", of({{"slot", "weapon"}, {"materialId", "item_upgrade_base"}, {"amount", 1}})},
        {"TradeMaterials", {{"fromId", "item_upgrade_base"}, {"toId", "item_upgrade_common"}, {"amount", 1}}},
        {"DestroyRegimentUpgrade", {{"upgradeId", "damage"}, {"amount", 2}}},
        {"ConvertItemToDust", {{"itemId", "GUA_1_token"}, {"amount", 2}}},
        {"ReloadMerchant", {{"merchantId", "merchant"}, {"purchase", "paid"}}},
        {"BuyFactionEnergy", Json::object()},
    };
    for (const auto& [order, payload] : orders) {
        const Json before = *played.game.FindState(played.userId);
        played.game.Ask(played.userId, RouteName(order), payload, 0);
        const Json once = *played.game.FindState(played.userId);
        EXPECT_NE(once, before) << order;
        EXPECT_EQ(played.RefusalOf(order, payload), "") << order;
        const Json now = *played.game.FindState(played.userId);
        for (const char* section : {"regiments", "resources", "inventory", "merchants"})
            EXPECT_EQ(now.at(section), once.at(section)) << order;
    }
}

TEST(Overtaken, AnOrderDoesNothingIfAnotherDeviceHasUsedUpWhatItTakes) {
    Played played("all");
    const Json card = {{"regimentId", "GUA_1"}, {"setId", "GuardianSet4"}, {"setIndexId", "2"}};
    const Json cards = Json::array({{{"id", "damage"}, {"amount", 1}}});
    played.Change([&](Call& call) {
        Json& regiment = call.state["regiments"]["GUA_1"];
        regiment.update({{"level", 23}, {"starLevel", 0}});
        Json& set = regiment["upgradeSetStates"]["GuardianSet4"];
        set["state"] = set["upgrades"][2]["state"] = "open";
        call.state["resources"]["hardCurrency"]["stock"] = 0;
        call.state["inventory"]["regimentUpgrades"] = cards;
    });
    struct {
        const char* order;
        Json payload;
        const char* goods;
        Json enough, tooFew;
    } const cases[] = {
        {"UpgradeRegimentInSet", card, "/inventory/regimentUpgrades", cards, Json::array()},
        {"UpgradeRegimentInSet", card, "/resources/gold/stock", 500, 0},
        {"MountPvseAssault", {{"level_id", "BI_001"}}, "/resources/gold/stock", 500, 0},
        {"PromoteRegiment", {{"regimentId", "GUA_1"}}, "/resources/GUA_1_token/stock", 500, 1},
        {"ApplyDust", {{"regimentId", "GUA_1"}, {"amount", 100}}, "/resources/dust/stock", 500, 99},
    };
    for (const auto& [order, payload, goods, enough, tooFew] : cases) {
        SCOPED_TRACE(std::string(order) + " without " + goods);
        const auto hold = [&, path = Json::json_pointer(goods)](const Json& amount) {
            played.Change([&](Call& call) { call.state[path] = amount; });
        };
        hold(enough);
        played.Ask("State");
        hold(tooFew);
        const Json before = *played.game.FindState(played.userId);
        const int64_t received = played.received[played.userId];
        played.Change([&](Call& call) {  // the order also confirms a reward
            call.state["server"]["unconfirmedTokens"][std::to_string(received)] = {{"chest", Json::object()}};
        });
        const Json lost = played.game.Ask(played.userId, RouteName(order), payload, received).body;
        const Json told = played.Ask(order, payload);
        EXPECT_EQ(told, lost) << "the client repeats an order whose reply is lost";
        EXPECT_TRUE(*played.game.FindState(played.userId) == before);
        // The client may show the result already.
        if (payload == card) EXPECT_EQ(told["regiments"]["GUA_1"]["stats"], before["regiments"]["GUA_1"]["stats"]);
        EXPECT_NE(played.RefusalOf(order, payload), "") << "now the player knows what he lacks";
        hold(enough);
    }
}

TEST(Overtaken, WhoHasNotHeardThatHisAllianceSentHimAwayPaysForNoRaider) {
    Played played("all");
    played.Change([](Call& call) {
        call.state["player"]["allianceId"] = "wayfarers";
        call.state["regiments"]["GUA_1"]["availableInRaidAt"] = call.now + 9000;
    });
    played.Login();
    const Json diamonds = played.At("resources.hardCurrency.stock");
    played.Change([](Call& call) { call.state["player"]["allianceId"] = ""; });
    played.Ask("HealRaidRegiment", {{"regimentId", "GUA_1"}});
    EXPECT_EQ(played.At("resources.hardCurrency.stock"), diamonds);
}

TEST(Overtaken, OnlyTheExpeditionThatThePlayerSeesIsCalledBack) {
    Played played("all");
    const auto order = [](const char* expedition, const char* regiment) {
        return Json{{"expeditionId", expedition}, {"regimentIds", {regiment}}};
    };
    played.Ask("StartExpedition", order("ExpeditionShort", "GUA_1"));
    const auto onAnotherDevice = [&](const char* route, const Json& payload) {
        played.game.Ask(played.userId, RouteName(route), payload, 0);
    };
    onAnotherDevice("CancelExpedition", Json::object());
    onAnotherDevice("StartExpedition", order("ExpeditionMedium", "ARC_1"));
    played.Ask("CancelExpedition");
    EXPECT_EQ(played.At("queues.expedition.expeditionId"), "ExpeditionMedium");
    played.Ask("CancelExpedition");
    EXPECT_FALSE(played.At("regiments.ARC_1.onExpedition"));
}

}  // namespace gameserver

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

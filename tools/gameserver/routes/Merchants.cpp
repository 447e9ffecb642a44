// The merchants of content/world/merchants.json. New goods come only at a login or when the client asks, never while a
// player is looking at the old ones.
#include "gameserver/game/Call.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {
namespace {

constexpr size_t OffersPerMerchant = 6;
constexpr int64_t RestockSeconds = 4 * 3600;
constexpr int64_t ClockTolerance = 10;  // the client's clock may be this far ahead
constexpr int DiscountPercent = 25;

/// A merchant's entry, merged with the one that it names in "like".
Json MerchantRow(const Call& call, const std::string& id) {
    const Json& rows = call.World().Data("merchants");
    Require(rows.contains(id), "there is no merchant " + id);
    Json row = rows.at(id).contains("like") ? rows.at(rows.at(id).at("like").get<std::string>()) : Json::object();
    row.update(rows.at(id));
    return row;
}

/// Leaves no card that no regiment lacks, and no shards of one that has all its stars.
void RemoveUseless(const Call& call, Json& goods) {
    const std::vector<std::string> cards = WantedCards(call);
    std::erase_if(goods.get_ref<Json::array_t&>(), [&](const Json& good) {
        const Json reward = RewardOf(good.at(0));
        if (reward.at("type") == "regimentupgrade")
            return std::ranges::count(cards, reward.at("name").get<std::string>()) == 0;
        return HasUselessShards(call, Json::array({reward}));
    });
}

void Restock(Call& call, const std::string& id) {
    const Json row = MerchantRow(call, id);
    Json goods = row.value("own", Json::array()), pool = row.value("goods", Json::array());
    RemoveUseless(call, pool);
    while (!pool.empty() && goods.size() < OffersPerMerchant) {
        const size_t drawn = call.Random(static_cast<int>(pool.size()));
        goods.push_back(pool[drawn]);
        pool.erase(drawn);
    }
    RemoveUseless(call, goods);  // nothing takes the place of a merchant's own goods

    Json offers = Json::array();
    const size_t bargain = row.value("endless", false) ? goods.size() : call.Random(static_cast<int>(goods.size()));
    for (const Json& good : goods) {
        const int percent = offers.size() == bargain ? DiscountPercent : 0;
        Json offer = {{"id", call.NewId("offer")},
                      {"reward", RewardOf(good.at(0))},
                      {"cost", Cost(row.at("currency"), good.at(1).get<int>() * (100 - percent) / 100)},
                      {"discount", percent / 100.0},
                      {"used", false}};
        if (good.size() > 2) offer["unlockCondition"] = {{"stageId", good.at(2)}};
        offers.push_back(std::move(offer));
    }
    call.state["merchants"][id] = {{"regenerationTime", call.now + RestockSeconds}, {"items", offers}};
    if (row.contains("restock"))
        call.state["transientState"]["merchants"][id]["regenerationCost"] = Cost("hardCurrency", row.at("restock"));
    else
        call.state["transientState"]["merchants"][id] = {{"regenerationCost", nullptr}};
}

/// A regiment with its last star needs no more shards. They count as sold until the merchant has new goods.
void WithdrawUseless(Call& call) {
    for (Json& merchant : call.state["merchants"])
        for (Json& offer : merchant["items"])
            if (!offer.at("used") && HasUselessShards(call, Json::array({offer.at("reward")}))) offer["used"] = true;
}

bool IsRestockDue(const Call& call, const std::string& id) {
    const Json* time = Find(call.state, "merchants." + id + ".regenerationTime");
    return !time || *time <= call.now + ClockTolerance;
}

void RestockAll(Call& call) {
    for (const auto& [id, row] : call.World().Data("merchants").items())
        if (IsRestockDue(call, id)) Restock(call, id);
}

void ReloadMerchant(Call& call) {
    const std::string id = call.Text("merchantId");
    if (!IsRestockDue(call, id)) {
        if (call.Text("purchase") != "paid" || call.IsNews("merchants." + id + ".items.0.id")) return;
        const Json row = MerchantRow(call, id);
        Require(row.contains("restock"), "the merchant's goods can't be hurried");
        Pay(call, Cost("hardCurrency", row.at("restock")));
    }
    Restock(call, id);
}

bool HasWonStage(const Call& call, const std::string& stageId) {
    return std::ranges::any_of(*Find(call.state, "factions.unlockedFactions"), [&](const Json& faction) {
        const Json* stage = FindEntry(faction.at("unlockedStages"), stageId, "stageId");
        return stage && stage->at("status") != "None";
    });
}

void BuyMerchantItem(Call& call) {
    const std::string id = call.Text("merchantId");
    const Json row = MerchantRow(call, id);
    Require(HasFeature(call, row.at("feature")), "the merchant is locked");
    Json* offer = FindEntry(call.state["merchants"][id]["items"], call.Text("merchantItemId"));
    Require(offer, "the merchant has no such offer");
    if (offer->at("used")) return;  // the request was repeated
    if (const Json* stage = Find(*offer, "unlockCondition.stageId"))
        Require(HasWonStage(call, *stage), "the offer is locked");

    Pay(call, offer->at("cost"));
    GrantWithToken(call, "MerchantGoods", Json::array({offer->at("reward")}));
    (*offer)["used"] = !row.value("endless", false);
}

}  // namespace

void AddMerchants(Rules& rules) {
    rules.Settle(WithdrawUseless);
    rules.AtLogin(RestockAll);
    rules.Order("BuyMerchantItem", BuyMerchantItem);
    rules.Order("ReloadMerchant", ReloadMerchant);
}

}  // namespace gameserver

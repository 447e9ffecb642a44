// Ships, regiments for shards, the products of content/world/products.json, the subscription and the daily offer. No
// real money is involved: products of the device's store have no price here, and are given for free within their
// limits.
#include "gameserver/game/Call.h"
#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/game/World.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/lotteries.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {
namespace {

constexpr const char* SubscriptionId = "diamonds.subscription.30days";
constexpr int SubscriptionDays = 30;
constexpr int DailyOfferShards = 10;
constexpr int DailyOfferPrice = 40;

void ListProducts(Call& call);

int64_t NextMidnight(int64_t time) { return (time / SecondsPerDay + 1) * SecondsPerDay; }

// Ships and regiments

/// The time of the next free voyage of a ship. Returns -1 if it has none.
int64_t FreeFrom(const Call& call, const std::string& id) {
    const Json* time = Find(call.state, "transientState.shopItemDetails." + id + ".forFree");
    return time ? time->get<int64_t>() : -1;
}

void ListShopItems(Call& call) {
    for (const Json& item : call.Configuration().at("shop")) {
        const std::string id = item.at("id");
        const int64_t freeFrom = FreeFrom(call, id);
        const Json nothing = Json::array({Cost(item.at("cost").at(0).at("resource"), 0)});
        Json windows = Json::array();
        if (item.at("type") != "gatcha" || HasFeature(call, "Shop")) {
            if (freeFrom < 0 || freeFrom > call.now)
                windows.push_back({{"from", -1}, {"until", freeFrom}, {"cost", item.at("cost")}});
            if (freeFrom >= 0) windows.push_back({{"from", freeFrom}, {"until", -1}, {"cost", nothing}});
        }
        call.state["transientState"]["shopItemDetails"][id]["availabilities"] = windows;
    }
}

/// A free voyage is used before a voucher, and is available again after a day.
void PayForShopItem(Call& call, const Json& item) {
    const std::string id = item.at("id");
    const int64_t freeFrom = FreeFrom(call, id);
    const Json* vouchers = Find(call.state, "shop.vouchers." + id + ".amount");
    if (freeFrom >= 0 && freeFrom <= call.now)
        call.state["transientState"]["shopItemDetails"][id]["forFree"] = call.now + SecondsPerDay;
    else if (vouchers && *vouchers > 0)
        call.state["shop"]["vouchers"][id]["amount"] = vouchers->get<int>() - 1;
    else
        for (const Json& cost : item.at("cost")) Pay(call, cost);
}

Json SellShopItem(Call& call, const Json& item) {
    const std::string id = item.at("id");
    const bool isRegiment = item.at("type") == "regiment";
    if (isRegiment && call.state["regiments"].contains(id)) return Json::array();  // the request was repeated
    Require(isRegiment || HasFeature(call, "Shop"), "the harbour is closed");
    PayForShopItem(call, item);
    return isRegiment ? Json::array({Reward("regiment", id)}) : DrawRewards(call, id);
}

std::string TextKeyOf(const Json& reward) {
    const std::string name = reward.at("name");
    if (reward.at("type") == "resource") return "Resource_" + name;
    return name + "_title";
}

/// The possible rewards of each ship, with their chance in a single voyage. They are the same at every level.
void ConfigureShipContents(Json& configuration, const World& world) {
    for (const Json& item : configuration.at("shop")) {
        if (item.at("type") != "gatcha" || item.at("showOnWorldMap").empty()) continue;
        const std::string id = item.at("id");
        const Json& table = world.Data("rewardTables").at(id);
        Json rows = Json::array();
        const auto add = [&](const Json& rewards, int mostTimes, double chance) {
            for (const Json& reward : RewardsOf(rewards)) {
                const int amount = reward.at("amount");
                rows.push_back({{"locaKey", TextKeyOf(reward)},
                                {"minAmount", amount},
                                {"maxAmount", amount * mostTimes},
                                {"probability", std::round(chance * 100) / 100}});
            }
        };
        const int draws = table.at("draws");
        add(table.at("always"), 1, 1);
        add(table.at("oneOf"), draws, 1 - std::pow(1 - 1.0 / static_cast<double>(table.at("oneOf").size()), draws));
        for (size_t level = 1; level <= configuration.at("vorgauntLevels").size(); ++level)
            configuration["shipContent"][id]["ByVorgauntLevel"][std::to_string(level)]["Rewards"] = rows;
    }
}

// The subscription

bool IsSubscribed(const Call& call) {
    const Json& subscriptions = call.state.at("subscriptions");
    return subscriptions.contains(SubscriptionId) && subscriptions.at(SubscriptionId).at("state") != "closed";
}

bool IsSubscriptionAction(const Json& action) {
    return action.at("actionType") == "subscriptionReward" || action.at("actionType") == "subscriptionEnded";
}

void ConfigureSubscription(Json& configuration, const World& world) {
    const Json* product = FindEntry(world.Data("products"), "Subscription", "type");
    configuration["subscriptions"][SubscriptionId] = {{"count", SubscriptionDays},
                                                      {"rewards", RewardsOf(product->at("rewards"))}};
}

/// The diamonds of the first day are part of the purchase.
void Subscribe(Call& call) {
    call.state["subscriptions"][SubscriptionId] = {{"state", "open"},
                                                   {"createdAt", call.now},
                                                   {"lastRewardedDay", 1},
                                                   {"lastRewardAt", call.now},
                                                   {"nextRewardAt", NextMidnight(call.now)},
                                                   {"rewardsRemaining", SubscriptionDays - 1}};
}

/// At most one delivery waits for the player. It isn't lost if the player doesn't come every day.
void DeliverSubscription(Call& call) {
    if (!IsSubscribed(call)) return;
    const Json& subscription = call.state["subscriptions"][SubscriptionId];
    Json& actions = call.state["pendingActions"];
    const auto isWaiting = [](const Json& action) {
        return IsSubscriptionAction(action) && action.at("state") != "Claimed";
    };
    if (subscription.at("nextRewardAt") > call.now || std::ranges::any_of(actions, isWaiting)) return;

    actions.push_back(
        {{"actionType", subscription.at("rewardsRemaining") > 0 ? "subscriptionReward" : "subscriptionEnded"},
         {"uuid", call.NewId("subscription")},
         {"state", "Open"},
         {"details", {{"rewardedDay", subscription.at("lastRewardedDay").get<int>() + 1}}}});
}

/// Only at a login, since a diff can't tell the client that an action has gone.
void ForgetDeliveries(Call& call) {
    std::erase_if(call.state["pendingActions"].get_ref<Json::array_t&>(),
                  [](const Json& action) { return IsSubscriptionAction(action) && action.at("state") == "Claimed"; });
}

void CollectSubscriptionLoginRewards(Call& call) {
    Json* action = FindEntry(call.state["pendingActions"], call.Text("uuid"), "uuid");
    Require(action && IsSubscriptionAction(*action), "no such delivery is waiting");
    if (std::exchange((*action)["state"], "Claimed") == "Claimed") return;

    Json& subscription = call.state["subscriptions"][SubscriptionId];
    if (action->at("actionType") == "subscriptionEnded") {
        subscription["state"] = "closed";
        return ListProducts(call);  // it can be bought again
    }
    const int day = action->at("details").at("rewardedDay");
    subscription.update({{"lastRewardedDay", day},
                         {"lastRewardAt", call.now},
                         {"nextRewardAt", NextMidnight(call.now)},
                         {"rewardsRemaining", SubscriptionDays - day}});
    Grant(call, call.Configuration().at("subscriptions").at(SubscriptionId).at("rewards"));
}

// Products

/// The start of a product with a time limit is when the player could first buy it. Sales begin some days later, and are
/// repeated.
int64_t LatestStart(const Json& row, int64_t since, int64_t now) {
    const Json* sale = Find(row, "sale");
    if (!sale) return since;
    const int64_t first = since + sale->at("afterDays").get<int>() * SecondsPerDay;
    const int64_t period = sale->at("everyDays").get<int>() * SecondsPerDay;
    return first + std::max<int64_t>(now - first, 0) / period * period;
}

/// The currency of a live event is cheaper on some of its days. Returns the start of such a day.
std::optional<int64_t> StartOfEventSale(const Json& lottery, int64_t now) {
    const int64_t began = lottery.at("startsAt"), day = (now - began) / SecondsPerDay;
    if (std::ranges::count(lottery.at("saleDays"), Json(day)) == 0) return std::nullopt;
    return began + day * SecondsPerDay;
}

/// Returns null while the player can't buy the product. The limit "once" applies to each sale separately. The last
/// reward is shown as the bonus of the sale. With "cards", the product also brings so many that the player's regiments
/// lack.
Json ProductOnSale(Call& call, const Json& row) {
    const std::string id = row.at("id"), limit = row.value("limit", "");
    if (row.contains("feature") && !HasFeature(call, row.at("feature"))) return nullptr;
    if (row.contains("until") && HasFeature(call, row.at("until"))) return nullptr;
    const Json* lottery = RunningLottery(call);
    if (row.contains("event") && (!lottery || lottery->at("id") != row.at("event"))) return nullptr;
    if (row.at("type") == "Subscription" && IsSubscribed(call)) return nullptr;
    if (HasUselessShards(call, RewardsOf(row.at("rewards")))) return nullptr;
    std::vector<std::string> cards;
    if (row.contains("cards")) {
        cards = WantedCards(call);
        if (cards.size() < row.at("cards")) return nullptr;
        cards.resize(row.at("cards"));
    }
    Json& history = call.state["server"]["products"][id];
    if (history.is_null()) history = {{"since", call.now}};

    const auto eventSale = lottery ? StartOfEventSale(*lottery, call.now) : std::nullopt;
    int64_t start = 0, end = 0;
    if (row.contains("days")) {
        start = LatestStart(row, history["since"], call.now);
        end = start + row.at("days").get<int>() * SecondsPerDay;
        if (call.now < start || end <= call.now) return nullptr;
    } else if (row.contains("sale")) {
        if (!eventSale) return nullptr;
        start = *eventSale;
        end = start + SecondsPerDay;
    }
    if (const Json* boughtAt = Find(history, "boughtAt"))
        if ((limit == "once" && *boughtAt >= start) || (limit == "daily" && call.now < NextMidnight(*boughtAt)))
            return nullptr;

    Json product = {{"id", id},
                    {"iapId", row.contains("price") ? "" : id},
                    {"productType", row.at("type")},
                    {"cost", Cost("hardCurrency", row.value("price", 0))},
                    {"rewards", RewardsOf(row.at(eventSale && row.contains("onSale") ? "onSale" : "rewards"))},
                    {"timeStart", start},
                    {"timeEnd", end},
                    {"uiType", row.at("look")},
                    {"uiCategory", row.at("page")},
                    {"uiTitle", row.at("name")},
                    {"uiRegimentId", row.value("regiment", "")}};
    for (const std::string& card : cards) product["rewards"].push_back(Reward("regimentupgrade", card));
    if (row.contains("sale")) {
        const Json bonus = product.at("rewards").back();
        product.update({{"uiSalesType", row.at("sale").at("type")},
                        {"uiSalesItemSprite", bonus.at("name")},
                        {"uiSalesItemAmount", bonus.at("amount")}});
    }
    return product;
}

void ListProducts(Call& call) {
    Json& products = call.state["shop"]["products"] = Json::array();
    int order = 0;
    for (const Json& row : call.World().Data("products")) {
        ++order;
        Json product = ProductOnSale(call, row);
        if (product.is_null()) continue;
        product["uiOrder"] = order;
        products.push_back(std::move(product));
    }
}

Json SellProduct(Call& call, const std::string& id) {
    const Json* product = FindEntry(call.state["shop"]["products"], id);
    Require(product, id + " is not on sale");
    Pay(call, product->at("cost"));
    call.state["server"]["products"][id]["boughtAt"] = call.now;
    if (product->at("productType") == "Subscription") Subscribe(call);
    return product->at("rewards");
}

void BuyShopItem(Call& call) {
    const std::string id = call.Text("shopItemId");
    const Json* item = FindEntry(call.Configuration().at("shop"), id);
    GrantWithToken(call, call.Text("uuid"), item ? SellShopItem(call, *item) : SellProduct(call, id));
    ListShopItems(call);
    ListProducts(call);
}

// The daily offer

bool IsDailyOfferOn(const Call& call) {
    const Json* id = Find(call.state, "dailyOffer.bundleId");
    if (!id) return false;
    const Json& offer = call.state.at("dailyOffer");
    return offer.at("validUntil") > call.now &&
           (offer.at("sold") || !HasAllStars(call, call.state.at("regiments").at(id->get<std::string>())));
}

/// Offers shards for one of the player's regiments. It changes every day, and when that regiment gets its last star. It
/// ends when no other lacks any.
void MakeDailyOffer(Call& call) {
    if (!HasFeature(call, "Merchant") || IsDailyOfferOn(call)) return;
    std::vector<std::string> growing;
    for (const auto& [id, regiment] : call.state["regiments"].items())
        if (!HasAllStars(call, regiment)) growing.push_back(id);
    if (growing.empty()) {
        const Json* until = Find(call.state, "dailyOffer.validUntil");
        if (until && *until > call.now) call.state["dailyOffer"]["validUntil"] = call.now;
        return;
    }
    const std::string& id = growing[call.now / SecondsPerDay % growing.size()];
    call.state["dailyOffer"] = {{"bundleId", id},
                                {"cost", Cost("hardCurrency", DailyOfferPrice)},
                                {"items", Json::array({Reward("resource", ShardsOf(id), DailyOfferShards)})},
                                {"showAsPopup", true},
                                {"sold", false},
                                {"createdAt", call.now},
                                {"validUntil", NextMidnight(call.now)}};
}

bool NamesDailyOffer(const Call& call) {
    const Json* id = Find(call.state, "dailyOffer.bundleId");
    return id && *id == call.Text("offerId");
}

void BuyDailyOffer(Call& call) {
    Require(NamesDailyOffer(call), "that offer is over");
    Json& offer = call.state["dailyOffer"];
    if (std::exchange(offer["sold"], true)) return;  // the request was repeated
    Pay(call, offer["cost"]);
    GrantWithToken(call, "DailyOffer", offer["items"]);
}

void NotifyDailyOfferPopupShown(Call& call) {
    if (NamesDailyOffer(call)) call.state["dailyOffer"]["showAsPopup"] = false;
}

/// The starter's offer ends soon after the first login.
void NearlyEndOffer(Call& call) {
    const Json* offer = FindEntry(call.World().Data("products"), "starter_bundle");
    constexpr int SecondsLeft = 60;
    call.state["server"]["products"]["starter_bundle"] = {
        {"since", call.now - offer->at("days").get<int>() * SecondsPerDay + SecondsLeft}};
}

}  // namespace

void AddShop(Rules& rules) {
    rules.ForStart("uneven", NearlyEndOffer);
    rules.Configure(ConfigureShipContents);
    rules.Configure(ConfigureSubscription);
    for (const auto step : {ListShopItems, ListProducts, DeliverSubscription, MakeDailyOffer}) rules.Settle(step);
    rules.AtLogin(ForgetDeliveries);
    rules.Route("BuyShopItem", BuyShopItem);
    rules.Route("CollectSubscriptionLoginRewards", CollectSubscriptionLoginRewards);
    rules.Route("BuyDailyOffer", BuyDailyOffer);
    rules.Route("NotifyDailyOfferPopupShown", NotifyDailyOfferPopupShown);
}

}  // namespace gameserver

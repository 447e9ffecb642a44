#include "frame/tracking/trackingRecords.h"

#include "base/format.h"
#include "base/numbers.h"
#include "base/text.h"
#include "foundation/CryptoUtility.h"
#include "foundation/logging/DebugLog.h"
#include "frame/tracking/TrackingService.h"

namespace Diza {

namespace {

Value PositiveOrNull(std::optional<int> number) { return number > 0 ? Value(*number) : Value(); }

/// Returns an id that is the same for equal stocks.
std::string OfferId(const TrackingData& stock) {
    std::vector<std::string> keys = stock.Keys();
    StableSort(keys, [](const std::string& a, const std::string& b) { return CompareOrdinal(a, b) < 0; });
    std::string values;
    for (const std::string& key : keys) values += ToText(stock.At(key));
    return CryptoUtility::GetMD5String(values).substr(0, 5);
}

}  // namespace

void TrackingRecord::Submit(const char* callName, TrackingData data) {
    if (std::exchange(wasSubmitted, true))
        DebugLog::Info("Bug: You try to send the same call twice. Fix it!");
    else
        TrackingService::Track(callName, std::move(data));
}

void TrackPurchaseData::SetCostParameters(std::string_view resourceType, double amount) {
    if (resourceType == "hardCurrency") Diamond = Truncate(amount);
    if (resourceType == "gold") Gold = Truncate(amount);
}

void TrackPurchaseData::send() {
    Submit(
        PURCHASE,
        {{"gold", Gold}, {"diamond", Diamond}, {"item", Item}, {"card", Card}, {"timer", Timer}, {"details", Details}});
}

void TrackPromoteData::send() {
    Submit(PROMOTE,
           {{"regiment", Regiment}, {"xp", XP}, {"rank_r", Rank}, {"rank_s", StarRank}, {"price", ShardsUsed}});
}

void TrackRankUpData::send() {
    Submit(RANKUP, {{"regiment", Regiment},
                    {"xp", XP},
                    {"xp_gained", XPGained},
                    {"xp_source", NameOf(XPSource)},
                    {"rank_r", Rank},
                    {"rank_s", StarRank}});
}

void TrackLootData::send() {
    Submit(LOOT, {{"item", Item},
                  {"rarity", Rarity},
                  {"i_type", ItemType},
                  {"source", Source},
                  {"quantity", Quantity},
                  {"category", Category},
                  {"slot", Slot}});
}

void TrackUpgradeCardData::send() {
    Submit(UPGRADE, {{"card", Card},
                     {"regiment", Regiment},
                     {"set_id", SetId},
                     {"rank_r", Rank},
                     {"rank_s", Stars},
                     {"slot", Slot}});
}

void TrackUpgradeSetData::send() {
    Submit(UPGRADE, {{"regiment", Regiment}, {"set_name", SetId}, {"rank_r", Rank}, {"rank_s", Stars}});
}

void TrackMerchantData::Send() const {
    TrackingData data;
    int number = 0;
    for (const TrackMerchantDataItem& item : Items) {
        const std::string n = std::to_string(++number);
        data.Set("item" + n, item.Item);
        data.Set("quanity" + n, item.Quanity);
        data.Set("price" + n, RoundToInt(item.Price));
        data.Set("currency" + n, item.Currency);
        data.Set("sold" + n, item.Sold ? 1 : 0);
        data.Set("sale" + n, item.Sale ? 1 : 0);
    }
    const std::string offerId = OfferId(data);
    data.Set("refresh", Purchased ? "paid" : "timer");
    data.Set("offerid", offerId);
    data.Set("merchant_name", MerchantType ? Value(*MerchantType) : Value());
    TrackingService::Track(MERCHANT, std::move(data));
}

void TrackEventData::send() { Submit(EVENT, {{"stype1", Offer}, {"stype2", State}}); }

void TrackExploreData::send() {
    Submit(TABLE, {{"province", Province}, {"continent", Continent}, {"price", Price}, {"timer", Timer}});
}

void TrackEquipData::send() {
    Submit(TABLE, {{"item", Item},
                   {"regiment", Regiment},
                   {"level", Level},
                   {"slot", Slot},
                   {"rarity", Rarity},
                   {"r_lvl", RegimentLevel}});
}

void TrackSellData::send() {
    Submit(SELL, {{"price", Price}, {"level", Level}, {"item_type", ItemType}, {"item_id", ItemId}});
}

void TrackEndOfLeague::send() {
    Submit(CALL, {{"battles", Battles},
                  {"division", Bracket},
                  {"leagueid", LeagueId},
                  {"lrank", PositiveOrNull(LeagueRank)},
                  {"tier", PositiveOrNull(Tier)},
                  {"trophies", Trophies},
                  {"wins", Wins}});
}

}  // namespace Diza

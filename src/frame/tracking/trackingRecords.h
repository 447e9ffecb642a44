#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "frame/tracking/IParameterProvider.h"
#include <optional>
#include <string>
#include <vector>

namespace Diza {

class ICostPresenter;
class IItemPresenter;
class IProvincePresenter;
class IRegimentPresenter;
class IUpgradePresenter;

/// An analytics event with fixed parameters. Fill in the fields, and then call send once.
class TrackingRecord {
protected:
    /// A second call only logs a message.
    void Submit(const char* callName, TrackingData data);

private:
    bool wasSubmitted = false;
};

struct TrackPurchaseData : TrackingRecord {
    static constexpr const char* PURCHASE = "purchase";

    // What was bought. Values for Item, Card or Details
    static constexpr const char* UNLOCK_PROVINCE = "explore";
    static constexpr const char* FINISH_UNLOCK_PROVINCE = "finish_explore";
    static constexpr const char* GACHA_CHEST = "gacha";
    static constexpr const char* BUY_GOLD = "buygold";
    static constexpr const char* DAILY_SHARD_OFFER = "daily_shard_offer";
    static constexpr const char* RECOVER_ALL = "recover_all";
    static constexpr const char* RECOVER = "recover";
    static constexpr const char* UPGRADE = "upgrade";
    static constexpr const char* FINISH_UPGRADE = "finish_upgrade";
    static constexpr const char* FORGE = "forge";
    static constexpr const char* FINISH_FORGE = "finish_forge";
    static constexpr const char* MERCHANT_ITEM = "merchant_item";
    static constexpr const char* MERCHANT_RELOAD = "merchant_reload";
    static constexpr const char* MOUNT_BRIGAND_ISLAND = "mount_brigand_island";
    static constexpr const char* START_EXPEDITION = "start_expedition";
    static constexpr const char* EXPEDITION_SLOT = "expedition_slot";
    static constexpr const char* TARGET_REPLACE_PVP = "pvpreplace";
    static constexpr const char* TARGET_REPLACE_PVE = "pvereplace";

    int Gold = 0;
    int Diamond = 0;
    std::string Item;
    std::string Card;
    int Timer = 0;
    std::string Details;

    /// Ignores all types except "gold" and "hardCurrency". A later cost of the same type replaces an earlier one.
    void SetCostParameters(std::string_view resourceType, double amount);
    void SetCostParameters(const Ptr<ICostPresenter>& cost);
    void SetCostParameters(const std::vector<Ptr<ICostPresenter>>& costs);
    void send();
};

struct TrackPromoteData : TrackingRecord {
    static constexpr const char* PROMOTE = "promote";

    std::string Regiment;
    int XP = 0;
    int Rank = 0;
    int StarRank = 0;
    int ShardsUsed = 0;

    void send();
};

enum class RankUpXPSource { battle, potion, expedition };
ENUM_NAMES(RankUpXPSource, battle, potion, expedition)

struct TrackRankUpData : TrackingRecord {
    static constexpr const char* RANKUP = "rankup";

    std::string Regiment;
    int XP = 0;
    int XPGained = 0;
    RankUpXPSource XPSource = RankUpXPSource::battle;
    int Rank = 0;
    int StarRank = 0;

    void send();
};

struct TrackLootData : TrackingRecord {
    static constexpr const char* LOOT = "loot";
    static constexpr const char* SHIRE = "shire_liberation";  // a value for Source

    std::string Item;
    std::string Rarity;
    std::string ItemType;
    std::string Source;
    int Quantity = 0;
    std::string Category;
    std::string Slot;

    void send();
};

struct TrackUpgradeCardData : TrackingRecord {
    static constexpr const char* UPGRADE = "upgrade";

    std::string Card;
    std::string Regiment;
    std::string SetId;
    int Rank = 0;
    int Stars = 0;
    std::string Slot;

    void send();
};

struct TrackUpgradeSetData : TrackingRecord {
    static constexpr const char* UPGRADE = "set";

    std::string Regiment;
    std::string SetId;
    int Rank = 0;
    int Stars = 0;

    void send();
};

/// An offer of a merchant.
struct TrackMerchantDataItem {
    std::string Item;
    int Quanity = 0;
    float Price = 0;
    std::string Currency;
    bool Sold = false;
    bool Sale = false;
};

/// The whole stock of a merchant. Unlike other records, it can be sent several times.
struct TrackMerchantData {
    static constexpr const char* MERCHANT = "merchant";

    std::vector<TrackMerchantDataItem> Items;
    bool Purchased = false;  // true if the player has paid to renew the stock
    std::optional<std::string> MerchantType;

    void Send() const;
};

struct TrackEventData : TrackingRecord {
    static constexpr const char* EVENT = "event";

    std::string Offer;
    std::string State;

    void send();
};

struct TrackExploreData : TrackingRecord {
    static constexpr const char* TABLE = "explore";

    TrackExploreData() = default;
    explicit TrackExploreData(IProvincePresenter& province);

    std::string Province;
    std::string Continent;
    int Price = 0;
    int Timer = 0;

    void send();
};

struct TrackEquipData : TrackingRecord {
    static constexpr const char* TABLE = "equip";

    TrackEquipData() = default;
    TrackEquipData(IItemPresenter& item, IRegimentPresenter& regiment);

    std::string Item;
    std::string Regiment;
    int Level = 0;
    std::string Slot;
    std::string Rarity;
    int RegimentLevel = 0;

    void send();
};

struct TrackSellData : TrackingRecord {
    static constexpr const char* SELL = "sell";

    TrackSellData() = default;
    explicit TrackSellData(IItemPresenter& item);
    explicit TrackSellData(IUpgradePresenter& trainingCard);

    int Price = 0;
    int Level = 0;
    std::string ItemType;
    std::string ItemId;

    void send();
};

struct TrackEndOfLeague : TrackingRecord {
    static constexpr const char* CALL = "eol";

    int Battles = 0;
    int Bracket = 0;
    std::string LeagueId;
    std::optional<int> LeagueRank;  // only sent if above 0
    std::optional<int> Tier;        // only sent if above 0
    int Trophies = 0;
    int Wins = 0;

    void send();
};

/// The places in which the shop for hard currency is offered.
struct CurrencyShopSource {
    static constexpr const char* UNIT_RECOVER = "recover";
    static constexpr const char* UNIT_RECOVER_ALL = "recover_all";
    static constexpr const char* UPGRADE = "upgrade";
    static constexpr const char* FORGE = "forge";
    static constexpr const char* GACHA = "gacha";
    static constexpr const char* TOP_BAR = "top_bar";
    static constexpr const char* REPLACE = "replace";
    static constexpr const char* NEW_PVP_TARGET = "new_pvp_target";
    static constexpr const char* EXPLORE = "explore";
    static constexpr const char* SHOP = "shop";
    static constexpr const char* ALLIANCE_QUEST_REROLL = "alliance_quest_reroll";
    static constexpr const char* FACTION_BATTLE = "faction_battle";
    static constexpr const char* FACTION_FARM = "faction_farm";
    static constexpr const char* FACTION_ENERGY_PURCHASE = "faction_energy_purchase";
    static constexpr const char* EVENT_CURRENCY = "eventShop";
    static constexpr const char* RAID_HEAL_REGIMENT = "raid_heal_regiment";
};

}  // namespace Diza

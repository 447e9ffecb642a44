#pragma once
#include <array>
#include <string_view>

/// Ids from the server and the configuration.
namespace Diza::NamingConventions::MetaGameConstants {

// Currencies and resources

inline constexpr const char* HARD_CURRENCY = "hardCurrency";
inline constexpr const char* SOFT_CURRENCY = "gold";
inline constexpr const char* WAR_COINS = "war_coins";
inline constexpr const char* FACTION_ENERGY = "faction_energy";
inline constexpr const char* DUST = "dust";
inline constexpr const char* ALLIANCE_RAID_ACCESS_CURRENCY = "alliance_raid_access_currency";
inline constexpr const char* ITEM_REFORGE_SACRED = "item_reforge_sacred";
inline constexpr const char* VORGAUNT_XP = "vorgauntXp";
inline constexpr const char* VORGAUNT_LEVEL = "vorgauntLevel";
inline constexpr const char* SHARDS_RESOURCE = "shards";
inline constexpr const char* RANKING_POINTS = "rankingPoints";
inline constexpr const char* LOOTWAGON = "lootwagon";
inline constexpr const char* DAZERUD_EVENT_CURRENCY = "dazerud_event_currency";
inline constexpr const char* DAZERUD_PROGRESS_CURRENCY = "dazerud_progress_currency";
inline constexpr const char* ZERUD_EVENT_CURRENCY = "zerud_event_currency";
inline constexpr const char* ZERUD_PROGRESS_CURRENCY = "zerud_progress_currency";
inline constexpr const char* DazerudClaimableName = "dazerudEventCurrencyClaimable";
inline constexpr const char* ZerudClaimableName = "zerudEventCurrencyClaimable";
inline constexpr const char* FACTION1_COINS = "faction1_coins";
inline constexpr const char* FACTION2_COINS = "faction2_coins";
inline constexpr const char* FACTION3_COINS = "faction3_coins";
inline constexpr const char* FACTION4_COINS = "faction4_coins";
inline constexpr const char* FACTION5_COINS = "faction5_coins";

// Shop, merchants and subscription

inline constexpr const char* SHOP_TYPE_IN_APP_PURCHASE = "iap";
inline constexpr const char* SHOP_ITEMTYPE_GOLDSHOP = "goldShop";
inline constexpr const char* SHOP_TYPE_GATCHA = "gatcha";
inline constexpr const char* SHOP_EVENT_ITEM_TYPE = "eventShop";
inline constexpr const char* CATEGORY_SUBSCRIPTION = "newSubscription";
inline constexpr const char* CATEGORY_DIAMOND_SHOP = "newDiamondShop";
inline constexpr const char* SUBSCRIPTION_STATE_OPEN = "open";
inline constexpr const char* SUBSCRIPTION_STATE_CLOSED = "closed";
inline constexpr const char* CONFIRM_PURCHASE_WITH_DIAMONDS_NEXT_TIME = "confirm_purchase_with_diamonds_next_time";
inline constexpr const char* DWARF_MERCHANT = "merchant";
inline constexpr const char* WAR_HARBOR_MERCHANT = "warHarborMerchant";
inline constexpr const char* BOOSTER_MERCHANT = "voodooMerchant";
inline constexpr const char* FACTION1_MERCHANT = "faction1Merchant";
inline constexpr const char* FACTION2_MERCHANT = "faction2Merchant";
inline constexpr const char* FACTION3_MERCHANT = "faction3Merchant";
inline constexpr const char* FACTION4_MERCHANT = "faction4Merchant";
inline constexpr const char* FACTION5_MERCHANT = "faction5Merchant";

// Places on the world map

inline constexpr const char* Boss1 = "Boss1";
inline constexpr const char* Boss2 = "Boss2";
inline constexpr const char* Boss3 = "Boss3";
inline constexpr const char* Boss4 = "Boss4";
inline constexpr const char* Boss5 = "Boss5";
inline constexpr const char* Skyarch = "SkyArch";
inline constexpr const char* Alliance = "Alliance";
inline constexpr const char* Fairies = "Fairies";
inline constexpr const char* EastGate = "EastGate";
inline constexpr const char* Nordvig = "Nordvig";
inline constexpr const char* FactionTavern = "FactionTavern";
inline constexpr const char* Vazurez = "Vazurez";
inline constexpr const char* Gatetopvp = "GateToPvP";
inline constexpr const char* NorthHarbour = "C04_NorthHarbour";
inline constexpr const char* TempleOfTheEternalSun = "C04_TempleOfTheEternalSun";
inline constexpr const char* Brigandisland = "BrigandIsland";
inline constexpr const char* Boss6 = "C04_Boss_Necromancer";
inline constexpr const char* DwarfMerchant = "DwarfMerchant";
inline constexpr const char* Harbor = "Harbor";
inline constexpr const char* Stronghold = "Stronghold";
inline constexpr const char* BrigandStronghold = "DazerudStronghold";

// Medals, logins and limits

inline constexpr const char* MEDAL_AQ_POINTS = "Medal_QuestPoints";
inline constexpr const char* AUTOLOGINSOURCE_FIRSTBATTLE = "firstbattle";
inline constexpr const char* AUTOLOGINSOURCE_INITWORLDMAP = "worldmap";
inline constexpr const char* LOGINSOURCE_SETTINGS = "settings_button";
inline constexpr const char* PAUSE_START_TIME_UNIX = "PauseStartUnixTime";
inline constexpr std::array<std::string_view, 7> MedalTypes{"PVP_Medal_Bronze",   "PVP_Medal_Silver",  "PVP_Medal_Gold",
                                                            "PVP_Medal_Platinum", "PVP_Medal_Diamond", "PVP_Medal_Star",
                                                            "Medal_QuestPoints"};
inline constexpr int WORLDMAP_RESUME_TIMEOUT = 900;  // in seconds
inline constexpr int MaximumRegimentRank = 23;

/// Returns 1 for "Uncommon" up to 4 for "Legendary", and 0 for anything else.
int GetRarityIndex(std::string_view rarity);

}  // namespace Diza::NamingConventions::MetaGameConstants

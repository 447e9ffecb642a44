#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"
#include "model/config/ParsedCost.h"

namespace Diza {

enum class ParsedShopCategory { Highlights, DailyDeals, Diamonds, Gold };
ENUM_NAMES(ParsedShopCategory, Highlights, DailyDeals, Diamonds, Gold)

enum class ParsedShopProductType { Gold, Diamond, Subscription, Bundle, EventCurrency };
ENUM_NAMES(ParsedShopProductType, Gold, Diamond, Subscription, Bundle, EventCurrency)

/// The ways in which the shop shows a product.
enum class ParsedShopItemType {
    Gold,
    Diamonds,
    Subscription,
    BattleReadyBundle,
    StarterBundle,
    MarketingCampaignBundle,
    ResourceBundle,
    EventCurrency,
    ScrollBundle,
    FactionReadyBundle,
    StarupBundle
};
ENUM_NAMES(ParsedShopItemType, Gold, Diamonds, Subscription, BattleReadyBundle, StarterBundle, MarketingCampaignBundle,
           ResourceBundle, EventCurrency, ScrollBundle, FactionReadyBundle, StarupBundle)

/// One product of the shop. Times are Unix seconds.
struct ParsedShopProduct {
    std::string id;
    std::string iapId;  // empty unless it is a product of the store
    ParsedShopProductType productType = ParsedShopProductType::Gold;
    Ptr<ParsedCost> cost;
    std::vector<Ptr<ParsedReward>> rewards;
    int timeStart = 0;
    int timeEnd = 0;
    int validityEnd = 0;
    ParsedShopItemType uiType = ParsedShopItemType::Gold;
    ParsedShopCategory uiCategory = ParsedShopCategory::Highlights;
    std::string uiTitle;  // the key of its texts and its picture: "Product_<uiTitle>"
    int uiOrder = 0;
    std::string uiRegimentId;
    std::string uiSalesType;
    std::string uiSalesItemSprite;
    int uiSalesItemAmount = 0;

    bool IsPermanent() const { return timeEnd <= 0; }
    bool IsOnSale(int now) const { return IsPermanent() || (timeStart <= now && now < timeEnd); }
    bool HasBonusItem() const { return !uiSalesItemSprite.empty() && uiSalesItemAmount > 0; }

    FIELDS(id, iapId, productType, cost, rewards, timeStart, timeEnd, validityEnd, uiType, uiCategory, uiTitle, uiOrder,
           uiRegimentId, uiSalesType, uiSalesItemSprite, uiSalesItemAmount)
};

}  // namespace Diza

#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"
#include "model/config/ParsedCost.h"

namespace Diza {

/// The period in which a good is sold, in Unix seconds; -1 means no limit.
struct ParsedShopChestPreconditionValidity {
    int from = -1;
    int until = -1;

    FIELDS(from, until)
};

struct ParsedShopChestPreconditions {
    bool needsUnlock = false;
    Ptr<ParsedShopChestPreconditionValidity> validity;
    int maxPurchases = -1;

    FIELDS(needsUnlock, validity, maxPurchases)
};

/// One good of the shop.
struct ParsedShopChest {
    std::string id;
    std::string artPackage;
    std::vector<Ptr<ParsedCost>> cost;
    Ptr<ParsedShopChestPreconditions> preconditions;
    std::string type = "chest";
    std::string category;
    std::vector<std::string> showOnWorldMap;

    FIELDS(id, artPackage, cost, preconditions, type, category, showOnWorldMap)
};

struct PaseredConsumableEffectDetails {
    int amount = 0;

    FIELDS(amount)
};

struct ParsedConsumableEffect {
    std::string effectType;
    Ptr<PaseredConsumableEffectDetails> details;

    FIELDS(effectType, details)
};

/// A consumable or a booster scroll.
struct ParsedConsumableConfig {
    std::string id;
    std::string artId;
    std::string rarity;
    Ptr<ParsedCost> cost;
    Ptr<ParsedCost> revenue;
    Ptr<ParsedConsumableEffect> effect;

    FIELDS(id, artId, rarity, cost, revenue, effect)
};

/// One set of daily login rewards.
struct ParsedLoginReward {
    std::string loginRewardSetId;
    std::string fromDate;
    std::string untilDate;
    std::string loginRewardSetTitle;
    std::vector<Ptr<ParsedReward>> loginRewards;

    FIELDS(loginRewardSetId, fromDate, untilDate, loginRewardSetTitle, loginRewards)
};

struct ParsedExpedition {
    std::string id;
    int duration = 0;  // seconds
    std::string rewardTableId;
    float xpFactor = 0;
    int goldPerRegiment = 0;

    FIELDS(id, duration, rewardTableId, xpFactor, goldPerRegiment)
};

/// A place for one more regiment on expeditions.
struct ParsedRegimentSlot {
    std::string id;
    Ptr<ParsedCost> cost;
    int expeditionCount = 0;

    FIELDS(id, cost, expeditionCount)
};

struct ParsedExpeditionConfig {
    std::vector<Ptr<ParsedExpedition>> expeditions;
    std::vector<Ptr<ParsedRegimentSlot>> regimentSlots;
    std::vector<std::vector<int>> baseXpTable;

    FIELDS(expeditions, regimentSlots, baseXpTable)
};

struct ParsedSubscriptionConfig {
    int count = 0;
    std::vector<Ptr<ParsedReward>> rewards;

    FIELDS(count, rewards)
};

/// One level of the player.
struct ParsedVorgauntLevelConfig {
    int level = 0;
    int xp = 0;
    std::vector<Ptr<ParsedReward>> rewards;

    FIELDS(level, xp, rewards)
};

}  // namespace Diza

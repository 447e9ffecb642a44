/*
 * Holds the records for what the player is offered: a merchant's goods, a daily offer and a
 * subscription. They are plain data without checks, and each names its members in FIELDS in their
 * declared order.
 */
#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"
#include "model/config/ParsedCost.h"
#include "model/config/ParsedUnlockCondition.h"

namespace Diza {

struct ParsedMerchantItem {
    std::string id;
    Ptr<ParsedReward> reward;
    Ptr<ParsedCost> cost;
    double discount = 0;
    bool used = false;
    Ptr<ParsedUnlockCondition> unlockCondition;

    FIELDS(id, reward, cost, discount, used, unlockCondition)
};

/// What one merchant offers until the goods are renewed.
struct ParsedMerchant {
    int regenerationTime = 0;
    std::vector<Ptr<ParsedMerchantItem>> items;

    FIELDS(regenerationTime, items)
};

// Unlike ParsedMerchantItem, which has one reward, an offer has one cost for a list of rewards.
struct ParsedDailyOffer {
    Ptr<ParsedCost> cost;
    std::string bundleId;
    bool showAsPopup = false;
    bool sold = false;
    int validUntil = 0;
    int createdAt = 0;
    std::vector<Ptr<ParsedReward>> items;

    FIELDS(cost, bundleId, showAsPopup, sold, validUntil, createdAt, items)
};

// Each number starts at -1, so a record that hasn't been filled in differs from one with day 0 or
// no rewards remaining.
struct ParsedSubscription {
    int lastRewardedDay = -1;
    std::string currentLoginRewardSetId;
    int lastRewardAt = -1;
    int createdAt = -1;
    int validUntil = -1;
    int nextRewardAt = -1;
    int rewardsRemaining = -1;
    // Held as text, not as the SubscriptionState of subscriptionTypes.h.
    std::string state;

    FIELDS(lastRewardedDay, currentLoginRewardSetId, lastRewardAt, createdAt, validUntil, nextRewardAt,
           rewardsRemaining, state)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedDailyOffer>();
extern template const base::Kind& base::KindOf<Diza::ParsedMerchant>();

#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/enums.h"

namespace Diza {

struct ParsedSubscription;

enum class SubscriptionState { None, OfferAvailable, Open, Closed };
ENUM_NAMES(SubscriptionState, None, OfferAvailable, Open, Closed)

/// The id of the only subscription, in the configuration and in the player's record.
inline constexpr const char* DiamondSubscriptionId = "diamonds.subscription.30days";
inline constexpr const char* DiamondSubscriptionProductId = "davorudad_0_starter.subscription_30";

struct SubscriptionUserStateUpdatedSignal {
    OrderedMap<std::string, Ptr<ParsedSubscription>> Subscriptions;
};

}  // namespace Diza

#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedCost;
struct ParsedReward;
struct ParsedWheelEvent;

/// The live events of the configuration.
struct ParsedEvent {
    std::vector<Ptr<ParsedWheelEvent>> wheelConfigs;

    FIELDS(wheelConfigs)
};

/// What the shop offers during a live event.
struct ParsedShopEventOffer {
    std::string id;
    bool isPermanent = false;
    std::vector<Ptr<ParsedReward>> rewards;
    Ptr<ParsedCost> cost;
    std::string productType;
    std::string uiCategory;
    std::string uiType;
    std::string uiTitle;
    int uiOrder = 0;

    FIELDS(id, isPermanent, rewards, cost, productType, uiCategory, uiType, uiTitle, uiOrder)
};

/// A later occurrence of a live event.
struct ParsedEventReoccurrence {
    std::string start;  // ISO 8601, UTC
    std::string name;

    FIELDS(start, name)

    DateTime GetStartDate() const;
};

}  // namespace Diza

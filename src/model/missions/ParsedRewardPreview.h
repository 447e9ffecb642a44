#pragma once
#include "base/fields.h"

namespace Diza {

/// What a battle, an expedition or a season may bring.
struct ParsedRewardPreview {
    struct Details {
        std::string name;
        std::vector<std::string> upgradeRarities;
        std::vector<std::string> itemRarities;
        int min = 0;
        int max = 0;

        FIELDS(name, upgradeRarities, itemRarities, min, max)
    };

    std::string rewardType;
    Ptr<Details> details;

    FIELDS(rewardType, details)
};

struct ParsedRewardPreviewConfig {
    std::vector<Ptr<ParsedRewardPreview>> rewards;
    std::vector<Ptr<ParsedRewardPreview>> crushing;  // additional rewards for a crushing victory
    Ptr<ParsedRewardPreview> itemLoot;

    FIELDS(rewards, crushing, itemLoot)
};

}  // namespace Diza

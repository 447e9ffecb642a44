#pragma once
#include "base/namespaces.h"
#include "meta/queues/UpgradeQueue.h"

namespace Diza {

/// What the next level of an item takes.
struct ItemFusionInformation {
    std::string ResourceTypeNeeded;
    int GoldNeeded = 0;
    int CraftingNeeded = 0;
    int CraftingInsufficient = 0;
    int TimeNeeded = 0;  // seconds
    int Level = 0;       // the one that is reached
    bool IsEvolution = false;
};

struct ItemUpgradeRequirementCheck {
    bool EnoughGold = false;
    bool MaxLevelReached = false;
    bool EnoughDiamonds = false;  // to buy the missing gold; false while none is missing

    bool IsValid() const { return EnoughGold && !MaxLevelReached; }
};

/// One running fusion.
struct ItemState final : IUpgradeQueueItem {
    std::string StatefulItemID;
    std::string BaseItemId;
    int Level = -1;  // the one that is reached
    int AvailableAt = -1;
    int CreatedAt = -1;

    int GetAvailableAt() const override { return AvailableAt; }
};

}  // namespace Diza

#pragma once
#include "base/namespaces.h"
#include "meta/pending/UpgradeQueue.h"

namespace Diza {

/// The requirements for the next level of an item.
struct ItemFusionInformation {
    std::string ResourceTypeNeeded;
    int GoldNeeded = 0;
    int CraftingNeeded = 0;
    int CraftingInsufficient = 0;
    int TimeNeeded = 0;  // in seconds
    int Level = 0;       // the level after the fusion
    bool IsEvolution = false;
};

struct ItemUpgradeRequirementCheck {
    bool EnoughGold = false;
    bool MaxLevelReached = false;
    bool EnoughDiamonds = false;  // to pay for missing gold; false if no gold is missing

    bool IsValid() const { return EnoughGold && !MaxLevelReached; }
};

/// A running fusion.
struct ItemState final : IUpgradeQueueItem {
    std::string StatefulItemID;
    std::string BaseItemId;
    int Level = -1;  // the level after the fusion
    int AvailableAt = -1;
    int CreatedAt = -1;

    int GetAvailableAt() const override { return AvailableAt; }
};

}  // namespace Diza

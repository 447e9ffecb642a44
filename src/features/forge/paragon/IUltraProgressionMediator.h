#pragma once
#include "base/Ptr.h"

namespace Diza {

/// Where a regiment stands with its ranks and paragon levels.
struct ConsumableViewData {
    bool HasUltraProgressionFeature = false;
    bool MaxRankReached = false;
    bool MaxParagonReached = false;
    int CurrentLevel = 0;  // of the paragon levels
    int ConfigMaximumLevel = 0;
    int BonusStacksize = 0;
};

/// Prepares what the paragon views show.
class IUltraProgressionMediator {
public:
    virtual ~IUltraProgressionMediator() = default;

    virtual Ptr<ConsumableViewData> GetConsumableViewData(const std::string& regimentId) = 0;
};

}  // namespace Diza

#pragma once
#include "base/Ptr.h"
#include "model/map/PointOfInterestType.h"
#include <string>

namespace Diza {

struct BaseCondition;
struct ParsedPointOfInterestConfig;

/// The special site that stands on a shire: a harbour, a merchant, a boss.
struct PointOfInterest {
    std::string Id;
    std::string ShireId;
    std::string ArtId;
    PointOfInterestType Type = PointOfInterestType::Default;
    Ptr<BaseCondition> NameplateVisibleCondition;  // may be null
    bool HasMission = false;
    bool IsMissionDefeated = false;  // stays set when bandits take the shire again

    void LoadFromConfig(const ParsedPointOfInterestConfig& config);
    /// Returns false when there is no condition.
    bool IsNameplateVisible() const;
};

}  // namespace Diza

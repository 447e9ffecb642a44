#pragma once
#include "base/DateTime.h"
#include "frame/features/FeatureType.h"
#include <vector>

namespace Diza {

/// Determines which features are available: the configuration must enable them, and the player must have an unlock time
/// for them. New unlocks take effect only when the model is reloaded.
class IFeatureController {
public:
    virtual ~IFeatureController() = default;

    virtual void LoadGlobalUnlocks(const std::vector<std::string>& globalUnlocks) = 0;
    virtual bool IsFeatureUnlocked(FeatureType feature) const = 0;
    /// Returns the latest possible DateTime if the player doesn't have the feature.
    virtual DateTime GetUnlockTime(FeatureType feature) const = 0;
};

}  // namespace Diza

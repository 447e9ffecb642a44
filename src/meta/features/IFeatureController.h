#pragma once
#include "base/DateTime.h"
#include "meta/features/FeatureType.h"
#include <vector>

namespace Diza {

/// Tells which features are open: those that the configuration switches on and for which the player has an unlock time.
/// It sees new unlocks only when the model is reloaded.
class IFeatureController {
public:
    virtual ~IFeatureController() = default;

    virtual void LoadGlobalUnlocks(const std::vector<std::string>& globalUnlocks) = 0;
    virtual bool IsFeatureUnlocked(FeatureType feature) const = 0;
    /// Gives the latest possible DateTime when the player doesn't have the feature.
    virtual DateTime GetUnlockTime(FeatureType feature) const = 0;
};

}  // namespace Diza

#pragma once
#include "base/DateTime.h"
#include "meta/features/FeatureType.h"
#include <vector>

namespace Diza {

/// The global-and-time gate: a feature is open when the configuration switches it on and the player has an unlock time
/// for it. It sees new unlocks only when the model is reloaded.
class IFeatureController {
public:
    virtual ~IFeatureController() = default;

    virtual void LoadGlobalUnlocks(const std::vector<std::string>& globalUnlocks) = 0;
    virtual bool IsFeatureUnlocked(FeatureType feature) const = 0;
    /// The last of all moments when the player doesn't have the feature.
    virtual DateTime GetUnlockTime(FeatureType feature) const = 0;
};

}  // namespace Diza

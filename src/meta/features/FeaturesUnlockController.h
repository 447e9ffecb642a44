#pragma once
#include "engine/container/SignalBus.h"
#include "frame/features/FeatureType.h"

namespace Diza {

struct ParsedUnlocks;

/// Determines which features are available. The player must have the feature, and the configuration must enable it.
/// Rewards unlock features here at once.
class FeaturesUnlockController final : public base::Object {
public:
    explicit FeaturesUnlockController(engine::SignalBus& signalBus) : _signalBus(signalBus) {}

    /// Replaces all lists. `unlocks` may be null. The signals for the player's features are fired while the list of
    /// enabled features is still empty.
    void LoadUnlocks(const Ptr<ParsedUnlocks>& unlocks, const std::vector<std::string>& globalUnlocks);
    bool IsFeatureUnlocked(FeatureType feature) const;
    /// Ignores an unknown name.
    void UnlockFeature(std::string_view name);
    void UnlockFeature(FeatureType feature);
    const std::vector<std::string>& GetUnlockedLoadingScreens() const { return _unlockedLoadingScreens; }
    void Destroy();

    static FeatureType GetFeature(std::string_view name) { return FeatureNamed(name); }

private:
    engine::SignalBus& _signalBus;
    std::vector<FeatureType> _unlockedFeatures;
    std::vector<FeatureType> _globalFeatures;
    std::vector<std::string> _unlockedLoadingScreens;
};

}  // namespace Diza

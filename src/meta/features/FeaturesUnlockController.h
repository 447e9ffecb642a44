#pragma once
#include "engine/container/SignalBus.h"
#include "meta/features/FeatureType.h"

namespace Diza {

struct ParsedUnlocks;

/// The player-and-global gate: a feature is open when the player has it and the configuration switches it on. Rewards
/// open features here at once.
class FeaturesUnlockController final : public base::Object {
public:
    explicit FeaturesUnlockController(engine::SignalBus& signalBus) : _signalBus(signalBus) {}

    /// Replaces all lists; `unlocks` may be none. The player's features are announced while the global list is empty.
    void LoadUnlocks(const Ptr<ParsedUnlocks>& unlocks, const std::vector<std::string>& globalUnlocks);
    bool IsFeatureUnlocked(FeatureType feature) const;
    /// An unknown name is ignored.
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

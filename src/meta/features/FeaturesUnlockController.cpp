#include "meta/features/FeaturesUnlockController.h"
#include "frame/lookups.h"
#include "model/state/playerRecords.h"

namespace Diza {

void FeaturesUnlockController::LoadUnlocks(const Ptr<ParsedUnlocks>& unlocks,
                                           const std::vector<std::string>& globalUnlocks) {
    Destroy();
    if (unlocks)
        for (const std::string& name : unlocks->features.Keys()) UnlockFeature(name);
    _globalFeatures = FeaturesNamed(globalUnlocks);
    if (unlocks) _unlockedLoadingScreens = unlocks->loadingScreens.Keys();
}

bool FeaturesUnlockController::IsFeatureUnlocked(FeatureType feature) const {
    return IsListed(_unlockedFeatures, feature) && IsListed(_globalFeatures, feature);
}

void FeaturesUnlockController::UnlockFeature(std::string_view name) { UnlockFeature(GetFeature(name)); }

void FeaturesUnlockController::UnlockFeature(FeatureType feature) {
    if (feature == FeatureType::None || IsListed(_unlockedFeatures, feature)) return;
    _unlockedFeatures.push_back(feature);
    _signalBus.TryFire(FeatureUnlockedSignal{feature});
}

void FeaturesUnlockController::Destroy() {
    _unlockedFeatures.clear();
    _globalFeatures.clear();
    _unlockedLoadingScreens.clear();
}

}  // namespace Diza

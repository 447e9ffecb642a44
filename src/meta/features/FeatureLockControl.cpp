#include "meta/features/FeatureLockControl.h"
#include "flow/GameFlowManager.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/features/FeaturesUnlockController.h"

namespace Diza {

void FeatureLockControl::OnFrame() {
    if (_verified || !GameFlowManager::Instance()) return;
    _verified = true;
    if (_featureType != FeatureType::None)
        Object().SetActive(GameFlowManager::FeaturesUnlockController().IsFeatureUnlocked(_featureType));
}

}  // namespace Diza

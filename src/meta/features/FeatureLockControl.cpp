#include "meta/features/FeatureLockControl.h"
#include "app/composition/MainGameInstaller.h"
#include "app/flow/GameFlowManager.h"
#include "meta/features/FeaturesUnlockController.h"

namespace Diza {

void FeatureLockControl::OnFrame() {
    if (_verified || !GameFlowManager::Instance()) return;
    _verified = true;
    if (_featureType != FeatureType::None)
        Object().SetActive(GameFlowManager::FeaturesUnlockController().IsFeatureUnlocked(_featureType));
}

}  // namespace Diza

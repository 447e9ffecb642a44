#include "meta/features/FeatureLockControl.h"
#include "frame/IGameFlow.h"
#include "meta/features/FeaturesUnlockController.h"

namespace Diza {

void FeatureLockControl::OnFrame() {
    if (_verified || !IGameFlow::Instance()) return;
    _verified = true;
    if (_featureType != FeatureType::None) Object().SetActive(_features->IsFeatureUnlocked(_featureType));
}

}  // namespace Diza

#include "meta/features/FeaturesUnlockInstallerSubset.h"
#include "meta/features/FeaturesUnlockController.h"

namespace Diza {

void FeaturesUnlockInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<FeatureUnlockedSignal>().Optional();
}

void FeaturesUnlockInstallerSubset::BindServices() { Container().Bind<FeaturesUnlockController>().Single(); }

}  // namespace Diza

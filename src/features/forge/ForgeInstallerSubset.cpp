#include "features/forge/ForgeInstallerSubset.h"
#include "features/forge/smithy/ForgeMediator.h"
#include "features/forge/smithy/ForgeService.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/GameModel.h"
#include "model/items/IEquipmentRarityService.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

void ForgeInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ForgeStateUpdateSignal>().Optional();
    Container().Signals().Declare<ShowForgeRewardSignal>().Optional();
}

void ForgeInstallerSubset::BindServices() { Container().Bind<IForgeService>().To<ForgeService>().Single(); }

void ForgeInstallerSubset::BindMediators() { Container().Bind<ForgeMediator>().Single(); }

}  // namespace Diza

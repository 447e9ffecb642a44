#pragma once

#include "app/composition/InstallerSubset.h"
#include "app/core/routines/ICoroutineService.h"
#include "app/loadingscreen/ILoadingScreenService.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/start/StartNewBattleService.h"
#include "model/GameModel.h"
#include "net/INetworkPopupSender.h"
#include "services/tracking/ITrackLoadingTimeService.h"

namespace Diza {

/// Binds the services that start battles.
class BattlePreparationInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;
    void BindServices() override { Container().Bind<IStartNewBattleService>().To<StartNewBattleService>().Single(); }
};

}  // namespace Diza

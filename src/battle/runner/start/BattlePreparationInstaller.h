#pragma once

#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/start/StartNewBattleService.h"
#include "frame/ILoadingScreenService.h"
#include "frame/composition/InstallerSubset.h"
#include "frame/routines/ICoroutineService.h"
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

#include "features/alliance/raids/raidSubsets.h"
#include "assets/IResourcesManager.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "features/alliance/raids/AllianceRaidMediator.h"
#include "features/alliance/raids/AllianceRaidService.h"
#include "frame/composition/announcements.h"
#include "frame/crash/ICrashlyticsService.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/player/IResourceController.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

void AllianceRaidMainInstallerSubset::DeclareSignals() {
    DeclareAnnouncements<AllianceRaidDonationUpdate>(Container());
}

void AllianceRaidSubset::BindServices() { Container().Bind<IAllianceRaidService>().To<AllianceRaidService>().Single(); }

void AllianceRaidSubset::BindMediators() { Container().Bind<AllianceRaidMediator>().Single(); }

}  // namespace Diza

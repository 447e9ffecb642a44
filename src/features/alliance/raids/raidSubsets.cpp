#include "features/alliance/raids/raidSubsets.h"
#include "app/composition/announcements.h"
#include "assets/IResourcesManager.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "features/alliance/raids/AllianceRaidMediator.h"
#include "features/alliance/raids/AllianceRaidService.h"
#include "features/alliance/service/IAllianceService.h"
#include "meta/economy/IResourceController.h"
#include "model/GameModel.h"
#include "net/INetworkPopupSender.h"
#include "services/crash/ICrashlyticsService.h"

namespace Diza {

void AllianceRaidMainInstallerSubset::DeclareSignals() {
    DeclareAnnouncements<AllianceRaidDonationUpdate>(Container());
}

void AllianceRaidSubset::BindServices() { Container().Bind<IAllianceRaidService>().To<AllianceRaidService>().Single(); }

void AllianceRaidSubset::BindMediators() { Container().Bind<AllianceRaidMediator>().Single(); }

}  // namespace Diza

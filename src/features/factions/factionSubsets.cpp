#include "features/factions/factionSubsets.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "features/factions/briefing/FactionBattleBriefingDataProvider.h"
#include "features/factions/energy/FactionEnergyDataProvider.h"
#include "features/factions/finder/UpgradeFinderService.h"
#include "features/factions/map/FactionMapViewDataProvider.h"
#include "features/factions/service/FactionSchedulerService.h"
#include "features/factions/service/FactionService.h"
#include "features/factions/story/FactionMainViewData.h"
#include "features/factions/story/FactionStoryMediator.h"
#include "features/factions/tavern/FactionTavernDataProvider.h"
#include "features/factions/tavern/FactionTavernMediator.h"
#include "frame/composition/announcements.h"
#include "model/signals/factionSignals.h"

namespace Diza {

void FactionMainInstaller::DeclareSignals() { DeclareAnnouncements<ActiveFactionChangedSignal>(Container()); }

void FactionMainInstaller::BindModels() { Container().Bind<FactionEnergyDataProvider>().Single(); }

void FactionSubset::DeclareSignals() {
    DeclareAnnouncements<FactionRefetchedSignal, FactionAutoFarmResultSignal, FactionAutoFarmErrorSignal,
                         FactionStageProgressionSignal, FactionEnergyPurchasedSignal>(Container());
}

void FactionSubset::BindServices() {
    Container().Bind<FactionSchedulerService, IFactionSchedulerService>().AtOnce();
    Container().Bind<FactionService, IFactionService>().Single();
    Container().Bind<FactionUpgradeFinderProvider, IUpgradeFinderProvider>().Single();
}

void FactionSubset::BindProviders() {
    Container().Bind<IFactionTavernDataProvider>().To<FactionTavernDataProvider>().Single();
    Container().Bind<IFactionMainViewDataProvider>().To<FactionMainViewDataProvider>().Single();
    Container().Bind<ICampaignMapViewDataProvider>().To<FactionMapViewDataProvider>().Single();
    Container().Bind<IFactionBattleBriefingDataProvider>().To<FactionBattleBriefingDataProvider>().Single();
    Container().Bind<IFactionEnergyPopupViewDataProvider>().To<FactionEnergyPopupViewDataProvider>().Single();
}

void FactionSubset::BindMediators() {
    Container().Bind<FactionScreenServices>().Single();
    Container().Bind<FactionTavernMediator>().Single();
    Container().Bind<FactionStoryMediator>().Single();
}

void UpgradeFinderSubset::BindServices() { Container().Bind<UpgradeFinderService, IUpgradeFinderService>().Single(); }

}  // namespace Diza

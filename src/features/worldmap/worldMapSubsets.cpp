#include "features/worldmap/worldMapSubsets.h"

#include "features/worldmap/exploration/ProvinceExplorationController.h"
#include "features/worldmap/invasions/BanditSpawnService.h"
#include "features/worldmap/invasions/InvasionService.h"
#include "features/worldmap/invasions/InvasionsModel.h"
#include "features/worldmap/model/MissionCacheService.h"
#include "features/worldmap/model/ReloadWorldmapCommand.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/LastBattle.h"
#include "features/worldmap/view/MapHints.h"
#include "features/worldmap/view/MapMarkers.h"
#include "features/worldmap/view/MapNews.h"
#include "features/worldmap/view/MapShips.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "features/worldmap/view/worldMapCommands.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/tutorial/tutorialSignals.h"
#include "frame/worldMapSignals.h"
#include "model/map/provinceSignals.h"
#include "model/signals/invasionSignals.h"

namespace Diza {

void WorldMapMainInstallerSubset::DeclareSignals() { Container().Signals().Declare<FocusShireSignal>(); }
void WorldMapMainInstallerSubset::BindModels() { Container().Bind<WorldMapController, IWorldMap>().Single(); }

void WorldMapInstaller::DeclareSignals() {
    Container().Signals().Declare<WorldMapLoadedSignal>();
    Container().Signals().Declare<BeforeShiresViewUpdateSignal>();
    Container().Signals().Declare<WorldMapInteractionChangedSignal>().Optional();
}

void ProvinceExplorationSubset::DeclareSignals() {
    Container().Signals().Declare<ProvinceUnlockStartedSignal>().Optional();
    Container().Signals().Declare<ProvinceUnlockedSignal>().Optional();
    Container().Signals().Declare<ProvinceDiscoveredSignal>().Optional();
}

void WorldMapMetaInstallerSubset::BindServices() {
    Container().Bind<IMissionCacheService>().To<MissionCacheService>().Single();
    Container().Bind<ProvinceController>().Single();
    Container().Bind<MapLand>().Single();
    Container().Bind<MapMarkers>().Single();
    Container().Bind<MapShips>().Single();
    Container().Bind<MapHints>().Single();
    Container().Bind<MapNews>().Single();
    Container().Bind<LastBattle>().Single();
    Container().Bind<ProvinceExplorationController>().Single();
    Container().Bind<WorldMapViewController>().Single();
}

void WorldMapMetaInstallerSubset::BindCommands() {
    using Refresh = RefreshWorldMapPopupQueueCommand;
    Container().Bind<FocusShireCommand>().Single();
    Container().Bind<ReloadWorldmapCommand>().Single();
    Container().Bind<Refresh>().Single();
    Container().BindSignal<FocusShireSignal>().To<FocusShireCommand>(&FocusShireCommand::Execute);
    Container().Signals().Declare<TutorialFinishedSignal>();
    Container().BindSignal<TutorialFinishedSignal>().To<Refresh>(&Refresh::Execute);
}

void InvasionsInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<InvasionTargetChangedSignal>().Optional();
}

void InvasionsInstallerSubset::BindServices() {
    Container().Bind<IInvasionsModel, IWriteableInvasionsModel>().To<InvasionsModel>().Single();
    Container().Bind<IInvasionService>().To<InvasionService>().Single();
}

void BanditMetaInstallerSubset::DeclareSignals() { Container().Signals().Declare<BanditSpawnSignal>().Optional(); }
void BanditMetaInstallerSubset::BindServices() { BindHandler<BanditSpawnService>(); }

}  // namespace Diza

#include "flow/flowSubsets.h"
#include "assets/IResourcesManager.h"
#include "features/alliance/quests/BattleResultsShownSignal.h"
#include "features/army/potions/ConsumablesController.h"
#include "features/briefing/brigandisland/PVSEController.h"
#include "features/briefing/expeditions/ExpeditionService.h"
#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/presenters/ViewPresenter.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/worldmap/bosses/BossesController.h"
#include "flow/GameInitializer.h"
#include "flow/commands/CleanUpBeforeShutdownCommand.h"
#include "flow/loadingscreen/LoadingScreenService.h"
#include "flow/modules/GameModuleService.h"
#include "foundation/ParsedReward.h"
#include "frame/composition/announcements.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/tutorial/tutorialCommands.h"
#include "frame/worldMapSignals.h"
#include "meta/economy/CostCurvesController.h"
#include "meta/economy/ResourceController.h"
#include "meta/features/FeatureController.h"
#include "meta/forge/ItemFusionController.h"
#include "meta/forge/ItemUpgradesController.h"
#include "meta/metaGameSignals.h"
#include "meta/pending/PendingActionsController.h"
#include "meta/rating/AppRatingService.h"
#include "meta/rewards/Reward.h"
#include "meta/rewards/RewardTokenController.h"
#include "model/GameModel.h"
#include "model/items/GearScoreController.h"
#include "model/items/ItemsController.h"
#include "model/modelSignals.h"
#include "model/player/MetaDataController.h"
#include "model/regiments/RegimentsController.h"
#include "model/regiments/regimentSignals.h"
#include "model/registries/AbilitiesController.h"
#include "model/registries/GameConfig.h"
#include "model/registries/ScalarTablesController.h"
#include "model/registries/UnitsDatabase.h"
#include "model/services/GameConfigService.h"
#include "model/services/GameModelService.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "services/tracking/TrackingController.h"
#include "tutorial/TutorialService.h"
#include "visuals/characters/Regiment3DCreationService.h"
#include "visuals/cinematics/CinematicController.h"

namespace Diza {

namespace {

template <class... Services>
void BindSingles(engine::Container& container) {
    (container.Bind<Services>().Single(), ...);
}

}  // namespace

void GameFlowManagerInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ChangeGameModuleSignal>();
    DeclareAnnouncements<ParsedUserStateReloadedSignal, GameStateUpdatedAfterUserStateWasReloaded,
                         MetaGameStartupSignal, BattleResultsShownSignal>(Container());
}

void GameFlowManagerInstallerSubset::BindCommands() {
    Container().Bind<ChangeGameModuleCommand>().Single();
    Container().BindSignal<ChangeGameModuleSignal>().To<ChangeGameModuleCommand>(&ChangeGameModuleCommand::Execute);
    Container().Bind<TryStartingTutorialCommand>().Single();
}

void GameFlowManagerInstallerSubset::BindModels() {
    engine::Container& container = Container();
    container.Bind<TutorialService, ITutorialService>().Single();
    container.Bind<CinematicController>().Single();
    container.Bind<GameInitializer>().Single();
    container.Bind<GameModuleService, IGameModuleService>().Single();
    container.BindFactory<Reward, ParsedReward>();
    BindSingles<UnitsDatabase, RegimentsController, RewardTokenController, ScalarTablesController, AbilitiesController,
                GearScoreController, ItemsController, ItemFusionController, MetaDataController, PVSEController,
                BossesController, PendingActionsController, ConsumablesController, ExpeditionsController,
                RegimentUpgradesController, ItemUpgradesController, LeaderboardsController>(container);
    container.Bind<TrackingController, ITrackingController>().Single();
    container.Bind<FeatureController, IFeatureController>().Single();
    container.Bind<ResourceController, IResourceController>().Single();
    container.Bind<ViewPresenter, IViewPresenter>().Single();
}

void GameModelInstallerSubset::BindServices() {
    BindSingles<GameConfig, GameModel>(Container());
    Container().Bind<IGameConfigService>().To<GameConfigService>().Single();
    Container().Bind<IGameModelService, IGameModelUpdateService>().To<GameModelService>().Single();
}

void MetaGameSubset::DeclareSignals() {
    Container().Signals().Declare<CleanUpBeforeShutdownSignal>();
    Container().Signals().Declare<AppIsReadyForShutdown>();
    DeclareAnnouncements<GameModelModifiedSignal, RegimentUpgradeSuccessfullSignal, AssetServerSyncDone,
                         RegimentPromotionFinishedSignal, RegimentStartRecoverySignal, RegimentRecoveryFinishedSignal,
                         RegimentStackUpdatedSignal, RegimentUnlockedSignal, ExpeditionStartedSignal,
                         ExpeditionCollectedSuccessfullySignal, ShireLiberatedSignal, OpenBarracksScreenSignal,
                         OpenDrillSergeantScreenSignal, OpenForgeScreenSignal, OpenLeaderboardScreenSignal,
                         OpenEventlogSignal, OpenInventoryScreenSignal, OpenChatScreenSignal, OpenSettingsScreenSignal>(
        Container());
}

void MetaGameSubset::BindCommands() {
    Container().Bind<CleanUpBeforeShutdownCommand>().Single();
    Container().BindSignal<CleanUpBeforeShutdownSignal>().To<CleanUpBeforeShutdownCommand>(
        &CleanUpBeforeShutdownCommand::Execute);
}

void GameStateConfig::DeclareSignals() {
    Container().Signals().Declare<GameModuleChangedSignal>();
    Container().Signals().Declare<BattleEndSignal>();
}

void GameStateConfig::BindCommands() {
    Container().Bind<GameStateChangedCommand>().Single();
    Container().BindSignal<GameModuleChangedSignal>().To<GameStateChangedCommand>(&GameStateChangedCommand::SetState);
}

void CostCurvesInstallerSubset::BindServices() {
    Container().Bind<ICostCurvesController>().To<CostCurvesController>().Single();
}

void ExpeditionInstallerSubset::BindServices() { Container().Bind<ExpeditionService>().Single(); }

void Regiment3DCreationInstallerSubset::BindServices() {
    Container().Bind<IRegiment3DCreationService>().To<Regiment3DCreationService>().Single();
}

void LoadingScreenInstallerSubset::BindServices() {
    Container().Bind<ILoadingScreenService>().To<LoadingScreenService>().Single();
}

void AppRatingInstallerSubset::BindServices() {
    Container().Bind<Controllers::IAppRatingService>().To<Controllers::AppRatingService>().Single();
}

}  // namespace Diza

#include "flow/flowSubsets.h"
#include "assets/IResourcesManager.h"
#include "battle/runner/context/battleInstallers.h"
#include "battle/ui/results/BattleResultsShownSignal.h"
#include "features/army/potions/ConsumablesController.h"
#include "features/army/stats/UnitInfoPopupWidget.h"
#include "features/briefing/brigandisland/PVSEController.h"
#include "features/briefing/expeditions/ExpeditionService.h"
#include "features/briefing/expeditions/ExpeditionSlotWidget.h"
#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/briefing/missions/MissionService.h"
#include "features/events/urns/battle/ZerudEventSpawner.h"
#include "features/navigation/UIStateResetService.h"
#include "features/results/BattleReport.h"
#include "features/results/GameflowEndBehaviour.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/worldmap/bosses/BossesController.h"
#include "flow/GameInitializer.h"
#include "flow/commands/CleanUpBeforeShutdownCommand.h"
#include "flow/loadingscreen/LoadingScreenService.h"
#include "flow/modules/GameModuleService.h"
#include "flow/presenters/ViewPresenter.h"
#include "foundation/ParsedReward.h"
#include "foundation/geometry/GridUtility.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/composition/announcements.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/tutorial/tutorialCommands.h"
#include "frame/worldMapSignals.h"
#include "meta/commands/ReloadSafeControllersCommand.h"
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
#include "services/developer/EmptyCheatService.h"
#include "services/developer/FPSWatcher.h"
#include "services/developer/TouchConsole.h"
#include "services/tracking/TrackingController.h"
#include "tutorial/TutorialService.h"
#include "ui/popups/PopupFactory.h"
#include "ui/popups/queue/WorldMapPopupQueue.h"
#include "ui/screens/DizaFSM.h"
#include "ui/screens/DizaUIView.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "visuals/camera/CameraService.h"
#include "visuals/characters/Regiment3DCreationService.h"
#include "visuals/cinematics/CinematicController.h"

namespace Diza {

namespace {

template <class... Services>
void BindSingles(engine::Container& container) {
    (container.Bind<Services>().Single(), ...);
}

}  // namespace

void StartInstallerSubset::PreBind() {
    engine::Container& container = Container();
    container.Bind<IPopupFactory>().To<PopupFactory>().Single();
    container.Bind<FPSWatcher>().FromTemplate(container.Resolve<StartTemplates>().fpsWatcher).Single();
    container.Bind<ICheatService>().To<EmptyCheatService>().Single();
    container.Bind<TouchConsole>().Single();
}

void MetaStartInstallerSubset::PreBind() {
    engine::Container& container = Container();
    container.Bind<IUIStateResetService>().To<UIStateResetService>().Single();
    container.Bind<UIStateHandlerFactory>().Single();
    container.Bind<IViewDelegate>().To<DizaUIView>().Single();
    container.Bind<IUIExecutor>().To<DizaFSM>().Single();
    container.Bind<IWorldMapPopupQueue>().To<WorldMapPopupQueue>().Single();
    container.Bind<WidgetFactory>().Single();
    container.Bind<MissionService>().Single();
    container.Bind<ICameraService>().To<CameraService>().Single();
    container.Bind<IGridUtility>().To<GridUtility>().Single();
    const auto& contexts = container.Resolve<BattleContexts>();
    ServerBattleInstaller::BindFactory(container, contexts.battle);
    ReplayBattleInstaller::BindFactory(container, contexts.replay);
    ServerBattleInstaller::bindEnd = [](engine::Container& battle) {
        battle.Bind<IBattleEndBehaviour>().FromNewObject<GameflowEndBehaviour>().Single();
    };
    BattleInstaller::bindFeatures = [](engine::Container& battle) {
        battle.Bind<IBattleReinforcement>().To<ZerudEventSpawner>().Single();
        battle.Bind<IUnitInfoPopupFactory>().To<UnitInfoPopupFactory>().Single();
    };
}

void GameFlowManagerInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ChangeGameModuleSignal>();
    DeclareAnnouncements<ParsedUserStateReloadedSignal, GameStateUpdatedAfterUserStateWasReloaded,
                         MetaGameStartupSignal, BattleResultsShownSignal>(Container());
}

void GameFlowManagerInstallerSubset::BindCommands() {
    Container().Bind<ChangeGameModuleCommand>().Single();
    Container().BindSignal<ChangeGameModuleSignal>().To<ChangeGameModuleCommand>(&ChangeGameModuleCommand::Execute);
    Container().Bind<TryStartingTutorialCommand>().Single();
    Container().Bind<ReloadSafeControllersCommand>().Single();
}

void GameFlowManagerInstallerSubset::BindModels() {
    engine::Container& container = Container();
    container.Bind<TutorialService, ITutorialService>().Single();
    container.Bind<CinematicController>().Single();
    container.Bind<GameInitializer>().Single();
    container.Bind<GameModuleService, IGameModuleService>().Single();
    container.BindFactory<Reward, ParsedReward>();
    container.BindFactory<BattleReport, Ptr<BattleResultsInfo>, BattleResultsTrackingInfo, Ptr<APlayableMission>>();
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
                         RegimentPromotionFinishedSignal, RegimentRecoveryFinishedSignal, RegimentUnlockedSignal,
                         ExpeditionStartedSignal, ExpeditionCollectedSuccessfullySignal, ShireLiberatedSignal,
                         OpenBarracksScreenSignal, OpenDrillSergeantScreenSignal, OpenForgeScreenSignal,
                         OpenLeaderboardScreenSignal, OpenEventlogSignal, OpenInventoryScreenSignal,
                         OpenChatScreenSignal, OpenSettingsScreenSignal>(Container());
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

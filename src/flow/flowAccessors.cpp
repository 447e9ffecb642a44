#include "flow/GameFlowManager.h"
#include "frame/composition/MainGameInstaller.h"
#include "visuals/cinematics/CinematicController.h"

namespace Diza {

Ref<GameFlowManager> GameFlowManager::Instance() {
    if (!_instance) _instance = engine::FindComponent<GameFlowManager>();
    return _instance;
}

#define ROOT_SERVICE(Accessor, Class) \
    Class& GameFlowManager::Accessor() { return MainGameInstaller::Resolve<::Diza::Class>(); }
ROOT_SERVICE(AbilitiesController, AbilitiesController)
ROOT_SERVICE(BossesController, BossesController)
ROOT_SERVICE(CinematicController, CinematicController)
ROOT_SERVICE(ConsumablesController, ConsumablesController)
ROOT_SERVICE(ExpeditionsController, ExpeditionsController)
ROOT_SERVICE(FeatureController, FeatureController)
ROOT_SERVICE(FeaturesUnlockController, FeaturesUnlockController)
ROOT_SERVICE(ItemUpgradesController, ItemUpgradesController)
ROOT_SERVICE(LeaderboardsCtrl, LeaderboardsController)
ROOT_SERVICE(MetaDataController, MetaDataController)
ROOT_SERVICE(NetworkController, NetworkController)
ROOT_SERVICE(NetworkPopupSender, INetworkPopupSender)
ROOT_SERVICE(PendingActionsController, PendingActionsController)
ROOT_SERVICE(PVSEController, PVSEController)
ROOT_SERVICE(RegimentsController, RegimentsController)
ROOT_SERVICE(RegimentUpgradesController, RegimentUpgradesController)
ROOT_SERVICE(ResourceController, ResourceController)
ROOT_SERVICE(RewardTokenController, RewardTokenController)
ROOT_SERVICE(ShopController, ShopController)
ROOT_SERVICE(TrackingController, TrackingController)
ROOT_SERVICE(ViewPresenter, IViewPresenter)
ROOT_SERVICE(WorldMapController, WorldMapController)
#undef ROOT_SERVICE

Ref<IUIExecutor> GameFlowManager::UIStateMachine() { return Instance() ? Instance()->_uiStateMachine : nullptr; }

Ref<IViewDelegate> GameFlowManager::DizaViewDelegate() { return Instance() ? Instance()->_viewDelegate : nullptr; }

Ref<GameLoader> GameFlowManager::GameLoader() { return Instance()->_gameLoader; }

void GameFlowManager::SetGameLoader(Ref<::Diza::GameLoader> loader) { Instance()->_gameLoader = std::move(loader); }

Ref<InputHandler> GameFlowManager::InputHandler() { return Instance()->_inputHandler; }

bool GameFlowManager::LocalGame() { return Instance()->_localGame; }

void GameFlowManager::SetLocalGame(bool isLocal) { Instance()->_localGame = isLocal; }

}  // namespace Diza

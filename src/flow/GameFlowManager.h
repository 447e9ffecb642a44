#pragma once
#include "engine/scene/Component.h"
#include "frame/IGameFlow.h"

namespace Diza {

class AbilitiesController;
class BossesController;
class CinematicController;
class ConsumablesController;
class ExpeditionsController;
class FeatureController;
class FeaturesUnlockController;
class GameLoader;
class INetworkPopupSender;
class InputHandler;
class ItemUpgradesController;
class IUIExecutor;
class IViewDelegate;
class IViewPresenter;
class LeaderboardsController;
class MetaDataController;
class MetaGameInstaller;
class NetworkController;
class PendingActionsController;
class PVSEController;
class RegimentsController;
class RegimentUpgradesController;
class ResourceController;
class RewardTokenController;
class ShopController;
class TrackingController;
class WorldMapController;
struct ParsedConfigFile;

/// The root of the meta game, kept for the whole run. It starts the game, loads the controllers, handles pause and
/// resume, and reloads the meta game when its state can't be trusted any more.
class GameFlowManager final : public engine::Component, public IGameFlow {
public:
    static constexpr int TargetFrameRate = 30;

    /// Null until the boot sequence has created it.
    static Ref<GameFlowManager> Instance();

    // Services of the root container, for code that isn't injected.
    static ::Diza::AbilitiesController& AbilitiesController();
    static ::Diza::BossesController& BossesController();
    static ::Diza::CinematicController& CinematicController();
    static ::Diza::ConsumablesController& ConsumablesController();
    static ::Diza::ExpeditionsController& ExpeditionsController();
    static ::Diza::FeatureController& FeatureController();
    static ::Diza::FeaturesUnlockController& FeaturesUnlockController();
    static ::Diza::ItemUpgradesController& ItemUpgradesController();
    static LeaderboardsController& LeaderboardsCtrl();
    static ::Diza::MetaDataController& MetaDataController();
    static ::Diza::NetworkController& NetworkController();
    static INetworkPopupSender& NetworkPopupSender();
    static ::Diza::PendingActionsController& PendingActionsController();
    static ::Diza::PVSEController& PVSEController();
    static ::Diza::RegimentsController& RegimentsController();
    static ::Diza::RegimentUpgradesController& RegimentUpgradesController();
    static ::Diza::ResourceController& ResourceController();
    static ::Diza::RewardTokenController& RewardTokenController();
    static ::Diza::ShopController& ShopController();
    static ::Diza::TrackingController& TrackingController();
    static IViewPresenter& ViewPresenter();
    static ::Diza::WorldMapController& WorldMapController();

    /// The screen state machine of the current meta game; null without one.
    static Ref<IUIExecutor> UIStateMachine();
    static Ref<IViewDelegate> DizaViewDelegate();

    /// The loader of the current module; null in a battle.
    static Ref<::Diza::GameLoader> GameLoader();
    static void SetGameLoader(Ref<::Diza::GameLoader> loader);
    static Ref<::Diza::InputHandler> InputHandler();
    static bool LocalGame();
    static void SetLocalGame(bool isLocal);

    /// Called once by the boot sequence.
    void Init();
    void ChangeGameModule(GameModule module) override;
    void Cleanup();

    void LoadConfig(const Ptr<ParsedConfigFile>& configFile) override;
    void ReloadUserState();

    void ReloadMetaGame() override;
    void RefreshUserState(Callback then) override;
    void ReloadAtNextResume() override { _shouldReloadAtResume = true; }
    bool IsWorldMapLoaded() const override;
    void RecreateMetaGame();
    void CreateMetaGameContext();
    /// Whether too much may have changed while the game was in the background.
    bool ShouldReloadMetaGame();

    void OnFrame() override;
    void OnPaused(bool paused) override;
    void OnQuit() override;
    void OnDestroyed() override;

private:
    static void MakeControllers();
    /// Unless the player awaits the answer, a failure shows no popup.
    void RequestUserState(bool isAwaited, Callback then);
    /// The last date at which the server may have changed the player's world by itself: noon and midnight, when other
    /// commanders come, the return of a boss or of raiders, or some time after an application to an alliance.
    static int LastDueDate();
    void OnDateDue(int date);

    Ref<MetaGameInstaller> _metaGameContext;
    Ref<IUIExecutor> _uiStateMachine;
    Ref<IViewDelegate> _viewDelegate;
    Ref<::Diza::GameLoader> _gameLoader;
    Ref<::Diza::InputHandler> _inputHandler;
    bool _isInitialized = false;
    bool _shouldReloadAtResume = false;
    bool _localGame = false;
    int _pauseStartTimeUnix = 0;  // 0 when no pause is recorded
    int _lastDueDate = 0;

    static inline Ref<GameFlowManager> _instance;
};

}  // namespace Diza

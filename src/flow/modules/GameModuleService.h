#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "engine/scene/Routine.h"
#include "frame/IGameModuleService.h"
#include "frame/composition/MetaService.h"

namespace Diza {

class GameLoader;
class ICoroutineService;
class IGameModelService;
class IInputBlockerService;
class ILoadingScreenService;
class IResourcesManager;
class IStartNewBattleService;
class ITrackLoadingTimeService;
class ITutorialService;
class IUIStateResetService;
class LeaderboardsController;
class MasterAssetSettings;
class TrackingController;

/// Ends the current module's loader, loads the next module's scene behind the loading screen, and reports the change.
class GameModuleService final : public Object, public IGameModuleService {
public:
    GameModuleService(ILoadingScreenService& loadingScreenService, ITrackLoadingTimeService& trackLoadingTimeService,
                      IResourcesManager& resourcesManager, MasterAssetSettings& settingsService,
                      ICoroutineService& coRoutineProvider, engine::SignalBus& signalBus, IInputBlockerService& input,
                      MetaService<IUIStateResetService> screens, engine::Lazy<ITutorialService> tutorialService,
                      engine::Lazy<IStartNewBattleService> startNewBattleService,
                      engine::Lazy<LeaderboardsController> leaderboardsController,
                      engine::Lazy<TrackingController> trackingController, engine::Lazy<IGameModelService> modelService)
        : _loadingScreenService(loadingScreenService),
          _trackLoadingTimeService(trackLoadingTimeService),
          _resourcesManager(resourcesManager),
          _settingsService(settingsService),
          _coRoutineProvider(coRoutineProvider),
          _signalBus(signalBus),
          _input(input),
          _screens(screens),
          _tutorialService(tutorialService),
          _startNewBattleService(startNewBattleService),
          _leaderboardsController(leaderboardsController),
          _trackingController(trackingController),
          _modelService(modelService) {}

    GameModule CurrentModule() const override { return _currentModule; }
    GameModule PreviousModule() const override { return _previousModule; }
    static Ref<GameLoader> ActiveGameLoader();

    void ChangeGameModule(GameModule module, bool uiReset) override;

private:
    engine::Routine LoadModule(GameModule module);
    void PrepareForBattle();
    void AwaitLoader(GameLoader& loader);
    void FinishWithoutLoader(GameModule module);
    void ReportModuleToTutorial() const;

    ILoadingScreenService& _loadingScreenService;
    ITrackLoadingTimeService& _trackLoadingTimeService;
    IResourcesManager& _resourcesManager;
    MasterAssetSettings& _settingsService;
    ICoroutineService& _coRoutineProvider;
    engine::SignalBus& _signalBus;
    IInputBlockerService& _input;
    MetaService<IUIStateResetService> _screens;
    engine::Lazy<ITutorialService> _tutorialService;
    engine::Lazy<IStartNewBattleService> _startNewBattleService;
    engine::Lazy<LeaderboardsController> _leaderboardsController;
    engine::Lazy<TrackingController> _trackingController;
    engine::Lazy<IGameModelService> _modelService;

    GameModule _currentModule = GameModule::None;
    GameModule _previousModule = GameModule::None;
    int _restarts = 0;  // number of changes to Meta; each cancels the changes still under way
};

class ChangeGameModuleCommand final : public Object {
public:
    explicit ChangeGameModuleCommand(IGameModuleService& modules) : _modules(modules) {}

    void Execute(const ChangeGameModuleSignal& signal) { _modules.ChangeGameModule(signal.GameModule, true); }

private:
    IGameModuleService& _modules;
};

/// Passes each change of module on to the tutorial.
class GameStateChangedCommand final : public Object {
public:
    explicit GameStateChangedCommand(engine::SignalBus& signalBus) : _signalBus(signalBus) {}

    void SetState(const GameModuleChangedSignal& signal);

private:
    engine::SignalBus& _signalBus;
};

}  // namespace Diza

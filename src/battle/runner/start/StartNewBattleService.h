#pragma once

#include "battle/runner/context/battleInstallers.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/container/Container.h"
#include "engine/scene/Routine.h"
#include "frame/composition/MetaService.h"
#include "model/missions/playerConfigurations.h"

namespace Diza {

class GameModel;
class ICoroutineService;
class ILoadingScreenService;
class INetworkPopupSender;
class IResourcesManager;
class ITrackLoadingTimeService;
class MasterAssetSettings;

/// Covers the screen, creates the container of the mission's battle, and requests the module Battle. If the battle
/// can't be created, it reports the error and returns the player to the map.
class StartNewBattleService final : public Object, public IStartNewBattleService {
public:
    StartNewBattleService(GameModel& gameModel, ILoadingScreenService& loadingScreenService,
                          ITrackLoadingTimeService& trackLoadingTimeService, IResourcesManager& resourcesManager,
                          engine::SignalBus& signalBus, engine::Lazy<INetworkPopupSender> networkPopupSender,
                          ICoroutineService& coroutineService, MasterAssetSettings& settings,
                          MetaService<ServerBattleInstaller::JsonSourceFactory> battles);

    void StartBattle(const Ptr<APlayableMission>& mission, bool startImmediately) override;
    void StopLoadingBattle() override;
    void Cleanup() override { _loadingMission = false; }
    Ptr<APlayableMission> ActiveMission() const override { return _activeMission; }

    static BattleLogic::PlayerTypes EnemyTypeFor(std::string_view strategy);

private:
    engine::Routine StartNewBattle(Ptr<APlayableMission> mission, bool startImmediately);
    Ptr<MonoPlayerConfiguration> BuildPlayerDefinition(bool startImmediately) const;
    Ptr<MonoPlayerConfiguration> BuildEnemyDefinition() const;
    void GiveUp(const std::string& reason);

    GameModel& _gameModel;
    ILoadingScreenService& _loadingScreenService;
    ITrackLoadingTimeService& _trackLoadingTimeService;
    IResourcesManager& _resourcesManager;
    engine::SignalBus& _signalBus;
    engine::Lazy<INetworkPopupSender> _networkPopupSender;
    ICoroutineService& _coroutineService;
    MasterAssetSettings& _settings;
    MetaService<ServerBattleInstaller::JsonSourceFactory> _battles;
    Ptr<APlayableMission> _activeMission;
    Ptr<engine::IRoutine> _start;
    bool _loadingMission = false;
};

}  // namespace Diza

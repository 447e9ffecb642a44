#pragma once
#include "engine/container/SignalBus.h"
#include "meta/rewards/Reward.h"
#include "services/developer/ICheatService.h"

namespace Diza {

class FactionCheatStatusView;
class GameModel;
class ICoroutineService;
class IDizaMessage;
class INetworkPopupSender;
class IResourceController;
class MasterAssetSettings;

/// The real cheats. Test builds bind this class instead of EmptyCheatService.
class CheatService final : public Object, public ICheatService {
public:
    CheatService(GameModel& gameModel, engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender,
                 ICoroutineService& coroutines, IResourceController& resources, MasterAssetSettings& assetSettings,
                 const Reward::Factory& rewardFactory)
        : _gameModel(gameModel),
          _signalBus(signalBus),
          _networkPopupSender(networkPopupSender),
          _coroutines(coroutines),
          _resources(resources),
          _assetSettings(assetSettings),
          _rewardFactory(rewardFactory) {}

    void ApplyAllUpgrades() override;
    void GiveAllItems() override;
    void GiveAllUpgrades() override;
    void KillAllEnemies() override;
    void KillAllEnemiesAndSucide() override;
    engine::Routine UpdateUserState(std::string jsonState, float timeout) override;
    void InvalidateLocalStrongholdRefreshs() override;
    void InvalidateLocalBanditRefresh() override;
    void FactionStatus() override;
    void SetGameSpeed(float factor) override;
    /// Only needed inside an editor, where this game never runs.
    void SimulateAppMaximize() override {}
    void ShowRewardWithoutChest() override;

private:
    void SendAndReload(Ptr<IDizaMessage> request);

    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    INetworkPopupSender& _networkPopupSender;
    ICoroutineService& _coroutines;
    IResourceController& _resources;
    MasterAssetSettings& _assetSettings;
    const Reward::Factory& _rewardFactory;
    Ref<FactionCheatStatusView> _factionStatus;
};

}  // namespace Diza

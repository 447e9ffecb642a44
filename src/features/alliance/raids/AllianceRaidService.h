#pragma once
#include "base/Object.h"
#include "features/alliance/raids/IAllianceRaidService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IDizaMessage;
class INetworkPopupSender;
class IResourceController;
class IStartNewBattleService;
struct ParsedConfigAllianceRaids;
struct MissionServices;

class AllianceRaidService final : public base::Object, public IAllianceRaidService {
public:
    AllianceRaidService(INetworkPopupSender& sender, GameModel& gameModel, engine::SignalBus& signalBus,
                        const MissionServices& missionServices, IResourceController& resources,
                        IStartNewBattleService& battles)
        : _sender(sender),
          _gameModel(gameModel),
          _signalBus(signalBus),
          _missionServices(missionServices),
          _resources(resources),
          _battles(battles) {}

    void DonateAccessCurrency(int amount) override;
    int AvailableAccessCurrency() const override;
    Ptr<ParsedConfigAllianceRaidDefinition> GetRaidDefinition(int id) const override;
    bool CanParticipate(const std::string& uuid) const override;
    Ptr<RaidMission> GetMission() const override;
    void StartRaid() override;
    void FetchRaidState(Callback onComplete) override;
    bool CanHealRegiments() const override;
    int HealCost(int64_t availableInRaidAt) const override;
    void HealRegiment(const std::string& regimentId) override;
    void CollectReward(Callback onComplete) override;
    bool IsCollectingReward() const override { return _isCollectingReward; }
    bool CanCollectReward(const ParsedAllianceRaidData& raidData) const override;

private:
    Ptr<ParsedConfigAllianceRaids> Config() const;
    void SendAndReload(Ptr<IDizaMessage> request, Callback onComplete);

    INetworkPopupSender& _sender;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    const MissionServices& _missionServices;
    IResourceController& _resources;
    IStartNewBattleService& _battles;
    bool _isCollectingReward = false;
};

}  // namespace Diza

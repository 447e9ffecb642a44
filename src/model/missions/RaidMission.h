#pragma once
#include "model/missions/APlayableMission.h"

namespace Diza {

/// The battle against the boss of an alliance's raid.
class RaidMission final : public APlayableMission {
public:
    static constexpr const char* RaidShire = "C01_R001";
    static constexpr const char* Continent = "C01";
    static constexpr const char* RaidPlayer = "RaidPlayer";
    static constexpr const char* RaidOpponent = "RaidOpponent";

    RaidMission(Ptr<IMissionInfo> missionInfo, int remainingBossLife, const MissionServices& services)
        : APlayableMission(services, std::move(missionInfo)), _remainingBossLife(remainingBossLife) {}

    /// Returns null when no regiment of the army is marked as the boss.
    Ptr<CampaignRegiment> GetBoss();

    std::string ShireId() const override { return RaidShire; }
    std::string ContinentId() const override { return Continent; }
    std::string PlayerName() const override { return RaidPlayer; }
    bool IsFirstBattle() const override { return false; }
    Regiments GetRegimentsInArmy() override;
    int GetPossiblePlayerUnitCount() const override;
    Ptr<MonoPlayerConfiguration> CreateEnemyDefinition(GameModel& gameModel) override;
    Ptr<IDizaMessage> GetBattleFinishCommand(const std::string& userId,
                                             const Ptr<FinishBattlePayload>& payload) override;

private:
    int _remainingBossLife;
    Ptr<CampaignRegiment> _boss;
};

}  // namespace Diza

#pragma once
#include "model/missions/APlayableMission.h"

namespace Diza {

struct Invasion;

/// The mission of a shire on which another player's army stands. Once the invasion is over, that player has no name,
/// id, rank or points.
class InvasionConfiguredMission final : public APlayableMission {
public:
    explicit InvasionConfiguredMission(ICrashlyticsService& crashlytics) : APlayableMission(crashlytics) {}

    void Setup(const Ptr<::Diza::Shire>& shire) override;

    /// None once it is over.
    Ptr<::Diza::Invasion> Invasion() const;
    std::string UserId() const;
    int EnemySlotsOnBattlefield() const { return CountEnemySpawnPoints(); }

    std::string ArmyId() const override { return MissionInfo()->MissionId(); }
    /// Of the strongest regiments that fit the map.
    double ArmyScore() const override { return _invaderScore; }
    std::string PvpPlayerId() const override { return UserId(); }
    std::string PlayerName() const override;
    std::string PvpRank() const override;
    int PvpPoints() const override;
    Regiments GetRegimentsInArmy() override;
    Ptr<MonoPlayerConfiguration> CreateEnemyDefinition(GameModel& gameModel) override;

private:
    double _invaderScore = 0;
};

}  // namespace Diza

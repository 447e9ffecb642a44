#pragma once
#include "model/missions/APlayableMission.h"

namespace Diza {

struct Invasion;

/// The mission of a shire on which another player's army stands. Once the invasion is over, that player's name, id and
/// rank are empty, and the points are 0.
class InvasionConfiguredMission final : public APlayableMission {
public:
    explicit InvasionConfiguredMission(const MissionServices& services)
        : APlayableMission(services), _invasions(services.invasions) {}

    void Setup(const Ptr<::Diza::Shire>& shire) override;

    /// Null once the invasion is over.
    Ptr<::Diza::Invasion> Invasion() const;
    std::string UserId() const;
    int EnemySlotsOnBattlefield() const { return CountEnemySpawnPoints(); }

    std::string ArmyId() const override { return MissionInfo()->MissionId(); }
    /// The total score of the strongest regiments that fit on the map.
    double ArmyScore() const override { return _invaderScore; }
    std::string PvpPlayerId() const override { return UserId(); }
    std::string PlayerName() const override;
    std::string PvpRank() const override;
    int PvpPoints() const override;
    Regiments GetRegimentsInArmy() override;
    Ptr<MonoPlayerConfiguration> CreateEnemyDefinition(GameModel& gameModel) override;

private:
    MetaService<IInvasionsModel> _invasions;
    double _invaderScore = 0;
};

}  // namespace Diza

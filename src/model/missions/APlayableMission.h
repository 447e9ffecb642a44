#pragma once
#include "frame/composition/MetaService.h"
#include "model/missions/IMissionInfo.h"
#include <optional>

namespace Diza {

class BattleResultsInfo;
class GameConfig;
class IBattleOutcome;
class GameModel;
class IDizaMessage;
class IInvasionsModel;
class IRegimentsFactory;
class IRegimentsModel;
class Reward;
class StatefulRegiment;
struct BattleTypeConfig;
struct FinishBattlePayload;
struct MonoPlayerConfiguration;
struct ParsedSpawnPointSet;
struct ParsedStatefulRegiment;
struct Shire;

enum class BattleResult { None, BattleWon, BattleLost, BattleSurrendered };
ENUM_NAMES(BattleResult, None, BattleWon, BattleLost, BattleSurrendered)

/// What every mission needs.
struct MissionServices final : base::Object {
    MissionServices(GameModel& gameModel, GameConfig& gameConfig, IRegimentsModel& regimentsModel,
                    IRegimentsFactory& regimentsFactory, MetaService<IInvasionsModel> invasions)
        : gameModel(gameModel),
          gameConfig(gameConfig),
          regimentsModel(regimentsModel),
          regimentsFactory(regimentsFactory),
          invasions(invasions) {}

    GameModel& gameModel;
    GameConfig& gameConfig;
    IRegimentsModel& regimentsModel;
    IRegimentsFactory& regimentsFactory;
    MetaService<IInvasionsModel> invasions;
};

/// What a battle is started from: the enemy and the map, how many units may come, and how the result is reported.
class APlayableMission : public base::Object {
public:
    using Regiments = std::vector<Ptr<StatefulRegiment>>;

    static constexpr std::string_view CrushingID = "crushing";

    /// Uses the mission of this shire.
    virtual void Setup(const Ptr<::Diza::Shire>& shire);
    /// Empties the enemy army, once the battle is over.
    virtual void Cleanup();

    const Ptr<IMissionInfo>& MissionInfo() const { return _missionInfo; }
    const std::string& BattleUuid() const { return _battleUuid; }
    const std::string& BattleType() const { return _missionInfo->BattleType(); }
    bool IsPve() const { return BattleType() == "PVE"; }
    bool IsPvse() const { return BattleType() == "PVSE"; }
    bool IsPvp() const { return BattleType() == "PVP"; }
    bool IsBandits() const { return BattleType() == "Bandits"; }
    bool IsStronghold() const { return BattleType() == "Stronghold"; }
    bool IsRaid() const { return BattleType() == "Raid"; }
    virtual bool IsFirstBattle() const;

    // Faction and raid missions have no shire, and so no rewards, progress, boss flag or indicators.
    const Ptr<::Diza::Shire>& Shire() const { return _shire; }
    virtual std::string ShireId() const;
    virtual std::string ContinentId() const;
    std::vector<Ptr<Reward>> Rewards() const;
    int CurrentProgress() const;
    int TotalMissionAmount() const;
    bool IsBoss() const;
    /// Returns the limits for a grade of victory other than "crushing"; null when the shire doesn't have that grade.
    Ptr<ParsedPerformanceDescription> GetPerformanceIndicator(std::string_view name) const;

    std::string ChallengePortraitSpriteName(const BattleTypeConfig& typeConfig) const;
    std::string LocalizedChallengeTitle() const;
    std::string LocalizedChallengeDescription();
    virtual std::string EndEventMessage(const BattleResultsInfo&) const { return {}; }

    // The enemy
    /// When it leaves, and a battle against it no longer counts; 0 if it stays.
    int EnemyLeavesAt() const;
    virtual std::string ArmyId() const { return _missionInfo->ArmyId(); }
    virtual double ArmyScore() const;
    virtual std::string PvpPlayerId() const { return {}; }
    virtual std::string PlayerName() const { return LocalizedChallengeTitle(); }
    virtual std::string PvpRank() const { return {}; }
    virtual int PvpPoints() const { return 0; }
    /// The army is created at the first call.
    virtual Regiments GetRegimentsInArmy() = 0;
    virtual Ptr<MonoPlayerConfiguration> CreateEnemyDefinition(GameModel& gameModel);
    Ptr<ParsedStatefulRegiment>
    CreateParsedStatefulRegimentForCampaignRegiment(const CampaignRegiment& campaignRegiment) const;

    // When the map has no spawn points for this mission, these two report that and assume 100.
    int CountPlayerSpawnPoints() const;
    int CountEnemySpawnPoints() const;
    virtual int GetPossiblePlayerUnitCount() const;
    int GetPossibleEnemyUnitCount();

    // The limits of a crushing victory; -1 means no limit.
    int TurnLimit() const;
    int LossLimit() const;
    bool HasCrushingVictory() const { return TurnLimit() >= 0 || LossLimit() >= 0; }
    bool GetCrushingVictoryParams(int& turnLimit, int& lossLimit) const;
    bool IsCompletedWithCrushingVictory(const IBattleOutcome& outcome) const;

    // What is sent with the result
    BattleResult Result() const { return _result; }
    void SetResult(BattleResult result) { _result = result; }
    double PlayerArmyScore() const { return _playerArmyScore; }
    void SetPlayerArmyScore(double score) { _playerArmyScore = score; }
    int VisualMissionDifficulty() const { return _visualMissionDifficulty; }
    void SetVisualMissionDifficulty(int difficulty) { _visualMissionDifficulty = difficulty; }
    void AddPayloadInfo(FinishBattlePayload& payload) const;
    virtual Ptr<IDizaMessage> GetBattleFinishCommand(const std::string& userId,
                                                     const Ptr<FinishBattlePayload>& payload);

protected:
    explicit APlayableMission(const MissionServices& services, Ptr<IMissionInfo> missionInfo = {});

    /// Creates at most `limit` regiments, the first ones of the configured army.
    Regiments CreateConfiguredArmy(size_t limit = SIZE_MAX) const;

    GameModel& _gameModel;
    GameConfig& _gameConfig;
    IRegimentsModel& _regimentsModel;
    IRegimentsFactory& _regimentsFactory;
    std::optional<Regiments> _regimentsInArmy;

private:
    int CountSpawnPoints(int ParsedSpawnPointSet::*count, const std::string& reportName) const;

    Ptr<::Diza::Shire> _shire;
    Ptr<IMissionInfo> _missionInfo;
    std::string _battleUuid;
    mutable std::optional<double> _armyScore;
    BattleResult _result = BattleResult::None;
    double _playerArmyScore = 0;
    int _visualMissionDifficulty = 0;
};

}  // namespace Diza

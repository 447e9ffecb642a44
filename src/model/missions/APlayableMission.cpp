#include "model/missions/APlayableMission.h"
#include "foundation/guids.h"
#include "foundation/logging/faults.h"
#include "frame/lookups.h"
#include "frame/naming/Localization.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/battleRecords.h"
#include "model/map/BattleTypeConfig.h"
#include "model/map/Shire.h"
#include "model/missions/IBattleOutcome.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/playerConfigurations.h"
#include "model/regiments/IRegimentsFactory.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/registries/GameConfig.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"
#include "net/messages/worldRequests.h"

namespace Diza {

APlayableMission::APlayableMission(const MissionServices& services, Ptr<IMissionInfo> missionInfo)
    : _gameModel(services.gameModel),
      _gameConfig(services.gameConfig),
      _regimentsModel(services.regimentsModel),
      _regimentsFactory(services.regimentsFactory),
      _missionInfo(std::move(missionInfo)),
      _battleUuid(NewGuid()) {}

void APlayableMission::Setup(const Ptr<::Diza::Shire>& shire) {
    _shire = shire;
    _missionInfo = shire->MissionInfo;
}

void APlayableMission::Cleanup() {
    if (_regimentsInArmy) _regimentsInArmy->clear();
}

bool APlayableMission::IsFirstBattle() const { return ShireId() == _gameConfig.MapConfig()->initialShireId; }

int APlayableMission::EnemyLeavesAt() const {
    const ParsedWorldConfig& world = *_gameModel.User().State()->world;
    if (IsPvse()) return world.pvseBattleMode->stateChangeTimestamp;
    const Ptr<ParsedStrongholdDetail> stronghold = IsStronghold() ? world.strongholdDetails.Get(ShireId()) : nullptr;
    return stronghold ? stronghold->resetAt : 0;
}

std::string APlayableMission::ShireId() const { return _shire ? _shire->Id : ""; }
std::string APlayableMission::ContinentId() const { return _shire ? _shire->ContinentId : ""; }
std::vector<Ptr<Reward>> APlayableMission::Rewards() const {
    return _shire ? _shire->Rewards : std::vector<Ptr<Reward>>();
}
int APlayableMission::CurrentProgress() const { return _shire ? _shire->CurrentProgress : 0; }
int APlayableMission::TotalMissionAmount() const { return _shire ? _shire->TotalMissionAmount : 0; }
bool APlayableMission::IsBoss() const { return _shire && _shire->IsBoss; }

Ptr<ParsedPerformanceDescription> APlayableMission::GetPerformanceIndicator(std::string_view name) const {
    return _shire ? _shire->AdditionalPerformanceIndicators.Get(name) : nullptr;
}

std::string APlayableMission::ChallengePortraitSpriteName(const BattleTypeConfig& typeConfig) const {
    const auto region = typeConfig.RegionOf(_shire ? _shire->ProvinceId : "", ContinentId());
    return region ? region->challengePortraitSprite : "";
}

std::string APlayableMission::LocalizedChallengeTitle() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ShireTitle(ShireId()));
}

std::string APlayableMission::LocalizedChallengeDescription() {
    return StringUtils::GetLocalizedStringWithFormat("Battle_UnitAmountDisplay", GetPossiblePlayerUnitCount(),
                                                     GetPossibleEnemyUnitCount());
}

double APlayableMission::ArmyScore() const {
    if (!_armyScore) _armyScore = _missionInfo->ArmyScore();
    return *_armyScore;
}

Ptr<MonoPlayerConfiguration> APlayableMission::CreateEnemyDefinition(GameModel&) {
    const auto enemy = Make<ShirePlayerConfiguration>();
    enemy->Placement = BattleLogic::PlacementTypes::NoSetup;
    enemy->PlayerId = enemy->ShireId = ShireId();
    return enemy;
}

Ptr<ParsedStatefulRegiment>
APlayableMission::CreateParsedStatefulRegimentForCampaignRegiment(const CampaignRegiment& campaignRegiment) const {
    const auto record = Make<ParsedStatefulRegiment>();
    record->name = campaignRegiment.regimentId;
    record->templateId = _regimentsModel.GetRegimentsDefaultTemplateID(record->name);
    record->level = campaignRegiment.level;
    record->starLevel = campaignRegiment.starLevel;
    record->score = campaignRegiment.regimentScore;
    record->stackSize = std::max(1, campaignRegiment.stackSize);
    if (campaignRegiment.stackSize < 1)
        RecordFault("ShireConfiguredMission.CreateParsedStatefulRegimentForCampaignRegiment",
                    StringUtils::SafeFormat("Modified stack size was less than 1. Army id: {0}, regiment id: {1}",
                                            ArmyId(), record->name));
    return record;
}

APlayableMission::Regiments APlayableMission::CreateConfiguredArmy(size_t limit) const {
    Regiments regiments;
    for (const auto& regiment : _missionInfo->Army()) {
        if (regiments.size() == limit) break;
        regiments.push_back(
            _regimentsFactory.CreateStatefulRegiment(*CreateParsedStatefulRegimentForCampaignRegiment(*regiment)));
    }
    return regiments;
}

int APlayableMission::CountPlayerSpawnPoints() const {
    return CountSpawnPoints(&ParsedSpawnPointSet::playerSpawnPointCount, "APlayableMission.CountPlayerSpawnPoints");
}

int APlayableMission::CountEnemySpawnPoints() const {
    return CountSpawnPoints(&ParsedSpawnPointSet::aiSpawnPointCount, "APlayableMission.CountEnemySpawnPoints");
}

int APlayableMission::CountSpawnPoints(int ParsedSpawnPointSet::*count, const std::string& reportName) const {
    constexpr int Unlimited = 100;
    const std::string& mapId = _missionInfo->MapId();
    const std::string setId = _missionInfo->SpawnPointSetId().empty() ? "SpawnData" : _missionInfo->SpawnPointSetId();
    if (const auto map = _gameModel.Config().ConfigFile()->maps.Get(mapId))
        if (const auto set = map->spawnPointSets.Get(setId)) return std::max(0, (*set).*count);
    RecordFault(reportName, "No Spawn points defined for map: " + mapId + ", set: " + setId);
    return Unlimited;
}

int APlayableMission::GetPossiblePlayerUnitCount() const {
    int count = std::min(CountPlayerSpawnPoints(), static_cast<int>(_regimentsModel.GetPlayerRegiments().size()));
    if (!IsListed(_gameConfig.ExtendedSpawnsBattleTypes(), BattleType()))
        count = std::min(count, _gameConfig.MaxUnitsToBringByPlayer());
    return std::min(count, _gameConfig.MaxUnitsToBringByPlayerExtended());
}

int APlayableMission::GetPossibleEnemyUnitCount() {
    const int spawnPoints = CountEnemySpawnPoints();
    return std::min(spawnPoints, static_cast<int>(GetRegimentsInArmy().size()));
}

int APlayableMission::TurnLimit() const {
    const auto crushing = _missionInfo->PerformanceIndicator().Get(CrushingID);
    return crushing ? crushing->turnLimit : -1;
}

int APlayableMission::LossLimit() const {
    const auto crushing = _missionInfo->PerformanceIndicator().Get(CrushingID);
    return crushing ? crushing->lossLimit : -1;
}

bool APlayableMission::GetCrushingVictoryParams(int& turnLimit, int& lossLimit) const {
    turnLimit = TurnLimit();
    lossLimit = LossLimit();
    return HasCrushingVictory();
}

bool APlayableMission::IsCompletedWithCrushingVictory(const IBattleOutcome& outcome) const {
    const auto keeps = [](int count, int limit) { return limit < 0 || count <= limit; };
    return HasCrushingVictory() && keeps(outcome.TurnsPlayed(), TurnLimit()) && keeps(outcome.UnitsLost(), LossLimit());
}

void APlayableMission::AddPayloadInfo(FinishBattlePayload& payload) const {
    payload.shireId = ShireId();
    payload.uuid = _battleUuid;
    payload.enemyArmyScore = ArmyScore();
    payload.playerArmyScore = _playerArmyScore;
    payload.missionDiff = _visualMissionDifficulty;
}

Ptr<IDizaMessage> APlayableMission::GetBattleFinishCommand(const std::string& userId,
                                                           const Ptr<FinishBattlePayload>& payload) {
    return Make<Network::FinishBattle>(userId, payload);
}

}  // namespace Diza

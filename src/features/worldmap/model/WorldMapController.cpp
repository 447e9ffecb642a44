#include "features/worldmap/model/WorldMapController.h"

#include "battle/runner/start/IStartNewBattleService.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/loggerTags.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/map/BattleTypeConfig.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/MissionBuilder.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"

namespace Diza {

void WorldMapController::Init(Ptr<TypesConfig> battleTypesConfig,
                              const std::vector<Ptr<ParsedPointOfInterestConfig>>& parsedPOIConfigs) {
    _battleTypesConfig = std::move(battleTypesConfig);
    InitShires();
    for (const auto& config : parsedPOIConfigs) {
        const auto poi = Make<PointOfInterest>();
        poi->LoadFromConfig(*config);
        _pointOfInterests.TryAdd(poi->ShireId, poi);
    }
}

void WorldMapController::InitShires() {
    _provinces.Clear();
    _shires.Clear();
    for (const auto& config : _gameModel.Config().ConfigFile()->shires) {
        const auto shire = Make<Shire>(*config);
        if (_shires.TryAdd(shire->Id, shire)) _provinces[shire->ProvinceId].push_back(shire);
    }
}

void WorldMapController::LoadFromUserState() {
    ForgetVictoriesOfAnotherPlayer();
    _playableMissions.Clear();
    OrderedMap<std::string, Ptr<ParsedPlayableShire>> listed;
    for (const auto& playable : _gameModel.User().State()->world->shires) {
        listed.TryAdd(playable->id, playable);
        if (!_shires.Has(playable->id))
            CoreLogger::Error(LoggerDavorudad::Davorudad_Worldmap,
                              "The player's shire " + playable->id + " is not in the configuration");
    }
    for (const auto& [id, shire] : _shires) LoadShire(shire, listed.Get(id));
}

void WorldMapController::ForgetVictoriesOfAnotherPlayer() {
    const std::string& userId = _gameModel.User().PlayerState()->uuid;
    if (std::exchange(_userId, userId) == userId) return;
    for (const auto& [shireId, poi] : _pointOfInterests) poi->IsMissionDefeated = false;
}

Ptr<APlayableMission> WorldMapController::LoadShireFromUserState(std::string_view shireId) {
    const Ptr<Shire> shire = GetShire(shireId);
    return shire ? LoadShire(shire, _gameModel.User().State()->world->GetShire(shireId)) : nullptr;
}

Ptr<APlayableMission> WorldMapController::LoadShire(const Ptr<Shire>& shire, const Ptr<ParsedPlayableShire>& playable) {
    shire->Clear();
    if (!playable || !playable->mission) _playableMissions.Remove(shire->Id);
    if (!playable) return nullptr;
    shire->Unlocked = true;
    shire->Reachable = playable->reachable;
    if (!playable->mission) {
        shire->SetMissionInfo(nullptr);  // it may have been won on another device
        const auto poi = GetPointOfInterestForShire(shire->Id);
        if (poi && shire->Reachable) poi->IsMissionDefeated = true;
        return nullptr;
    }

    TakeOverMission(*shire, *playable);
    const Ptr<APlayableMission> mission = MissionBuilder(_battleTypesConfig, _missionServices).Build(shire->Type);
    if (!mission) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Worldmap, "The mission " + playable->mission->MissionId() +
                                                                   " on " + shire->Id + " is of the type \"" +
                                                                   shire->Type + "\", which can't be played");
        _playableMissions.Remove(shire->Id);
        return nullptr;
    }
    mission->Setup(shire);
    _playableMissions.Set(shire->Id, mission);
    return mission;
}

void WorldMapController::TakeOverMission(Shire& shire, const ParsedPlayableShire& playable) const {
    const auto& transient = _gameModel.User().State()->transientState;
    shire.SetMissionInfo(playable.mission);
    shire.IsBoss = transient && std::ranges::any_of(transient->bosses,
                                                    [&](const auto& boss) { return boss.second->shireId == shire.Id; });
    shire.Type = playable.mission->BattleType();
    shire.CurrentProgress = playable.progress ? playable.progress->current : 1;
    shire.TotalMissionAmount = playable.progress ? playable.progress->total : 1;
    for (const auto& reward : playable.shireUnlockRewards) shire.Rewards.push_back(_rewardFactory.Create(*reward));
    for (const auto& [name, indicator] : playable.mission->PerformanceIndicator())
        if (name != CrushingID) shire.AdditionalPerformanceIndicators.Set(name, indicator);
}

WorldMapController::Shires WorldMapController::GetShires() const {
    Shires shires;
    for (const auto& [id, shire] : _shires) shires.push_back(shire);
    return shires;
}

Ptr<BattleTypeConfig> WorldMapController::GetBattleTypeConfigFromShire(const Shire& shire) const {
    return _battleTypesConfig ? _battleTypesConfig->TypeConfigs.Get(shire.Type) : nullptr;
}

Ptr<PointOfInterest> WorldMapController::FirstPoiOfType(PointOfInterestType type) const {
    for (const auto& [shireId, poi] : _pointOfInterests)
        if (poi->Type == type) return poi;
    return nullptr;
}

bool WorldMapController::IsNameplateVisible(std::string_view shireId) const {
    const auto poi = GetPointOfInterestForShire(shireId);
    return poi && poi->IsNameplateVisible();
}

bool WorldMapController::IsPoiUnlocked(const PointOfInterest& poi) const {
    const auto shire = GetShire(poi.ShireId);
    return shire && shire->Unlocked && shire->Reachable;
}

void WorldMapController::StartMission(const std::string& missionID) {
    DebugLog::AddBreadcrumb("StartMission " + missionID);
    const auto mission = GetMission(missionID);
    if (!mission) throw GameError("the shire " + missionID + " has no mission to start");
    _startNewBattleService->StartBattle(mission, false);
}

bool WorldMapController::IsLiberated(std::string_view shireId) const {
    const auto poi = GetPointOfInterestForShire(shireId);
    return poi && poi->IsMissionDefeated;
}

}  // namespace Diza

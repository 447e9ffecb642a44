#include "battle/ui/results/EndOfRoundTrackingData.h"

#include "battle/ui/results/BattleResultsInfo.h"
#include "foundation/json/JsonSerializer.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/IMissionInfo.h"
#include "model/missions/InvasionConfiguredMission.h"
#include "model/state/ParsedSeasonState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/messages/battlePayloads.h"

namespace Diza {

namespace {

constexpr const char* MedalsBestFirst[] = {"gold", "silver", "bronze"};

bool IsMedal(const std::string& itemId) { return std::ranges::count(MedalsBestFirst, itemId) > 0; }

Value AboveZeroOrNull(int number) { return number > 0 ? Value(number) : Value(); }

}  // namespace

EndOfRoundTrackingData::EndOfRoundTrackingData(const BattleResultsInfo& battleResultsInfo,
                                               const BattleResultsTrackingInfo& battleResultsTrackingInfo,
                                               const BaseBattlePayload& finishBattlePayload, APlayableMission& mission,
                                               const std::vector<Ptr<Reward>>& rewards,
                                               Ptr<ParsedSeasonState> currentSeason, Ref<GameModel> gameModel)
    : _results(battleResultsInfo),
      _counters(battleResultsTrackingInfo),
      _battleId(finishBattlePayload.uuid),
      _mission(mission),
      _currentSeason(std::move(currentSeason)),
      _gameModel(std::move(gameModel)) {
    for (const Ptr<Reward>& reward : rewards) {
        const bool isResource = reward->RewardType() == RewardType::Resource;
        if (isResource && reward->Id() == "hardCurrency") {
            _hardCurrency += reward->Amount();
        } else if (isResource && reward->Id() == "gold") {
            _softCurrency += reward->Amount();
        } else if (isResource && reward->Category() == "lootwagon") {
            _shardType = reward->Id();
            _shardAmount = reward->Amount();
        } else {
            _filteredRewards.push_back(reward->Id());
        }
    }
}

TrackingData EndOfRoundTrackingData::Values() const {
    const IMissionInfo& info = *_mission.MissionInfo();
    const std::vector<std::string> units = UnitIds(BattleSide::Player);
    const std::vector<std::string> enemies = UnitIds(BattleSide::Enemy);
    const auto [crushingCondition, crushingLimit] = GetCrushingInfo();
    const ParsedSeasonState season = _currentSeason ? *_currentSeason : ParsedSeasonState();
    return {
        {"outcome", Outcome()},
        {"eas", Truncate(info.ArmyScore())},
        {"attacks", _counters.humanAttacks},
        {"turns", _results.TurnsPlayed()},
        {"units", static_cast<int>(units.size())},
        {"unit_ids", JSON::Serialize(units)},
        {"losses", _results.UnitsLost()},
        {"eunits", static_cast<int>(enemies.size())},
        {"unit_enemy_ids", JSON::Serialize(enemies)},
        {"elosses", _results.EnemyUnitsLost()},
        {"envunits", static_cast<int>(UnitIds(BattleSide::Environment).size())},
        {"envlosses", _results.EnvironmentUnitsLost()},
        {"strong", _counters.decimateAttacks},
        {"ability", _counters.abilityAttacks},
        {"crushing", _results.IsCrushingVictory() ? 1 : 0},
        {"cv_cond", crushingCondition},
        {"cv_limit", crushingLimit},
        {"battleid", _battleId},
        {"shireid", ShireId()},
        {"spawnid", info.SpawnPointSetId()},
        {"armyid", ArmyId()},
        {"mapid", info.MapId()},
        {"aistrat", info.Strategy()},
        {"type", info.BattleType()},
        {"hac_drop", _hardCurrency},
        {"soc_drop", _softCurrency},
        {"item1", LootItem(0)},
        {"item2", LootItem(1)},
        {"item3", LootItem(2)},
        {"item4", LootItem(3)},
        {"shard_t", _shardType},
        {"shard_a", _shardAmount},
        {"region", Region()},
        {"time", _counters.roundTime},
        {"fpsavg", Truncate(_counters.avgFps)},
        {"fpslow", Truncate(_counters.minFps)},
        {"fpsls", Truncate(_counters.lowFps)},
        {"pvprank", 0},
        {"pvppoints", PvpPoints()},
        {"wagon", info.ItemDataId().value_or("").empty() ? 0 : 1},
        {"wreg", HolderOf(std::not_fn(IsMedal))},
        {"wround", _results.TurnWagon()},
        {"medal", BestBrigandIslandMedal()},
        {"greg", MedalHolder("gold")},
        {"sreg", MedalHolder("silver")},
        {"breg", MedalHolder("bronze")},
        {"division", AboveZeroOrNull(season.bracket ? season.bracket->reached : 0)},
        {"pvpspoints", AboveZeroOrNull(season.points ? season.points->stock : 0)},
        {"pvpsrank", AboveZeroOrNull(season.rank)},
    };
}

int EndOfRoundTrackingData::Outcome() const {
    const BattleLogic::GameEndReason reason = _results.EndReason();
    if (reason == BattleLogic::GameEndReason::Won) return OUTCOME_WON;
    return reason == BattleLogic::GameEndReason::Surrender ? OUTCOME_SURRENDERED : OUTCOME_LOST;
}

std::pair<std::string, int> EndOfRoundTrackingData::GetCrushingInfo() const {
    if (_mission.TurnLimit() >= 0) return {"turnlimit", static_cast<int16_t>(_mission.TurnLimit())};
    if (_mission.LossLimit() >= 0) return {"losslimit", static_cast<int16_t>(_mission.LossLimit())};
    return {"none", 0};
}

std::optional<std::string> EndOfRoundTrackingData::ShireId() const {
    return _mission.Shire() ? std::optional(_mission.ShireId()) : std::nullopt;
}

std::string EndOfRoundTrackingData::Region() const {
    return _mission.Shire() ? _mission.Shire()->ProvinceId : "FactionProvince";
}

std::string EndOfRoundTrackingData::ArmyId() const {
    const auto* invasion = dynamic_cast<const InvasionConfiguredMission*>(&_mission);
    return invasion ? invasion->UserId() : _mission.MissionInfo()->ArmyId();
}

int EndOfRoundTrackingData::PvpPoints() const {
    if (!_gameModel || !_gameModel->User().IsInitialized()) return 0;
    const Ptr<ParsedResource> points = _gameModel->User().State()->resources.Get("rankingPoints");
    return points ? points->stock : 0;
}

std::vector<std::string> EndOfRoundTrackingData::UnitIds(BattleSide side) const {
    std::vector<std::string> ids;
    for (const auto& [unit, result] : _results.GetUnits())
        if (result->Side == side) ids.push_back(result->Id);
    return ids;
}

std::string EndOfRoundTrackingData::HolderOf(const std::function<bool(const std::string&)>& isWanted) const {
    for (const auto& [unit, result] : _results.GetUnits())
        if (std::ranges::any_of(result->ItemIds, isWanted)) return result->Id;
    return {};
}

std::string EndOfRoundTrackingData::MedalHolder(const char* medal) const {
    return HolderOf([medal](const std::string& itemId) { return itemId == medal; });
}

std::string EndOfRoundTrackingData::BestBrigandIslandMedal() const {
    for (const char* medal : MedalsBestFirst)
        if (!MedalHolder(medal).empty()) return medal;
    return {};
}

}  // namespace Diza

#pragma once
#include "engine/storage/KeyValueStore.h"
#include "model/config/mapRecords.h"
#include "model/missions/IMissionInfo.h"

namespace Diza {

class Reward;

/// One region of the world map. It is made from the configuration, and the user state fills in the rest.
struct Shire {
    explicit Shire(const ParsedShireConfig& config)
        : Id(config.id),
          Type(config.shireType),
          ProvinceId(config.provinceId),
          ArtId(config.artId),
          ContinentId(config.continentId) {}

    std::string Id;
    std::string Type;  // the battle type; that of the mission if there is one
    std::string ProvinceId;
    std::string ArtId;
    std::string ContinentId;
    bool Unlocked = false;  // true when the user state contains the shire
    bool Reachable = false;
    bool IsBoss = false;
    std::vector<Ptr<Reward>> Rewards;  // the rewards for liberating the shire
    Ptr<IMissionInfo> MissionInfo;
    PerformanceIndicators AdditionalPerformanceIndicators;  // all but "crushing"
    int CurrentProgress = 0;                                // the number of the next battle here, from 1
    int TotalMissionAmount = 0;

    /// Where the map's camera goes after the next battle.
    static constexpr std::string_view LastPlayedKey = "WorldMapViewController.LAST_PLAYED_MISSION_PLAYER_PREFS";
    void SaveAsLastPlayed() const { engine::KeyValueStore::SetText(LastPlayedKey, Id); }

    bool HasMission() const { return MissionInfo && !MissionInfo->MissionId().empty(); }
    void SetMissionInfo(Ptr<IMissionInfo> info) { MissionInfo = std::move(info); }
    /// Keeps the boss flag, the type and the mission.
    void Clear() {
        Unlocked = Reachable = false;
        Rewards.clear();
        CurrentProgress = TotalMissionAmount = 0;
        AdditionalPerformanceIndicators.Clear();
    }
};

}  // namespace Diza

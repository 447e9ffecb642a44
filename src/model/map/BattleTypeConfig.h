#pragma once
#include "foundation/StringUtils.h"
#include "model/config/ParsedGameConfig.h"

namespace Diza {

/// The settings of one battle type.
struct BattleTypeConfig {
    explicit BattleTypeConfig(const ParsedBattleTypeConfig& parsed)
        : MissionLoadingType(StringUtils::StringToMissionLoadingType(parsed.armyLoading)),
          ResetTargetAvailableAfterSeconds(parsed.resetTargetAvailableAfterSeconds),
          IndicatorId(parsed.indicatorId),
          ChallengeTitle(parsed.challengeTitle),
          ChallengeDescription(parsed.challengeDescription),
          UnreachableDescription(parsed.unreachableDescription),
          WorldMapShireMaterialName(parsed.worldMapShireMaterial),
          WorldMapPropMaterialName(parsed.worldMapPropMaterial),
          RegionConfig(parsed.regionConfig),
          MissionRespawn(parsed.missionRespawn) {}

    /// Returns how battles look there. May be null.
    Ptr<RegionBattleConfig> RegionOf(std::string_view provinceId, std::string_view continentId) const {
        const Ptr<RegionBattleConfig> province = RegionConfig.Get(provinceId);
        return province ? province : RegionConfig.Get(continentId);
    }

    ::Diza::MissionLoadingType MissionLoadingType;
    int ResetTargetAvailableAfterSeconds;
    std::string IndicatorId;
    std::string ChallengeTitle;
    std::string ChallengeDescription;
    std::string UnreachableDescription;
    std::string WorldMapShireMaterialName;
    std::string WorldMapPropMaterialName;
    OrderedMap<std::string, Ptr<RegionBattleConfig>>
        RegionConfig;  // by continent, or by province where its foes differ
    Ptr<MissionRespawnConfig> MissionRespawn;
};

}  // namespace Diza

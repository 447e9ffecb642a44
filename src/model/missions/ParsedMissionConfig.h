#pragma once
#include "base/fields.h"
#include "model/missions/IMissionInfo.h"
#include "model/missions/ParsedRewardPreview.h"
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"

namespace Diza {

struct ParsedStrategy {
    std::string type;  // "aggressive", "antimage", "antiranged" or "prevent"

    FIELDS(type)
};

struct ParsedCampaignRegiment : BattleLogic::NewParsedArmyRegiment {
    double regimentScore = 0;

    FIELDS_OF(BattleLogic::NewParsedArmyRegiment, regimentScore)
};

/// What missions and screens know of an enemy regiment.
struct CampaignRegiment : BattleLogic::NewParsedArmyRegiment {
    explicit CampaignRegiment(const ParsedCampaignRegiment& parsed);

    double regimentScore = 0;
};

struct ParsedPlayableShireMetadata {
    std::string armyId;
    int battleIndex = -1;
    std::string battleId;
    double originalChallengeModifier = 0;

    FIELDS(armyId, battleIndex, battleId, originalChallengeModifier)
};

/// The limits for a grade of victory; a negative value means no limit.
struct ParsedPerformanceDescription {
    int turnLimit = -1;
    int lossLimit = -1;
    int conditionOperator = 0;

    FIELDS(turnLimit, lossLimit, conditionOperator)
};

/// One battle as the server sets it up: for a shire, a faction stage or a raid.
struct ParsedMissionConfig : IMissionInfo {
    std::string type;  // the battle type
    std::string mapId;
    std::string spawnPointSetId;
    std::optional<std::string> itemDataId;
    std::vector<std::string> environmentItems;
    std::string id;  // for an invasion, the invasion's id
    std::string artId;
    std::string materialSwapId;
    int createdAt = 0;
    std::optional<int> respawnableAt;  // only set for a mission that can be replaced
    double armyScore = 0;
    Ptr<ParsedStrategy> strategy;
    std::vector<Ptr<ParsedCampaignRegiment>> army;
    Ptr<ParsedPlayableShireMetadata> metaData;
    std::vector<Ptr<ParsedRewardPreviewConfig>> rewardPreviews;
    OrderedMap<std::string, std::vector<std::string>> loadingScreens;
    OrderedMap<std::string, Ptr<ParsedPerformanceDescription>> performanceIndicator;

    FIELDS(type, mapId, spawnPointSetId, itemDataId, environmentItems, id, artId, materialSwapId, createdAt,
           respawnableAt, armyScore, strategy, army, metaData, rewardPreviews, loadingScreens, performanceIndicator)

    const std::string& MapId() const override { return mapId; }
    const std::string& MissionId() const override { return id; }
    const std::string& SpawnPointSetId() const override { return spawnPointSetId; }
    const std::optional<std::string>& ItemDataId() const override { return itemDataId; }
    std::string ArmyId() const override { return metaData ? metaData->armyId : ""; }
    const std::string& BattleType() const override { return type; }
    const std::string& MaterialSwapId() const override { return materialSwapId; }
    int RespawnableAt() const override { return respawnableAt.value_or(0); }
    bool IsReplaceable() const override { return respawnableAt.has_value(); }
    std::string Strategy() const override { return strategy ? strategy->type : ""; }
    const std::vector<std::string>& EnvironmentItems() const override { return environmentItems; }
    const std::vector<Ptr<ParsedRewardPreviewConfig>>& RewardPreviews() const override { return rewardPreviews; }
    OrderedMap<LoadingScreenType, std::vector<std::string>> LoadingScreens() const override;
    std::vector<Ptr<CampaignRegiment>> Army() const override;
    const std::vector<Ptr<ParsedCampaignRegiment>>& ParsedArmy() const override { return army; }
    double ArmyScore() const override;
    const PerformanceIndicators& PerformanceIndicator() const override { return performanceIndicator; }
};

}  // namespace Diza

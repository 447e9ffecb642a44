#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"

namespace Diza {

struct AllianceQuestBonusObjective;
struct ParsedRewardPreview;

enum class AllianceQuestDifficulty { easy, medium, hard };
ENUM_NAMES(AllianceQuestDifficulty, easy, medium, hard)

enum class AllianceQuestCondition { play, win };
ENUM_NAMES(AllianceQuestCondition, play, win)

struct ParsedAllianceQuestStaticData {
    std::string configId;
    AllianceQuestDifficulty difficulty = AllianceQuestDifficulty::easy;
    AllianceQuestCondition condition = AllianceQuestCondition::play;
    int amount = 0;  // the number of battles
    int questPoints = 0;
    std::string rewardTable;

    FIELDS(configId, difficulty, condition, amount, questPoints, rewardTable)
};

struct ParsedAllianceQuestSeasonReward {
    std::string id;
    int tier = 0;
    int questPointsRequired = 0;
    std::string rewardTable;
    std::string rarity;

    FIELDS(id, tier, questPointsRequired, rewardTable, rarity)
};

/// The quests of alliances, and the rewards of a season.
struct ParsedAllianceQuestConfig {
    int questRerollCost = 0;
    std::vector<Ptr<ParsedAllianceQuestStaticData>> quests;
    int lastWeekDayOfSeason = 0;
    std::vector<Ptr<ParsedAllianceQuestSeasonReward>> seasonRewards;
    float extraQuestPointsToGoldMultiplier = 0;

    FIELDS(questRerollCost, quests, lastWeekDayOfSeason, seasonRewards, extraQuestPointsToGoldMultiplier)
};

/// One quest of the player.
struct ParsedAllianceQuestDynamicData {
    std::string id;
    int slotId = 0;
    std::string configId;
    int progress = 0;
    std::string regiment;
    std::vector<Ptr<ParsedReward>> rewards;
    int lastReroll = 0;
    bool isCompleted = false;
    Ptr<AllianceQuestBonusObjective> bonusCondition;

    FIELDS(id, slotId, configId, progress, regiment, rewards, lastReroll, isCompleted, bonusCondition)
};

/// The player's quests. Times are Unix seconds.
struct ParsedAllianceQuestData {
    std::vector<Ptr<ParsedAllianceQuestDynamicData>> quests;
    int nextSpawn = 0;
    int nextReset = 0;
    bool areQuestsActive = false;
    bool canCollectReward = false;
    OrderedMap<std::string, std::vector<Ptr<ParsedRewardPreview>>> rewardPreviews;  // by tier

    FIELDS(quests, nextSpawn, nextReset, areQuestsActive, canCollectReward, rewardPreviews)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedAllianceQuestData>();

#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"
#include "model/config/DavorudadEventType.h"
#include "model/config/ParsedCost.h"

namespace Diza {

struct BaseCondition;

struct ParsedWheelData {
    int rewardCount = 0;
    Ptr<ParsedCost> actionCost;

    FIELDS(rewardCount, actionCost)
};

struct ParsedProgressMapConfig {
    Ptr<ParsedCost> actionCost;
    int progressSteps = 0;

    FIELDS(actionCost, progressSteps)
};

/// One day of an event.
struct ParsedSection {
    bool hasSaleActive = false;
    Ptr<ParsedReward> sectionSpecialReward;

    FIELDS(hasSaleActive, sectionSpecialReward)
};

/// A live event as the configuration describes it.
struct ParsedWheelEvent {
    DavorudadEventType id = DavorudadEventType::dazerudEvent19;
    std::string startTime;  // in ISO 8601, UTC
    std::string duration;   // such as "3 days"
    std::string announceDuration;
    Ptr<BaseCondition> activeCondition;
    Ptr<BaseCondition> announceCondition;
    Ptr<ParsedWheelData> wheel;
    Ptr<ParsedProgressMapConfig> progressMap;
    std::vector<Ptr<ParsedSection>> sections;

    FIELDS(id, startTime, duration, announceDuration, activeCondition, announceCondition, wheel, progressMap, sections)
};

struct ParsedProgressMapState {
    int level = 0;  // from 0
    int step = 0;
    std::vector<std::vector<Ptr<ParsedReward>>> upcomingRewards;

    FIELDS(level, step, upcomingRewards)
};

struct WheelRewardParsedData {
    Ptr<ParsedReward> rewardConfig;
    bool isDailySpecial = false;
    bool isClaimed = false;

    FIELDS(rewardConfig, isDailySpecial, isClaimed)
};

/// The player's progress in the lottery event that is running.
struct EventParsedData {
    std::string eventMechanic;
    std::string nextResetAt;
    Ptr<ParsedProgressMapState> progressMap;
    std::vector<Ptr<WheelRewardParsedData>> rewards;  // one for each sector of the wheel
    std::vector<int> storedPositions;

    FIELDS(eventMechanic, nextResetAt, progressMap, rewards, storedPositions)
};

}  // namespace Diza

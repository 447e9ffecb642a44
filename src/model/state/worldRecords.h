#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"

namespace Diza {

struct ParsedMissionConfig;

struct ParsedPVSELevel {
    int medal = 0;

    FIELDS(medal)
};

/// The player's progress on the brigand island.
struct ParsedPVSEBattleMode {
    std::string accessState = "OPEN";  // or "ASSAULT"
    int stateChangeTimestamp = 0;
    std::string currentLevelId;
    int currentLevelBattleCount = 0;
    OrderedMap<std::string, Ptr<ParsedPVSELevel>> levels;

    FIELDS(accessState, stateChangeTimestamp, currentLevelId, currentLevelBattleCount, levels)
};

/// A shire that the player has uncovered.
struct ParsedPlayableShire {
    struct Progress {
        int current = 0;
        int total = 0;

        FIELDS(current, total)
    };

    std::string id;
    Ptr<ParsedMissionConfig> mission;  // null once the shire is liberated
    bool reachable = true;
    Ptr<Progress> progress;
    std::vector<Ptr<ParsedReward>> shireUnlockRewards;

    FIELDS(id, mission, reachable, progress, shireUnlockRewards)
};

struct ParsedMissionTypeMetaData {
    int lastSpawnAt = 0;
    int lastVictoryAt = 0;
    int lastResetAt = 0;

    FIELDS(lastSpawnAt, lastVictoryAt, lastResetAt)
};

struct ParsedStrongholdDetail {
    int maxLevel = 0;
    int currentLevel = 0;
    int resetCost = 0;
    int resetAt = 0;

    FIELDS(maxLevel, currentLevel, resetCost, resetAt)
};

struct ParsedBossState {
    int lastVictoryAt = 0;
    int nextSpawn = 0;
    int wins = 0;

    FIELDS(lastVictoryAt, nextSpawn, wins)
};

/// An event that the server will put on the map later.
struct ParsedFutureEvent {
    struct Details {
        std::string battleType;

        FIELDS(battleType)
    };

    std::string eventType;
    int createdAt = 0;
    int spawnAt = 0;
    Ptr<Details> details;

    FIELDS(eventType, createdAt, spawnAt, details)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedPVSEBattleMode>();
extern template const base::Kind& base::KindOf<Diza::ParsedPlayableShire>();

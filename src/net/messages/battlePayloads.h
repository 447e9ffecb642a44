#pragma once
#include "base/fields.h"

namespace Diza {

/// What one unit did and suffered in a battle.
struct BattleRegimentPayload {
    int damageDealt = 0;
    int killingBlows = 0;
    int unitsKilled = 0;
    int totalHitpointsLost = 0;
    int remaining = 0;  // soldiers; at most initialStackSize
    int initialHP = 0;
    int initialStackSize = 0;  // without the paragon bonus
    std::vector<std::string> itemIds;
    FIELDS(damageDealt, killingBlows, unitsKilled, totalHitpointsLost, remaining, initialHP, initialStackSize, itemIds)
};

struct BattleResultsPayload {
    std::string result;  // "win", "lose" or "surrender"
    int turncount = 0;
    int battleDuration = 0;  // always 0, since the payload around it has the duration
    OrderedMap<std::string, OrderedMap<std::string, BattleRegimentPayload>> regiments;  // by player, then by unit
    FIELDS(result, turncount, battleDuration, regiments)
};

/// What all reports of a battle have in common.
struct BaseBattlePayload {
    virtual ~BaseBattlePayload() = default;

    std::string uuid;
    double enemyArmyScore = 0;
    double playerArmyScore = 0;
    int missionDiff = 0;
    int battleDuration = 0;
    Ptr<BattleResultsPayload> battleResults;
    FIELDS(uuid, enemyArmyScore, playerArmyScore, missionDiff, battleDuration, battleResults)
};

struct FinishBattlePayload : BaseBattlePayload {
    std::string shireId;
    FIELDS_OF(BaseBattlePayload, shireId)
};

struct StartPVPBattlePayload : BaseBattlePayload {
    std::string shireId;
    FIELDS_OF(BaseBattlePayload, shireId)
};

}  // namespace Diza

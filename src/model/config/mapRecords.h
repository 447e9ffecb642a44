#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"
#include "model/config/ParsedCost.h"

namespace Diza {

struct BaseCondition;

struct ParsedProvinceUnlockCondition {
    int minVorgauntLevel = -1;
    std::string completedMission;
    std::string shireLiberated;
    std::string feature;
    OrderedMap<std::string, std::string> uiParams;

    FIELDS(minVorgauntLevel, completedMission, shireLiberated, feature, uiParams)
};

/// A province of the world map, and what exploring it takes.
struct ParsedProvinceData {
    std::string id;
    int unlockTime = -1;  // seconds
    Ptr<ParsedCost> cost;
    std::string provinceType = "PVE";
    std::string continentId;
    int minVorgauntLevel = -1;
    std::vector<Ptr<ParsedReward>> rewards;
    Ptr<ParsedProvinceUnlockCondition> unlockConditions;

    FIELDS(id, unlockTime, cost, provinceType, continentId, minVorgauntLevel, rewards, unlockConditions)
};

struct ParsedShireConfig {
    std::string id;
    std::string shireType;
    std::string provinceId;
    std::string artId;
    std::string continentId;

    FIELDS(id, shireType, provinceId, artId, continentId)
};

/// A special site on a shire: a harbour, a merchant, a boss.
struct ParsedPointOfInterestConfig {
    std::string id;
    std::string shire_id;
    std::string art_id;
    std::string type;
    bool has_mission = false;
    Ptr<BaseCondition> nameplateVisibleCondition;
    Ptr<BaseCondition> poiAccessibleCondition;

    FIELDS(id, shire_id, art_id, type, has_mission, nameplateVisibleCondition, poiAccessibleCondition)
};

}  // namespace Diza

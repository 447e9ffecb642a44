#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// The input for a mission record.
struct MissionPlan {
    std::string id;
    std::string type = "PVE";
    std::string map;
    std::string land;              // decides on the look of the map
    int strength = 1;              // the number of the story battle with the same difficulty: 1 to 58, or more
    Json foes;                     // regiment ids, which are repeated until the army has the size for its strength
    std::string boss;              // the regiment that leads the army
    size_t starsOfBoss = 2;        // each is an ability
    size_t armySize = 0;           // 0: depends on the strength
    Json rewards = Json::array();  // what its victory pays beyond the usual loot; the briefing announces it
};

/// Makes the mission of a shire or a raid, with its army and reward previews.
Json MakeMission(const Call& call, const MissionPlan& plan);
/// Makes a mission without previews, for the configuration.
Json MakeFixedMission(const Json& configuration, const World& world, const MissionPlan& plan);

/// Returns one of the maps for this kind of land. Increasing `turn` cycles through them.
std::string MapOfLand(const World& world, const std::string& land, size_t turn);
inline std::string MapOfLand(const Call& call, const std::string& land, size_t turn) {
    return MapOfLand(call.World(), land, turn);
}

/// Moves a mission to another map of the same size and land, if there is one. All of them have a loot wagon, so its
/// briefing stays true.
void ChangeMap(const World& world, Json& mission);

int GoldOfBattle(int strength);
int StrengthOf(const Json& mission);

}  // namespace gameserver

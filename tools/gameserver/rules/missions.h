#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

/// What a mission record is made from.
struct MissionPlan {
    std::string id;
    std::string type = "PVE";
    std::string map;
    std::string land;     // how the map is dressed
    int strength = 1;     // the number of the story's battle that is as hard: 1 to 58, and beyond
    Json foes;            // regiment ids; the army takes as many as its strength asks for, in turn
    std::string boss;     // leads the army
    size_t armySize = 0;  // 0: by the strength
};

/// The record of a shire's or a raid's mission, with its army and reward previews.
Json MakeMission(const Call& call, const MissionPlan& plan);
/// The same without previews, for a mission that is part of the configuration.
Json MakeFixedMission(const Json& configuration, const World& world, const MissionPlan& plan);

/// One of the maps that suit a land; `turn` takes them one after the other.
std::string MapOfLand(const World& world, const std::string& land, size_t turn);
inline std::string MapOfLand(const Call& call, const std::string& land, size_t turn) {
    return MapOfLand(call.World(), land, turn);
}

int GoldOfBattle(int strength);
int StrengthOf(const Json& mission);

}  // namespace gameserver

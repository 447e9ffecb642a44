#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedTerrainType {
    int id = 0;
    bool movable = false;
    bool attackable = false;
    int movementCost = 1000;
    int animation = 0;
    std::vector<std::string> effectsEnter;
    std::vector<std::string> effectsStay;
    std::vector<std::string> effectsLeave;

    FIELDS(id, movable, attackable, movementCost, animation, effectsEnter, effectsStay, effectsLeave)
};

struct ParsedEffectBundle {
    std::string id;
    int rollMax = 0;
    std::vector<std::string> effects;

    FIELDS(id, rollMax, effects)
};

/// The model and the animations of one kind of unit.
struct ParsedUnitsDatabaseEntry {
    std::string id;
    std::string mesh;
    std::string animator;
    double movementSpeed = 0;
    double turnSpeed = 0;
    int numberIdleAnims = 0;
    int numberSpecialIdleAnims = 0;
    int numberInteractAnims = 0;
    int numberGetHitAnims = 0;
    int numberDieAnims = 0;
    int numberDefendAnims = 0;
    int idleAnimCycleDuration = 0;
    int specialIdleChance = 0;
    double pushBackDuration = 0;

    FIELDS(id, mesh, animator, movementSpeed, turnSpeed, numberIdleAnims, numberSpecialIdleAnims, numberInteractAnims,
           numberGetHitAnims, numberDieAnims, numberDefendAnims, idleAnimCycleDuration, specialIdleChance,
           pushBackDuration)
};

struct ParsedSpawnPointSet {
    int playerSpawnPointCount = 0;
    int aiSpawnPointCount = 0;

    FIELDS(playerSpawnPointCount, aiSpawnPointCount)
};

struct ParsedMapSpawnConfig {
    OrderedMap<std::string, Ptr<ParsedSpawnPointSet>> spawnPointSets;

    FIELDS(spawnPointSets)
};

/// A prop of a battle map.
struct ParsedDynamicMapElement {
    std::string type;
    std::string x;
    std::string y;
    std::string z;
    std::string rotation_y;
    std::string scale;

    FIELDS(type, x, y, z, rotation_y, scale)
};

}  // namespace Diza

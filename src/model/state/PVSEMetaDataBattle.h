#pragma once
#include "base/fields.h"

namespace Diza {

struct PVSESpawnPointSetData;

/// An enemy regiment in the preview of a battle.
struct PVSEMissionRegiment {
    std::string regimentId;
    std::vector<std::string> abilities;
    int stackSize = 0;
    double regimentScore = 0;
    int starLevel = 0;
    int level = 0;

    FIELDS(regimentId, abilities, stackSize, regimentScore, starLevel, level)
};

/// One battle of the brigand island as the server has prepared it.
struct PVSEMetaDataBattle {
    std::string id;
    std::vector<Ptr<PVSEMissionRegiment>> regiments;
    Ptr<PVSESpawnPointSetData> spawnPointSetData;
    bool _isBoss = false;

    FIELDS(id, regiments, spawnPointSetData)

    bool IsBossBattle() const { return _isBoss; }
    void SetBossBattle(bool isBoss) { _isBoss = isBoss; }
};

}  // namespace Diza

#include "model/authored/MapsDatabase.h"

#include "frame/lookups.h"

namespace Diza {

void MapsDatabase::AddItem(int mapID, Ref<engine::TextAsset> mapData, Ref<engine::TextAsset> spawnData,
                           std::string name, bool playableInPVE, bool playableInPVP) {
    if (HaveItem(mapID)) return;
    _database.push_back(
        Make<MapData>(MapData{mapID, mapData, spawnData, std::move(name), playableInPVE, playableInPVP}));
}

void MapsDatabase::RemoveItem(int mapID) { std::erase(_database, GetItem(mapID)); }
Ptr<MapData> MapsDatabase::GetItem(int mapID) const { return FirstWith(_database, &MapData::MapID, mapID); }
Ptr<MapData> MapsDatabase::GetItem(std::string_view sceneID) const {
    return FirstWith(_database, &MapData::Name, sceneID);
}

}  // namespace Diza

#pragma once
#include "engine/content/Assets.h"
#include "engine/content/SettingsAsset.h"

namespace Diza {

/// One battle map: its tiles, its spawn points and its scene.
struct MapData {
    int MapID = 0;
    Ref<engine::TextAsset> Tiles;
    Ref<engine::TextAsset> SpawnData;
    std::string Name;  // the scene's name
    bool PlayableInPVE = false;
    bool PlayableInPVP = false;

    FIELDS((MapID, "_MapID"), (Tiles, "_MapData"), (SpawnData, "_SpawnData"), (Name, "_Name"),
           (PlayableInPVE, "_PlayableInPVE"), (PlayableInPVP, "_PlayableInPVP"))
};

/// The authored list of battle maps. Lookups return the first match, or null.
class MapsDatabase final : public engine::SettingsAsset {
public:
    /// Ignores a map whose id is taken.
    void AddItem(int mapID, Ref<engine::TextAsset> mapData, Ref<engine::TextAsset> spawnData, std::string name,
                 bool playableInPVE, bool playableInPVP);
    void RemoveItem(int mapID);
    bool HaveItem(int mapID) const { return static_cast<bool>(GetItem(mapID)); }
    Ptr<MapData> GetItem(int mapID) const;
    Ptr<MapData> GetItem(std::string_view sceneID) const;

    FIELDS((_database, "_Database"))

private:
    std::vector<Ptr<MapData>> _database;
};

}  // namespace Diza

#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"
#include "model/map/IMissionCacheService.h"

namespace engine {
class Container;
}

namespace Diza {

class APlayableMission;
class WorldMapController;

class MissionCacheService final : public base::Object, public IMissionCacheService {
public:
    MissionCacheService(WorldMapController& worldMap, engine::Container& container)
        : _worldMap(worldMap), _container(container) {}

    Ptr<IMissionPresenter> GetMission(const std::string& shireId) override;
    void ClearAllCachedMissions() override { _entries.Clear(); }

private:
    struct Entry {
        Ptr<APlayableMission> mission;  // the mission that the presenter shows
        Ptr<IMissionPresenter> presenter;
    };

    WorldMapController& _worldMap;
    engine::Container& _container;
    OrderedMap<std::string, Entry> _entries;
};

}  // namespace Diza

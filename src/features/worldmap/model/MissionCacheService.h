#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"
#include "model/map/IMissionCacheService.h"

namespace Diza {

class APlayableMission;
class GameModel;
class WorldMapController;

class MissionCacheService final : public base::Object, public IMissionCacheService {
public:
    MissionCacheService(WorldMapController& worldMap, GameModel& gameModel)
        : _worldMap(worldMap), _gameModel(gameModel) {}

    Ptr<IMissionPresenter> GetMission(const std::string& shireId) override;
    void ClearAllCachedMissions() override { _entries.Clear(); }

private:
    struct Entry {
        Ptr<APlayableMission> mission;  // the mission that the presenter shows
        Ptr<IMissionPresenter> presenter;
    };

    WorldMapController& _worldMap;
    GameModel& _gameModel;
    OrderedMap<std::string, Entry> _entries;
};

}  // namespace Diza

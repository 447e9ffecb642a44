#include "features/worldmap/model/MissionCacheService.h"
#include "engine/container/Container.h"
#include "features/worldmap/model/WorldMapController.h"
#include "ui/presenters/world/MissionPresenter.h"

namespace Diza {

Ptr<IMissionPresenter> MissionCacheService::GetMission(const std::string& shireId) {
    const Ptr<APlayableMission> mission = _worldMap.GetMission(shireId);
    if (!mission) return nullptr;
    Entry& entry = _entries[shireId];
    const bool isAnother = std::exchange(entry.mission, mission) != mission;
    if (!entry.presenter) return entry.presenter = _container.Create<MissionPresenter>(mission);

    const Ptr<IMissionPresenter> presenter = entry.presenter;
    if (isAnother) {
        presenter->UpdatePlayAbleMission(mission);
        presenter->UpdateCost();
    }
    return presenter;
}

}  // namespace Diza

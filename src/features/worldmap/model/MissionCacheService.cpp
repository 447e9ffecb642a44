#include "features/worldmap/model/MissionCacheService.h"

#include "features/worldmap/model/WorldMapController.h"
#include "model/GameModel.h"
#include "ui/presenters/world/MissionPresenter.h"

namespace Diza {

Ptr<IMissionPresenter> MissionCacheService::GetMission(const std::string& shireId) {
    const Ptr<APlayableMission> mission = _worldMap.GetMission(shireId);
    if (!mission) return nullptr;
    if (!_presenters.Has(shireId)) _presenters.Add(shireId, Make<MissionPresenter>(mission, _gameModel.User()));
    return _presenters.At(shireId);
}

void MissionCacheService::ClearAllCachedMissions() {
    for (const auto& [shireId, presenter] : std::exchange(_presenters, {})) presenter->Dispose();
}

}  // namespace Diza

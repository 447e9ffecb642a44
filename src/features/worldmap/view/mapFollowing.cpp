#include "assets/templates/UiUtils.h"
#include "features/worldmap/elements/MissionElement.h"
#include "features/worldmap/model/ReloadWorldmapCommand.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/Follow.h"
#include "model/GameModel.h"
#include "model/missions/APlayableMission.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"

// The open map follows the player's world, so raiders, returning bosses and freed sites appear without a new visit.

namespace Diza {

void WorldMapViewController::FollowWorld() {
    _shownShires = Shires();
    const auto records = [this] { return _gameModel.User().State()->world->shires; };  // a change replaces its record
    // Also on arrival: a battle's result may have come after the shires were loaded for this visit.
    Follow(_visit.Get(), records, [this] { _reloadWorldmap.Execute(); });
    Follow(
        _visit.Get(), [this] { return Shires(); }, [this](const auto& shires) { UpdateShires(shires); });
}

std::vector<WorldMapViewController::ShireFacts> WorldMapViewController::Shires() const {
    std::vector<ShireFacts> shires;
    for (const auto& [id, view] : _shireViews) {
        if (!view->shire) continue;
        const Ptr<APlayableMission> mission = _worldMapController.GetMission(id);
        const Ptr<PointOfInterest> site = GetPointOfInterestForShire(id);
        shires.push_back({id, mission ? mission->MissionInfo()->MissionId() : "", view->shire->Type,
                          view->shire->Reachable, site && IsBlocked(*site)});
    }
    return shires;
}

void WorldMapViewController::UpdateShires(const std::vector<ShireFacts>& shires) {
    const std::vector<ShireFacts> before = std::exchange(_shownShires, shires);
    if (before == shires) return;
    for (const ShireFacts& shire : shires)
        if (std::ranges::find(before, shire) == before.end()) UpdateShire(shire.id);
    UpdateProgressProps();
    RefreshShireVisualStates();
}

void WorldMapViewController::UpdateShire(const std::string& shireId) {
    RemoveBattle(shireId);
    const Ptr<APlayableMission> mission = _worldMapController.GetMission(shireId);
    if (mission && mission->Shire()->Reachable) CreateMissionElement(mission);
    if (const Ptr<PointOfInterest> site = GetPointOfInterestForShire(shireId)) CreatePointOfInterestElement(site);
}

void WorldMapViewController::RemoveBattle(const std::string& shireId) {
    if (const auto element = _missionElements.Get(shireId)) element->Dispose();
    _missionElements.Remove(shireId);
    UiUtils::Destroy(_battleDetailsIndicators.Get(shireId).Get());
    _battleDetailsIndicators.Remove(shireId);
    for (const auto& [collider, id] : OrderedMap(_indicatorCollider))
        if (id == shireId) _indicatorCollider.Remove(collider);
}

}  // namespace Diza

#include "features/worldmap/view/MapMarkers.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Animator.h"
#include "engine/container/Container.h"
#include "engine/input/Collider.h"
#include "features/worldmap/elements/BattleIndicator.h"
#include "features/worldmap/elements/MissionElement.h"
#include "features/worldmap/elements/PointOfInterestElement.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/MapLand.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "model/map/BattleTypeConfig.h"
#include "model/map/IMissionCacheService.h"
#include "model/missions/APlayableMission.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void MapMarkers::Open(Ref<engine::SceneObject> labels, base::Object& visit) {
    _labels = labels;
    LoadAndPlaceProgressObjects();
    _shownShires = Shires();
    Follow(
        &visit, [this] { return Shires(); }, [this](const auto& shires) { UpdateShires(shires); });
}

void MapMarkers::Close() {
    for (const auto& [id, element] : std::exchange(_poiElements, {})) element->Dispose();
    for (const auto& [id, element] : std::exchange(_missionElements, {})) element->Dispose();
    _battleDetailsIndicators.Clear();
    _indicatorCollider.Clear();
    UiUtils::Destroy(_progressObjectHolder.Get());
}

void MapMarkers::LoadAndPlaceProgressObjects() {
    _progressObjectHolder = engine::SceneObject::Make("ProgressObjectHolder");
    for (const auto& [shireId, mission] : _world.PlayableMissions())
        if (mission->Shire()->Reachable) CreateMissionElement(mission);
    for (const auto& [shireId, poi] : _world.PointOfInterests()) CreatePointOfInterestElement(poi);
    _land.RefreshShireVisualStates();
}

void MapMarkers::CreateMissionElement(const Ptr<APlayableMission>& mission) {
    if (mission->IsPvse() || mission->IsStronghold() || mission->IsRaid()) return;  // their sites open these missions
    const Shire& shire = *mission->Shire();
    const Ptr<ShireView> view = _land.ViewOf(shire.Id);
    if (!view) {
        if (!_land.Shires().IsEmpty())
            DebugLog::Error("The shire {0} has a mission, but no place on the map", shire.Id);
        return;
    }

    const LoadingConstantsSettings& templates = *_settings.LoadingConstantsSettings;
    const Ptr<PointOfInterest> poi = _world.GetPointOfInterestForShire(shire.Id);
    const bool isBoss = poi && (poi->Type == PointOfInterestType::Boss || poi->Type == PointOfInterestType::FinalBoss);
    const Ptr<BattleTypeConfig> type = _world.GetBattleTypeConfigFromShire(shire);
    const Ptr<RegionBattleConfig> region = type->RegionOf(shire.ProvinceId, shire.ContinentId);
    const AssetReference indicator =
        isBoss ? templates.WORLDMAP_BOSS_INDICATOR
               : templates.WorldMapIndicatorEntries.GetByName(region ? region->indicatorId : type->IndicatorId);
    if (!indicator) DebugLog::Error("The {0} mission on {1} has no indicator", shire.Type, shire.Id);

    const auto element = _container.Create<MissionElement>(mission, view, indicator, isBoss ? poi->ArtId : "");
    if (const auto former = std::exchange(_missionElements[shire.Id], element)) former->Dispose();
    LoadAndPlaceProgressObject(*element);
}

void MapMarkers::CreatePointOfInterestElement(const Ptr<PointOfInterest>& poi) {
    const Ptr<ShireView> view = _land.ViewOf(poi->ShireId);
    if (!view) return;
    try {
        const auto element = _container.Create<PointOfInterestElement>(poi, view, IsBlocked(*poi),
                                                                       _world.GetMission(poi->ShireId), _labels);
        if (const auto former = std::exchange(_poiElements[poi->Id], element)) former->Dispose();
        LoadAndPlaceProgressObject(*element);
    } catch (const GameError& error) {
        DebugLog::Error("The site {0} is left off the map: {1}", poi->Id, error.what());
    }
}

void MapMarkers::LoadAndPlaceProgressObject(WorldMapElement& element) {
    const ShireView& view = *element.ShireView();
    if (!view.shire || !view.shire->Reachable || _battleDetailsIndicators.Get(view.shire->Id)) return;
    engine::SceneObject* indicator = element.CreateIndicator();
    if (!indicator) return;
    indicator->SetParent(&*_progressObjectHolder);
    indicator->Transform().SetPosition(view.TokenPosition);
    _battleDetailsIndicators.Set(view.shire->Id, indicator);
    if (const auto* collider = indicator->GetInChildren<engine::Collider>())
        _indicatorCollider.Set(collider, view.shire->Id);
}

bool MapMarkers::IsBlocked(const PointOfInterest& poi) const {
    const Ptr<Shire> shire = _world.GetShire(poi.ShireId);
    const Ptr<Province> province = shire ? _provinces.GetProvince(shire->ProvinceId) : nullptr;
    if (!province) return false;
    return _provinces.IsShireInUnlockingProvince(poi.ShireId) ||
           (_provinces.IsNextProvince(province->Id) && _provinces.GetProvinceUnlocking().empty());
}

void MapMarkers::UpdatePOIs() {
    for (const auto& [shireId, poi] : _world.PointOfInterests())
        if (const Ptr<PointOfInterestElement> element = _poiElements.Get(poi->Id))
            element->Update(_world.GetMission(shireId), IsBlocked(*poi));
}

Ptr<PointOfInterestElement> MapMarkers::GetPoiElement(std::string_view id) const {
    const Ptr<PointOfInterest> poi = _world.GetPointOfInterestForShire(id);
    return _poiElements.Get(poi ? poi->Id : id);
}

// Changes during a visit

std::vector<MapMarkers::ShireFacts> MapMarkers::Shires() const {
    std::vector<ShireFacts> shires;
    for (const auto& [id, view] : _land.Shires()) {
        if (!view->shire) continue;
        const Ptr<APlayableMission> mission = _world.GetMission(id);
        const Ptr<PointOfInterest> site = _world.GetPointOfInterestForShire(id);
        shires.push_back({id, mission ? mission->MissionInfo()->MissionId() : "", view->shire->Type,
                          view->shire->Reachable, site && IsBlocked(*site)});
    }
    return shires;
}

void MapMarkers::UpdateShires(const std::vector<ShireFacts>& shires) {
    const std::vector<ShireFacts> before = std::exchange(_shownShires, shires);
    if (before == shires) return;
    for (const ShireFacts& shire : shires)
        if (std::ranges::find(before, shire) == before.end()) UpdateShire(shire.id);
    _land.UpdateProgressProps();
    _land.RefreshShireVisualStates();
}

void MapMarkers::UpdateShire(const std::string& shireId) {
    RemoveBattle(shireId);
    const Ptr<APlayableMission> mission = _world.GetMission(shireId);
    if (mission && mission->Shire()->Reachable) CreateMissionElement(mission);
    if (const Ptr<PointOfInterest> site = _world.GetPointOfInterestForShire(shireId))
        CreatePointOfInterestElement(site);
}

void MapMarkers::RemoveBattle(const std::string& shireId) {
    if (const auto element = _missionElements.Get(shireId)) element->Dispose();
    _missionElements.Remove(shireId);
    UiUtils::Destroy(_battleDetailsIndicators.Get(shireId).Get());
    _battleDetailsIndicators.Remove(shireId);
    for (const auto& [collider, id] : OrderedMap(_indicatorCollider))
        if (id == shireId) _indicatorCollider.Remove(collider);
}

// Looks

void MapMarkers::SetIndicatorVisibility(std::string_view shireId, bool visible) {
    SetActiveOf(_battleDetailsIndicators.Get(shireId), visible);
}

void MapMarkers::RefreshSkullsOfShire(const std::string& shireId) {
    const Ref<engine::SceneObject> indicator = _battleDetailsIndicators.Get(shireId);
    if (auto* battle = indicator ? indicator->Get<BattleIndicator>() : nullptr)
        battle->ShowMission(_missionCache.GetMission(shireId), true);
}

void MapMarkers::SetIndicatorState(const Ref<engine::SceneObject>& indicator, bool selected) {
    engine::Animator* animator = indicator ? indicator->GetInChildren<engine::Animator>() : nullptr;
    if (!animator) return;
    animator->SetFiresEvents(false);
    animator->SetBool("Selected", selected);
}

void MapMarkers::SelectShire(std::string_view shireId) {
    DeselectCurrentlySelectedShire();
    _currentIndicator = _battleDetailsIndicators.Get(shireId);
    SetIndicatorState(_currentIndicator, true);
}

void MapMarkers::DeselectCurrentlySelectedShire() {
    SetIndicatorState(std::exchange(_currentIndicator, nullptr), false);
}

}  // namespace Diza

#include "features/worldmap/view/WorldMapViewController.h"

#include "engine/animation/Animator.h"
#include "engine/container/SignalBus.h"
#include "engine/drawing/Layers.h"
#include "engine/input/Physics.h"
#include "engine/ui/UIKit.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/elements/BattleIndicator.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IAudioService.h"
#include "frame/naming/Localization.h"
#include "frame/tutorial/ITutorialService.h"
#include "frame/worldMapSignals.h"
#include "meta/purchases/ShopItem.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IMissionCacheService.h"
#include "model/missions/APlayableMission.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

namespace {

/// The reports cover only a part of the map. The rest can still be tapped.
bool IsOnMap(State state) { return state == State::WorldMap || state == State::Eventlog; }

}  // namespace

// Taps

void WorldMapViewController::Tap(float x, float y) {
    _tutorials.HandleTutorialGameAction(TutorialGameAction::Any);
    if (_interactionDisabled || !IsOnMap(_uiExecutor.CurrentState()) || !_camera) return;
    // The press has already opened the screen of an event's ship or pyramid, even if that screen isn't visible yet.
    if (const auto seen = engine::Physics::SeenAt({x, y}); seen && seen->collider->Object().Get<EventMapObjectView>())
        return;

    const auto hit = engine::Physics::Raycast(_camera->ScreenRay({x, y}), 200, engine::Layers::Mask("GroundGeometry"));
    if (!hit) return;
    if (hit->triangleIndex < 0) {
        if (const std::string* shireId = _indicatorCollider.Find(hit->collider.Get()))
            HandleShireTab(std::string(*shireId), {});
        return;
    }
    const std::string name =
        _worldMapInfo->IndexToShireName.at(_worldMapInfo->TriangleIndexToShireId.at(hit->triangleIndex));
    HandleShireTab(name, [&] { HighlightShire(name, ShireHighlightMode::Tap); });
}

void WorldMapViewController::HandleShireTab(const std::string& shireName,
                                            const std::function<void()>& onShireViewFound) {
    const Ptr<ShireView> view = _shireViews.Get(shireName);
    if (!view) return DebugLog::Error("WorldMapViewController::HandleShireTab: Cant find shireView for {0}", shireName);
    if (onShireViewFound) onShireViewFound();
    const bool isEmpty = view->OnTap.Count() == 0;
    _audioService.Play2DSound(isEmpty ? _handler->TapEmptyShireSound : _handler->TapBattleShireSound);
    const std::string before = isEmpty || IsBehindOthers(shireName) ? WhatComesBefore(shireName) : "";
    if (!before.empty())
        ShowHint(before, view->TokenPosition);
    else if (isEmpty)
        _uiExecutor.OpenWorldMap();
    else
        view->OnTap.Raise(shireName);
}

bool WorldMapViewController::IsBehindOthers(std::string_view shireId) const {
    const Ptr<APlayableMission> mission = _worldMapController.GetMission(shireId);
    return mission && !mission->Shire()->Reachable && !GetPointOfInterestForShire(shireId);
}

std::string WorldMapViewController::WhatComesBefore(std::string_view shireId) const {
    const Ptr<Shire> shire = _worldMapController.GetShire(shireId);
    if (!shire || shire->Reachable) return {};
    const bool isExplored = std::ranges::count(_provinceController.UnlockedProvinces(), shire->ProvinceId) > 0;
    if (const auto& next = _provinceController.NextProvinces(); !isExplored && !next.empty())
        return Localized("map_explore_first", Localized(NamingConventions::Localization::ProvinceTitle(next.front())));
    if (DavorudadEventTypeExtensions::IsEventShire(shireId)) return {};  // it opens on a date

    Ptr<APlayableMission> first;
    for (const auto& [id, mission] : _worldMapController.PlayableMissions()) {
        const bool isOfStory =
            !mission->IsPvp() && !mission->IsPvse() && !mission->IsStronghold() && !mission->IsRaid();
        if (!isOfStory || !mission->Shire()->Reachable) continue;
        const bool isNear = mission->Shire()->ProvinceId == shire->ProvinceId;
        if (!first || isNear) first = mission;
        if (isNear) break;
    }
    return first ? Localized("map_free_first", first->LocalizedChallengeTitle()) : "";
}

void WorldMapViewController::ShowHint(std::string text, const Vec3& place) {
    const auto point = engine::UIKit::PointUnder(*_worldMapElementsHolder, _camera->WorldToScreen(place).XY());
    if (!point) return;
    if (!_hintPlace) _hintPlace = engine::UIKit::AddChild(*_worldMapElementsHolder, "HintPlace");
    _hintPlace->Transform().SetLocalPosition(*point);
    _hints->CreateTooltip<std::string, PlainTextTooltipWidget>(std::move(text), _hintPlace->Transform());
}

void WorldMapViewController::StartInteraction() {
    _signalBus.Fire(WorldMapInteractionChangedSignal{});
    EnableInteraction();
    if (_handler) _handler->StartInteraction();
}

void WorldMapViewController::StopInteraction() {
    DisableInteraction();
    if (_handler) _handler->StopInteraction();
}

// Selection

void WorldMapViewController::SetIndicatorState(const Ref<engine::SceneObject>& indicator, bool selected) {
    engine::Animator* animator = indicator ? indicator->GetInChildren<engine::Animator>() : nullptr;
    if (!animator) return;
    animator->SetFiresEvents(false);
    animator->SetBool("Selected", selected);
}

void WorldMapViewController::SelectShire(std::string_view shireId) {
    DeselectCurrentlySelectedShire();
    _currentIndicator = _battleDetailsIndicators.Get(shireId);
    SetIndicatorState(_currentIndicator, true);
}

void WorldMapViewController::DeselectCurrentlySelectedShire() {
    SetIndicatorState(std::exchange(_currentIndicator, nullptr), false);
}

void WorldMapViewController::RefreshSkullsOfShire(const std::string& shireId) {
    const Ref<engine::SceneObject> indicator = _battleDetailsIndicators.Get(shireId);
    if (auto* battle = indicator ? indicator->Get<BattleIndicator>() : nullptr)
        battle->ShowMission(_missionCacheService.GetMission(shireId), true);
}

// The harbour's ships

void WorldMapViewController::LoadClickableShopElements() {
    _allClickableShopElements.clear();
    if (!_handler) return;
    for (const auto& ship : _handler->GatchaShips()) _allClickableShopElements.emplace_back(ship->Object());
}

void WorldMapViewController::UpdateClickableShopElements() {
    for (const auto& ship : _allClickableShopElements) ship->SetActive(false);
    for (const Ptr<ShopItem>& item : _shopController.GetItemsShownOnWorldMap()) {
        const auto free = std::ranges::find_if(_allClickableShopElements, [&](const auto& ship) {
            return !ship->IsActive() && std::ranges::count(item->SpotsOnWorldMap(), ship->Name());
        });
        if (free != _allClickableShopElements.end()) (*free)->SetActive(true);
    }
}

// The camera

void WorldMapViewController::PanToShire(const PointOfInterest& poi, bool animate) {
    FocusShire(poi.ShireId, _cameraService.ZoomPosition(), 0.525f, 0.425f, animate, 0.25f);
}

void WorldMapViewController::FocusShire(std::string_view shireId, float zoomLevel, float relativeScreenPosition_x,
                                        float relativeScreenPosition_y, bool animate, float duration) {
    const Ptr<ShireView> view = _shireViews.Get(shireId);
    if (!view) return;
    const Vec2 onScreen(relativeScreenPosition_x, relativeScreenPosition_y);
    if (animate)
        return _cameraService.StartCenterCameraTo(view->TokenPosition, Vec3(onScreen), zoomLevel, true, duration);
    _cameraService.SetZoomPosition(zoomLevel);
    _cameraService.SetPanPosition(_cameraService.PanToWorldPos(view->TokenPosition, onScreen));
}

void WorldMapViewController::FocusProvince(const std::string& provinceId, float zoomLevel,
                                           float relativeScreenPosition_x, float relativeScreenPosition_y, bool animate,
                                           float duration) {
    if (const std::optional<Vec3> place = CalculateProvincePosition(provinceId))
        _cameraService.StartCenterCameraTo(*place, {relativeScreenPosition_x, relativeScreenPosition_y, 0}, zoomLevel,
                                           animate, duration);
}

std::optional<Vec3> WorldMapViewController::CalculateProvincePosition(const std::string& provinceId) {
    const engine::SceneObject* locator = engine::SceneObject::Find(provinceId + "_NamePos");
    return locator ? std::optional(locator->Transform().LocalPosition()) : std::nullopt;
}

void WorldMapViewController::StoreCameraPosition() { _cameraService.StoreCameraPosition(); }

}  // namespace Diza

#include "features/worldmap/view/WorldMapViewController.h"

#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "engine/drawing/Layers.h"
#include "engine/input/GestureKit.h"
#include "engine/input/Physics.h"
#include "engine/input/UICamera.h"
#include "engine/ui/PannedContent.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "features/worldmap/elements/mapStates.h"
#include "features/worldmap/exploration/ProvinceExplorationController.h"
#include "features/worldmap/model/ReloadWorldmapCommand.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "features/worldmap/view/LastBattle.h"
#include "features/worldmap/view/MapHints.h"
#include "features/worldmap/view/MapMarkers.h"
#include "features/worldmap/view/MapNews.h"
#include "features/worldmap/view/MapShips.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/loggerTags.h"
#include "frame/IAudioService.h"
#include "frame/routines/nextFrame.h"
#include "frame/tutorial/ITutorialService.h"
#include "frame/worldMapSignals.h"
#include "model/map/provinceSignals.h"
#include "model/missions/APlayableMission.h"
#include "ui/input/InputBlockerService.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tutorial/TutorialArrow.h"
#include "ui/views/ScreenViewManager.h"
#include "ui/views/worldMapParts.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

namespace {

void ReportMissingAtInit(const std::string& what) {
    CoreLogger::Exception(LoggerDavorudad::Davorudad_Resources,
                          MissingObject("WorldMapViewController::Init: " + what + " is null"));
}

/// Returns the sign of a site at this point of the screen, or null.
engine::SceneObject* SignAt(Vec2 point) {
    engine::SceneObject* hit = engine::UICamera::Raycast(point);
    return hit && hit->GetInParents<engine::PannedContent>() ? hit : nullptr;
}

}  // namespace

WorldMapViewController::WorldMapViewController(MapLand& land, MapMarkers& markers, MapShips& ships, MapHints& hints,
                                               LastBattle& lastBattle, MapNews& news,
                                               ProvinceExplorationController& exploration,
                                               IWorldMapPopupQueue& popupQueue, ReloadWorldmapCommand& reloadWorldmap,
                                               const WorldMapController& worldMapController, IUIExecutor& uiExecutor,
                                               ScreenViewManager& screenViewManager, ICameraService& cameraService,
                                               IAudioService& audioService, ITutorialService& tutorials,
                                               engine::SignalBus& signalBus)
    : _land(land),
      _markers(markers),
      _ships(ships),
      _hints(hints),
      _lastBattle(lastBattle),
      _news(news),
      _exploration(exploration),
      _popupQueue(popupQueue),
      _reloadWorldmap(reloadWorldmap),
      _worldMapController(worldMapController),
      _uiExecutor(uiExecutor),
      _screenViewManager(screenViewManager),
      _cameraService(cameraService),
      _audioService(audioService),
      _tutorials(tutorials),
      _signalBus(signalBus) {}

void WorldMapViewController::Init(Ref<engine::TapRecognizer> tapRecognizer, Ref<WorldMapViewHandler> handler) {
    Dispose();
    if (!tapRecognizer) ReportMissingAtInit("tapRecognizer");
    if (!handler) ReportMissingAtInit("handler");
    _visit = Make<base::Object>();
    _handler = handler;
    _camera = handler ? handler->TravelCamera() : nullptr;
    _screenViewManager.RegisterWorldMapCamera(_camera);
    if (tapRecognizer)
        _subscriptions.push_back(
            tapRecognizer->gesture.Listen([this](engine::Gesture& tap) { Tap(tap.position.x, tap.position.y); }));
    using Self = WorldMapViewController;
    _subscriptions.push_back(_signalBus.Subscribe<ProvinceDiscoveredSignal>(this, &Self::OnProvinceDiscovered));
    _subscriptions.push_back(_signalBus.Subscribe<StartBlockingInputSignal>(this, &Self::StopInteraction));
    _subscriptions.push_back(_signalBus.Subscribe<StopBlockingInputSignal>(this, &Self::StartInteraction));

    _worldMapElementsHolder = engine::SceneObject::Make("WorldMapElements", &UiUtils::RootPanel().Object());
    _worldMapElementsHolder->SetLayer(UiUtils::UiLayer());
    _worldMapElementsHolder->AddComponent<MainScreenObject>();
    _worldMapElementsHolder->AddComponent<engine::PannedContent>();
    _labels = engine::UIKit::AddChild(*_worldMapElementsHolder, "Labels");

    _reloadWorldmap.FollowShires(*_visit);  // a battle's result may have come after the shires were last loaded
    _land.Open(handler, *_visit);
    _exploration.Open(_labels);
    _markers.Open(_labels, *_visit);
    _uiExecutor.RegisterStateChangedObserver(*this);
    RunInNextFrame(Guard(_visit.Get(), [this] { OnArrived(); }));
}

void WorldMapViewController::OnArrived() {
    if (_handler) _ships.LoadClickableShopElements(*_handler, *_visit);
    PositionCamera();
    _isCameraInPlace = true;
    if (const Ptr<Shire> won = _lastBattle.WonShire()) _land.CelebrateVictory(won->Id);
    _lastBattle.HandleShireLiberation();
    _lastBattle.CelebrateLevels(*_visit);
    _news.ShowLeaderboardRewardIfNecessary();
    _news.QueueDailyOfferPopupIfNeccessary();
    _lastBattle.QueueFactionScreenIfNeccessary();
    LastBattle::CleanPlayerPrefs();
    _popupQueue.Refresh();
}

void WorldMapViewController::Dispose() {
    if (!std::exchange(_visit, nullptr)) return;
    DebugLog::Info("Destroying WorldMapViewController");
    _uiExecutor.UnregisterStateChangedObserver(*this);
    _subscriptions.clear();
    StoreCameraPosition();
    _isCameraInPlace = false;
    _exploration.Close();
    _markers.Close();
    _hints.Hide();
    UiUtils::Destroy(_worldMapElementsHolder.Get());
    _land.Close();
    _handler = nullptr;
    _camera = nullptr;
}

void WorldMapViewController::OnStateChanged(State newState) {
    StoreCameraPosition();  // a screen that covers the map is about to switch its camera off
    if (_labels) _labels->SetActive(!HidesMapLabels(newState));
}

void WorldMapViewController::OnProvinceDiscovered(const ProvinceDiscoveredSignal& signal) {
    _news.ShowNewSeasonIfNecessary();
    _land.CelebrateProvince(signal.ProvinceId);
}

// Taps

void WorldMapViewController::Tap(float x, float y) {
    // Looked up before the action below, which may end the lesson: the next one can cover the sign.
    const Vec2 meant = TutorialArrow::MeantBy({x, y});
    const Ref<engine::SceneObject> sign = meant == Vec2(x, y) ? nullptr : SignAt(meant);
    _tutorials.HandleTutorialGameAction(TutorialGameAction::Any);
    if (_interactionDisabled || !IsMapOpen(_uiExecutor.CurrentState()) || !_camera) return;
    if (!IsMapOpen(_uiExecutor.ComingState())) return;  // the tap has ended a lesson, and news follows
    if (sign) {
        sign->Send("OnClick");
        return;
    }
    if (const auto seen = engine::Physics::SeenAt({x, y}))
        if (auto* event = seen->collider->Object().Get<EventMapObjectView>()) return event->Tap();

    const auto hit =
        engine::Physics::Raycast(_camera->ScreenRay(Vec3(meant)), 200, engine::Layers::Mask("GroundGeometry"));
    if (!hit) return;
    if (hit->triangleIndex < 0) {
        if (const std::string* shireId = _markers.ShireOf(hit->collider.Get()))
            HandleShireTab(std::string(*shireId), {});
        return;
    }
    const std::string name = _land.ShireAt(hit->triangleIndex);
    HandleShireTab(name, [&] { _land.HighlightShire(name, ShireHighlightMode::Tap); });
}

void WorldMapViewController::HandleShireTab(const std::string& shireName,
                                            const std::function<void()>& onShireViewFound) {
    const Ptr<ShireView> view = _land.ViewOf(shireName);
    if (!view) return DebugLog::Error("WorldMapViewController::HandleShireTab: Cant find shireView for {0}", shireName);
    if (onShireViewFound) onShireViewFound();
    const bool isEmpty = view->OnTap.Count() == 0;
    _audioService.Play2DSound(isEmpty ? _handler->TapEmptyShireSound : _handler->TapBattleShireSound);
    const std::string before = isEmpty || IsBehindOthers(shireName) ? _hints.WhatComesBefore(shireName) : "";
    if (!before.empty())
        _hints.Show(before, view->TokenPosition, *_camera, *_labels);
    else if (isEmpty)
        _uiExecutor.OpenWorldMap();
    else
        view->OnTap.Raise(shireName);
}

bool WorldMapViewController::IsBehindOthers(std::string_view shireId) const {
    const Ptr<APlayableMission> mission = _worldMapController.GetMission(shireId);
    return mission && !mission->Shire()->Reachable && !_worldMapController.GetPointOfInterestForShire(shireId);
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

// The camera

void WorldMapViewController::PositionCamera() {
    if (const Ptr<Shire> shire = _lastBattle.PlayedShire(); shire && _camera)
        FocusShire(shire->Id, _cameraService.Settings()->defaultZoom, 0.5f, 0.5f, false, 0.25f);
    else
        _cameraService.LoadCameraPosition();
}

void WorldMapViewController::PanToShire(const PointOfInterest& poi, bool animate) {
    FocusShire(poi.ShireId, _cameraService.ZoomPosition(), 0.525f, 0.425f, animate, 0.25f);
}

void WorldMapViewController::FocusShire(std::string_view shireId, float zoomLevel, float relativeScreenPosition_x,
                                        float relativeScreenPosition_y, bool animate, float duration) {
    const Ptr<ShireView> view = _land.ViewOf(shireId);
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
    if (const std::optional<Vec3> place = MapLand::CalculateProvincePosition(provinceId))
        _cameraService.StartCenterCameraTo(*place, {relativeScreenPosition_x, relativeScreenPosition_y, 0}, zoomLevel,
                                           animate, duration);
}

void WorldMapViewController::StoreCameraPosition() {
    if (_isCameraInPlace && _camera && engine::Camera::Main() == _camera.Get()) _cameraService.StoreCameraPosition();
}

}  // namespace Diza

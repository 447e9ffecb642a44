#pragma once
#include "base/Event.h"
#include "engine/container/lifecycle.h"
#include "features/worldmap/view/MapLand.h"
#include "ui/screens/IUIExecutor.h"

namespace engine {
class Camera;
class TapRecognizer;
}  // namespace engine

namespace Diza {

class IAudioService;
class ICameraService;
class ITutorialService;
class IWorldMapPopupQueue;
class LastBattle;
class MapHints;
class MapMarkers;
class MapNews;
class MapShips;
class ProvinceExplorationController;
class ReloadWorldmapCommand;
class ScreenViewManager;
struct PointOfInterest;
struct ProvinceDiscoveredSignal;

/// Presents the 3D world map: opens and closes its parts with the scene, turns taps into screens, and moves the camera.
/// Calls for an unknown shire do nothing.
class WorldMapViewController final : public base::Object, public engine::IDisposable, public IFsmStateChangeObserver {
public:
    WorldMapViewController(MapLand& land, MapMarkers& markers, MapShips& ships, MapHints& hints, LastBattle& lastBattle,
                           MapNews& news, ProvinceExplorationController& exploration, IWorldMapPopupQueue& popupQueue,
                           ReloadWorldmapCommand& reloadWorldmap, const WorldMapController& worldMapController,
                           IUIExecutor& uiExecutor, ScreenViewManager& screenViewManager, ICameraService& cameraService,
                           IAudioService& audioService, ITutorialService& tutorials, engine::SignalBus& signalBus);

    /// Called each time the map's scene is loaded.
    void Init(Ref<engine::TapRecognizer> tapRecognizer, Ref<WorldMapViewHandler> handler);
    void Dispose() override;
    void OnStateChanged(State newState) override;

    // Taps

    /// The position is in pixels.
    void Tap(float x, float y);
    void HandleShireTab(const std::string& shireName, const std::function<void()>& onShireViewFound);
    void TestAutomationTapShire(const std::string& shireName) { HandleShireTab(shireName, {}); }

    // StartInteraction and StopInteraction switch taps and camera gestures, the two below only taps.
    void StartInteraction();
    void StopInteraction();
    void EnableInteraction() { _interactionDisabled = false; }
    void DisableInteraction() { _interactionDisabled = true; }

    // The camera; screen positions run from 0 to 1

    void PanToShire(const PointOfInterest& poi, bool animate = true);
    void FocusShire(std::string_view shireId, float zoomLevel, float relativeScreenPosition_x,
                    float relativeScreenPosition_y, bool animate, float duration);
    void FocusProvince(const std::string& provinceId, float zoomLevel, float relativeScreenPosition_x,
                       float relativeScreenPosition_y, bool animate, float duration);
    /// Moves the camera over the last battle's shire, or else to where it was left.
    void PositionCamera();
    void StoreCameraPosition();

private:
    /// Runs one frame after Init.
    void OnArrived();
    void OnProvinceDiscovered(const ProvinceDiscoveredSignal& signal);
    /// Whether the shire has a battle that can't be reached yet, and no site that could tell about it.
    bool IsBehindOthers(std::string_view shireId) const;

    MapLand& _land;
    MapMarkers& _markers;
    MapShips& _ships;
    MapHints& _hints;
    LastBattle& _lastBattle;
    MapNews& _news;
    ProvinceExplorationController& _exploration;
    IWorldMapPopupQueue& _popupQueue;
    ReloadWorldmapCommand& _reloadWorldmap;
    const WorldMapController& _worldMapController;
    IUIExecutor& _uiExecutor;
    ScreenViewManager& _screenViewManager;
    ICameraService& _cameraService;
    IAudioService& _audioService;
    ITutorialService& _tutorials;
    engine::SignalBus& _signalBus;

    // These are valid from Init to Dispose.
    Ptr<base::Object> _visit;  // owns the delayed calls, which are cancelled with it
    std::vector<Subscription> _subscriptions;
    Ref<WorldMapViewHandler> _handler;
    Ref<engine::Camera> _camera;
    bool _isCameraInPlace = false;
    Ref<engine::SceneObject> _worldMapElementsHolder;  // hidden with the map, by any screen that covers it
    Ref<engine::SceneObject> _labels;                  // in the holder: the 2D widgets that stand over the map

    bool _interactionDisabled = false;
};

}  // namespace Diza

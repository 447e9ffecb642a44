#pragma once
#include "assets/references/AssetReference.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Component.h"
#include "model/authored/worldMapHolders.h"
#include "ui/utils/sceneMarkers.h"
#include "visuals/camera/gestures/RootSystems.h"

namespace Diza {

/// The objects of the map's scene that the view controller needs.
class WorldMapViewHandler final : public engine::Component {
public:
    const Ref<engine::Camera>& TravelCamera() const { return _travelCamera; }
    const Ref<engine::SceneObject>& TravelCameraParent() const { return _travelCameraParent; }
    /// The ships in front of the harbour, one at each locator. They exist from the start of the scene.
    const std::vector<Ref<WorldMapClickableShopElement>>& GatchaShips() const { return _gatchaShips; }

    void StartInteraction() { _cameraRootSystem->Play(); }
    void StopInteraction() { _cameraRootSystem->Stop(); }

    void OnStarted() override;

    Ref<WorldMapVisualConfigObject> ConfigObject;
    Ref<engine::SceneObject> BatchedWorldMap;
    Ref<engine::SceneObject> BatchedWorldMapInfo;
    Ref<engine::SceneObject> SkinnedShireMeshes;
    AudioClipAssetReference TapEmptyShireSound;
    AudioClipAssetReference TapBattleShireSound;

    FIELDS(ConfigObject, BatchedWorldMap, BatchedWorldMapInfo, SkinnedShireMeshes, TapEmptyShireSound,
           TapBattleShireSound, _cameraRootSystem, _travelCamera, _travelCameraParent, _gatchaShipLocators,
           _gatchaShipTemplate)

private:
    Ref<RootSystems> _cameraRootSystem;
    Ref<engine::Camera> _travelCamera;
    Ref<engine::SceneObject> _travelCameraParent;
    std::vector<Ref<engine::SceneObject>> _gatchaShipLocators;  // at most three
    Ref<engine::SceneObject> _gatchaShipTemplate;
    std::vector<Ref<WorldMapClickableShopElement>> _gatchaShips;
};

}  // namespace Diza

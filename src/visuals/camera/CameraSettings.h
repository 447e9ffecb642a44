#pragma once
#include "base/Curve.h"
#include "engine/input/Collider.h"
#include "visuals/camera/PanAreaConfig.h"

namespace Diza {

class ICameraService;
class IGridUtility;

/// The authored limits of a scene's camera, and the intensities of its shakes.
class CameraSettings final : public engine::Component {
public:
    static constexpr std::string_view CRITICALHIT = "criticalHit";
    static constexpr std::string_view CLASSBONUS = "classBonus";
    static constexpr std::string_view RAINOFFIRE = "rainOfFire";
    static constexpr std::string_view NOVABASE = "novaBase";
    static constexpr std::string_view NOVAINCREMENT = "novaIncrement";
    static constexpr std::string_view UNITKILLED = "unitKilled";
    static constexpr std::string_view MORTARSHOOT = "mortarShoot";
    static constexpr std::string_view MORTAREXPLODEMAIN = "mortarExplodeMain";
    static constexpr std::string_view MORTAREXPLODE = "mortarExplode";
    static constexpr std::string_view BARRELEXPLODE = "barrelExplode";

    struct ShakeConfig {
        std::string Id;
        float Intensity = 0;
        FIELDS(Id, Intensity)
    };

    /// Passes the ground collider to the grid utility and moves the camera to its start. Call
    /// ICameraService::SetSettings first.
    void Initialize();
    void InjectDependencies();

    /// Whether the boundary and the zoom limits are computed from the battlefield. Otherwise the fields below are used.
    bool UseMapAsBoundary() const { return _useMapAsBoundary; }
    int MapBoundaryHexInset() const { return _mapBoundaryHexInset; }
    /// The zoom at the start of a battle, as a share of the farthest zoom.
    float DefaultZoomPercentage() const { return _defaultZoomPercentage; }

    Vec3 bottomLeftBoundary{-25, 1, -25};  // in the local space of ClampPlane
    Vec3 topRightBoundary{25, 1, 25};
    Vec2 startingPosition;
    bool ZoomSticksFingersToGround = false;
    float ZoomPinchFactor = 0.12f;
    float maxZoom = -9;
    float minZoom = -3;
    float defaultZoom = -4.5f;
    float maxZoomSnap = -15;  // hard limits; Initialize overwrites both
    float minZoomSnap = -1;
    Curve zoomAngleXOverTime;  // pitch in degrees, from minZoom (0) to maxZoom (1)
    bool UseCameraPitchCurve = false;
    Ref<PanAreaConfig> PanArea;  // if set, replaces the two corners above
    Ref<engine::SceneObject> ClampPlane;
    Ref<engine::Collider> GridPlane;
    std::vector<ShakeConfig> ShakeConfigs;
    bool LoadsPositionOnStart = false;

    FIELDS(bottomLeftBoundary, topRightBoundary, startingPosition, ZoomSticksFingersToGround, ZoomPinchFactor, maxZoom,
           minZoom, defaultZoom, maxZoomSnap, minZoomSnap, zoomAngleXOverTime, UseCameraPitchCurve, PanArea, ClampPlane,
           GridPlane, ShakeConfigs, LoadsPositionOnStart, _useMapAsBoundary, _mapBoundaryHexInset,
           _defaultZoomPercentage)

private:
    bool _useMapAsBoundary = false;
    int _mapBoundaryHexInset = 5;
    float _defaultZoomPercentage = 0.8f;
    Ref<ICameraService> _cameraService;
    Ref<IGridUtility> _gridUtility;
};

}  // namespace Diza

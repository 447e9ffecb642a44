#pragma once
#include "base/Curve.h"
#include "engine/input/Collider.h"
#include "visuals/camera/PanAreaConfig.h"

namespace Diza {

class ICameraService;
class IGridUtility;

/// The authored limits of a scene's camera, and how strongly it shakes.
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

    /// Hands the ground to the grid utility and moves the camera to its start. The camera service must have these
    /// settings already.
    void Initialize();
    void InjectDependencies();

    /// Whether boundary and zoom limits follow from the battlefield instead of the fields below.
    bool UseMapAsBoundary() const { return _useMapAsBoundary; }
    int MapBoundaryHexInset() const { return _mapBoundaryHexInset; }
    /// The share of a battlefield's farthest zoom at which a battle begins.
    float DefaultZoomPercentage() const { return _defaultZoomPercentage; }

    Vec3 bottomLeftBoundary{-25, 1, -25};  // in the space of ClampPlane
    Vec3 topRightBoundary{25, 1, 25};
    Vec2 startingPosition;
    bool ZoomSticksFingersToGround = false;
    float ZoomPinchFactor = 0.12f;
    float maxZoom = -9;
    float minZoom = -3;
    float defaultZoom = -4.5f;
    float maxZoomSnap = -15;  // hard limits; Initialize replaces both
    float minZoomSnap = -1;
    Curve zoomAngleXOverTime;  // the pitch, from minZoom (0) to maxZoom (1)
    bool UseCameraPitchCurve = false;
    Ref<PanAreaConfig> PanArea;  // replaces the two corners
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

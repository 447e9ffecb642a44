#pragma once
#include "engine/scene/Routine.h"
#include "visuals/camera/ICameraService.h"

namespace engine {
class Camera;
}

namespace Diza {

class ICoroutineService;
class IGridUtility;

/// Keeps the view within the bounds of the battlefield (map mode) or within the rectangle in the scene's settings.
class CameraService final : public Object, public ICameraService {
public:
    CameraService(ICoroutineService& coroutineService, IGridUtility& gridUtility)
        : _coroutineService(coroutineService), _gridUtility(gridUtility) {}

    CameraSettings* Settings() const override;
    void SetSettings(Ref<CameraSettings> settings) override;

    bool IsCameraViewPortOutOfBoundary() const override;
    bool IsOutOfZoomBounce() const override;
    float DeltaZoomToBound() const override;
    float GetShakeValue(std::string_view id) const override;
    float GetZoomLevel() const override;
    float ZoomPosition() const override;

    void StartCenterCameraTo(const Vec3& worldPos, const Vec3& relativeScreenPos, float newZoom, bool animated,
                             float duration) override;
    Vec2 PanToWorldPos(const Vec3& worldPos, Vec2 relativeScreenPos) const override;
    Vec2 VectorToPanBoundary() const override;
    void IncrementZoomTowardsMax(float duration) override;
    void IncrementZoomTowardsMin(float duration) override;
    void LoadCameraPosition() override;
    void MatchGridPositionToScreenPosition(const Vec3& gridPos, Vec2 screenPos) override;
    void MoveCameraHolder(Vec2 velocity) override;
    void SetPanPosition(Vec2 pan) override;
    void SetZoomPosition(float zoom) override;
    void Shake(std::string_view id, float addedShake) override;
    void StopCameraCoroutines() override;
    void StoreCameraPosition() override;
    void TeleportCameraTo(Vec2 pan, float zoom) override;
    void ZoomCamera(float delta) override;
    void SetMapBoundary(const Bounds& box, float hexDistance) override;
    void ShowWholeBoard(const Bounds& board, float top) override;

    float MaxZoom() const override { return Limits().max; }
    float MinZoom() const override { return Limits().min; }
    /// The zoom never exceeds the snap limits. Between these and the normal limits it springs back.
    float MaxZoomSnap() const { return Limits().maxSnap; }
    float MinZoomSnap() const { return Limits().minSnap; }
    Vec2 GetPanPosition() const;

private:
    struct ZoomLimits {
        float min = -2.7f;
        float minSnap = -2.5f;
        float max = -5.5f;
        float maxSnap = -6;
    };

    bool IsMapMode() const;
    bool IsCameraActive() const;
    ZoomLimits Limits() const;

    Bounds SeenGround(const engine::Camera& camera) const;
    Vec3 WayInto(const Bounds& box, const engine::Camera& camera) const;
    Vec2 VectorToRectangle(const engine::Camera& camera) const;
    void SetDefaultPanAndZoom();

    engine::Routine CenterCamera(Vec3 worldPos, Vec2 relativeScreenPos, float newZoom, bool animated, float duration);
    engine::Routine ZoomAroundTap(bool zoomsIn, float duration);
    engine::Routine ShakeCamera();

    ICoroutineService& _coroutineService;
    IGridUtility& _gridUtility;
    Ref<CameraSettings> _settings;
    Bounds _outerBoundary;
    Bounds _boundary;  // the outer boundary without some hexes at its edges
    ZoomLimits _mapLimits;
    engine::RoutineHandle _centeringCameraCoroutine;
    engine::RoutineHandle _shaking;  // overlapping shakes are merged into one with the highest intensity
    float _shakeIntensity = 0;
};

}  // namespace Diza

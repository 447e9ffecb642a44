#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include <string_view>

namespace Diza {

class CameraSettings;

/// Pans, zooms and shakes the main camera of the world map and of battles. The pan position is the world x and z of the
/// camera's parent. The zoom is the camera's local z: it is negative, MinZoom is the nearest and MaxZoom the farthest.
/// A drag velocity (u, v) moves the camera by +v along x and by -u along z. Without a main camera all methods do
/// nothing or return zero.
class ICameraService {
public:
    virtual ~ICameraService() = default;

    /// The settings of the loaded scene, or null between scenes.
    virtual CameraSettings* Settings() const = 0;
    virtual void SetSettings(Ref<CameraSettings> settings) = 0;

    virtual bool IsCameraViewPortOutOfBoundary() const = 0;
    virtual bool IsOutOfZoomBounce() const = 0;
    /// Returns the change that brings the zoom back within its limits. Positive values zoom in.
    virtual float DeltaZoomToBound() const = 0;
    virtual float GetShakeValue(std::string_view id) const = 0;
    /// Returns 0 at MinZoom and 1 at MaxZoom.
    virtual float GetZoomLevel() const = 0;
    virtual float ZoomPosition() const = 0;

    /// Moves the camera until a place is at a point of the screen, given from 0 to 1. Drags are ignored until then.
    virtual void StartCenterCameraTo(const Vec3& worldPos, const Vec3& relativeScreenPos, float newZoom, bool animated,
                                     float duration) = 0;
    /// Returns the pan position at which a place is at a point of the screen, given from 0 to 1.
    virtual Vec2 PanToWorldPos(const Vec3& worldPos, Vec2 relativeScreenPos) const = 0;
    /// Returns the drag velocity that brings the view back within its boundary.
    virtual Vec2 VectorToPanBoundary() const = 0;
    /// Zooms in around the last double tap.
    virtual void IncrementZoomTowardsMax(float duration) = 0;
    /// Zooms out around the last double tap.
    virtual void IncrementZoomTowardsMin(float duration) = 0;
    virtual void LoadCameraPosition() = 0;
    /// Pans until a point on the ground is at a pixel of the screen.
    virtual void MatchGridPositionToScreenPosition(const Vec3& gridPos, Vec2 screenPos) = 0;
    virtual void MoveCameraHolder(Vec2 velocity) = 0;
    virtual void SetPanPosition(Vec2 pan) = 0;
    virtual void SetZoomPosition(float zoom) = 0;
    /// `id` is one of the constants in CameraSettings.
    virtual void Shake(std::string_view id, float addedShake = 0) = 0;
    /// Stops shakes and zoom animations, but not StartCenterCameraTo.
    virtual void StopCameraCoroutines() = 0;
    virtual void StoreCameraPosition() = 0;
    virtual void TeleportCameraTo(Vec2 pan, float zoom) = 0;
    virtual void ZoomCamera(float delta) = 0;
    virtual void SetMapBoundary(const Bounds& box, float hexDistance) = 0;

    /// Shows the whole board with room for the HUD around it, and makes that the farthest zoom. `top` is the share of
    /// the screen's height that the HUD covers above the board. Call SetMapBoundary first.
    virtual void ShowWholeBoard(const Bounds& board, float top) = 0;
    virtual float MaxZoom() const = 0;
    virtual float MinZoom() const = 0;
};

}  // namespace Diza

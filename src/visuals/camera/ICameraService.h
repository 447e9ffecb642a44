#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include <string_view>

namespace Diza {

class CameraSettings;

/// Pans, zooms and shakes the main camera of the world map and the battle. Pan is the world x and z of the camera's
/// parent. Zoom is the camera's local z: it is negative, MinZoom is the nearest and MaxZoom the farthest. A drag
/// velocity (u, v) moves by +v along x and by -u along z. Without a main camera everything does nothing, or gives zero.
class ICameraService {
public:
    virtual ~ICameraService() = default;

    /// Of the loaded scene; null between scenes.
    virtual CameraSettings* Settings() const = 0;
    virtual void SetSettings(Ref<CameraSettings> settings) = 0;

    virtual bool IsCameraViewPortOutOfBoundary() const = 0;
    virtual bool IsOutOfZoomBounce() const = 0;
    /// The change that brings the zoom back inside its bounds; positive zooms in.
    virtual float DeltaZoomToBound() const = 0;
    virtual float GetShakeValue(std::string_view id) const = 0;
    /// 0 at MinZoom, 1 at MaxZoom.
    virtual float GetZoomLevel() const = 0;
    virtual float ZoomPosition() const = 0;

    /// Shows a place at a point of the screen (0 to 1). Drags are refused until it has arrived.
    virtual void StartCenterCameraTo(const Vec3& worldPos, const Vec3& relativeScreenPos, float newZoom, bool animated,
                                     float duration) = 0;
    /// The pan position that shows a place at a point of the screen (0 to 1).
    virtual Vec2 PanToWorldPos(const Vec3& worldPos, Vec2 relativeScreenPos) const = 0;
    /// The drag velocity that brings the view back inside its boundary.
    virtual Vec2 VectorToPanBoundary() const = 0;
    /// Zooms in, around the last double tap.
    virtual void IncrementZoomTowardsMax(float duration) = 0;
    /// Zooms out, around the last double tap.
    virtual void IncrementZoomTowardsMin(float duration) = 0;
    virtual void LoadCameraPosition() = 0;
    /// Pans until a ground point lies under a pixel.
    virtual void MatchGridPositionToScreenPosition(const Vec3& gridPos, Vec2 screenPos) = 0;
    virtual void MoveCameraHolder(Vec2 velocity) = 0;
    virtual void SetPanPosition(Vec2 pan) = 0;
    virtual void SetZoomPosition(float zoom) = 0;
    /// The ids are constants of CameraSettings.
    virtual void Shake(std::string_view id, float addedShake = 0) = 0;
    /// Ends shakes and zoom animations; centring goes on.
    virtual void StopCameraCoroutines() = 0;
    virtual void StoreCameraPosition() = 0;
    virtual void TeleportCameraTo(Vec2 pan, float zoom) = 0;
    virtual void ZoomCamera(float delta) = 0;
    virtual void SetMapBoundary(const Bounds& box, float hexDistance) = 0;

    /// After SetMapBoundary. Shows all of a board with room for the HUD around it, and makes that the farthest view.
    virtual void ShowWholeBoard(const Bounds& board) = 0;
    virtual float MaxZoom() const = 0;
    virtual float MinZoom() const = 0;
};

}  // namespace Diza

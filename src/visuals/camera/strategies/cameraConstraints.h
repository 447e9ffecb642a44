#pragma once
#include "visuals/camera/strategies/CoreGameCameraSettings.h"

namespace Diza {

/// Limits the pan position of a strategy. Y stands for the z axis of the world.
class ACameraConstraint {
public:
    virtual ~ACameraConstraint() = default;
    virtual float ConstrainXPosition(float desiredPos, float currentZoom) const = 0;
    virtual float ConstrainYPosition(float desiredPos, float currentZoom) const = 0;
};

class NoCameraConstraint final : public ACameraConstraint {
public:
    float ConstrainXPosition(float desiredPos, float) const override { return desiredPos; }
    float ConstrainYPosition(float desiredPos, float) const override { return desiredPos; }
};

/// Keeps the camera over the battlefield. The farther it is zoomed out, the less it can pan.
class BattleCameraConstraint final : public ACameraConstraint {
public:
    /// `mapSize` is the number of columns and rows.
    BattleCameraConstraint(Ref<CoreGameCameraSettings> settings, Vec2 mapSize)
        : _settings(std::move(settings)), _mapSize(mapSize) {}

    float ConstrainXPosition(float desiredPos, float currentZoom) const override;
    float ConstrainYPosition(float desiredPos, float currentZoom) const override;

    float GetMaxPanXDistance() const;
    float GetMaxPanY() const;
    Vec3 GetConstrainedPosition() const { return _settings->_maxZoomOutPosition; }
    void Destroy() { _settings = nullptr; }

private:
    Ref<CoreGameCameraSettings> _settings;
    Vec2 _mapSize;
};

}  // namespace Diza

#pragma once
#include "base/Curve.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Tuning values for a camera with strategies. The zoom runs from 0 (in) to 1 (out).
class CoreGameCameraSettings final : public engine::Component {
public:
    float _panSpeedZoomedIn = 0;
    float _panSpeedZoomedOut = 0;
    float _panPaddingZoomedIn = 0;
    float _panPaddingZoomedOut = 0;
    float _panPerTileX = 0;
    float _panPerTileY = 0;
    float _zoomSpeed = 0;
    float _fieldOfView = 35;
    Curve _zoomHeightOverTime;
    Curve _zoomAngleXOverTime;
    float _sceneStartZoomAmount = 0;
    Vec3 _sceneStartPosition;
    float _maxZoomOutZoom = 0;
    Vec3 _maxZoomOutPosition;

    FIELDS(_panSpeedZoomedIn, _panSpeedZoomedOut, _panPaddingZoomedIn, _panPaddingZoomedOut, _panPerTileX, _panPerTileY,
           _zoomSpeed, _fieldOfView, _zoomHeightOverTime, _zoomAngleXOverTime, _sceneStartZoomAmount,
           _sceneStartPosition, _maxZoomOutZoom, _maxZoomOutPosition)
};

}  // namespace Diza

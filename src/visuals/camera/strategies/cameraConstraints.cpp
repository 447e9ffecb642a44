/*
 * Clamps a wanted camera position to a range that narrows as `currentZoom` goes from 0 to 1. At 1
 * both axes leave just the point `_maxZoomOutPosition`.
 */
#include "visuals/camera/strategies/cameraConstraints.h"

namespace Diza {

float BattleCameraConstraint::GetMaxPanXDistance() const {
    return (_settings->_panPerTileX * (_mapSize.x - 1) + _settings->_panPaddingZoomedOut) * 0.5f;
}

float BattleCameraConstraint::GetMaxPanY() const {
    return _settings->_panPerTileY * _mapSize.y + _settings->_panPaddingZoomedOut;
}

float BattleCameraConstraint::ConstrainXPosition(float desiredPos, float currentZoom) const {
    const float middle = GetConstrainedPosition().x;
    // With a maximum distance of 12, a zoom of 0.25 leaves 12 - 3 = 9 to either side of the
    // middle.
    const float reach = GetMaxPanXDistance() - GetMaxPanXDistance() * currentZoom;
    return std::min(std::max(desiredPos, middle - reach), middle + reach);
}

float BattleCameraConstraint::ConstrainYPosition(float desiredPos, float currentZoom) const {
    const float middle = GetConstrainedPosition().z, reach = GetMaxPanY();
    // With middle 5 and reach 30, the range is 0 to 25 at zoom 0, 2.5 to 15 at 0.5, and 5 to 5 at
    // 1.
    return std::min(std::max(desiredPos, middle * currentZoom), reach + (2 * middle - reach) * currentZoom - middle);
}

}  // namespace Diza

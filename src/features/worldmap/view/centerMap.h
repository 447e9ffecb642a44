#pragma once

namespace Diza {

struct PointOfInterest;

/// Moves the camera to the site at once. For screens that cover the map, since the camera is off before it could pan.
void CenterMapOn(const PointOfInterest& poi);

}  // namespace Diza

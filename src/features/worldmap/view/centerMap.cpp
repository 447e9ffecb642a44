#include "features/worldmap/view/centerMap.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/map/PointOfInterest.h"

namespace Diza {

void CenterMapOn(const PointOfInterest& poi) {
    MetaGameInstaller::Resolve<WorldMapViewController>().PanToShire(poi, false);
}

}  // namespace Diza

#include "features/briefing/screenParts.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "features/worldmap/model/PointOfInterest.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/composition/MetaGameInstaller.h"

namespace Diza {

void CenterMapOn(const PointOfInterest& poi) {
    MetaGameInstaller::Resolve<WorldMapViewController>().PanToShire(poi, false);
}

}  // namespace Diza

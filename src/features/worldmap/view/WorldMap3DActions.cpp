#include "features/worldmap/view/WorldMap3DActions.h"

#include "features/worldmap/view/MapMarkers.h"
#include "frame/composition/MetaGameInstaller.h"

namespace Diza {

void WorldMap3DActions::DeselectCurrent3DIndicator() {
    MetaGameInstaller::Resolve<MapMarkers>().DeselectCurrentlySelectedShire();
}

void WorldMap3DActions::Select3DIndicator(const std::string& shireId) {
    MetaGameInstaller::Resolve<MapMarkers>().SelectShire(shireId);
}

}  // namespace Diza

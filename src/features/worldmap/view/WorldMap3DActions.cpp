#include "features/worldmap/view/WorldMap3DActions.h"

#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/composition/MetaGameInstaller.h"

namespace Diza {

void WorldMap3DActions::DeselectCurrent3DIndicator() {
    MetaGameInstaller::Resolve<WorldMapViewController>().DeselectCurrentlySelectedShire();
}

void WorldMap3DActions::Select3DIndicator(const std::string& shireId) {
    MetaGameInstaller::Resolve<WorldMapViewController>().SelectShire(shireId);
}

}  // namespace Diza

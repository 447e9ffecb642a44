#include "ui/presenters/world/WorldMap3DActions.h"

#include "app/composition/MetaGameInstaller.h"
#include "features/worldmap/view/WorldMapViewController.h"

namespace Diza {

void WorldMap3DActions::DeselectCurrent3DIndicator() {
    MetaGameInstaller::Resolve<WorldMapViewController>().DeselectCurrentlySelectedShire();
}

void WorldMap3DActions::Select3DIndicator(const std::string& shireId) {
    MetaGameInstaller::Resolve<WorldMapViewController>().SelectShire(shireId);
}

}  // namespace Diza

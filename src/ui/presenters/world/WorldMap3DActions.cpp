#include "ui/presenters/world/WorldMap3DActions.h"

namespace Diza {

void WorldMap3DActions::DeselectCurrent3DIndicator() {
    // PENDING(WorldMapViewController):
    // MetaGameInstaller::Resolve<WorldMapViewController>().DeselectCurrentlySelectedShire();
}

void WorldMap3DActions::Select3DIndicator([[maybe_unused]] const std::string& shireId) {
    // PENDING(WorldMapViewController): MetaGameInstaller::Resolve<WorldMapViewController>().SelectShire(shireId);
}

}  // namespace Diza

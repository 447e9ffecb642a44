#include "features/worldmap/view/WorldMap3DActions.h"

#include "features/worldmap/view/MapMarkers.h"

namespace Diza {

void WorldMap3DActions::DeselectCurrent3DIndicator() { _markers->DeselectCurrentlySelectedShire(); }

void WorldMap3DActions::Select3DIndicator(const std::string& shireId) { _markers->SelectShire(shireId); }

}  // namespace Diza

#include "model/regiments/Regiment.h"

#include "frame/naming/Assets.h"

namespace Diza {

std::string ParsedRegimentExtensions::PortraitFileName(const Regiment& regiment, bool isEnemy) {
    return NamingConventions::Assets::RegimentIcon(regiment.Species(), regiment.unitType, regiment.artHeadId, isEnemy);
}

}  // namespace Diza

#include "ui/views/ScreenServices.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"

namespace Diza {

void ScreenServices::InitializeScreenServices() {
    _tooltipPool = Make<Diza::TooltipPool>();
    _tooltipManager = Make<BattleBriefingTooltipManager>(_tooltipPool);
    _downTooltipManager = Make<Diza::DownTooltipManager>(_tooltipPool);
}

}  // namespace Diza

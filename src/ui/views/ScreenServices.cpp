#include "ui/views/ScreenServices.h"
#include "features/briefing/tooltips/BattleBriefingTooltipManager.h"
#include "features/tooltips/BaseTooltipManager.h"
#include "ui/tooltips/TooltipPool.h"

namespace Diza {

void ScreenServices::InitializeScreenServices() {
    _tooltipPool = Make<Diza::TooltipPool>();
    _tooltipManager = Make<BattleBriefingTooltipManager>(_tooltipPool);
    _downTooltipManager = Make<Diza::DownTooltipManager>(_tooltipPool);
}

}  // namespace Diza

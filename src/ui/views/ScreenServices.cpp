#include "ui/views/ScreenServices.h"
#include "ui/tooltips/BaseTooltipManager.h"
#include "ui/tooltips/TooltipPool.h"

namespace Diza {

void ScreenServices::InitializeScreenServices() {
    _tooltipPool = Make<Diza::TooltipPool>();
    // PENDING(BattleBriefingTooltipManager): make one of that class here
    _tooltipManager = Make<BaseTooltipManager>(_tooltipPool);
    _downTooltipManager = Make<Diza::DownTooltipManager>(_tooltipPool);
}

}  // namespace Diza

#include "ui/views/ScreenServices.h"
#include "frame/composition/MainGameInstaller.h"
#include "ui/tooltips/ITooltipManagerFactory.h"
#include "ui/tooltips/TooltipPool.h"

namespace Diza {

void ScreenServices::InitializeScreenServices() {
    const auto& tooltips = MainGameInstaller::Resolve<ITooltipManagerFactory>();
    _tooltipPool = Make<Diza::TooltipPool>();
    _tooltipManager = tooltips.CreateForBriefings(_tooltipPool);
    _downTooltipManager = tooltips.CreateDown(_tooltipPool);
}

}  // namespace Diza

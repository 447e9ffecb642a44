#include "ui/tooltips/managers/TooltipManagerFactory.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"

namespace Diza {

Ptr<ITooltipManager> TooltipManagerFactory::Create(Ptr<ITooltipPool> pool) const {
    return Make<BaseTooltipManager>(std::move(pool));
}

Ptr<ITooltipManager> TooltipManagerFactory::CreateDown(Ptr<ITooltipPool> pool) const {
    return Make<DownTooltipManager>(std::move(pool));
}

Ptr<ITooltipManager> TooltipManagerFactory::CreateForBriefings(Ptr<ITooltipPool> pool) const {
    return Make<BattleBriefingTooltipManager>(std::move(pool));
}

}  // namespace Diza

#include "features/briefing/tooltips/BattleResultTooltipManager.h"
#include "features/tooltips/tooltipDisplays.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void BattleResultTooltipManager::CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) {
    if (auto* tooltip = Open<RegimentTooltipWidget>(worldPosition))
        RegimentRankTooltipDisplay(*regiment, std::ranges::count(_rankUpsById, regiment->Id()) > 0, *tooltip);
}

}  // namespace Diza

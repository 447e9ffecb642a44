#include "ui/tooltips/managers/BattleResultTooltipManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/tooltips/contents/tooltipDisplays.h"

namespace Diza {

void BattleResultTooltipManager::CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) {
    if (auto* tooltip = Open<RegimentTooltipWidget>(worldPosition))
        RegimentRankTooltipDisplay(*regiment, std::ranges::count(_rankUpsById, regiment->Id()) > 0, *tooltip);
}

}  // namespace Diza

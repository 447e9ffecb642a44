#include "ui/cards/regimentTooltips.h"
#include "foundation/logging/DebugLog.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/namesOfModel.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"

namespace Diza {

void RegimentShardUsageTooltipWidget::Show(RegimentShardTooltipInfo shardInfo) {
    // In the order of RegimentShardTooltipInfo.
    constexpr std::array Keys{"Barracks_RegimentShardUsageTooltip_Promotion", "Barracks_RegimentShardUsageTooltip_Full",
                              "Barracks_RegimentShardUsageTooltip_Unlocking",
                              "Barracks_RegimentShardUsageTooltip_Reward"};
    const int index = static_cast<int>(shardInfo);
    if (index < 0 || index >= std::ssize(Keys))
        return DebugLog::Warning("The regiment shard usage {0} doesn't have a tooltip config", index);
    Text->SetText(Localized(Keys[index]));
}

void RegimentPresenterExtensions::SetDetailedTooltip(const IRegimentPresenter& regiment, RewardTooltipWidget& tooltip) {
    tooltip.SetTexts(Localized(regiment.Name()),
                     regiment.IsUnlocked() ? ClassAndRank(regiment.ClassName(), regiment.Level())
                                           : Localized(regiment.ClassName()),
                     Localized(regiment.IsUnlockableAndAffordable() ? RegimentInfoLockedKey : AboutKeyOf(regiment)));
}

void RegimentPresenterExtensions::SetTooltip(const ISimpleRegimentPresenter& regiment, RewardTooltipWidget& tooltip) {
    tooltip.SetTexts(Localized(regiment.Name()), Localized(regiment.ClassName()), Localized(regiment.Description()));
}

std::string RegimentPresenterExtensions::ClassAndRank(const std::string& classNameKey, int level) {
    return Format("{0} - {1} {2}", {Localized(classNameKey), Localized("Unit_Rank"), level});
}

}  // namespace Diza

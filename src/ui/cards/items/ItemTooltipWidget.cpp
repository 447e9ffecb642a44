#include "ui/cards/items/ItemTooltipWidget.h"
#include "frame/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"

namespace Diza {

void ItemTooltipWidget::SetDataContext(Ptr<IPresenterWithRewardCategory<IItemPresenter>> context) {
    namespace Keys = NamingConventions::Localization;
    const Ptr<IItemPresenter> item = context->Presenter();
    SetSource(context->RewardCategory());
    TitleLabel->SetText(item->LocalizedName());
    SubtitleLabel->SetText(Localized("Rewards_Tooltip_Item_Subtitle", Localized(Keys::Rarity(item->Rarity())),
                                     Localized(Keys::ItemGroup(item->ItemGroup())),
                                     Localized(Keys::ItemSlot(item->Slots()->Slot()))));
    Show(item->AffectedStats());
}

void ItemTooltipWidget::SetSource(const std::string& category) { ShowRewardSource(sourceLabel, category); }

void ItemTooltipWidget::Show(const StatPresenters& stats) {
    constexpr int FirstLine = 42, FurtherLine = 40;
    ItemStatWidget::ShowStats(Stats, stats);
    if (const int lines = static_cast<int>(std::min(stats.size(), Stats.size())))
        Inlay->SetHeight(FirstLine + FurtherLine * (lines - 1));
    StatsTable->Reposition();
}

}  // namespace Diza

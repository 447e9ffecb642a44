#pragma once
#include "engine/ui/UITable.h"
#include "ui/cards/items/ItemStatWidget.h"
#include "ui/kit/BaseView.h"
#include "ui/presenters/rewards/PresenterWithRewardCategory.h"

namespace Diza {

class IItemPresenter;

/// The tooltip of an item among rewards.
class ItemTooltipWidget : public DisposableView, public IBaseView<Ptr<IPresenterWithRewardCategory<IItemPresenter>>> {
public:
    Ref<engine::UILabel> TitleLabel, SubtitleLabel, sourceLabel;
    Ref<engine::UITable> StatsTable;
    std::vector<Ref<ItemStatWidget>> Stats;
    Ref<engine::UISprite> Inlay;  // the background of the statistics

    void SetDataContext(Ptr<IPresenterWithRewardCategory<IItemPresenter>> context) override;
    void SetSource(const std::string& category);
    void Show(const StatPresenters& stats);

    FIELDS_OF(DisposableView, TitleLabel, SubtitleLabel, sourceLabel, StatsTable, Stats, Inlay)
};

class ItemTooltipWidgetDown final : public ItemTooltipWidget {};

}  // namespace Diza

#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

/// One statistic of an item.
class ItemStatWidget final : public UIWidget<ItemStatWidget> {
public:
    /// Shows each statistic with its short title, up to the number of lines. Unused lines are hidden.
    static void ShowStats(const std::vector<Ref<ItemStatWidget>>& lines, const StatPresenters& stats);

    Ref<engine::UISprite> Icon, Comparison;
    Ref<engine::UILabel> Title, Value;

    void ShowStat(std::string icon, std::string value, std::string title);
    void ShowStat(const IStatPresenter& stat) { ShowStat(stat.IconName(), stat.StringValue(), stat.Title()); }
    void Show();
    void ShowEmpty();

    FIELDS_OF(DizaUIWidget, Icon, Comparison, Title, Value)
};

}  // namespace Diza

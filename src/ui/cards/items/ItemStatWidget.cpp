#include "ui/cards/items/ItemStatWidget.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ItemStatWidget::ShowStats(const std::vector<Ref<ItemStatWidget>>& lines, const StatPresenters& stats) {
    for (size_t i = 0; i < lines.size(); ++i) {
        if (i < stats.size())
            lines[i]->ShowStat(stats[i]->IconName(), stats[i]->StringValue(), stats[i]->ShortTitle());
        else
            lines[i]->Hide();
    }
}

void ItemStatWidget::ShowStat(std::string icon, std::string value, std::string title) {
    Show();
    SetSpriteOf(Icon, std::move(icon));
    SetTextOf(Title, std::move(title));
    SetTextOf(Value, std::move(value));
}

void ItemStatWidget::Show() {
    Enable();
    SetActiveOf(Comparison, true);
}

void ItemStatWidget::ShowEmpty() {
    ShowStat({}, {}, {});
    SetActiveOf(Comparison, false);
}

}  // namespace Diza

#include "features/army/stats/UnitStatsInfoScreen.h"
#include "engine/scene/Routine.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "features/army/stats/statRows.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void UnitStatsInfoScreenView::ShowRegiment(const IRegimentPresenter& regiment) {
    _title->SetText(Localized(regiment.Name()));
    _story->SetText(Localized(regiment.Narrative()));
    std::string text;
    for (const auto& stat : RowsOf(*RegimentStatsListWidget::GetStatsForRegiment(regiment)))
        if (stat->Type() != StatType::Stacksize && stat->Type() != StatType::Name)
            text += Localized("army_stat_explained", stat->Title(), stat->Description()) + "\n\n";
    _stats->SetText(std::move(text));
}

}  // namespace Diza

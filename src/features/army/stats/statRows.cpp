#include "features/army/stats/statRows.h"
#include "foundation/enumerations.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/stats/StatsPresenter.h"

namespace Diza {

StatPresenters RowsOf(const IStatsPresenter& stats) { return stats.Stats().Values(); }

StatPresenters ChangedStats(const IStatsPresenter& before, const IStatsPresenter& after) {
    StatPresenters rows = RowsOf(*Make<ComparedStatsPresenter>(before, after));
    std::erase_if(rows, [](const auto& row) {
        return row->Comparision() == ComparisionType::Neutral || row->Type() == StatType::StarLevel;
    });
    return rows;
}

std::string IllustrationOf(const IRegimentPresenter& regiment) { return "Regiment_" + regiment.PortraitIcon(); }

}  // namespace Diza

#pragma once
#include "model/stats/ModifiedUnitStats.h"

namespace Diza {

/// One stat before and after a change, as texts.
struct FormattedStatsBundle {
    std::string CurrentStats;
    std::string ChangedStats;
    AffectedStats AffectedStat{};
};

}  // namespace Diza

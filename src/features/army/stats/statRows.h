#pragma once
#include "engine/scene/Routine.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

/// In the order in which they are shown.
StatPresenters RowsOf(const IStatsPresenter& stats);
/// The rows of `after` that differ from `before`, without the stars.
StatPresenters ChangedStats(const IStatsPresenter& before, const IStatsPresenter& after);
/// The sprite that shows the regiment from head to foot.
std::string IllustrationOf(const IRegimentPresenter& regiment);

}  // namespace Diza

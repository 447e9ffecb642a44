#pragma once
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The sheet of one regiment: its header above its statistics.
class RegimentStatsScreenView final : public DizaUIWidget {
public:
    Ref<RegimentStatsHeaderWidget> StatsHeader;
    Ref<RegimentStatsListWidget> StatsList;

    void LoadRegiment(const Ptr<IRegimentPresenter>& regiment) {
        StatsList->ShowRegiment(regiment);
        StatsHeader->ShowRegiment(regiment);
    }

    FIELDS_OF(DizaUIWidget, StatsHeader, StatsList)
};

}  // namespace Diza

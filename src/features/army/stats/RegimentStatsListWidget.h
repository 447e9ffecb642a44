#pragma once
#include "engine/ui/UIGrid.h"
#include "features/army/widgets/stats/DecimateTargetsWidget.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The table of a regiment's statistics, with what its equipment adds.
class RegimentStatsListWidget final : public DizaUIWidget {
public:
    static Ptr<IStatsPresenter> GetStatsForRegiment(const IRegimentPresenter& regiment);

    void ShowRegiment(const Ptr<IRegimentPresenter>& regiment);
    /// A type without a row is skipped.
    void FlashStats(const StatPresenters& stats);
    const ::Diza::StatWidgets& StatWidgets() const { return _statLabels; }

    FIELDS_OF(DizaUIWidget, StatsWeaponTable, DecimateTargets)

private:
    void Init();

    Ref<engine::UIGrid> StatsWeaponTable;
    Ref<DecimateTargetsWidget> DecimateTargets;
    ::Diza::StatWidgets _statLabels;
};

}  // namespace Diza

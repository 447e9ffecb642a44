#pragma once
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "features/army/stats/RegimentStatsListWidget.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

class IRegimentPresenter;
class IStatsPresenter;

/// A regiment's header and its list of statistics in one panel. Either may be null.
class RegimentStatsScreen final {
public:
    RegimentStatsScreen(Ref<RegimentStatsHeaderWidget> header, Ref<RegimentStatsListWidget> list);

    void LoadRegiment(const Ptr<IRegimentPresenter>& regiment);
    void SetStats(const Ptr<IStatsPresenter>& stats);
    void ShowStatsOf(const Ptr<IRegimentPresenter>& regiment) { SetStats(_list->GetStatsForRegiment(regiment)); }
    void ShowStatUpgradeAnimation(const Ptr<IStatsPresenter>& previous);
    void SetShowRecoveringStacksize(bool show) { _list->ShowRecoveringStacksize = show; }
    const ::Diza::StatWidgets& StatWidgets() const { return _list->StatWidgets(); }

private:
    Ref<RegimentStatsHeaderWidget> _header;
    Ref<RegimentStatsListWidget> _list;
};

}  // namespace Diza

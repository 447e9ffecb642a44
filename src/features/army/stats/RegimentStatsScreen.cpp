#include "features/army/stats/RegimentStatsScreen.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"

namespace Diza {

RegimentStatsScreen::RegimentStatsScreen(Ref<RegimentStatsHeaderWidget> header, Ref<RegimentStatsListWidget> list)
    : _header(std::move(header)), _list(std::move(list)) {
    if (_list) _list->Init();
}

void RegimentStatsScreen::LoadRegiment(const Ptr<IRegimentPresenter>& regiment) {
    if (_list) _list->ShowRegiment(regiment);
    if (_header) _header->ShowRegiment(regiment);
}

void RegimentStatsScreen::SetStats(const Ptr<IStatsPresenter>& stats) {
    if (_list) _list->SetStats(stats);
}

void RegimentStatsScreen::ShowStatUpgradeAnimation(const Ptr<IStatsPresenter>& previous) {
    if (_list) _list->ShowStatUpgradeAnimation(previous);
}

}  // namespace Diza

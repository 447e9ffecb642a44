#include "features/army/stats/UnitStatsDetailScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"

namespace Diza {

void UnitStatsDetailScreen::OnEntry() {
    if (CreateViewIfNull(UiUtils::Templates().BARRACKS_UNITSTATDETAIL_PANEL))
        _view->OnInfoClickedAction = Guard(this, [this] { CallIfSet(OnInfoClickedAction); });
    ShowView();
}

void UnitStatsDetailScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    OnEntry();
    Observe(std::move(regiment));
    LoadRegiment(_regiment);
}

void UnitStatsDetailScreen::OnExit(bool) {
    Observe(nullptr);
    HideView();
}

void UnitStatsDetailScreen::Dispose() {
    Observe(nullptr);
    BarracksPanelScreen::Dispose();
}

void UnitStatsDetailScreen::HideView() {
    if (_view) _view->Hide();
}

void UnitStatsDetailScreen::UpgradeApplied(const Ptr<IRegimentPresenter>&) {
    if (_view && _regiment) LoadRegiment(_regiment);
}

void UnitStatsDetailScreen::Observe(Ptr<IRegimentPresenter> regiment) {
    if (_regiment) _regiment->UnlistenUpgrade(*this);
    _regiment = std::move(regiment);
    if (_regiment) _regiment->ListenUpgrade(*this);
}

}  // namespace Diza

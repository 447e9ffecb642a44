#include "features/army/grid/RegimentGridMediator.h"
#include "app/composition/MetaGameInstaller.h"
#include "features/army/helpers/RegimentHelper.h"
#include "features/army/recovery/Healing.h"
#include "model/regiments/regimentSignals.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/items/IItemPresenter.h"

namespace Diza {

void RegimentGridMediator::OnEntry() {
    RegimentGridView& view = ShowView();
    view.OnRegimentClick = Guard(this, [this](Ptr<IRegimentPresenter> regiment) { OnRegimentClick(regiment); });
    view.OnRecoverAllClick = &Healing::OfferForAll;
    view.ShowRegiments(RegimentHelper::SortRegiments(_presenter.GetAllRegiments()));
    UpdateRecoverAllButton();

    _subscriptions.clear();
    _subscriptions.push_back(_signals.Subscribe<RegimentStartRecoverySignal>(
        this, &RegimentGridMediator::OnRecoveryChanged<RegimentStartRecoverySignal>));
    _subscriptions.push_back(_signals.Subscribe<RegimentStackUpdatedSignal>(
        this, &RegimentGridMediator::OnRecoveryChanged<RegimentStackUpdatedSignal>));
    _subscriptions.push_back(_signals.Subscribe<RegimentRecoveryFinishedSignal>(
        this, &RegimentGridMediator::OnRecoveryChanged<RegimentRecoveryFinishedSignal>));
}

void RegimentGridMediator::Dispose() {
    _subscriptions.clear();
    PageScreen::Dispose();
}

void RegimentGridMediator::OnRegimentClick(const Ptr<IRegimentPresenter>& regiment) {
    if (regiment->IsUnlocked()) return Executor().ActivePortraitSelected(regiment, [](Ptr<IItemPresenter>) {});
    MetaGameInstaller::Resolve<IPopupFactory>().ShowUnavailableRegimentPopup(regiment, [] {});
}

void RegimentGridMediator::UpdateRecoverAllButton() {
    if (_view) _view->UpdateRecoverAllButton(Healing::CostForAll());
}

}  // namespace Diza

#include "features/army/recovery/UnitRecoveryScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/army/grid/regimentGridSignals.h"
#include "features/army/recovery/healing.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "meta/recovery/IRegimentsRecoveryService.h"
#include "model/regiments/regimentSignals.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/time/priceOfWaiting.h"

namespace Diza {

void UnitRecoveryScreen::OnEntry() {
    DebugLog::Info("Entering UnitRecoveryScreen");
    HideView();
    _recoveries = _signalBus.Subscribe<RegimentRecoveryFinishedSignal>(this, &UnitRecoveryScreen::OnRecoveryFinished);
    if (CreateViewIfNull(UiUtils::Templates().BARRACKS_UNITRECOVERY_PANEL)) {
        _view->Init();
        _view->OnRecover = Guard(this, [this] { OnRecover(); });
        _view->OnRecoverAll = Guard(this, [this] { OnRecoverAll(); });
    }
    _view->Enable();
}

void UnitRecoveryScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    DebugLog::Info("Entering UnitRecoveryScreen with arguments");
    OnEntry();
    _regiment = std::move(regiment);
    const auto prices = [this] {
        return std::pair(PriceOfWaiting(_regiment->CurrentRecovery()),
                         PriceOfWaiting(_viewPresenter.GetRegimentCollection()->Recovery()));
    };
    _prices = Follow(_view.Get(), prices, [this] { ShowCosts(); });
}

void UnitRecoveryScreen::OnExit(bool) {
    DebugLog::Info("Exiting the UnitRecoveryScreen");
    HideView();
}

void UnitRecoveryScreen::ShowCosts() {
    _view->ShowCosts(_regiment->CurrentRecovery(), _viewPresenter.GetRegimentCollection()->Recovery());
}

void UnitRecoveryScreen::HideView() {
    _prices.End();
    _recoveries.End();
    if (_view) _view->Hide();
}

void UnitRecoveryScreen::OnRecover() {
    const auto heal = [this, regiment = _regiment] {
        if (CanPayHealers([regiment] { return regiment->CurrentRecovery(); }, "recover", _viewPresenter, _popupFactory))
            _recoveryService.RecoverRegimentIfAffordable(regiment->Id(), false);
    };
    _popupFactory.ShowRecoverUnitInstaFinishPopup(_regiment, Guard(this, heal), [] {});
}

void UnitRecoveryScreen::OnRecoverAll() {
    const auto heal = [this] { _signalBus.Fire(RecoverAllRegimentSignal{_viewPresenter.GetRegimentCollection()}); };
    _popupFactory.ShowRecoverAllUnitsInstaFinishPopup(Guard(this, heal), [] {});
}

void UnitRecoveryScreen::OnRecoveryFinished(const RegimentRecoveryFinishedSignal& signal) {
    if (_regiment && signal.Id == _regiment->Id()) HideView();
}

}  // namespace Diza

#pragma once
#include "engine/container/SignalBus.h"
#include "features/army/barracks/BarracksPanelScreen.h"
#include "features/army/recovery/UnitRecoveryScreenView.h"
#include "model/regiments/regimentSignals.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IPopupFactory;
class IRegimentPresenter;
class IRegimentsRecoveryService;
class IViewPresenter;

/// A screen over the barracks while they show a recovering regiment. It closes when the regiment has recovered.
class UnitRecoveryScreen final : public BarracksPanelScreen<UnitRecoveryScreenView>,
                                 public IUIStateHandler<Ptr<IRegimentPresenter>> {
public:
    UnitRecoveryScreen(IViewPresenter& viewPresenter, IPopupFactory& popupFactory,
                       IRegimentsRecoveryService& recoveryService, engine::SignalBus& signalBus)
        : _viewPresenter(viewPresenter),
          _popupFactory(popupFactory),
          _recoveryService(recoveryService),
          _signalBus(signalBus) {}

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override;
    void OnExit(bool isReentry) override;

private:
    void ShowCosts();
    void HideView();
    void OnRecover();
    void OnRecoverAll();
    void OnRecoveryFinished(const RegimentRecoveryFinishedSignal& signal);

    IViewPresenter& _viewPresenter;
    IPopupFactory& _popupFactory;
    IRegimentsRecoveryService& _recoveryService;
    engine::SignalBus& _signalBus;
    Ptr<IRegimentPresenter> _regiment;
    Subscription _prices, _recoveries;
};

}  // namespace Diza

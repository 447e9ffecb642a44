#pragma once
#include "meta/presenters/observers.h"
#include "ui/popups/WidgetPopup.h"
#include "ui/popups/waiting/InstaFinishPopupWidget.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IProvincePresenter;
class IRegimentCollection;
class IViewPresenter;
class IWaitingTimePresenter;

/// What the two recovery popups share: they follow the price, and cancel themselves when any regiment has recovered.
class RecoveryInstaFinishPopup : public WidgetPopup<InstaFinishPopupWidget> {
public:
    void Close() override;

protected:
    RecoveryInstaFinishPopup(std::string messageKey, engine::SignalBus& signals, Callback onConfirm, Callback onCancel);

    /// Returns null when the recovery is over.
    virtual Ptr<IWaitingTimePresenter> Recovery() const = 0;
    virtual void Refresh();
    void Show(DizaUIWidget& illustration, std::string title, std::string_view confirmKey);

private:
    void OnRecoveryFinished();

    std::string _messageKey;
    engine::SignalBus& _signals;
    Callback _onConfirm, _onCancel;
    Subscription _price, _recoveries;
};

class RecoverUnitInstaFinishPopup final : public RecoveryInstaFinishPopup, public virtual IWaitingTimeObserver {
public:
    RecoverUnitInstaFinishPopup(Ptr<IRegimentPresenter> regiment, IViewPresenter& presenter, engine::SignalBus& signals,
                                Callback onConfirm, Callback onCancel);

    void Close() override;
    void RemainingTimeChanged() override { Refresh(); }

private:
    void Created() override;
    Ptr<IWaitingTimePresenter> Recovery() const override;
    void Refresh() override;

    Ptr<IRegimentPresenter> _regiment;
    IViewPresenter& _presenter;
};

class RecoverAllUnitsInstaFinishPopup final : public RecoveryInstaFinishPopup {
public:
    RecoverAllUnitsInstaFinishPopup(IViewPresenter& presenter, engine::SignalBus& signals, Callback onConfirm,
                                    Callback onCancel);

private:
    void Created() override;
    Ptr<IWaitingTimePresenter> Recovery() const override;

    Ptr<IRegimentCollection> _regiments;
};

/// Closing the popup in any way but by its confirm button runs the cancel callback.
class ExploreProvinceInstaFinishPopup final : public WidgetPopup<InstaFinishPopupWidget>,
                                              public IProvinceUnlockingObserver {
public:
    ExploreProvinceInstaFinishPopup(InstaFinishPopupWidget& widget, Ptr<IProvincePresenter> province,
                                    Callback onConfirm, Callback onCancel);

    void Close() override;
    void RemainingTimeChanged() override;
    void FinishedUnlock() override { Close(); }
    void FinishedDiscovery() override { Close(); }

private:
    void Created() override;
    Callback StopListeningThen(Callback action);

    Ptr<IProvincePresenter> _province;
    Callback _onConfirm, _onCancel;
};

}  // namespace Diza

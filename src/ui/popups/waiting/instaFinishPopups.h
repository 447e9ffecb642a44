#pragma once
#include "meta/presenters/observers.h"
#include "ui/popups/WidgetPopup.h"
#include "ui/popups/waiting/InstaFinishPopupWidget.h"

namespace Diza {

class IProvincePresenter;
class IRegimentCollection;
class IViewPresenter;
class IWaitingTimePresenter;

/// What the two recovery popups share: they follow the price, and cancel themselves when there is nothing left to heal.
class RecoveryInstaFinishPopup : public WidgetPopup<InstaFinishPopupWidget> {
public:
    void Close() override;

protected:
    RecoveryInstaFinishPopup(std::string messageKey, Callback onConfirm, Callback onCancel);

    virtual bool IsRecovering() const = 0;
    virtual Ptr<IWaitingTimePresenter> Recovery() const = 0;
    virtual void Refresh();
    void Show(DizaUIWidget& illustration, std::string title, std::string_view confirmKey);

private:
    std::string _messageKey;
    Callback _onConfirm, _onCancel;
    Subscription _following;
};

class RecoverUnitInstaFinishPopup final : public RecoveryInstaFinishPopup {
public:
    RecoverUnitInstaFinishPopup(Ptr<IRegimentPresenter> regiment, Callback onConfirm, Callback onCancel);

private:
    void Created() override;
    bool IsRecovering() const override;
    Ptr<IWaitingTimePresenter> Recovery() const override;
    void Refresh() override;

    Ptr<IRegimentPresenter> _regiment;
};

class RecoverAllUnitsInstaFinishPopup final : public RecoveryInstaFinishPopup {
public:
    RecoverAllUnitsInstaFinishPopup(IViewPresenter& presenter, Callback onConfirm, Callback onCancel);

private:
    void Created() override;
    bool IsRecovering() const override;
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

#pragma once
#include "ui/popups/WidgetPopup.h"
#include "ui/popups/payment/paymentWidgets.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class BadConnectionPopupWidget;

/// Shown while the game asks its server about a payment.
class PaymentConnectingToServerPopup final : public base::Object, public IPopup {
public:
    PaymentConnectingToServerPopup();

    void Close() override;
    bool IsShown() const override { return static_cast<bool>(_widget); }
    bool CanCloseWithBackButton() const override { return false; }
    bool EndsWithScreen() const override { return false; }

private:
    Ref<BadConnectionPopupWidget> _widget;
};

/// Says that a payment has failed. The callback runs only when the player taps the button.
class PaymentFailedPopup final : public WidgetPopup<PaymentFailedPopupWidget> {
public:
    PaymentFailedPopup(PaymentFailedPopupWidget& popup, Callback onCloseCallback)
        : WidgetPopup(popup), _onClose(std::move(onCloseCallback)) {}

    bool CanCloseWithBackButton() const override { return false; }
    bool EndsWithScreen() const override { return false; }

private:
    void Created() override { _widget->OnCloseAction = CloseThen(_onClose); }

    Callback _onClose;
};

// Closing either of these popups tells the game that the player has seen the purchase.

class PaymentSuccessfulPopup final : public WidgetPopup<PaymentSuccessfulPopupWidget> {
public:
    PaymentSuccessfulPopup(const Ptr<IResourcePresenter>& reward, engine::SignalBus& signals);
    /// Takes localised texts.
    PaymentSuccessfulPopup(std::string title, std::string message, engine::SignalBus& signals);

    void Close() override;
    bool CanCloseWithBackButton() const override { return false; }

private:
    void Created() override;

    Ptr<IResourcePresenter> _reward;
    std::string _title, _message;
    engine::SignalBus& _signals;
};

class PaymentSuccessfulMultipleRewardPopup final : public WidgetPopup<PaymentSuccessfulMultipleRewardPopupWidget> {
public:
    PaymentSuccessfulMultipleRewardPopup(std::vector<Ptr<IResourcePresenter>> rewards, engine::SignalBus& signals)
        : _rewards(std::move(rewards)), _signals(signals) {}

    void Close() override;
    bool CanCloseWithBackButton() const override { return false; }

private:
    void Created() override;

    std::vector<Ptr<IResourcePresenter>> _rewards;
    engine::SignalBus& _signals;
};

}  // namespace Diza

#include "ui/popups/payment/paymentPopups.h"
#include "engine/container/SignalBus.h"
#include "meta/presenters/CostPresenter.h"
#include "model/signals/shopSignals.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/BadConnectionPopupWidget.h"

namespace Diza {

namespace {

constexpr std::string_view SuccessTitleKey = "Shop_Transaction_Successful_Title";
constexpr std::string_view SuccessMessageKey = "Shop_Transaction_Successful_Message";
constexpr std::string_view SuccessButtonKey = "Shop_Transaction_Successful_ConfirmButton";

}  // namespace

PaymentConnectingToServerPopup::PaymentConnectingToServerPopup()
    : _widget(UiUtils::ResourcesManager().GetInstance<BadConnectionPopupWidget>()) {
    SetActiveOf(_widget, true);
    SetActiveOf(_widget->Title, false);
}

void PaymentConnectingToServerPopup::Close() {
    if (_widget) _widget->Dispose();
}

PaymentSuccessfulPopup::PaymentSuccessfulPopup(const Ptr<IResourcePresenter>& reward, engine::SignalBus& signals)
    : PaymentSuccessfulPopup(Localized(SuccessTitleKey), Localized(SuccessMessageKey), signals) {
    _reward = reward;
    if (!reward) return;
    for (std::string* text : {&_title, &_message})
        *text = StringUtils::SafeFormat(*text, CostPresenter::TextOf(reward->Amount()), Localized(reward->TypeName()));
}

PaymentSuccessfulPopup::PaymentSuccessfulPopup(std::string title, std::string message, engine::SignalBus& signals)
    : _title(std::move(title)), _message(std::move(message)), _signals(signals) {}

void PaymentSuccessfulPopup::Created() {
    _widget->SetReward(_reward);
    _widget->Show(_title, _message, {}, CloseThen(), Localized(SuccessButtonKey), CloseThen());
}

void PaymentSuccessfulPopup::Close() {
    if (!_widget) return;
    WidgetPopup::Close();
    _signals.Fire(PurchaseSuccessFeedbackFinishedSignal{});
}

void PaymentSuccessfulMultipleRewardPopup::Created() {
    _widget->UpdatePopup("hardCurrency", _rewards);
    _widget->Show(Localized(SuccessTitleKey), Localized(SuccessMessageKey), {}, CloseThen(),
                  Localized(SuccessButtonKey), CloseThen());
}

void PaymentSuccessfulMultipleRewardPopup::Close() {
    if (!_widget) return;
    WidgetPopup::Close();
    _signals.Fire(PurchaseSuccessFeedbackFinishedSignal{_rewards});
}

}  // namespace Diza

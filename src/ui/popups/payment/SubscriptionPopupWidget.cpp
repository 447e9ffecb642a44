#include "ui/popups/payment/SubscriptionPopupWidget.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "ui/popups/popupCalls.h"
#include "ui/presenters/shop/SubscriptionPopupPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr const char* SubscriptionTickId = "subscriptionPopupWidget";

}  // namespace

void SubscriptionPopupWidget::Setup() {
    ConfirmButtonSimple->clicks.Replace(this, [this] { CallIfSet(OnConfirmSimple); });
    CancelButton->clicks.Replace(this, &SubscriptionPopupWidget::HandleCancel);
    Object().SetActive(false);
}

void SubscriptionPopupWidget::Show(const ISubscriptionPopupPresenter& presenter) {
    const auto showUnlessEmpty = [](const Ref<engine::UILabel>& label, const std::string& text) {
        SetActiveOf(label, !text.empty());
        SetTextOf(label, text);
    };
    TitleLabel->SetText(presenter.Title());
    DescriptionLabel->SetText(presenter.Description());
    showUnlessEmpty(OfferLabel, presenter.Offer());
    showUnlessEmpty(TotalRewardLabel, presenter.TotalReward());
    SetActiveOf(SavedAmountLabel, !presenter.TotalReward().empty());
    _availabilityFormatter = presenter.Availability();
    ButtonSimpleLabel->SetText(presenter.ButtonText());
    Await(presenter.WaitingTime());
    Enable();
    Track("open", {});
}

void SubscriptionPopupWidget::ShowDeliveries(const std::string& offer, Ptr<IWaitingTimePresenter> waitingTime) {
    SetTextOf(OfferLabel, offer);
    Await(std::move(waitingTime));
}

void SubscriptionPopupWidget::Await(Ptr<IWaitingTimePresenter> waitingTime) {
    StopTicking();
    _waitingTime = std::move(waitingTime);
    SetActiveOf(AvailabilityLabel, static_cast<bool>(_waitingTime));
    if (!_waitingTime) return;
    _isTicking = true;
    _taskScheduler->ScheduleRecurringEvent(1, Callback(Guard(this, [this] { OnTimerUpdate(); })), SubscriptionTickId);
    OnTimerUpdate();
}

void SubscriptionPopupWidget::OnTimerUpdate() {
    if (!_waitingTime) return;
    const int seconds = _waitingTime->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds());
    const std::string time = seconds > 86400 ? StringUtils::TransformSecondsIntoTimeString2(seconds)
                                             : StringUtils::TransformSecondsIntoTimeString(seconds);
    AvailabilityLabel->SetText(StringUtils::SafeFormat(_availabilityFormatter, time));
}

void SubscriptionPopupWidget::StopTicking() {
    if (std::exchange(_isTicking, false)) _taskScheduler->UnScheduleEvent(SubscriptionTickId);
}

void SubscriptionPopupWidget::HandleCancel() {
    if (!OnCancel) return;
    Track("cancel", {});
    CallIfSet(OnCancel);
}

void SubscriptionPopupWidget::Track(const std::string& action, const std::string& element) const {
    TrackPopup("subscription", action, element);
}

}  // namespace Diza

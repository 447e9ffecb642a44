#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class ISubscriptionPopupPresenter;
class ITaskScheduler;
class IWaitingTimePresenter;

/// The view of the diamond subscription, with the time until its next reward.
class SubscriptionPopupWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> TitleLabel, DescriptionLabel, OfferLabel, TotalRewardLabel, SavedAmountLabel,
        AvailabilityLabel, ButtonSimpleLabel;
    Ref<engine::UISprite> Illustration;
    Ref<engine::UIButton> ConfirmButtonSimple, CancelButton;
    Callback OnConfirmSimple, OnCancel;

    /// Wires the buttons, and hides the view until Show.
    void Setup();
    void Show(const ISubscriptionPopupPresenter& presenter);
    /// Replaces what is still to come, and the wait for it, which is null after the last delivery.
    void ShowDeliveries(const std::string& offer, Ptr<IWaitingTimePresenter> waitingTime);
    /// Destroys the view.
    void Hide() override { Dispose(); }
    void OnTimerUpdate();
    void Track(const std::string& action, const std::string& element) const;

    void OnDestroyed() override { StopTicking(); }

    FIELDS_OF(DizaUIWidget, TitleLabel, DescriptionLabel, OfferLabel, TotalRewardLabel, SavedAmountLabel,
              AvailabilityLabel, ButtonSimpleLabel, Illustration, ConfirmButtonSimple, CancelButton)

private:
    void HandleCancel();
    void Await(Ptr<IWaitingTimePresenter> waitingTime);
    void StopTicking();

    engine::Service<ITaskScheduler> _taskScheduler{this};
    Ptr<IWaitingTimePresenter> _waitingTime;
    bool _isTicking = false;
    std::string _availabilityFormatter;
};

}  // namespace Diza

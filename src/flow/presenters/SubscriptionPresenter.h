#pragma once
#include "base/Ref.h"
#include "model/state/subscriptionTypes.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"

namespace Diza {

class SubscriptionController;

class SubscriptionPresenter final : public base::Object, public ISubscriptionPresenter {
public:
    /// `state` is null while the player has no subscription.
    SubscriptionPresenter(Ptr<ParsedSubscription> state, std::string configId);
    void Dispose();

    /// Subscribes to the current meta game's controller. This presenter outlives meta games and their controllers.
    void FollowController();

    SubscriptionState State() const override;
    /// Returns the presenter that was made at the first call.
    Ptr<IWaitingTimePresenter> NextReward() const override;
    Ptr<IWaitingTimePresenter> OfferValidity() const override;
    int RewardsRemaining() const override;
    int EndTime() const override;

private:
    void OnSubscriptionStateChangedCallback(SubscriptionState newState);
    void OnSubscriptionUpdatedCallback(const SubscriptionUserStateUpdatedSignal& signal) {
        _state = signal.Subscriptions.Get(_configId);
    }

    Ptr<ParsedSubscription> _state;
    std::string _configId;
    mutable Ptr<IWaitingTimePresenter> _nextReward;
    Subscription _stateChanges;
    Subscription _updates;
};

}  // namespace Diza

#pragma once
#include "base/Event.h"
#include "meta/presenters/traits.h"

namespace Diza {

class IWaitingTimePresenter;
enum class SubscriptionState;

/// The diamond subscription. Its end time is that of the offer, or else of the wait for the next reward.
class ISubscriptionPresenter : public virtual IEndTime {
public:
    Event<SubscriptionState> OnStateChanged;

    virtual SubscriptionState State() const = 0;
    /// Returns null while the player has no subscription.
    virtual Ptr<IWaitingTimePresenter> NextReward() const = 0;
    virtual Ptr<IWaitingTimePresenter> OfferValidity() const = 0;
    virtual int RewardsRemaining() const = 0;
};

}  // namespace Diza

#pragma once
#include "frame/Callback.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

/// The day's offer of shards. Without an offer its texts are empty and its numbers 0.
class IDailyOfferModel {
public:
    virtual ~IDailyOfferModel() = default;

    /// The regiment's id, which is also the offer's id.
    virtual std::string RegimentId() const = 0;
    virtual std::string ShardId() const = 0;
    virtual int ShardAmount() const = 0;
    virtual Ptr<ICostPresenter> Cost() const = 0;
    virtual Ptr<IWaitingTimePresenter> Timer() const = 0;
    /// Whether the offer is neither bought nor over.
    virtual bool IsAvailable() const = 0;
    virtual bool ShowAsPopup() const = 0;
};

class IDailyOfferService {
public:
    virtual ~IDailyOfferService() = default;

    virtual void LoadFromUserState() = 0;
    /// Queues the popup when the player returns from a battle, once for each offer.
    virtual void QueueDailyOfferPopupIfNeccessary() = 0;
    virtual void NotifyPopupWasShown() = 0;
    virtual void BuyOffer(Callback onSuccess) = 0;
};

}  // namespace Diza

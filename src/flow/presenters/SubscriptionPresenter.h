#pragma once
#include "base/Ref.h"
#include "frame/composition/MetaService.h"
#include "model/state/subscriptionTypes.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"

namespace Diza {

class GameModel;
class SubscriptionController;

class SubscriptionPresenter final : public base::Object, public ISubscriptionPresenter {
public:
    SubscriptionPresenter(std::string configId, GameModel& gameModel, MetaService<SubscriptionController> controller);
    void Dispose();

    /// Subscribes to the current meta game's controller. This presenter outlives meta games and their controllers.
    void FollowController();

    SubscriptionState State() const override;
    Ptr<IWaitingTimePresenter> NextReward() const override;
    Ptr<IWaitingTimePresenter> OfferValidity() const override;
    int RewardsRemaining() const override;
    int EndTime() const override;

private:
    /// Null while the player has no subscription.
    Ptr<ParsedSubscription> Own() const;

    std::string _configId;
    GameModel& _gameModel;
    MetaService<SubscriptionController> _controller;
    Subscription _stateChanges;
};

}  // namespace Diza

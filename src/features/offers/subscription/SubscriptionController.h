#pragma once
#include "base/Event.h"
#include "engine/container/parameters.h"
#include "meta/pending/PendingActionConsumer.h"
#include "model/state/subscriptionTypes.h"

namespace Diza {

class FeaturesUnlockController;
class IViewPresenter;
class IWorldMapPopupQueue;
struct ParsedReward;
struct ParsedShopItemAvailability;
struct ParsedShopProduct;

/// The day's diamonds, ready to be collected, or the notice that the subscription has ended.
class SubscriptionActionData final : public IPendingActionData {
public:
    explicit SubscriptionActionData(Ptr<ParsedPendingAction> action) : _action(std::move(action)) {}

    Ptr<ParsedPendingAction> Action() const override { return _action; }
    int Day() const;

private:
    Ptr<ParsedPendingAction> _action;
};

/// The diamond subscription. Knows whether it is on offer, running or over, and collects its daily reward.
class SubscriptionController final : public base::Object, public IPendingActionConsumerDelegate {
public:
    SubscriptionController(GameModel& gameModel, FeaturesUnlockController& features, engine::SignalBus& signals,
                           engine::Lazy<IViewPresenter> viewPresenter, engine::Lazy<IWorldMapPopupQueue> popupQueue,
                           engine::Container& container);

    Event<::Diza::SubscriptionState> OnStateChanged;

    /// Starts to follow the player's subscription. Must be called after each load of the player's state.
    void Init();
    void Cleanup() { _updates.End(); }
    void Destroy();

    /// Returns an empty id while no delivery is pending.
    std::string DeliveryId() const;
    /// Queues the popup of the day's delivery, or that of the subscription's end, if one is pending.
    void QueueSubscriptionPopupIfNeccesary();

    ::Diza::SubscriptionState SubscriptionState() const;
    /// Returns the offer's price and period. Both ends of the period are 0 while there is no offer.
    Ptr<ParsedShopItemAvailability> GetAvailability() const;
    /// Returns the rewards of each day, or nothing when the configuration has no subscription.
    std::optional<std::vector<Ptr<ParsedReward>>> GetRewards() const;
    void CollectReward(PendingActionConsumer::Finished onFinished);

    bool ActionFilter(const ParsedPendingAction&) override { return true; }
    Ptr<ParsedPendingAction> GetNextAction(const PendingActions& actions) override {
        return actions.empty() ? nullptr : actions.front();
    }
    Ptr<IPendingActionData> GetActionData(const Ptr<ParsedPendingAction>& action) override {
        return Make<SubscriptionActionData>(action);
    }
    Ptr<IDizaMessage> GetResolveActionCommand(const IPendingActionData& data) override;

private:
    Ptr<ParsedShopProduct> Product() const;
    void CheckStateChange();

    GameModel& _gameModel;
    FeaturesUnlockController& _features;
    engine::SignalBus& _signals;
    engine::Lazy<IViewPresenter> _viewPresenter;
    engine::Lazy<IWorldMapPopupQueue> _popupQueue;
    engine::Container& _container;
    Subscription _updates;
    Ptr<PendingActionConsumer> _consumer;
    ::Diza::SubscriptionState _lastState;
};

}  // namespace Diza

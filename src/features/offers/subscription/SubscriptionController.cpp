#include "features/offers/subscription/SubscriptionController.h"
#include "features/offers/subscription/SubscriptionCollectOperation.h"
#include "frame/lookups.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/state/ParsedShopProduct.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "model/state/offerRecords.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/shopRequests.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {
namespace {

class SubscriptionEndedOperation final : public QueueablePopupOperation {
public:
    explicit SubscriptionEndedOperation(IViewPresenter& viewPresenter) : _viewPresenter(viewPresenter) {}

    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Subscription; }

private:
    void Execute(IUIExecutor&, IPopupFactory& popupFactory, Callback onFinishedCallback) override {
        popupFactory.ShowSubscriptionEndedPopup(_viewPresenter.GetSubscription(), std::move(onFinishedCallback));
    }

    IViewPresenter& _viewPresenter;
};

}  // namespace

int SubscriptionActionData::Day() const { return _action->details ? _action->details->rewardedDay : 0; }

SubscriptionController::SubscriptionController(GameModel& gameModel, FeaturesUnlockController& features,
                                               engine::SignalBus& signals, engine::Lazy<IViewPresenter> viewPresenter,
                                               engine::Lazy<IWorldMapPopupQueue> popupQueue,
                                               engine::Container& container)
    : _gameModel(gameModel),
      _features(features),
      _signals(signals),
      _viewPresenter(viewPresenter),
      _popupQueue(popupQueue),
      _container(container),
      _consumer(container.Create<PendingActionConsumer>(*this)),
      _lastState(SubscriptionState()) {
    Init();
}

void SubscriptionController::Init() {
    _consumer->Dispose();
    _consumer->Init({PendingActionType::SubscriptionReward, PendingActionType::SubscriptionEnded});
    _updates = _signals.Subscribe<SubscriptionUserStateUpdatedSignal>(this, &SubscriptionController::CheckStateChange);
    CheckStateChange();
}

void SubscriptionController::Destroy() {
    Cleanup();
    _consumer->Dispose();
}

std::string SubscriptionController::DeliveryId() const {
    const auto pending = _consumer->CurrentPendingActionData();
    return pending ? pending->Action()->uuid : "";
}

void SubscriptionController::QueueSubscriptionPopupIfNeccesary() {
    if (!_features.IsFeatureUnlocked(FeatureType::Subscription)) return;
    const auto pending = _consumer->CurrentPendingActionData();
    const std::string id = DeliveryId();
    if (!pending || _popupQueue->Contains<QueueablePopupOperation>(id)) return;

    Ptr<QueueablePopupOperation> popup;
    if (pending->Action()->actionType == PendingActionType::SubscriptionEnded.ActionType) {
        popup = Make<SubscriptionEndedOperation>(*_viewPresenter);
        popup->onSeen = Guard(this, [this, id] {
            if (DeliveryId() == id) CollectReward({});
        });
    } else {
        popup = _container.Create<SubscriptionCollectOperation>(*this);
    }
    popup->id = id;
    popup->isStillNews = [self = Ref(this), id] { return self && self->DeliveryId() == id; };
    _popupQueue->AddPopup(popup);
}

SubscriptionState SubscriptionController::SubscriptionState() const {
    const auto user = _gameModel.User().State();
    if (!user || !_features.IsFeatureUnlocked(FeatureType::Subscription)) return SubscriptionState::None;
    if (const auto own = user->subscriptions.Get(DiamondSubscriptionId))
        return own->state == "closed" ? SubscriptionState::Closed : SubscriptionState::Open;
    return Product() ? SubscriptionState::OfferAvailable : SubscriptionState::None;
}

Ptr<ParsedShopProduct> SubscriptionController::Product() const {
    const auto user = _gameModel.User().State();
    return user && user->shop ? FirstWith(user->shop->products, &ParsedShopProduct::id, DiamondSubscriptionProductId)
                              : nullptr;
}

Ptr<ParsedShopItemAvailability> SubscriptionController::GetAvailability() const {
    const auto product = Product();
    return Make<ParsedShopItemAvailability>(
        product ? ParsedShopItemAvailability{product->timeStart, product->timeEnd, {product->cost}}
                : ParsedShopItemAvailability{0, 0, {}});
}

std::optional<std::vector<Ptr<ParsedReward>>> SubscriptionController::GetRewards() const {
    const auto config = _gameModel.Config().ConfigFile()->subscriptions.Get(DiamondSubscriptionId);
    return config ? std::optional(config->rewards) : std::nullopt;
}

void SubscriptionController::CollectReward(PendingActionConsumer::Finished onFinished) {
    _consumer->ClaimPendingAction(Guard(this, [this, onFinished](const Ptr<IPendingActionData>& data) {
        if (onFinished) onFinished(data);
        CheckStateChange();
    }));
}

Ptr<IDizaMessage> SubscriptionController::GetResolveActionCommand(const IPendingActionData& data) {
    return Make<Network::CollectSubscriptionLoginRewards>(IdentityPreferences::UserId(), data.Action()->uuid);
}

void SubscriptionController::CheckStateChange() {
    const auto state = SubscriptionState();
    if (std::exchange(_lastState, state) != state) OnStateChanged.Raise(state);
}

}  // namespace Diza

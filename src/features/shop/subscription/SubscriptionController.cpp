#include "features/shop/subscription/SubscriptionController.h"
#include "features/shop/model/ParsedShopProduct.h"
#include "features/shop/model/ShopModel.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/lookups.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/state/ParsedUserState.h"
#include "model/state/offerRecords.h"
#include "model/state/rewardRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/shopRequests.h"

namespace Diza {

int SubscriptionActionData::Day() const { return _action->details ? _action->details->rewardedDay : 0; }

SubscriptionController::SubscriptionController(GameModel& gameModel, FeaturesUnlockController& features,
                                               engine::Container& container)
    : _gameModel(gameModel),
      _features(features),
      _consumer(container.Create<PendingActionConsumer>(*this)),
      _lastState(SubscriptionState()) {
    _consumer->Init({PendingActionType::SubscriptionReward, PendingActionType::SubscriptionEnded});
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
    return user && user->shop ? FirstWith(user->shop->products, &ParsedShopProduct::id, DiamondSubscriptionId)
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

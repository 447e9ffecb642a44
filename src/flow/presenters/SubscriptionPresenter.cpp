#include "flow/presenters/SubscriptionPresenter.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "model/state/offerRecords.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

SubscriptionPresenter::SubscriptionPresenter(std::string configId, GameModel& gameModel,
                                             MetaService<SubscriptionController> controller)
    : _configId(std::move(configId)), _gameModel(gameModel), _controller(controller) {
    FollowController();
}

void SubscriptionPresenter::Dispose() {
    _stateChanges.End();
    OnStateChanged.Clear();
}

void SubscriptionPresenter::FollowController() {
    _stateChanges =
        _controller->OnStateChanged.Listen([this](SubscriptionState state) { OnStateChanged.Raise(state); });
}

Ptr<ParsedSubscription> SubscriptionPresenter::Own() const {
    const auto user = _gameModel.User().State();
    return user ? user->subscriptions.Get(_configId) : nullptr;
}

SubscriptionState SubscriptionPresenter::State() const { return _controller->SubscriptionState(); }

Ptr<IWaitingTimePresenter> SubscriptionPresenter::NextReward() const {
    const auto own = Own();
    return own ? Make<WaitingTimePresenter>(own->lastRewardAt, own->nextRewardAt) : nullptr;
}

Ptr<IWaitingTimePresenter> SubscriptionPresenter::OfferValidity() const {
    const auto offer = _controller->GetAvailability();
    return Make<WaitingTimePresenter>(offer->from, offer->until);
}

int SubscriptionPresenter::RewardsRemaining() const {
    const auto own = Own();
    return own ? own->rewardsRemaining : 0;
}

int SubscriptionPresenter::EndTime() const {
    const auto wait = State() == SubscriptionState::OfferAvailable ? OfferValidity() : NextReward();
    return wait ? wait->EndTime() : 0;
}

}  // namespace Diza

#include "flow/presenters/SubscriptionPresenter.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "model/state/offerRecords.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

SubscriptionPresenter::SubscriptionPresenter(Ptr<ParsedSubscription> state, std::string configId)
    : _state(std::move(state)), _configId(std::move(configId)) {
    FollowController();
    _updates = MainGameInstaller::Resolve<engine::SignalBus>().Subscribe<SubscriptionUserStateUpdatedSignal>(
        this, &SubscriptionPresenter::OnSubscriptionUpdatedCallback);
}

void SubscriptionPresenter::Dispose() {
    _stateChanges.End();
    OnStateChanged.Clear();
    _updates.End();
}

void SubscriptionPresenter::FollowController() {
    _stateChanges = MetaGameInstaller::Resolve<SubscriptionController>().OnStateChanged.Listen(
        [this](SubscriptionState state) { OnSubscriptionStateChangedCallback(state); });
}

void SubscriptionPresenter::OnSubscriptionStateChangedCallback(SubscriptionState newState) {
    if (const auto user = MainGameInstaller::Resolve<GameModel>().User().State())
        _state = user->subscriptions.Get(_configId);
    OnStateChanged.Raise(newState);
}

SubscriptionState SubscriptionPresenter::State() const {
    return MetaGameInstaller::Resolve<SubscriptionController>().SubscriptionState();
}

Ptr<IWaitingTimePresenter> SubscriptionPresenter::NextReward() const {
    if (!_state) return nullptr;
    if (!_nextReward) _nextReward = Make<WaitingTimePresenter>(_state->lastRewardAt, _state->nextRewardAt);
    return _nextReward;
}

Ptr<IWaitingTimePresenter> SubscriptionPresenter::OfferValidity() const {
    const auto offer = MetaGameInstaller::Resolve<SubscriptionController>().GetAvailability();
    return Make<WaitingTimePresenter>(offer->from, offer->until);
}

int SubscriptionPresenter::RewardsRemaining() const { return _state ? _state->rewardsRemaining : 0; }

int SubscriptionPresenter::EndTime() const {
    const auto wait = State() == SubscriptionState::OfferAvailable ? OfferValidity() : NextReward();
    return wait ? wait->EndTime() : 0;
}

}  // namespace Diza

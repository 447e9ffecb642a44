#include "features/offers/dailyoffer/DailyOfferService.h"
#include "foundation/ParsedReward.h"
#include "foundation/time/DizaTime.h"
#include "frame/IGameModuleService.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/shopRequests.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

std::string DailyOfferModel::ShardId() const { return _offer.items.empty() ? "" : _offer.items.front()->name; }

int DailyOfferModel::ShardAmount() const { return _offer.items.empty() ? 0 : _offer.items.front()->amount; }

Ptr<ICostPresenter> DailyOfferModel::Cost() const { return Make<CostPresenter>(_offer.cost); }

Ptr<IWaitingTimePresenter> DailyOfferModel::Timer() const {
    return Make<WaitingTimePresenter>(_offer.createdAt, _offer.validUntil);
}

bool DailyOfferModel::IsAvailable() const { return !_offer.sold && DizaTime::UtcNowUnix() < _offer.validUntil; }

DailyOfferService::DailyOfferService(DailyOfferModel& model, GameModel& gameModel, IGameModuleService& modules,
                                     INetworkPopupSender& sender, engine::Lazy<IPurchaseService> purchases,
                                     engine::Lazy<IViewPresenter> viewPresenter,
                                     engine::Lazy<IWorldMapPopupQueue> popupQueue)
    : _model(model),
      _gameModel(gameModel),
      _modules(modules),
      _sender(sender),
      _purchases(purchases),
      _viewPresenter(viewPresenter),
      _popupQueue(popupQueue) {
    gameModel.User().RegisterObserverForKeyPath(*this, "user.dailyOffer");
    LoadFromUserState();
}

void DailyOfferService::LoadFromUserState() {
    const auto state = _gameModel.User().State();
    _model.Load(state ? state->dailyOffer : nullptr);
}

void DailyOfferService::QueueDailyOfferPopupIfNeccessary() {
    if (!_model.IsAvailable() || !_model.ShowAsPopup()) return;
    if (_modules.PreviousModule() != GameModule::Battle) return;
    if (!_popupQueue->Contains<ShowDailyOfferPopupOperation>())
        _popupQueue->AddPopup(Make<ShowDailyOfferPopupOperation>());
}

void DailyOfferService::NotifyPopupWasShown() {
    _sender.SendWithDiff(Make<Network::NotifyDailyOfferPopupShown>(IdentityPreferences::UserId(), _model.RegimentId()),
                         _gameModel);
}

void DailyOfferService::BuyOffer(Callback onSuccess) {
    const std::string offerId = _model.RegimentId();
    const auto track = _viewPresenter->Tracking().createPurchaseCall();
    track->Item = "daily_shard_offer";
    track->Card = offerId;
    const auto send = [this, offerId, onSuccess] {
        _sender.SendWithDiff(Make<Network::BuyDailyOffer>(IdentityPreferences::UserId(), offerId), _gameModel,
                             onSuccess);
    };
    _purchases->PurchaseWithCost(_model.Cost(), Guard(this, send), {}, track);
}

void ShowDailyOfferPopupOperation::Execute(IUIExecutor&, IPopupFactory& popupFactory, Callback onFinishedCallback) {
    popupFactory.ShowDailyOfferPopup(std::move(onFinishedCallback));
}

}  // namespace Diza

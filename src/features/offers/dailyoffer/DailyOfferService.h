#pragma once
#include "engine/container/parameters.h"
#include "model/IModelObserver.h"
#include "model/state/offerRecords.h"
#include "ui/popups/queue/QueueablePopupOperation.h"
#include "ui/presenters/shop/IDailyOfferService.h"

namespace Diza {

class GameModel;
class IGameModuleService;
class INetworkPopupSender;
class IPurchaseService;
class IViewPresenter;
class IWorldMapPopupQueue;

class DailyOfferModel final : public base::Object, public IDailyOfferModel {
public:
    /// Null means that there is no offer.
    void Load(const Ptr<ParsedDailyOffer>& offer) { _offer = offer ? *offer : ParsedDailyOffer(); }

    std::string RegimentId() const override { return _offer.bundleId; }
    std::string ShardId() const override;
    int ShardAmount() const override;
    Ptr<ICostPresenter> Cost() const override;
    Ptr<IWaitingTimePresenter> Timer() const override;
    bool IsAvailable() const override;
    bool ShowAsPopup() const override { return _offer.showAsPopup; }

private:
    ParsedDailyOffer _offer;
};

class DailyOfferService final : public base::Object, public IDailyOfferService, public IModelObserver {
public:
    DailyOfferService(DailyOfferModel& model, GameModel& gameModel, IGameModuleService& modules,
                      INetworkPopupSender& sender, engine::Lazy<IPurchaseService> purchases,
                      engine::Lazy<IViewPresenter> viewPresenter, engine::Lazy<IWorldMapPopupQueue> popupQueue);

    void LoadFromUserState() override;
    void QueueDailyOfferPopupIfNeccessary() override;
    void NotifyPopupWasShown() override;
    void BuyOffer(Callback onSuccess) override;

    void OnModelReloaded(IModel&) override {}
    void OnValueChanged(const std::string&, const Value&) override { LoadFromUserState(); }

private:
    DailyOfferModel& _model;
    GameModel& _gameModel;
    IGameModuleService& _modules;
    INetworkPopupSender& _sender;
    engine::Lazy<IPurchaseService> _purchases;
    engine::Lazy<IViewPresenter> _viewPresenter;
    engine::Lazy<IWorldMapPopupQueue> _popupQueue;
};

class ShowDailyOfferPopupOperation final : public QueueablePopupOperation {
public:
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::DailyOffer; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;
};

}  // namespace Diza

#pragma once
#include "frame/Callback.h"
#include "meta/rewards/Reward.h"
#include <string>

namespace Diza {

namespace Controllers {
class IAppRatingService;
}

class GameModel;
class IDailyOfferService;
class ITutorialService;
class IViewPresenter;
class IWorldMapPopupQueue;
class QueueablePopupOperation;
class ResourceController;
struct ParsedLeaderboardTransactionResult;
struct ParsedPendingAction;

/// Queues the popups that greet the player on the map: the seasons and their rewards, offers, gifts, announcements,
/// rewards that were missed, and a victory that was lost.
class MapNews final : public base::Object {
public:
    MapNews(IWorldMapPopupQueue& popupQueue, IViewPresenter& presenters, GameModel& gameModel,
            IDailyOfferService& dailyOffer, Controllers::IAppRatingService& appRating, ResourceController& resources,
            const Reward::Factory& rewards, ITutorialService& tutorials)
        : _popupQueue(popupQueue),
          _presenters(presenters),
          _gameModel(gameModel),
          _dailyOffer(dailyOffer),
          _appRating(appRating),
          _resources(resources),
          _rewards(rewards),
          _tutorials(tutorials) {}

    void ShowLeaderboardRewardIfNecessary();
    void OnLeaderboardTransactionResult(const Ptr<ParsedLeaderboardTransactionResult>& result,
                                        const Ptr<ParsedPendingAction>& pendingAction);
    void OnAllTransactionsFinished() { ShowNewSeasonIfNecessary(); }
    void ShowNewSeasonIfNecessary();
    void OnNewSeasonStarted(const std::string& seasonId);

    void QueueLostBattlePopupIfNecessary();
    void QueueMissedRewards();
    void QueueDailyOfferPopupIfNeccessary();
    bool HasDailyLoginReward() const;
    void QueueDailyLoginRewardsPopupIfNecessary();
    void QueueAnnouncementsPopupIfNecessary();
    void QueueAppRatingPopupIfNecessary();
    /// Shows a test popup for developers.
    void AddFakeLeaderboardPopup();

private:
    /// Queues the popup, unless one with this id waits or is shown.
    void TellUntilSeen(const Ptr<QueueablePopupOperation>& popup, const std::string& id, Callback onSeen);
    /// Returns null if there is nothing to tell.
    Ptr<QueueablePopupOperation> PopupOf(const ParsedLeaderboardTransactionResult& result,
                                         const ParsedPendingAction& pendingAction) const;

    IWorldMapPopupQueue& _popupQueue;
    IViewPresenter& _presenters;
    GameModel& _gameModel;
    IDailyOfferService& _dailyOffer;
    Controllers::IAppRatingService& _appRating;
    ResourceController& _resources;
    const Reward::Factory& _rewards;
    ITutorialService& _tutorials;

    bool _hasQueuedAnnouncements = false;
    bool _hasQueuedAppRating = false;
};

}  // namespace Diza

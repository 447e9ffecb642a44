#include "features/worldmap/view/MapNews.h"
#include "features/rewards/dailylogin/IDailyLoginRewardsPresenterSource.h"
#include "features/rewards/leaderboards/LeaderboardRewardsViewData.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "foundation/ParsedReward.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Localization.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/economy/ResourceController.h"
#include "meta/rating/IAppRatingService.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/player/MissedRewards.h"
#include "model/state/ParsedSeasonState.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/rewardRecords.h"
#include "net/KeptReport.h"
#include "ui/popups/queue/AnnouncementsPopupOperation.h"
#include "ui/popups/queue/AppRatingPopupOperation.h"
#include "ui/popups/queue/DailyLoginRewardsPopupOperation.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/popups/queue/popupOperations.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/rewards/screens/RewardScreen.h"

namespace Diza {

namespace {

Ptr<ParsedReward> ResourceRewardOf(const std::string& resource, int amount) {
    return Make<ParsedReward>(ParsedReward{resource, "resource", amount, ""});
}

}  // namespace

// Seasons

void MapNews::ShowLeaderboardRewardIfNecessary() {
    LeaderboardsController& leaderboards = _presenters.LeaderboardsCtrl();
    leaderboards.OnTransactionRewards = Guard(this, [this](const auto& result, const auto& pendingAction) {
        OnLeaderboardTransactionResult(result, pendingAction);
        _popupQueue.Refresh();  // the reply comes late, when the queue may already be empty
        // The resource bar shows the old amounts until the chest has been opened, unless that must wait.
        if (result->rewards && !result->rewards->rewards.empty() &&
            !_popupQueue.Contains<LeaderboardRewardsPopupOperation>())
            _resources.SetPausedResourceNotifications(true);
    });
    leaderboards.OnAllTransactionsFinished = Guard(this, [this] { OnAllTransactionsFinished(); });
    leaderboards.OnNewSeasonStarted =
        Guard(this, [this](const std::string& seasonId) { OnNewSeasonStarted(seasonId); });
    leaderboards.ClaimPendingRewards();
}

void MapNews::OnLeaderboardTransactionResult(const Ptr<ParsedLeaderboardTransactionResult>& result,
                                             const Ptr<ParsedPendingAction>& pendingAction) {
    const auto noteSeen = [pendingAction] { LeaderboardsController::NoteSeenReward(*pendingAction); };
    if (const auto popup = PopupOf(*result, *pendingAction))
        TellUntilSeen(popup, pendingAction->uuid, noteSeen);
    else
        noteSeen();
}

void MapNews::TellUntilSeen(const Ptr<QueueablePopupOperation>& popup, const std::string& id, Callback onSeen) {
    if (_popupQueue.Contains<QueueablePopupOperation>(id)) return;
    popup->id = id;
    popup->onSeen = std::move(onSeen);
    _popupQueue.AddPopup(popup);
}

Ptr<QueueablePopupOperation> MapNews::PopupOf(const ParsedLeaderboardTransactionResult& result,
                                              const ParsedPendingAction& pendingAction) const {
    const auto now = result.currentSeasonState ? *result.currentSeasonState : ParsedLeaderboardTransactionSeasonState();
    if (!result.rewards || result.rewards->rewards.empty()) {
        if (!result.previousSeasonState || result.previousSeasonState->bracket >= now.bracket) return nullptr;
        return Make<LeaderboardBracketChangedPopupOperation>(NamingConventions::Localization::Bracket(now.bracket));
    }

    const LeaderboardsController& leaderboards = _presenters.LeaderboardsCtrl();
    const auto details = pendingAction.details ? *pendingAction.details : ParsedPendingActionDetails();
    std::vector<Ptr<ParsedReward>> payout;
    // Uses the season of the reward, since the next one may have started.
    const Ptr<ParsedSeasonState> season = leaderboards.UserSeasonState(details.seasonId);
    if (season)
        for (const auto& [resource, amount] : season->payout) payout.push_back(ResourceRewardOf(resource, amount));
    const auto data = Make<LeaderboardRewardsViewData>(payout, result.rewards->rewards, details.midSeason, _rewards);
    data->Bracket = now.bracket;
    data->Rank = now.rank;
    data->Tier = now.tier;
    data->SeasonId = details.seasonId;
    if (season && season->points) data->Points = season->points->stock;
    return Make<LeaderboardRewardsPopupOperation>(data);
}

void MapNews::AddFakeLeaderboardPopup() {
    DebugLog::Warning("Adding fake leaderboard popup");
    const Ptr<ParsedReward> gold = ResourceRewardOf("gold", 1);
    const auto data = Make<LeaderboardRewardsViewData>(std::vector(3, gold), std::vector(1, gold), false, _rewards);
    data->Rank = 3;
    data->Tier = 4;
    data->Bracket = 5;
    data->Points = 2342;
    data->SeasonId = "Jupiter 2016";
    _popupQueue.AddPopup(Make<LeaderboardRewardsPopupOperation>(data));
    _popupQueue.Refresh();
}

void MapNews::ShowNewSeasonIfNecessary() { _presenters.LeaderboardsCtrl().CheckNewSeason(); }

void MapNews::OnNewSeasonStarted(const std::string& seasonId) {
    const auto popup = Make<NewSeasonPopupOperation>(seasonId);
    popup->isStillNews = [this, seasonId] {
        const auto season = _presenters.LeaderboardsCtrl().CurrentSeason();
        return season && season->id == seasonId && season->IsSeasonActive();
    };
    TellUntilSeen(popup, seasonId, [seasonId] { LeaderboardsController::NoteSeenSeason(seasonId); });
}

void MapNews::QueueLostBattlePopupIfNecessary() {
    const auto loss = KeptReport::UntoldLoss();
    if (loss == KeptReport::Loss::None)
        KeptReport::ForgetLoss();
    else
        TellUntilSeen(Make<LostBattlePopupOperation>(loss), "lostBattle", [] { KeptReport::ForgetLoss(); });
}

void MapNews::QueueMissedRewards() {
    for (const auto& [id, token] : MissedRewards::All()) {
        for (const auto& reward : token->rewards) reward->category.clear();  // the gold of a battle is one sum
        RewardToken rewards(_rewards);
        rewards.LoadTokenFromConfig(id, *token, true);
        const auto shown = RewardScreen::WorthShowing(rewards.Rewards());
        if (shown.empty()) {
            MissedRewards::Forget(id);
            continue;
        }
        const auto noteSeen = [this, id, seen = rewards.Rewards()] {
            MissedRewards::Forget(id);
            _tutorials.SetRewards(seen);  // lessons about them follow
        };
        const auto popup = Make<MissedRewardsPopupOperation>(shown);
        // The results that show them may still lie over the map, after a pause.
        popup->isStillNews = [id] { return MissedRewards::All().Find(id) != nullptr; };
        TellUntilSeen(popup, id, noteSeen);
    }
}

// Offers, gifts and announcements

void MapNews::QueueDailyOfferPopupIfNeccessary() { _dailyOffer.QueueDailyOfferPopupIfNeccessary(); }

bool MapNews::HasDailyLoginReward() const {
    auto& source = _presenters.DailyLoginRewardsPresenterSource();
    return source.CreatePopupOperationIfPendingRewardsOtherwiseNull() != nullptr;
}

void MapNews::QueueDailyLoginRewardsPopupIfNecessary() {
    if (_popupQueue.Contains<DailyLoginRewardsPopupOperation>()) return;
    if (const auto popup =
            _presenters.DailyLoginRewardsPresenterSource().CreatePopupOperationIfPendingRewardsOtherwiseNull())
        _popupQueue.AddPopup(popup);
}

void MapNews::QueueAnnouncementsPopupIfNecessary() {
    if (std::exchange(_hasQueuedAnnouncements, true)) return;
    for (const Ptr<ParsedAnnouncement>& announcement : _gameModel.User().ParsedUserSession()->announcements)
        _popupQueue.AddPopup(Make<AnnouncementsPopupOperation>(announcement));
}

void MapNews::QueueAppRatingPopupIfNecessary() {
    if (_hasQueuedAppRating || _popupQueue.Contains<AppRatingPopupOperation>() || !_appRating.ShouldShowPopUp()) return;
    _popupQueue.AddPopup(Make<AppRatingPopupOperation>());
    _hasQueuedAppRating = true;
}

}  // namespace Diza

#include "features/worldmap/view/WorldMapViewController.h"

#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "battle/logic/BaseDizaGame.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/container/SignalBus.h"
#include "engine/storage/KeyValueStore.h"
#include "features/rewards/dailylogin/IDailyLoginRewardsPresenterSource.h"
#include "features/rewards/leaderboards/LeaderboardRewardsViewData.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/ParsedReward.h"
#include "foundation/logging/DebugLog.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/naming/Localization.h"
#include "frame/tutorial/ITutorialService.h"
#include "frame/worldMapSignals.h"
#include "meta/economy/ResourceController.h"
#include "meta/rating/IAppRatingService.h"
#include "meta/rewards/RewardToken.h"
#include "meta/rewards/RewardTokenController.h"
#include "model/GameModel.h"
#include "model/missions/FactionMission.h"
#include "model/modelSignals.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/state/ParsedSeasonState.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/playerRecords.h"
#include "model/state/rewardRecords.h"
#include "ui/popups/queue/AnnouncementsPopupOperation.h"
#include "ui/popups/queue/AppRatingPopupOperation.h"
#include "ui/popups/queue/DailyLoginRewardsPopupOperation.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/popups/queue/popupOperations.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/screens/IUIExecutor.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

namespace {

/// After a faction battle, takes the player back to that faction's screen.
class OpenViewAfterBattleOperation final : public QueueablePopupOperation {
    void Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) override {
        executor.OpenAppropriateFactionView(std::move(onFinishedCallback));
    }
};

/// Celebrates a level that the player has gained in a battle.
class LevelUpOperation final : public QueueablePopupOperation {
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::ShireLiberation; }
    void Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) override {
        auto& signals = MainGameInstaller::Resolve<engine::SignalBus>();
        _onFinished = std::move(onFinishedCallback);
        signals.Subscribe<VorgauntLevelUpPopupClosedSignal>(this, &LevelUpOperation::Finish);
        signals.Fire(GameModelModifiedSignal{});
    }
    void Finish() { CallIfSet(std::exchange(_onFinished, nullptr)); }

    Callback _onFinished;
};

Ptr<ParsedReward> ResourceRewardOf(const std::string& resource, int amount) {
    return Make<ParsedReward>(ParsedReward{resource, "resource", amount, ""});
}

std::string LastPlayedShireId() {
    return engine::KeyValueStore::GetText(WorldMapViewController::LAST_PLAYED_MISSION_PLAYER_PREFS);
}

}  // namespace

void WorldMapViewController::OnArrived() {
    LoadClickableShopElements();
    UpdateClickableShopElements();
    PositionCamera();
    ShowBattleResultFeedback();
    HandleShireLiberation();
    QueueLevelUpIfNecessary();
    ShowLeaderboardRewardIfNecessary();
    QueueDailyOfferPopupIfNeccessary();
    QueueFactionScreenIfNeccessary();
    CleanPlayerPrefs();
    _popupQueue.Refresh();
}

// The last battle

void WorldMapViewController::SaveShireAsLastPlayedMission(const Shire& shire) { shire.SaveAsLastPlayed(); }

void WorldMapViewController::CleanPlayerPrefs() { engine::KeyValueStore::Delete(LAST_PLAYED_MISSION_PLAYER_PREFS); }

void WorldMapViewController::PositionCamera() {
    if (const Ptr<Shire> shire = _worldMapController.GetShire(LastPlayedShireId()); shire && _camera)
        FocusShire(shire->Id, _cameraService.Settings()->defaultZoom, 0.5f, 0.5f, false, 0.25f);
    else
        _cameraService.LoadCameraPosition();
}

bool WorldMapViewController::WasLastLevelWon() const {
    const Ptr<APlayableMission> mission = _worldMapController.GetMission(LastPlayedShireId());
    if (!mission) return true;
    return mission->IsStronghold() && _tutorials.LastMissionResult() == BattleLogic::GameEndReason::Won;
}

Ptr<Shire> WorldMapViewController::LastWonShire() const {
    return WasLastLevelWon() ? _worldMapController.GetShire(LastPlayedShireId()) : nullptr;
}

void WorldMapViewController::ShowBattleResultFeedback() {
    if (const Ptr<Shire> shire = LastWonShire())
        ShowParticles(_settingsService.LoadingConstantsSettings->Particles()->BattleWon(), shire->Id);
}

void WorldMapViewController::HandleShireLiberation() {
    const Ptr<Shire> shire = LastWonShire();
    const Ptr<RewardToken> token = shire ? _rewardTokenController.GetRedeemedShireLiberationReward(shire->Id) : nullptr;
    if (!token) return;
    _signalBus.Fire(ShireLiberatedSignal{shire->Id});
    _tutorials.TryStartingTutorial(TutorialEntryPoint::ShireLiberated, shire->Id);
    _popupQueue.AddPopup(Make<ShireLiberationPopupOperation>(token->Rewards(), _viewPresenter));
    _rewardTokenController.RemoveRewardAfterLiberation(shire->Id);
}

void WorldMapViewController::QueueFactionScreenIfNeccessary() {
    if (_startNewBattleService.ActiveMission().As<FactionMission>())
        _popupQueue.AddPopup(Make<OpenViewAfterBattleOperation>());
}

// Leaderboards

void WorldMapViewController::ShowLeaderboardRewardIfNecessary() {
    LeaderboardsController& leaderboards = _viewPresenter.LeaderboardsCtrl();
    leaderboards.OnTransactionRewards = Guard(this, [this](const auto& result, const auto& pendingAction) {
        OnLeaderboardTransactionResult(result, pendingAction);
        _popupQueue.Refresh();  // the reply comes late, when the queue may already be empty
        // The resource bar shows the old amounts until the chest has been opened, unless that must wait.
        if (result->rewards && !result->rewards->rewards.empty() &&
            !_popupQueue.Contains<LeaderboardRewardsPopupOperation>())
            _resourceController.SetPausedResourceNotifications(true);
    });
    leaderboards.OnAllTransactionsFinished = Guard(this, [this] { OnAllTransactionsFinished(); });
    leaderboards.OnNewSeasonStarted =
        Guard(this, [this](const std::string& seasonId) { OnNewSeasonStarted(seasonId); });
    leaderboards.ClaimPendingRewards();
}

void WorldMapViewController::OnLeaderboardTransactionResult(const Ptr<ParsedLeaderboardTransactionResult>& result,
                                                            const Ptr<ParsedPendingAction>& pendingAction) {
    const auto now =
        result->currentSeasonState ? *result->currentSeasonState : ParsedLeaderboardTransactionSeasonState();
    if (!result->rewards || result->rewards->rewards.empty()) {
        if (result->previousSeasonState && result->previousSeasonState->bracket < now.bracket)
            _popupQueue.AddPopup(
                Make<LeaderboardBracketChangedPopupOperation>(NamingConventions::Localization::Bracket(now.bracket)));
        return;
    }

    const LeaderboardsController& leaderboards = _viewPresenter.LeaderboardsCtrl();
    const auto details = pendingAction->details ? *pendingAction->details : ParsedPendingActionDetails();
    std::vector<Ptr<ParsedReward>> payout;
    // Uses the season of the reward, since the next one may have started.
    if (const Ptr<ParsedSeasonState> season = leaderboards.UserSeasonState(details.seasonId))
        for (const auto& [resource, amount] : season->payout) payout.push_back(ResourceRewardOf(resource, amount));
    const auto data = Make<LeaderboardRewardsViewData>(payout, result->rewards->rewards, details.midSeason);
    data->Bracket = now.bracket;
    data->Rank = now.rank;
    data->Tier = now.tier;
    data->SeasonId = details.seasonId;
    if (const auto points = leaderboards.UserSeasonState(details.seasonId)->points) data->Points = points->stock;
    _popupQueue.AddPopup(Make<LeaderboardRewardsPopupOperation>(data));
}

void WorldMapViewController::AddFakeLeaderboardPopup() {
    DebugLog::Warning("Adding fake leaderboard popup");
    const Ptr<ParsedReward> gold = ResourceRewardOf("gold", 1);
    const auto data = Make<LeaderboardRewardsViewData>(std::vector(3, gold), std::vector(1, gold), false);
    data->Rank = 3;
    data->Tier = 4;
    data->Bracket = 5;
    data->Points = 2342;
    data->SeasonId = "Jupiter 2016";
    _popupQueue.AddPopup(Make<LeaderboardRewardsPopupOperation>(data));
    _popupQueue.Refresh();
}

void WorldMapViewController::ShowNewSeasonIfNecessary() { _viewPresenter.LeaderboardsCtrl().CheckNewSeason(); }

void WorldMapViewController::OnNewSeasonStarted(const std::string& seasonId) {
    _popupQueue.AddPopup(Make<NewSeasonPopupOperation>(seasonId));
}

// Other popups

void WorldMapViewController::QueueLevelUpIfNecessary() {
    const int shown = _levelModel.CurrentVorgauntLevel;
    if (shown > 0 && _gameModel.User().State()->player->vorgauntLevel > shown)
        _popupQueue.AddPopup(Make<LevelUpOperation>());
}

void WorldMapViewController::QueueDailyOfferPopupIfNeccessary() {
    _dailyOfferService.QueueDailyOfferPopupIfNeccessary();
}

void WorldMapViewController::QueueDailyLoginRewardsPopupIfNecessary() {
    if (const auto popup =
            _viewPresenter.DailyLoginRewardsPresenterSource().CreatePopupOperationIfPendingRewardsOtherwiseNull())
        _popupQueue.AddPopup(popup);
}

void WorldMapViewController::QueueAnnouncementsPopupIfNecessary() {
    if (std::exchange(_hasQueuedAnnouncements, true)) return;
    for (const Ptr<ParsedAnnouncement>& announcement : _gameModel.User().ParsedUserSession()->announcements)
        _popupQueue.AddPopup(Make<AnnouncementsPopupOperation>(announcement));
}

void WorldMapViewController::QueueAppRatingPopupIfNecessary() {
    if (_hasQueuedAppRating || _popupQueue.Contains<AppRatingPopupOperation>() || !_appRatingService.ShouldShowPopUp())
        return;
    _popupQueue.AddPopup(Make<AppRatingPopupOperation>());
    _hasQueuedAppRating = true;
}

}  // namespace Diza

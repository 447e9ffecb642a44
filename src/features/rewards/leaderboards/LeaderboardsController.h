#pragma once
#include "engine/container/Container.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "model/config/ParsedLeaderboardConfig.h"
#include "model/state/ParsedSeasonState.h"
#include "net/INetworkService.h"

#include <deque>

namespace Diza {

class FeaturesUnlockController;
class GameModel;
class ITaskScheduler;
class NetworkController;
class PendingActionsController;
class ReplyIntake;

/// Rankings, profiles and seasons. Detects the end and the start of a season, and collects the player's rewards one at
/// a time. Error callbacks may be empty, and are only called on the older network stack.
class LeaderboardsController final : public base::Object {
public:
    static constexpr const char* BOARDTYPE_GLOBAL = "global";
    static constexpr const char* PENDING_ACTION_LEADERBOARD_REWARDS = "leaderboardSeasonReward";
    static constexpr const char* PENDING_TRANSACTION_OPEN = "unclaimed";
    static constexpr const char* PENDING_TRANSACTION_FINISHED = "claimed";
    static constexpr int SeasonEventsNetworkTriggerGraceTimer = 5;  // in seconds

    LeaderboardsController(GameModel& gameModel, engine::Lazy<INetworkService> network,
                           NetworkController& networkController, PendingActionsController& pendingActions,
                           FeaturesUnlockController& features, ITaskScheduler& scheduler, ReplyIntake& intake);

    // The next three callbacks are set by the world map.
    /// Called before the reply's diff is applied.
    std::function<void(const Ptr<ParsedLeaderboardTransactionResult>&, const Ptr<ParsedPendingAction>&)>
        OnTransactionRewards;
    std::function<void(const std::string& seasonId)> OnNewSeasonStarted;
    std::function<void()> OnAllTransactionsFinished;

    void SetConfig(Ptr<ParsedLeaderboardConfig> config) { _config = std::move(config); }
    const Ptr<ParsedLeaderboardConfig>& GetLeaderboardConfig() const { return _config; }
    /// The configuration at the time of the last request for the season's leaderboard.
    const Ptr<ParsedLeaderboardConfig>& CurrentConfig() const { return _currentConfig; }
    Ptr<ParsedIndividualLeaderboardConfig> GetGlobalLeaderboard() const;
    /// Returns a season that has ended until the next one starts; null when there is none.
    Ptr<ParsedSeasonConfig> CurrentSeason() const;
    /// Also true between the end of a season and the start of the next one.
    bool IsSeasonRunning() const { return static_cast<bool>(CurrentSeason()); }

    /// Returns an empty record for a season in which the player hasn't taken part.
    Ptr<ParsedSeasonState> UserSeasonState(const std::string& seasonId) const;
    /// Returns null when there is no season.
    Ptr<ParsedSeasonState> CurrentUserSeasonState() const;
    /// Returns null while the season's rated battles aren't counted.
    Ptr<ParsedSeasonState> SeasonWithBattleCount() const;
    std::string GetPlayerName() const;
    /// Calls this when the player has won or lost trophies or medals while the view is shown. What the server has told
    /// about him is old then.
    Subscription ListenForMerits(const engine::Component& view, std::function<void()> onChange) const;

    void RefreshRankings(LeaderboardRankingType type, ReplyCallback<RankingResults> onResults,
                         RequestErrorCallback onError);
    void GetMonthlyGlobalLeaderboard(ReplyCallback<MonthlyRankings> onLoadLeaderBoards, RequestErrorCallback onError);
    /// The callback receives null for an unknown player.
    void GetPlayerProfile(const std::string& userId,
                          std::function<void(const Ptr<PlayerProfile>&, const std::string& userId)> onLoadProfile,
                          RequestErrorCallback onError);
    void GetPlayerProfiles(const std::vector<std::string>& userIds, ReplyCallback<PlayerProfiles> onLoadProfiles,
                           RequestErrorCallback onError);

    /// Announces a new season, until the player has seen that on this device.
    void CheckNewSeason();
    static void NoteSeenSeason(const std::string& seasonId);
    /// Requests the rewards that are open, and those that were claimed without the player seeing them on this device:
    /// the server then repeats its reply. Also sets the timers for the end of this season and the start of the next.
    void ClaimPendingRewards();
    static void NoteSeenReward(const ParsedPendingAction& reward);
    void FinishSeason();
    void QueuePendingAction(const Ptr<ParsedPendingAction>& action);
    void UnScheduleEvents();

private:
    struct PendingLeaderboardTransaction {
        Ptr<ParsedPendingAction> pendingAction;
        int refusals = 0;
    };

    std::vector<int> OwnMerits() const;
    void ScheduleSeasons();
    void OnSeasonStarted();
    void Schedule(const std::string& id, int time, void (LeaderboardsController::*action)());
    void RepeatUnlessRefused(const Ptr<GameError>& error, const std::string& id,
                             void (LeaderboardsController::*action)());

    void TryPollNextTransaction();
    void OnCollected(const Ptr<ParsedLeaderboardTransactionResult>& result);
    /// A transaction that has failed, with a null result, is repeated before the others, so that they are told in their
    /// order.
    void OnTransactionFinished(const Ptr<ParsedLeaderboardTransactionResult>& result);
    void OnCallsDropped();

    GameModel& _gameModel;
    engine::Lazy<INetworkService> _network;
    NetworkController& _networkController;
    PendingActionsController& _pendingActions;
    FeaturesUnlockController& _features;
    ITaskScheduler& _scheduler;
    ReplyIntake& _intake;

    Ptr<ParsedLeaderboardConfig> _config, _currentConfig;
    std::deque<PendingLeaderboardTransaction> _pendingTransactions;
    std::optional<PendingLeaderboardTransaction> _currentTransaction;  // the transaction under way
    Subscription _droppedCalls;
};

}  // namespace Diza

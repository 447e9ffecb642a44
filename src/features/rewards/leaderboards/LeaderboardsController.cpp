#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Callback.h"
#include "frame/Follow.h"
#include "frame/features/FeatureType.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/pending/PendingActionsController.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/pvpRecords.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/exceptions.h"
#include "net/messages/leaderboardRequests.h"
#include "net/transport/Server.h"
#include "ui/network/replies.h"

namespace Diza {

namespace {

constexpr const char* SeasonFinishedEvent = "seasonFinished";
constexpr const char* SeasonUnansweredEvent = "seasonUnanswered";  // a new season doesn't put off the last one's reward
constexpr const char* RewardUnansweredEvent = "seasonRewardUnanswered";
constexpr const char* SeasonStartedEvent = "seasonStarted";
/// How often a request may fail or be answered with "unclaimed" before the reward has to wait.
constexpr int MostRefusals = 3;

/// In the order of LeaderboardRankingType.
constexpr std::array RankingCategories{"global", "pvp_medals", "armyscore", "pvse_medals", "paragon_levels", "global"};

std::string SeenKeyOf(const std::string& seasonId) { return "season_started_" + seasonId; }
std::string UnseenKeyOf(const ParsedPendingAction& reward) { return "season_reward_" + reward.uuid; }
bool IsUnseen(const ParsedPendingAction& reward) { return engine::KeyValueStore::Has(UnseenKeyOf(reward)); }

bool IsRefusal(const Ptr<GameError>& error) {
    const auto refusal = error.As<BackendException>();
    return refusal && !refusal->IsRetryableException;
}

void NoteReply(std::string_view tag, const IDizaMessage& request) {
    DebugLog::AddBreadcrumb(Format("[{0}] Got Response for:{1}. Payload:{2}",
                                   {tag, request.Endpoint(), JsonMapper::ToJson(request.Payload())}));
}

}  // namespace

LeaderboardsController::LeaderboardsController(GameModel& gameModel, engine::Lazy<INetworkService> network,
                                               NetworkController& networkController,
                                               PendingActionsController& pendingActions,
                                               FeaturesUnlockController& features, ITaskScheduler& scheduler,
                                               ReplyIntake& intake)
    : _gameModel(gameModel),
      _network(std::move(network)),
      _networkController(networkController),
      _pendingActions(pendingActions),
      _features(features),
      _scheduler(scheduler),
      _intake(intake) {}

Ptr<ParsedIndividualLeaderboardConfig> LeaderboardsController::GetGlobalLeaderboard() const {
    return _config ? _config->GetLeaderboard(BOARDTYPE_GLOBAL) : nullptr;
}

Ptr<ParsedSeasonConfig> LeaderboardsController::CurrentSeason() const {
    return _config ? _config->GetCurrentSeasonForLeaderboard(BOARDTYPE_GLOBAL) : nullptr;
}

Ptr<ParsedSeasonState> LeaderboardsController::UserSeasonState(const std::string& seasonId) const {
    const auto user = _gameModel.User().State();
    if (user && user->leaderboard && user->leaderboard->global)
        if (auto known = user->leaderboard->global->seasons.Get(seasonId)) return known;
    const auto empty = Make<ParsedSeasonState>();
    empty->points = Make<ParsedSeasonPoints>();
    empty->bracket = Make<ParsedSeasonBracket>();
    empty->rank = -1;
    return empty;
}

Ptr<ParsedSeasonState> LeaderboardsController::CurrentUserSeasonState() const {
    const auto season = CurrentSeason();
    return season ? UserSeasonState(season->id) : nullptr;
}

Ptr<ParsedSeasonState> LeaderboardsController::SeasonWithBattleCount() const {
    const auto season = _features.IsFeatureUnlocked(FeatureType::PVPBattleCount) ? CurrentUserSeasonState() : nullptr;
    // The server tells the limit of a new season a moment after its start.
    return season && season->maxBattles > 0 ? season : nullptr;
}

std::string LeaderboardsController::GetPlayerName() const { return _gameModel.User().State()->player->name; }

std::vector<int> LeaderboardsController::OwnMerits() const {
    const ParsedUserState& user = *_gameModel.User().State();
    std::vector merits = {user.player->pvpp};
    for (const std::string_view medal : NamingConventions::MetaGameConstants::MedalTypes) {
        const auto owned = user.resources.Get(std::string(medal));
        merits.push_back(owned ? owned->stock : 0);
    }
    return merits;
}

Subscription LeaderboardsController::ListenForMerits(const engine::Component& view,
                                                     std::function<void()> onChange) const {
    return FollowChanges(
        &view, [this] { return OwnMerits(); }, std::move(onChange));
}

void LeaderboardsController::RefreshRankings(LeaderboardRankingType type, ReplyCallback<RankingResults> onResults,
                                             RequestErrorCallback onError) {
    const auto index = static_cast<size_t>(type);
    if (index >= RankingCategories.size()) return;
    const auto request = Make<Network::RequestRanking>(IdentityPreferences::UserId(), RankingCategories[index]);
    const auto onReply = [request, onResults](const Ptr<RankingResults>& reply) {
        NoteReply("Network Leaderboard", *request);
        if (reply && reply->ranking) onResults(reply);
    };
    _network->SendByStack<RankingResults>(request, onReply, std::move(onError));
}

void LeaderboardsController::GetMonthlyGlobalLeaderboard(ReplyCallback<MonthlyRankings> onLoadLeaderBoards,
                                                         RequestErrorCallback onError) {
    _currentConfig = _config;
    if (!IsSeasonRunning()) return CallIfSet(onError, Make<GameError>("No season available, leaderboard is closed!"));
    _network->SendByStack<MonthlyRankings>(
        Make<Network::RequestLeaderboard>(IdentityPreferences::UserId(), BOARDTYPE_GLOBAL),
        std::move(onLoadLeaderBoards), std::move(onError));
}

void LeaderboardsController::GetPlayerProfile(
    const std::string& userId, std::function<void(const Ptr<PlayerProfile>&, const std::string&)> onLoadProfile,
    RequestErrorCallback onError) {
    const auto onReply = [userId, onLoadProfile](const Ptr<PlayerProfiles>& reply) {
        if (reply && reply->profiles)
            onLoadProfile(reply->profiles->Get(userId), reply->profiles->IsEmpty() ? "" : userId);
    };
    GetPlayerProfiles({userId}, onReply, std::move(onError));
}

void LeaderboardsController::GetPlayerProfiles(const std::vector<std::string>& userIds,
                                               ReplyCallback<PlayerProfiles> onLoadProfiles,
                                               RequestErrorCallback onError) {
    _network->SendByStack<PlayerProfiles>(Make<Network::RequestPlayerProfiles>(IdentityPreferences::UserId(), userIds),
                                          std::move(onLoadProfiles), std::move(onError));
}

void LeaderboardsController::CheckNewSeason() {
    if (!_config || !_features.IsFeatureUnlocked(FeatureType::Invasions)) return;
    for (const std::string& group : _config->seasons.Keys()) {
        const auto season = _config->GetCurrentSeasonForGroup(group);
        if (!season || !season->IsSeasonActive()) continue;
        if (!engine::KeyValueStore::Has(SeenKeyOf(season->id))) CallIfSet(OnNewSeasonStarted, season->id);
    }
}

void LeaderboardsController::NoteSeenSeason(const std::string& seasonId) {
    engine::KeyValueStore::SetInt(SeenKeyOf(seasonId), 1);
}

void LeaderboardsController::NoteSeenReward(const ParsedPendingAction& reward) {
    engine::KeyValueStore::Delete(UnseenKeyOf(reward));
}

void LeaderboardsController::ClaimPendingRewards() {
    auto rewards = _pendingActions.GetPendingActions(PendingActionType::LeaderboardSeasonReward);
    // The season's last battle can bring a rise after its end. The player hears of that first.
    std::ranges::stable_partition(rewards, [](const auto& action) { return action->details->midSeason; });
    for (const auto& action : rewards) QueuePendingAction(action);
    if (!_currentTransaction) CallIfSet(OnAllTransactionsFinished);
    ScheduleSeasons();
}

void LeaderboardsController::OnSeasonStarted() {
    CheckNewSeason();
    ScheduleSeasons();
}

void LeaderboardsController::ScheduleSeasons() {
    if (!_config) return;
    if (const auto season = CurrentSeason())
        Schedule(SeasonFinishedEvent, season->end, &LeaderboardsController::FinishSeason);
    if (const auto next = _config->GetNextSeasonForLeaderboard(BOARDTYPE_GLOBAL))
        Schedule(SeasonStartedEvent, next->start, &LeaderboardsController::OnSeasonStarted);
}

void LeaderboardsController::Schedule(const std::string& id, int time, void (LeaderboardsController::*action)()) {
    _scheduler.UnScheduleEvent(id);
    _scheduler.ScheduleEvent(0, Guard(this, [this, action] { (this->*action)(); }),
                             static_cast<double>(time) + SeasonEventsNetworkTriggerGraceTimer, id);
}

void LeaderboardsController::RepeatUnlessRefused(const Ptr<GameError>& error, const std::string& id,
                                                 void (LeaderboardsController::*action)()) {
    if (!IsRefusal(error)) Schedule(id, DizaTime::UtcNowUnix(), action);
}

void LeaderboardsController::UnScheduleEvents() {
    for (const char* id : {SeasonFinishedEvent, SeasonUnansweredEvent, RewardUnansweredEvent, SeasonStartedEvent})
        _scheduler.UnScheduleEvent(id);
}

void LeaderboardsController::FinishSeason() {
    const auto request = Make<Network::LeaderboardSeasonEnded>(IdentityPreferences::UserId());
    const auto onReply = [this, request](const Ptr<LeaderboardSeasonEndedResponse>& reply) {
        NoteReply("Network Leaderboard Season Ended", *request);
        if (!reply) return;
        for (const auto& action : reply->pendingActions) QueuePendingAction(action);
    };
    const auto onError = [this](const Ptr<GameError>& error) {
        RepeatUnlessRefused(error, SeasonUnansweredEvent, &LeaderboardsController::FinishSeason);
    };
    _network->SendByStack<LeaderboardSeasonEndedResponse>(request, Guard(this, onReply), Guard(this, onError));
}

void LeaderboardsController::QueuePendingAction(const Ptr<ParsedPendingAction>& action) {
    if (action->actionType != PENDING_ACTION_LEADERBOARD_REWARDS) return;
    if (action->state == PendingActionState::Claimed && !IsUnseen(*action)) return;
    const auto isThis = [&](const PendingLeaderboardTransaction& known) {
        return known.pendingAction->uuid == action->uuid;
    };
    if (std::ranges::none_of(_pendingTransactions, isThis) && !(_currentTransaction && isThis(*_currentTransaction)))
        _pendingTransactions.push_back({action});
    TryPollNextTransaction();
}

void LeaderboardsController::TryPollNextTransaction() {
    if (_currentTransaction) return;
    if (_pendingTransactions.empty()) return CallIfSet(OnAllTransactionsFinished);
    const Ptr<ParsedPendingAction> action = _pendingTransactions.front().pendingAction;
    const auto request = Make<Network::CollectLeaderboardRewards>(
        IdentityPreferences::UserId(), action->details->leaderboardId, action->details->seasonId, action->uuid);
    engine::KeyValueStore::SetInt(UnseenKeyOf(*action), 1);
    engine::KeyValueStore::Save();  // the device may end the game without further notice
    _currentTransaction = _pendingTransactions.front();
    _pendingTransactions.pop_front();
    _droppedCalls = _networkController.GameServer().callsDropped.Listen([this] { OnCallsDropped(); });

    const auto onReply = [this, request](const Ptr<ParsedLeaderboardTransactionResult>& result) {
        NoteReply("Network Collect Rewards Leaderboard", *request);
        OnCollected(result);
    };
    const auto onError = [this, action](const Ptr<GameError>& error) {
        // Or each visit to the map would ask for it. A lost session says nothing about the reward.
        if (IsRefusal(error) && !error.As<AuthException>()) NoteSeenReward(*action);
        OnTransactionFinished(nullptr);
        DebugLog::Warning("Collect rewards error: {0}", error->what());
        RepeatUnlessRefused(error, RewardUnansweredEvent, &LeaderboardsController::ClaimPendingRewards);
    };
    _network->SendByStack<ParsedLeaderboardTransactionResult>(request, Guard(this, onReply), Guard(this, onError));
}

void LeaderboardsController::OnCollected(const Ptr<ParsedLeaderboardTransactionResult>& result) {
    OnTransactionFinished(result);
    if (!result || !result->stateDiff || !_gameModel.User().IsInitialized()) return;
    _intake.TakeDiff(*result->stateDiff, _gameModel);
}

void LeaderboardsController::OnTransactionFinished(const Ptr<ParsedLeaderboardTransactionResult>& result) {
    auto finished = std::exchange(_currentTransaction, std::nullopt);
    if (!finished) return;
    if (result && result->state == PENDING_TRANSACTION_FINISHED) {
        _pendingActions.SetPendingActionToState(finished->pendingAction->uuid, PendingActionState::Claimed);
        if (IsUnseen(*finished->pendingAction)) CallIfSet(OnTransactionRewards, result, finished->pendingAction);
    } else if (++finished->refusals < MostRefusals) {
        _pendingTransactions.insert(result ? _pendingTransactions.end() : _pendingTransactions.begin(), *finished);
    }
    TryPollNextTransaction();
}

// There will be no reply. The actions stay open in the player's state, and the map requests them again.
void LeaderboardsController::OnCallsDropped() {
    _currentTransaction.reset();
    _pendingTransactions.clear();
}

}  // namespace Diza

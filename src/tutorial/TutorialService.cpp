#include "tutorial/TutorialService.h"
#include "engine/IClock.h"
#include "engine/Player.h"
#include "engine/container/SignalBus.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/tutorial/tutorialSignals.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/playerRequests.h"
#include "tutorial/TutorialProgression.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialBatch.h"
#include "tutorial/batches/triggers.h"
#include "ui/screens/State.h"

namespace Diza {

namespace {

constexpr State NoTutorialUiStates[] = {State::Init, State::NavigationRoot, State::Announcements,
                                        State::DailyLoginRewards};
constexpr int ProgressTimeout = 6000;  // in milliseconds
constexpr double TimeToSee = 1;        // in seconds

constexpr std::string_view LastMissionKey = "lastBattle_mission";
constexpr std::string_view LastShireKey = "lastBattle_shire";
constexpr std::string_view LastResultKey = "lastBattle_result";
constexpr std::string_view LastRewardsKey = "lastBattle_rewards";
constexpr std::string_view BegunBatchesKey = "RunningTutorial";

/// The batches that have begun and not ended, as stored on the device. All but the running one were interrupted.
std::vector<std::string> BegunBatches() {
    std::vector<std::string> ids = Split(engine::KeyValueStore::GetText(BegunBatchesKey), ",");
    std::erase(ids, "");
    return ids;
}

void NoteBegun(const std::string& id, bool hasBegun) {
    std::vector<std::string> ids = BegunBatches();
    std::erase(ids, id);
    if (hasBegun) ids.push_back(id);
    engine::KeyValueStore::SetText(BegunBatchesKey, Join(ids, ","));
}

}  // namespace

TutorialService::TutorialService(engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender,
                                 GameModel& gameModel)
    : _signalBus(signalBus),
      _networkPopupSender(networkPopupSender),
      _gameModel(gameModel),
      _levelUps(signalBus.Subscribe<VorgauntLevelUpPopupClosedSignal>(this, &TutorialService::OnLevelUpPopupClosed)) {
    Follow(this, &TutorialService::PointsAtNothing, [this](bool pointsAtNothing) {
        if (pointsAtNothing) PutOff();
    });
}

std::string TutorialService::LastMissionId() const { return engine::KeyValueStore::GetText(LastMissionKey); }
void TutorialService::SetLastMissionId(std::string id) { engine::KeyValueStore::SetText(LastMissionKey, id); }
std::string TutorialService::LastShireId() const { return engine::KeyValueStore::GetText(LastShireKey); }
void TutorialService::SetLastShireId(std::string id) { engine::KeyValueStore::SetText(LastShireKey, id); }

BattleLogic::GameEndReason TutorialService::LastMissionResult() const {
    return static_cast<BattleLogic::GameEndReason>(engine::KeyValueStore::GetInt(LastResultKey));
}

void TutorialService::SetLastMissionResult(BattleLogic::GameEndReason result) {
    engine::KeyValueStore::SetInt(LastResultKey, static_cast<int>(result));
}

std::vector<Ptr<Reward>> TutorialService::Rewards() const {
    std::vector<Ptr<Reward>> rewards;
    for (const std::string& reward : Split(engine::KeyValueStore::GetText(LastRewardsKey), ","))
        if (const auto parts = Split(reward, ":"); parts.size() == 2)
            rewards.push_back(Make<Reward>(parts[1], "", 1, static_cast<RewardType>(ParseInt(parts[0]).value_or(0))));
    return rewards;
}

void TutorialService::SetRewards(const std::vector<Ptr<Reward>>& rewards) {
    std::vector<std::string> texts;
    for (const auto& reward : rewards)
        texts.push_back(std::to_string(static_cast<int>(reward->RewardType())) + ":" + reward->Id());
    engine::KeyValueStore::SetText(LastRewardsKey, Join(texts, ","));
}

void TutorialService::Destroy() {
    Cleanup();
    _currentTutorial = nullptr;
    _levelUps.End();
}

void TutorialService::Cleanup() {
    _prioritizedTutorials.clear();
    _finishedTutorialSteps.Clear();
}

void TutorialService::LoadFromUserState(const OrderedMap<std::string, Ptr<ParsedTutorialState>>& states) {
    _finishedTutorialSteps.Clear();
    for (const auto& [id, state] : states)
        _finishedTutorialSteps.Set(id, Make<TutorialProgression>(id, state->lastStep, state->finishedAt));
    for (const auto& [id, progress] : _unconfirmed) _finishedTutorialSteps.Set(id, progress);
}

void TutorialService::AddTutorials(const std::vector<Ptr<ATutorialBatchConfig>>& configs) {
    Cleanup();
    for (const auto& config : configs) AddTutorial(config);
}

void TutorialService::AddTutorial(Ptr<ATutorialBatchConfig> config) {
    _prioritizedTutorials.emplace(config->Priority(), config);
}

bool TutorialService::IsTutorialFinished(const std::string& batchId) const {
    if (_isExpecting && _currentTutorial && _currentTutorial->Id() == batchId) return true;
    const auto progress = GetProgressForBatch(batchId);
    return progress && progress->Finished();
}

TimeSpan TutorialService::GetTimeSinceTutorialCompletion(const std::string& batchId) const {
    if (!IsTutorialFinished(batchId)) return TimeSpan::Zero;
    return DizaTime::UtcNow() - DateTime::FromUnixSeconds(GetProgressForBatch(batchId)->FinishedAt());
}

// Choosing and starting

Ptr<ATutorialBatchConfig> TutorialService::GetTutorialToBeStarted(const std::set<std::string>& unfit) const {
    std::vector<std::string> interrupted = BegunBatches();
    if (_currentTutorial) std::erase(interrupted, _currentTutorial->Id());
    Ptr<ATutorialBatchConfig> next;
    for (const auto& [priority, config] : _prioritizedTutorials) {
        const bool wasInterrupted = std::ranges::count(interrupted, config->BatchId()) > 0;
        if ((next && !wasInterrupted) || unfit.contains(config->BatchId())) continue;
        if (IsTutorialFinished(config->BatchId()) || !config->CheckTriggers(wasInterrupted)) continue;
        next = config;
        if (wasInterrupted) break;  // these come before all others
    }
    return next;
}

template <class Ask>
auto TutorialService::At(Moment moment, Ask ask) {
    const Scope back([this, present = std::exchange(_moment, std::move(moment))] { _moment = present; });
    return ask();
}

bool TutorialService::ShouldTutorialBeStarted(TutorialEntryPoint entryPoint, const std::string& entryPointArg,
                                              Ptr<GameStateModuleContainer> entryPointArg2) {
    return At({entryPoint, entryPointArg, std::move(entryPointArg2)},
              [this] { return static_cast<bool>(GetTutorialToBeStarted()); });
}

void TutorialService::ExpectTutorial(TutorialEntryPoint entryPoint, const std::string& entryPointArg) {
    _isExpecting = true;
    const Scope end([this] { _isExpecting = false; });
    for (const auto& [priority, config] : _prioritizedTutorials) {
        if (IsTutorialFinished(config->BatchId()) || !config->HasMoment() || config->CheckTriggers()) continue;
        if (At({entryPoint, entryPointArg}, [&config] { return config->CheckTriggers(); }))
            NoteBegun(config->BatchId(), true);
    }
}

void TutorialService::TryStartingTutorial(TutorialEntryPoint entryPoint, const std::string& entryPointArg,
                                          Ptr<GameStateModuleContainer> entryPointArg2, Unblock onUnblock) {
    // Another batch may come first, and the return to the map then replaces the entry point.
    if (TutorialScripts::IsMoment(entryPoint)) ExpectTutorial(entryPoint, entryPointArg);
    // Keep the previous entry point, because it may also trigger the next batch.
    if (entryPoint != TutorialEntryPoint::FinishedTutorial)
        _moment = {entryPoint, entryPointArg, std::move(entryPointArg2)};

    std::set<std::string> unfit;  // they have ended as they began, since what they need isn't there
    while (const auto config = _enabled && !_currentTutorial ? GetTutorialToBeStarted(unfit) : nullptr) {
        if (_isNewsOpening) {
            NoteBegun(config->BatchId(), true);
            break;
        }
        Start(config, std::exchange(onUnblock, nullptr), false);
        if (IsTutorialFinished(config->BatchId())) return;
        unfit.insert(config->BatchId());
    }
    if (onUnblock) onUnblock(false);
}

void TutorialService::OpenNews(const std::function<void()>& open) {
    const Scope end([this, wasOpening = std::exchange(_isNewsOpening, true)] { _isNewsOpening = wasOpening; });
    open();
    _enabled = false;
    CancelCurrentTutorial();
}

void TutorialService::StartTutorial(const std::string& batchId, bool restart) {
    const auto found = std::ranges::find_if(_prioritizedTutorials,
                                            [&](const auto& entry) { return entry.second->BatchId() == batchId; });
    if (found == _prioritizedTutorials.end()) return;
    const Ptr<ATutorialBatchConfig> config = found->second;
    Interrupt();
    Start(config, {}, restart);
}

void TutorialService::Start(const Ptr<ATutorialBatchConfig>& config, Unblock onUnblock, bool restart) {
    const std::string id = config->BatchId();
    const Ptr<TutorialBatch> batch = _currentTutorial = config->Build(*this);
    _triggered = config->CheckTriggers(true) ? config : nullptr;
    _beginning = _moment;
    _isRepeatRun = IsTutorialFinished(id);
    NoteBegun(id, true);

    batch->OnFinished = Guard(this, [this, id] { RecordFinish(id); });
    batch->OnStepFinished = Guard(this, [this, id](const std::string& stepId) { RecordSavePoint(id, stepId); });
    batch->OnCanceled = Guard(this, [this, id, startedAt = engine::Player::Clock().Time()] {
        _currentTutorial = nullptr;
        _isRepeatRun = false;
        // It goes on later unless the player has left it. News on the map and a reload disable tutorials first, and the
        // tap that ended the batch before may open a screen just after this one has begun.
        const bool wasSeen = !_isScreenOpening || engine::Player::Clock().Time() > startedAt + TimeToSee;
        if (_enabled && wasSeen) NoteBegun(id, false);
    });
    batch->OnFailed = Guard(this, [this, id](const std::string& where) {
        if (HasLostItsReason()) return PutOff();
        _lastFailure = "the tutorial " + id + " has failed at " + where;
        DebugLog::Error("{0}", _lastFailure);
    });
    batch->OnUnblock = std::move(onUnblock);

    const auto progress = GetProgressForBatch(id);
    batch->Start(progress && !restart ? progress->LastStep() : "");
}

// While a batch runs

void TutorialService::AfterUiStateEntry(State state) {
    if (std::ranges::count(NoTutorialUiStates, state))
        _enabled = false;
    else if (state != State::WorldMap)  // on the world map, the popup queue enables tutorials
        _enabled = true;

    const std::string name(NameOf(state));
    _isScreenOpening = true;
    {
        const Scope opened([this] { _isScreenOpening = false; });
        HandleTutorialGameAction(TutorialGameAction::ChangedWorldMapState, name);
    }
    InterruptIfCovered();
    TryStartingTutorial(TutorialEntryPoint::ChangedUIState, name);
}

/// An answer that came late, or a tap just before the lesson began, may open a screen over it.
/// This asks at the present entry point: the one at which it began may have let it begin over another screen.
void TutorialService::InterruptIfCovered() {
    if (_currentTutorial && !_currentTutorial->IsUnderWay() && _triggered && !_triggered->CheckTriggers(true))
        Interrupt();
}

/// An event may end during the lesson about it, and another device may use up what a lesson points at.
bool TutorialService::HasLostItsReason() {
    return _triggered && !At(_beginning, [this] { return _triggered->CheckTriggers(true); });
}

bool TutorialService::PointsAtNothing() {
    const Ptr<ATutorialStep> step = _currentTutorial ? _currentTutorial->CurrentStep() : nullptr;
    return step && step->HasLostItsObject() && HasLostItsReason();
}

void TutorialService::HandleTutorialGameAction(TutorialGameAction action, const std::string& id) {
    // If the game ends in the middle of a battle, the next one must not take it for the battle before.
    if (action == TutorialGameAction::ChangedModule && id == NameOf(GameModule::Battle)) SetLastShireId({});
    // A reload removes all screens, so it also ends batches that nothing else cancels.
    if (action == TutorialGameAction::ChangedModule && id == NameOf(GameModule::Meta)) {
        _enabled = false;
        CancelCurrentTutorial();
        _unconfirmed.Clear();  // the next login brings the state of its player
    } else if (const Ptr<TutorialBatch> batch = _currentTutorial) {
        batch->ExecuteGameAction(action, id);
    }
}

void TutorialService::RecordSavePoint(const std::string& batchId, const std::string& stepId) {
    _finishedTutorialSteps.Set(batchId, Make<TutorialProgression>(batchId, stepId, 0));
    _networkPopupSender.SendWithDiff(Make<Network::FinishTutorialStep>(IdentityPreferences::UserId(), batchId, stepId),
                                     _gameModel, {}, ProgressTimeout);
}

// Ending

void TutorialService::CancelCurrentTutorial() {
    _isRepeatRun = false;
    if (const Ptr<TutorialBatch> batch = _currentTutorial) batch->Cancel();
}

void TutorialService::Interrupt() {
    // While tutorials are disabled, the cancellation can't start another batch.
    const Scope enable([this, wasEnabled = std::exchange(_enabled, false)] { _enabled = wasEnabled; });
    CancelCurrentTutorial();
}

void TutorialService::PutOff() {
    const Ptr<TutorialBatch> batch = _currentTutorial;
    batch->Retryable = true;  // the player hasn't seen what it is about
    CancelCurrentTutorial();
    GoOnAfter(batch->Id());
}

void TutorialService::FinishTutorial(const std::string& batchId) {
    const Ptr<TutorialBatch> batch = _currentTutorial;
    if (!batch)
        RecordFinish(batchId);
    else if (batch->Id() == batchId)
        batch->Complete();
}

void TutorialService::RecordFinish(const std::string& batchId) {
    if (!_finishedTutorialSteps.Has(batchId))
        _finishedTutorialSteps.Set(batchId, Make<TutorialProgression>(batchId, "", 0));
    GetProgressForBatch(batchId)->SetFinishedAt(DizaTime::UtcNowUnix());
    OnBatchFinished.Raise(batchId);
    if (std::exchange(_isRepeatRun, false))
        NoteBegun(batchId, false);
    else
        ReportFinish(batchId);

    _currentTutorial = nullptr;
    GoOnAfter(batchId);
}

void TutorialService::GoOnAfter(const std::string& batchId) {
    TryStartingTutorial(TutorialEntryPoint::FinishedTutorial, batchId);
    _signalBus.TryFire(TutorialFinishedSignal{batchId});
}

/// Until the server has answered, the batch counts as begun: if the game ends before that, its next start resumes the
/// batch behind the last save point, and so reports the end again. Other batches wait for that.
void TutorialService::ReportFinish(const std::string& batchId) {
    _unconfirmed.Set(batchId, GetProgressForBatch(batchId));
    const auto onAnswer = [this, batchId, sentAt = DizaTime::UtcNowUnixFractionalSeconds()] {
        _unconfirmed.Remove(batchId);
        NoteBegun(batchId, false);
        _gameModel.User().SetLastNetworkPingRoundtrip(
            static_cast<float>(DizaTime::UtcNowUnixFractionalSeconds() - sentAt));
    };
    _networkPopupSender.SendWithDiff(Make<Network::FinishTutorial>(IdentityPreferences::UserId(), batchId), _gameModel,
                                     Guard(this, onAnswer), ProgressTimeout);
}

}  // namespace Diza

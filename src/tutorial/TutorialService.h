#pragma once
#include "frame/tutorial/ITutorialService.h"
#include <map>
#include <set>

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class INetworkPopupSender;
class TutorialBatch;

/// Selects the batch to run, stores the progress of each batch, and reports it to the server.
class TutorialService final : public Object, public ITutorialService {
public:
    TutorialService(engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender, GameModel& gameModel);

    TutorialEntryPoint EntryPoint() const override { return _moment.entryPoint; }
    const std::string& EntryPointArg() const override { return _moment.argument; }
    Ptr<GameStateModuleContainer> EntryPointArg2() const override { return _moment.argument2; }

    Ptr<IStatsPresenter> InspectedItemStats() const override { return _inspectedItemStats; }
    void SetInspectedItemStats(Ptr<IStatsPresenter> stats) override { _inspectedItemStats = std::move(stats); }
    // The last battle and the last rewards are stored: if the game ends where it shows them, the lessons that they lead
    // to come in the next game.
    std::string LastMissionId() const override;
    void SetLastMissionId(std::string id) override;
    std::string LastShireId() const override;
    void SetLastShireId(std::string id) override;
    BattleLogic::GameEndReason LastMissionResult() const override;
    void SetLastMissionResult(BattleLogic::GameEndReason result) override;
    std::vector<Ptr<Reward>> Rewards() const override;
    void SetRewards(const std::vector<Ptr<Reward>>& rewards) override;
    Ptr<IUnit> SelectedUnit() const override { return _selectedUnit; }
    void SetSelectedUnit(Ptr<IUnit> unit) override { _selectedUnit = std::move(unit); }

    bool Enabled() const override { return _enabled; }
    void SetEnabled(bool enabled) override { _enabled = enabled; }
    void OpenNews(const std::function<void()>& open) override;

    void Destroy() override;
    void LoadFromUserState(const OrderedMap<std::string, Ptr<ParsedTutorialState>>& states) override;
    void AddTutorials(const std::vector<Ptr<ATutorialBatchConfig>>& configs) override;
    void AddTutorial(Ptr<ATutorialBatchConfig> config) override;

    void CancelCurrentTutorial() override;
    bool IsRunningTutorial() const override { return static_cast<bool>(_currentTutorial); }
    void FinishTutorial(const std::string& batchId) override;
    bool ShouldTutorialBeStarted(TutorialEntryPoint entryPoint, const std::string& entryPointArg = {},
                                 Ptr<GameStateModuleContainer> entryPointArg2 = {}) override;
    void ExpectTutorial(TutorialEntryPoint entryPoint, const std::string& entryPointArg) override;
    bool IsTutorialFinished(const std::string& batchId) const override;
    void StartTutorial(const std::string& batchId, bool restart) override;
    void TryStartingTutorial(TutorialEntryPoint entryPoint, const std::string& entryPointArg = {},
                             Ptr<GameStateModuleContainer> entryPointArg2 = {}, Unblock onUnblock = {}) override;
    TimeSpan GetTimeSinceTutorialCompletion(const std::string& batchId) const override;
    void AfterUiStateEntry(State state) override;
    void HandleTutorialGameAction(TutorialGameAction action, const std::string& id = {}) override;
    Ptr<TutorialProgression> GetProgressForBatch(const std::string& batchId) const override {
        return _finishedTutorialSteps.Get(batchId);
    }

    /// Returns null while no batch is running.
    const Ptr<TutorialBatch>& CurrentTutorial() const { return _currentTutorial; }
    /// Describes the last batch that ended because something was missing. Empty if there was none.
    const std::string& LastFailure() const { return _lastFailure; }

private:
    /// A reported entry point.
    struct Moment {
        TutorialEntryPoint entryPoint = TutorialEntryPoint::ChangedModule;
        std::string argument = {};
        Ptr<GameStateModuleContainer> argument2 = {};
    };

    void Cleanup();
    Ptr<ATutorialBatchConfig> GetTutorialToBeStarted(const std::set<std::string>& unfit = {}) const;
    /// Triggers read the present moment. This returns what `ask` returns at another one.
    template <class Ask>
    auto At(Moment moment, Ask ask);
    /// Cancels the running batch. It goes on later.
    void Interrupt();
    void InterruptIfCovered();
    /// Whether the running batch couldn't begin any more.
    bool HasLostItsReason();
    bool PointsAtNothing();
    /// Cancels the running batch until its triggers hold again.
    void PutOff();
    /// Starts what has waited for the end of the batch.
    void GoOnAfter(const std::string& batchId);
    void Start(const Ptr<ATutorialBatchConfig>& config, Unblock onUnblock, bool restart);
    void RecordSavePoint(const std::string& batchId, const std::string& stepId);
    void RecordFinish(const std::string& batchId);
    void ReportFinish(const std::string& batchId);
    void OnLevelUpPopupClosed() { TryStartingTutorial(TutorialEntryPoint::Any); }

    engine::SignalBus& _signalBus;
    INetworkPopupSender& _networkPopupSender;
    GameModel& _gameModel;
    Subscription _levelUps;

    Moment _moment;
    Ptr<IStatsPresenter> _inspectedItemStats;
    Ptr<IUnit> _selectedUnit;

    // Sorted by descending priority. Batches with the same priority keep the order in which they were added.
    std::multimap<int, Ptr<ATutorialBatchConfig>, std::greater<>> _prioritizedTutorials;
    OrderedMap<std::string, Ptr<TutorialProgression>> _finishedTutorialSteps;
    /// Finished batches of which the server may not know yet. The map may load the player's state before that.
    OrderedMap<std::string, Ptr<TutorialProgression>> _unconfirmed;
    Ptr<TutorialBatch> _currentTutorial;
    /// That of the running batch. Null if the batch was started without regard to its triggers.
    Ptr<ATutorialBatchConfig> _triggered;
    Moment _beginning;  // that of the running batch
    std::string _lastFailure;
    bool _enabled = false;
    bool _isNewsOpening = false;
    bool _isExpecting = false;      // of what is going to come, when the running batch will be over
    bool _isScreenOpening = false;  // while its state is reported to the running batch
    bool _isRepeatRun = false;      // true if the running batch was already finished before
};

}  // namespace Diza

#pragma once
#include "base/DateTime.h"
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "frame/GameModule.h"
#include <functional>
#include <string>
#include <vector>

namespace BattleLogic {
enum class GameEndReason;
}

namespace Diza {

class ATutorialBatchConfig;
class IStatsPresenter;
class IUnit;
class Reward;
class TutorialProgression;
struct ParsedTutorialState;
enum class State;

/// The events that may start a tutorial.
enum class TutorialEntryPoint {
    ChangedModule,
    BattleEndedWithoutLoot,
    BattleEnded,
    BattleEndedBackOnWorldMap,
    BattleEndedAfterResults,
    BattleStarted,
    ChangedUIState,
    FinishedTutorial,
    GatchaRevealed,
    LiberationRewardsReceived,
    ForgeSelectedItem,
    InspectEquipItem,
    InspectForgeItem,
    ProvinceDiscovered,
    ShireLiberated,
    PotionScreenClosed,
    AllianceJoined,
    FactionStoryShown,
    EventIsActive,
    SpawnZerudAsSupportInBattle,
    DustIsApplicable,
    ConvertToDustPopup,
    Any,
};
ENUM_NAMES(TutorialEntryPoint, ChangedModule, BattleEndedWithoutLoot, BattleEnded, BattleEndedBackOnWorldMap,
           BattleEndedAfterResults, BattleStarted, ChangedUIState, FinishedTutorial, GatchaRevealed,
           LiberationRewardsReceived, ForgeSelectedItem, InspectEquipItem, InspectForgeItem, ProvinceDiscovered,
           ShireLiberated, PotionScreenClosed, AllianceJoined, FactionStoryShown, EventIsActive,
           SpawnZerudAsSupportInBattle, DustIsApplicable, ConvertToDustPopup, Any)

/// The actions of the player for which a running tutorial may wait.
enum class TutorialGameAction {
    SelectUnit,
    SelectTile,
    ConfirmInteraction,
    ConfirmMovement,
    ChangeTurn,
    BattleFinished,
    AbilityUsed,
    AbilitySelected,
    UnitInfoButtonPressed,
    PlaceUnit,
    BattleIconSelected,
    GoToBattle,
    OpenDrillSgt,
    OpenForge,
    OpenBarracks,
    WorldShopItemTapped,
    ChangedWorldMapState,
    ChangedModule,
    Custom,
    Any,
};
ENUM_NAMES(TutorialGameAction, SelectUnit, SelectTile, ConfirmInteraction, ConfirmMovement, ChangeTurn, BattleFinished,
           AbilityUsed, AbilitySelected, UnitInfoButtonPressed, PlaceUnit, BattleIconSelected, GoToBattle, OpenDrillSgt,
           OpenForge, OpenBarracks, WorldShopItemTapped, ChangedWorldMapState, ChangedModule, Custom, Any)

/// Runs the scripted tutorials, one batch at a time. Features report entry points and game actions to this service.
class ITutorialService {
public:
    /// Called with true if a batch was started. For a blocking batch, it is called when the batch ends; otherwise at
    /// once.
    using Unblock = std::function<void(bool)>;

    virtual ~ITutorialService() = default;

    // The entry point that was reported last
    virtual TutorialEntryPoint EntryPoint() const = 0;
    virtual const std::string& EntryPointArg() const = 0;
    virtual Ptr<GameStateModuleContainer> EntryPointArg2() const = 0;

    // Data for the triggers of tutorials
    virtual Ptr<IStatsPresenter> InspectedItemStats() const = 0;
    virtual void SetInspectedItemStats(Ptr<IStatsPresenter> stats) = 0;
    virtual std::string LastMissionId() const = 0;
    virtual void SetLastMissionId(std::string id) = 0;
    virtual std::string LastShireId() const = 0;
    virtual void SetLastShireId(std::string id) = 0;
    virtual BattleLogic::GameEndReason LastMissionResult() const = 0;
    virtual void SetLastMissionResult(BattleLogic::GameEndReason result) = 0;
    /// The kinds and ids of the rewards that were received last.
    virtual std::vector<Ptr<Reward>> Rewards() const = 0;
    virtual void SetRewards(const std::vector<Ptr<Reward>>& rewards) = 0;
    virtual Ptr<IUnit> SelectedUnit() const = 0;
    virtual void SetSelectedUnit(Ptr<IUnit> unit) = 0;

    /// Returns true if new batches may start.
    virtual bool Enabled() const = 0;
    virtual void SetEnabled(bool enabled) = 0;
    /// Opens a screen over which no batch may begin. One that it would start begins later.
    virtual void OpenNews(const std::function<void()>& open) = 0;

    /// Raised with the id of each batch that is marked as finished.
    Event<const std::string&> OnBatchFinished;

    virtual void Destroy() = 0;
    virtual void LoadFromUserState(const OrderedMap<std::string, Ptr<ParsedTutorialState>>& states) = 0;
    /// Removes all previous batches and their progress first.
    virtual void AddTutorials(const std::vector<Ptr<ATutorialBatchConfig>>& configs) = 0;
    virtual void AddTutorial(Ptr<ATutorialBatchConfig> config) = 0;

    virtual void CancelCurrentTutorial() = 0;
    virtual bool IsRunningTutorial() const = 0;
    /// Does nothing while another batch is running.
    virtual void FinishTutorial(const std::string& batchId) = 0;
    /// Returns true if a batch would start, but doesn't start it.
    virtual bool ShouldTutorialBeStarted(TutorialEntryPoint entryPoint, const std::string& entryPointArg = {},
                                         Ptr<GameStateModuleContainer> entryPointArg2 = {}) = 0;
    /// Notes the batches that only this entry point can start, when it is going to come: after an answer of the server,
    /// or after a battle's results. So they begin even if the game ends before it.
    virtual void ExpectTutorial(TutorialEntryPoint entryPoint, const std::string& entryPointArg) = 0;
    virtual bool IsTutorialFinished(const std::string& batchId) const = 0;
    /// Starts the batch without checking its triggers.
    virtual void StartTutorial(const std::string& batchId, bool restart) = 0;
    virtual void TryStartingTutorial(TutorialEntryPoint entryPoint, const std::string& entryPointArg = {},
                                     Ptr<GameStateModuleContainer> entryPointArg2 = {}, Unblock onUnblock = {}) = 0;
    /// Returns zero for a batch that isn't finished.
    virtual TimeSpan GetTimeSinceTutorialCompletion(const std::string& batchId) const = 0;
    virtual void AfterUiStateEntry(State state) = 0;
    virtual void HandleTutorialGameAction(TutorialGameAction action, const std::string& id = {}) = 0;
    virtual Ptr<TutorialProgression> GetProgressForBatch(const std::string& batchId) const = 0;
};

}  // namespace Diza

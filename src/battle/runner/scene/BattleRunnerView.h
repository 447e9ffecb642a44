#pragma once

#include "battle/runner/context/IGameInteractionEventListener.h"
#include "battle/runner/scene/IBattleRunnerView.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

#include <set>

namespace Diza {

class Battle3DUI;
class BattleEventVisualizer;
class BattleHud;
class BattleResultsInfo;
class BattleRunner;
class BattleUIStateMachine;
class BoardView;
class IBattleEndBehaviour;
class IContextBattleHud;
class ILineRenderer;
class IMetaGameBattleContext;
class ITutorialService;
class IUnitVisualInfo;
class ReplayRecorder;
class ReplayReproducer;
class SoundsCollection;
class TileItemViewFactory;
class TileView;
class UIExecutor;
class UnitViewsController;
class UserInput;

enum class BattleStage { Setup, Active, Finished };
ENUM_NAMES(BattleStage, Setup, Active, Finished)

/// Runs one battle on the screen: it builds the views for the BattleRunner, lets the player place regiments, handles
/// taps and commands, and times the turns of the computer players. It is implemented in runnerLoading.cpp,
/// runnerTurns.cpp, runnerInput.cpp and runnerUnits.cpp.
class BattleRunnerView final : public engine::Component, public IBattleRunnerView {
public:
    using Units = std::vector<Link<BattleLogic::BaseUnit>>;

    /// Finishes when every unit on the board has a view.
    engine::Routine Load(Ref<BattleHud> battleHud, Ref<IMetaGameBattleContext> metaGameContext,
                         Ref<ILineRenderer> lineRenderer, Ref<IBattleEndBehaviour> endBehaviour, std::string mapName,
                         std::string terrainType);
    /// Starts the battle. Faction and raid battles first need the server's permission.
    void StartBattle();

    const BattleLogic::IBattleDefinition& BattleDefinition() const { return *_battleDefinition; }
    Diza::BattleUIStateMachine& BattleUIStateMachine() const { return *_battleUiStateMachine; }
    Diza::BattleRunner& BattleRunner() const { return *_runner; }
    /// Returns false before Load, and after the battle's container has been destroyed.
    bool HasBattle() const { return static_cast<bool>(_runner); }
    Diza::BoardView& BoardView() const { return *_boardView; }
    BattleEventVisualizer& Visualizer() const { return *_visualizer; }
    BattleHud& Hud() const;
    BattleStage Stage() const { return _battleStage; }
    bool AllUnitsLoaded() const { return _allUnitsLoaded; }
    Link<BattleLogic::BaseDizaPlayer> CurrentPlayer() const override { return _currentPlayer; }

    // Placement
    Units GetFirstFiveStrongestUnitsForPlayer(const BattleLogic::IPlayerDefinition& playerDefinition);
    static bool IsPlayerPlacingManually(const BattleLogic::IPlayerDefinition& playerDefinition) {
        return playerDefinition.Placement == BattleLogic::PlacementTypes::Manual;
    }
    BattleLogic::PlacementTypes PlacementTypeOfPlayer(int playerIndex) const;
    int AmountOfPlayerOwnedUnits(int playerIndex) const;
    int AmountOfPlacedUnits(int playerIndex) const;
    /// Puts the regiment that is selected in the placement bar on a spawn point, or removes it from there.
    bool TrySpawn(BattleLogic::ITile& tile);

    // Taps
    /// Returns true if the tap was handled.
    bool SelectObject(int x, int y);
    void SelectOutside();
    void HandleOnScreenTouched();

    // Commands
    void AttackTarget(Link<BattleLogic::BaseUnit> attacker, Link<BattleLogic::ITile> targetTile) override;
    void MoveUnit(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile) override;
    void MoveAttack(IUnit& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                    BattleLogic::ITile& attackTile) override;
    void EndPlayerTurn();
    /// Ends the player's turn if no unit can act any more. Returns true if it ended the turn.
    bool CheckAutoEndOfTurn();
    /// Lets the next side play.
    void NextStep();
    void BackMenu();
    void Surrender();

    // Views and definitions
    UnitView* GetUnitView(const BattleLogic::BaseUnit& unit) const override;
    TileView* GetTileView(const BattleLogic::ITile& tile) const;
    TileItemView* GetTileItemView(const BattleLogic::TileItem& tileItem) const override;
    std::vector<TileItemView*> GetTileItemViews() const override;
    PlayerView* GetPlayerView(const BattleLogic::BaseDizaPlayer& player) const override;
    BattleLogic::BaseDizaPlayer* GetPlayer(const BattleLogic::IPlayerDefinition& playerDefinition) const override;
    BattleLogic::BaseDizaPlayer* GetPlayer(int index) const override;
    /// Returns the number of sides + 1 for the environment and for null.
    int GetPlayerIndex(Link<const BattleLogic::BaseDizaPlayer> owner) const;
    UnitResult* GetUnitResult(const BattleLogic::BaseUnit& attacker) override;
    Ptr<IUnit> GetUnit(BattleLogic::BaseUnit& baseUnit) override;
    /// Returns null for the view of a removed unit.
    Ptr<IUnit> GetUnit(const UnitView& view);
    Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(BattleLogic::BaseUnit& unit) const override;
    void CreateUnitView(const Ptr<BattleLogic::SpawnContext>& context, BattleLogic::BaseDizaPlayer& player,
                        BattleLogic::BaseUnit& baseUnit, BattleLogic::ITile& tile,
                        std::function<void(UnitView*)> unitLoadedCallback) override;
    void RemoveUnit(BattleLogic::BaseUnit& unit) override;
    /// Player index -1 stands for the environment.
    void RemoveUnit(BattleLogic::BaseUnit& unit, int playerIndex);
    void RemoveTileItem(const BattleLogic::TileItem& tileItem) override;
    void StopInputs() override;
    void HideDamagePredictions();
    void HideDecimates();
    void HideSpawns();

    void OnFrame() override;
    void OnPaused(bool paused) override;
    void OnDestroyed() override;

    Ref<UserInput> InputController;
    FIELDS(InputController)

private:
    // runnerLoading.cpp
    void BuildViews(ILineRenderer& lineRenderer);
    void SetupListeners();
    void SetupPreparation(IContextBattleHud& contextualHud);
    void PlaceItems();
    void PreloadModels();
    void PlaceUnits();
    void OnUnitsLoaded();
    void SetupBattleOnStart();
    void OnBattleEnd();

    // runnerTurns.cpp
    void ScheduleNextStep();
    bool FinishIfOver();
    engine::Routine AITurn();
    void ReplayTurn();
    void Record(const Ptr<BattleLogic::TileObjectAction>& action, bool keepsTurn = false);
    /// Returns true if it is a human player's turn both in the rules and on the screen, and the battle isn't over.
    bool IsHumansTurn() const;
    void OnVisualizerChangedTurn(BattleLogic::BaseDizaPlayer& player) { _currentPlayer = player; }
    bool CanStillAct(BattleLogic::BaseUnit& unit) const;
    bool CanDoAction(const IUnitVisualInfo& unitInfo, BattleLogic::BaseUnit& unit) const;

    // runnerInput.cpp
    bool TapTile(int x, int y);
    void ApplyMove(IUnit& unit, BattleLogic::ITile& tile);
    void SelectedAbility(BattleLogic::IAbility& ability);
    void HandleUnitInfoButtonPressed();
    void SelectedPortraitInArmySetup(BattleLogic::BaseUnit& selectedUnit);
    void HandleOnUnitPortraitClicked(UnitView& selectedUnit);
    template <class... Args>
    void Tell(void (IGameInteractionEventListener::*news)(Args...), std::type_identity_t<Args>... args) const {
        for (const Link<IGameInteractionEventListener>& listener : _subscribersInteraction) (*listener.*news)(args...);
    }

    // runnerUnits.cpp
    void OnBuildView(BattleLogic::BaseUnit& baseUnit, const Ptr<UnitView>& view, BattleLogic::BaseDizaPlayer& player);
    void CountLoss(BattleLogic::BaseUnit& unit, int playerIndex);
    void PreloadAbilityAssets(const Units& units) const;

    Ptr<const BattleLogic::IBattleDefinition> _battleDefinition;
    Link<Diza::BattleRunner> _runner;
    Link<BattleResultsInfo> _resultsInfo;
    Link<ITutorialService> _tutorialService;
    Ref<BattleHud> _battleHud;
    Ref<IBattleEndBehaviour> _endBehaviour;
    std::vector<Link<IGameInteractionEventListener>> _subscribersInteraction;

    Ptr<Diza::BoardView> _boardView;
    Ptr<UnitViewsController> _unitViews;
    Ptr<TileItemViewFactory> _tileItemViewFactory;
    OrderedMap<const BattleLogic::TileItem*, TileItemView*> _tileItemViews;
    std::vector<Ptr<TileItemView>> _ownedItemViews;  // includes removed views, since steps still point to them
    OrderedMap<const BattleLogic::BaseDizaPlayer*, Ptr<PlayerView>> _players;  // in the order of their indexes
    Ptr<PlayerView> _environmentPlayerView;
    Ptr<Battle3DUI> _selector;
    Ptr<UIExecutor> _executor;
    Ptr<Diza::BattleUIStateMachine> _battleUiStateMachine;
    Ptr<BattleEventVisualizer> _visualizer;
    Ptr<ReplayRecorder> _recorder;
    Ptr<ReplayReproducer> _reproducer;

    BattleStage _battleStage = BattleStage::Setup;
    Link<BattleLogic::BaseDizaPlayer> _currentPlayer;
    std::set<const BattleLogic::BaseUnit*> _lostUnits;  // several events may report the same death
    std::string _shireId;
    int _maxPlayerRegiments = 0;
    int _viewsBeingBuilt = 0;
    int _modelsToPreload = 0;
    bool _isFirstBattle = false;
    bool _allUnitsLoaded = false;
    bool _isStarting = false;
    bool _isAIThinking = false;
};

}  // namespace Diza

DESCRIBED_ONCE(Diza::BattleRunnerView)

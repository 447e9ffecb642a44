#pragma once

#include "battle/runner/context/IGameInteractionEventListener.h"
#include "battle/runner/scene/ArmyPlacement.h"
#include "battle/runner/scene/BattleTurns.h"
#include "battle/runner/scene/BattleViews.h"
#include "battle/runner/scene/IBattleRunnerView.h"
#include "engine/scene/described.h"
#include "rules/logic/board/HexMath.h"

namespace Diza {

class Battle3DUI;
class BattleUIStateMachine;
class IBattleEndBehaviour;
class IContextBattleHud;
class ILineRenderer;
class ITutorialService;
class UIExecutor;

/// Runs one battle on the screen. It loads the battle (runnerLoading.cpp), handles taps, and carries out the player's
/// commands. BattleViews has the views of units and tiles, ArmyPlacement what happens before the first turn, and
/// BattleTurns the rest.
class BattleRunnerView final : public engine::Component, public IBattleRunnerView {
public:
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
    BattleViews& Views() const override { return *_views; }
    Diza::BoardView& BoardView() const { return _views->Board(); }
    BattleEventVisualizer& Visualizer() const { return *_visualizer; }
    BattleHud& Hud() const { return *_battleHud; }
    BattleStage Stage() const { return _turns ? _turns->Stage() : BattleStage::Setup; }
    bool AllUnitsLoaded() const { return _allUnitsLoaded; }
    Link<BattleLogic::BaseDizaPlayer> CurrentPlayer() const override {
        return _turns ? _turns->CurrentPlayer() : nullptr;
    }
    int AmountOfPlacedUnits(int playerIndex) const { return _placement->AmountOfPlacedUnits(playerIndex); }

    // Taps
    /// The tile that a tap at this point of the screen means.
    std::optional<BattleLogic::AxialCoord> TileAt(const engine::Camera& camera, Vec2 screen) const;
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
    /// Lets the next side play.
    void NextStep();
    void BackMenu();
    void Surrender();

    void OnLateFrame() override;
    void OnPaused(bool paused) override;
    void OnDestroyed() override;

    Ref<UserInput> InputController;
    FIELDS(InputController)

private:
    // runnerLoading.cpp
    void BuildViews(ILineRenderer& lineRenderer, const std::string& mapName);
    void SetupListeners();
    void SetupPreparation(IContextBattleHud& contextualHud);
    void KeepBoardInView();
    void PreloadModels();
    void OnUnitsLoaded();
    void SetupBattleOnStart();
    void OnBattleEnd();

    bool IsPlacing() const { return HasBattle() && _allUnitsLoaded && Stage() == BattleStage::Setup && !_isStarting; }
    bool TapTile(int x, int y);
    void ApplyMove(IUnit& unit, BattleLogic::ITile& tile);
    void SelectedAbility(BattleLogic::IAbility& ability);
    void HandleUnitInfoButtonPressed();
    void OnUnitPlaced() { Tell(&IGameInteractionEventListener::PlayerUnitPlaced); }
    void SelectedPortraitInArmySetup(BattleLogic::BaseUnit& selectedUnit);
    void HandleOnUnitPortraitClicked(UnitView& selectedUnit);
    template <class... Args>
    void Tell(void (IGameInteractionEventListener::*news)(Args...), std::type_identity_t<Args>... args) const {
        for (const Link<IGameInteractionEventListener>& listener : _subscribersInteraction) (*listener.*news)(args...);
    }

    Ptr<const BattleLogic::IBattleDefinition> _battleDefinition;
    Link<Diza::BattleRunner> _runner;
    Link<ITutorialService> _tutorialService;
    Ref<BattleHud> _battleHud;
    Ref<IBattleEndBehaviour> _endBehaviour;
    std::vector<Link<IGameInteractionEventListener>> _subscribersInteraction;

    Ptr<BattleViews> _views;
    Ptr<ArmyPlacement> _placement;
    Ptr<BattleTurns> _turns;
    Ptr<Battle3DUI> _selector;
    Ptr<UIExecutor> _executor;
    Ptr<Diza::BattleUIStateMachine> _battleUiStateMachine;
    Ptr<BattleEventVisualizer> _visualizer;

    std::string _shireId;
    int _modelsToPreload = 0;
    bool _isFirstBattle = false;
    bool _allUnitsLoaded = false;
    bool _isStarting = false;
    std::optional<BattleLogic::AxialCoord> _lastGround;  // the tile under the last tap
};

}  // namespace Diza

DESCRIBED_ONCE(Diza::BattleRunnerView)

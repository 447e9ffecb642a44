#pragma once
#include "base/Object.h"
#include "base/Ref.h"
#include "battle/ui/states/IUIExecutor.h"

namespace Diza {

class BattleRunner;
class IBattleHud;
class IBattleObjectSelection;
class IBattleRunnerView;
class ITutorialService;
class UnitViewsController;

/// Forwards the calls of the input states to the HUD, the board, the unit views and the runner view.
class UIExecutor final : public base::Object, public Battle::IUIExecutor {
public:
    /// The tutorial service may be null.
    UIExecutor(UnitViewsController& unitViews, BattleRunner& runner, IBattleObjectSelection& battle3dUi,
               IBattleHud& battleHud, IBattleRunnerView& battleRunnerView, Ref<ITutorialService> tutorialService)
        : _unitViews(unitViews),
          _runner(runner),
          _battle3dUi(battle3dUi),
          _battleHud(battleHud),
          _runnerView(battleRunnerView),
          _tutorialService(std::move(tutorialService)) {}

    void ShowUnitPlacementHud() override;
    void HideUnitPlacementHud() override;
    // Does nothing, because the runner view marks spawn tiles and placed units itself.
    void ShowUnitPlacementTiles() override {}
    void HideUnitPlacementTiles() override {}
    void MarkUnitPlaced(BattleLogic::SimpleRanged&) override {}
    void UnmarkUnitPlaced(BattleLogic::SimpleRanged&) override {}
    void SelectPlacementUnitPortrait(BattleLogic::SimpleRanged&) override {}

    void ShowDamagePredictions(BattleLogic::BaseUnit& unit, BattleLogic::ITile& casterTile,
                               Link<BattleLogic::ITile> targetTile, BattleLogic::IActiveAbility& ability) override;
    void HideDamagePredictions() override;
    void ShowDecimates(BattleLogic::SimpleRanged& attacker) override;
    void HideDecimates() override;

    void ShowAreaOfAbility(BattleLogic::ITile& castingPoint, BattleLogic::IAbility& ability) override;
    void HideAreaOfAbility() override;
    void ShowOutline(const BattleLogic::Tiles& tiles, OutlineType outlineType) override;
    void HideOutline(OutlineType outlineType) override;
    void HideAllOutlines() override;
    void ShowOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) override;
    void HideOverlays(const BattleLogic::Tiles& tiles, TileViewOverlay overlayType) override;
    void HideAllOverlaysOfType(TileViewOverlay overlayType) override;
    void HideAllOverlays() override;
    void ShowUnitBattlefieldSelection(const Ptr<IUnit>& unit) override;
    void HideUnitBattlefieldSelection(const Ptr<IUnit>& unit) override;
    void DeselectBattlefieldUnit() override;

    void SelectUnitPortrait(const Ptr<IUnit>& unit) override;
    void DeselectUnitPortrait(const Ptr<IUnit>& inspectedUnit) override;
    void DeselectAllUnitPortraits() override;
    void DeselectUnitPortraitsOfPlayer(BattleLogic::BaseDizaPlayer& player) override;
    void SelectUnitsSetupPortrait(const Ptr<IUnit>& unit) override;
    void ShowAbilityBar(const Ptr<IUnit>& selectedUnit, bool showPassives) override;
    void HideAbilityBar(BattleLogic::BaseDizaPlayer& player) override;
    void HideAllAbilityBars() override;
    void SetActiveAbilityOfBar(BattleLogic::IAbility& ability, BattleLogic::BaseDizaPlayer& player) override;
    void HideInfoPopups() override;
    void HideInfoPopup(BattleLogic::BaseDizaPlayer& owner) override;
    void RefreshInfoPopups() override;
    bool IsInfoPopupActive(BattleLogic::BaseDizaPlayer& player) override;
    void ShowInfoPopup(const Ptr<IUnit>& unit) override;
    void ShowTerrainTooltip(Link<BattleLogic::ITile> tile) override;
    void ShowEnvironmentUnitToolTip(const Ptr<IUnit>& unit) override;
    void HideTurnIndicator() override;

    Link<BattleLogic::BaseDizaPlayer> GetCurrentPlayer() override;
    Ptr<IUnit> GetUnit(BattleLogic::BaseUnit& baseUnit) override;
    void AttackTarget(const Ptr<IUnit>& attacker, BattleLogic::ITile& currentTile) override;
    void Move(const Ptr<IUnit>& selectedUnit, BattleLogic::ITile& pendingMovementTile) override;
    void MoveAttack(const Ptr<IUnit>& selectedUnit, BattleLogic::ITile& pendingMovementTile,
                    BattleLogic::ITile& currentTile) override;
    bool AutoSelectNextUnit() const override { return _autoSelectNextUnit; }
    void SetAutoSelectNextUnit(bool selects) { _autoSelectNextUnit = selects; }

private:
    UnitViewsController& _unitViews;
    BattleRunner& _runner;
    IBattleObjectSelection& _battle3dUi;
    IBattleHud& _battleHud;
    IBattleRunnerView& _runnerView;
    Ref<ITutorialService> _tutorialService;
    bool _autoSelectNextUnit = false;
};

}  // namespace Diza

#pragma once
#include "battle/ui/states/BaseBattleUIState.h"

namespace Diza {

/// The base of the states in which the selected unit aims or moves. The unit's view stores its current ability and its
/// pending movement tile, so that they survive a switch between these states.
class TargetingState : public BaseBattleUIState {
public:
    TargetingState(IBattleUIStateMachine& stateMachine, Battle::IUIExecutor& executor, IBattleUIState* parent,
                   BattleLogic::Board& board)
        : BaseBattleUIState(stateMachine, executor, parent), _board(board) {}

    void Setup(Ptr<IUnit> unit);

    bool TappedEnvironmentUnit(const Ptr<IUnit>& unit) override { return TappedEnemyUnit(unit); }

protected:
    BattleLogic::ITile& OwnTile() const { return *TileOf(*_selectedUnit); }
    template <class Kind = BattleLogic::IAbility>
    Link<Kind> CurrentAbility() const;

    /// Returns the targets of the current ability from this tile.
    BattleLogic::Tiles TargetsFrom(const BattleLogic::ITile& from) const;
    bool IsTarget(const BattleLogic::ITile& from, Link<BattleLogic::ITile> target) const;
    bool IsMovementTile(BattleLogic::ITile& tile) const;
    /// Returns the reason why the current ability can't be aimed at this target from that tile, if there is one.
    std::optional<BattleLogic::InvalidActionType> RefusalOf(const BattleLogic::ITile& from,
                                                            const BattleLogic::ITile& target) const;

    void ShowCurrentAbilityTargets(const BattleLogic::ITile& from, TileViewOverlay overlay);
    void ShowPredictions(BattleLogic::ITile& from, Link<BattleLogic::ITile> target = {});
    void ShowMovementTiles(Link<BattleLogic::ITile> except = {});
    void HideMovementTiles();
    /// Marks the pending tile, and shows the targets and predictions from there.
    void ShowMovePreview();
    void HideMovePreview();
    /// Hides the area of an ability that waits for its second tap.
    void HideAreaPreview();
    /// Says so if the current ability would have no effect there.
    bool TellIfWasted(BattleLogic::ITile& from, BattleLogic::ITile& target);
    void Attack(BattleLogic::ITile& target);
    void MoveAndAttack(BattleLogic::ITile& target);

    BattleLogic::Board& _board;
    Ptr<IUnit> _selectedUnit;
    Ref<UnitView> _view;  // of the selected unit; remains valid after the unit has died
    Link<BattleLogic::ITile> _previewTile;
};

/// Aims at a unit. One tap attacks, but an ability that hits several units needs two. A tap on a reachable tile
/// previews a move.
class AbilityWithUnitTargetState final : public TargetingState {
public:
    using TargetingState::TargetingState;
    std::string_view Name() const override { return "AbilityWithUnitTargetState"; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnemyUnit(const Ptr<IUnit>& target) override;
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override;

private:
    void OnEntrySingleUnitTarget();
    void OnEntryMultiUnitTarget(bool hasNoTargets);
    void SelectTarget(BattleLogic::ITile& target);
};

/// Aims at a tile. The first tap shows the area, the second one casts.
class AbilityWithTileTargetState final : public TargetingState {
public:
    using TargetingState::TargetingState;
    std::string_view Name() const override { return "AbilityWithTileTargetState"; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnemyUnit(const Ptr<IUnit>& unit) override { return TappedEmptyTile(*TileOf(*unit)); }
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override;
};

/// Casts around the unit: on the spot after a second tap on the icon, or after a move by two taps on a tile.
class InstantCastSelectedState final : public TargetingState {
public:
    using TargetingState::TargetingState;
    std::string_view Name() const override { return "InstantCastSelectedState"; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnemyUnit(const Ptr<IUnit>& unit) override { return TappedEmptyTile(*TileOf(*unit)); }
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    bool TappedAbility(BattleLogic::IAbility& ability) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override;

private:
    void DeselectPreviousMovementTile();
};

/// Previews a move. A second tap on the tile moves the unit; a tap on a target in reach of the tile moves and attacks.
/// A tap on one that is only in reach of the unit's own tile drops the preview, and shows what an attack from there
/// would do.
class PendingMovementState final : public TargetingState {
public:
    using TargetingState::TargetingState;
    std::string_view Name() const override { return "PendingMovementState"; }

    bool TappedOwnUnit(const Ptr<IUnit>& unit) override;
    bool TappedEnemyUnit(const Ptr<IUnit>& enemy) override;
    bool TappedEmptyTile(BattleLogic::ITile& tile) override;
    void OnEntry(bool isReentry) override;
    void OnExit() override;

private:
    void Move(BattleLogic::ITile& tile);
};

}  // namespace Diza

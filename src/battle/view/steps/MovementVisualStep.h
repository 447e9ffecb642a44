#pragma once
#include "battle/runner/IUnitVisualInfo.h"
#include "battle/view/steps/VisualStep.h"
#include "battle/view/units/unitAnimation.h"

namespace BattleLogic {
class UnitMovedEvent;
}

namespace Diza {

class BattleHud;
class BattleRunner;
class IUnitViewProvider;
class TileView;

/// Moves a unit along its path, and then updates its buff marks and those of its neighbours.
class MovementVisualStep final : public VisualStep {
public:
    MovementVisualStep(IUnitViewProvider& unitViewProvider, BattleRunner& battleRunner, BattleHud& battleHud,
                       Link<BattleLogic::BaseUnit> unit, std::vector<TileView*> tiles, Link<TileView> lookAt,
                       bool isFlying, Ptr<BattleLogic::UnitMovedEvent> move, bool showStoppers,
                       UnitMovementCallbacks callbacks);

    /// If false, the queue continues while the unit walks. A move along a curve always blocks the queue.
    bool WaitForAnimationFinish = true;

private:
    void ExecuteInternal() override;

    void ExecuteStart();
    void ExecuteMovement(UnitView& view);
    void ExecuteSmoothMovement(UnitView& view);
    void Arrive(UnitView& view);
    void ExecuteFinish();

    IUnitViewProvider& _unitViewProvider;
    BattleRunner& _battleRunner;
    BattleHud& _battleHud;
    Ptr<BattleLogic::UnitMovedEvent> _movedEvent;
    Link<BattleLogic::BaseUnit> _unit;
    std::vector<TileView*> _tiles;  // begins with the starting tile
    Link<TileView> _lookAt;
    bool _isFlying;
    bool _showStoppers;
    UnitMovementCallbacks _callbacks;
    std::vector<BuffTypes> _buffs;  // at the start of the move
};

}  // namespace Diza

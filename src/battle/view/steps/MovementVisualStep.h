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

/// A unit walks or flies along its path. Then its marks and those of its neighbours are brought up to date.
class MovementVisualStep final : public VisualStep {
public:
    MovementVisualStep(IUnitViewProvider& unitViewProvider, BattleRunner& battleRunner, BattleHud& battleHud,
                       Link<BattleLogic::BaseUnit> unit, std::vector<TileView*> tiles, Link<TileView> lookAt,
                       bool isFlying, Ptr<BattleLogic::UnitMovedEvent> move, bool showStoppers,
                       UnitMovementCallbacks callbacks);

    /// False lets the queue go on while the unit walks. A move along a curve is always waited for.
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
    std::vector<TileView*> _tiles;  // the starting tile first
    Link<TileView> _lookAt;
    bool _isFlying;
    bool _showStoppers;
    UnitMovementCallbacks _callbacks;
    std::vector<BuffTypes> _buffs;  // as they were at the start
};

}  // namespace Diza

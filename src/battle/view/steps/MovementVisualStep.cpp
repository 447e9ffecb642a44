#include "battle/view/steps/MovementVisualStep.h"
#include "base/Guard.h"
#include "battle/runner/BattleRunner.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TileHelpers.h"
#include "visuals/animation/CatmullRomCurveAnimator.h"
#include "visuals/animator/IAnimator.h"

namespace Diza {

using BattleLogic::BaseUnit;
using BattleLogic::ITile;

namespace {

constexpr float CurveSpeed = 4.5f;        // units per second
constexpr float CurveRotationSpeed = 10;  // degrees per frame
constexpr float CurveFinishRotationSpeed = 30;

void LogHindrance(ITile& tile, const BattleLogic::Board& board) {
    DebugLog::Info("unit.CurrentTile={0}, affectedTile = {1}", tile.ToString(),
                   BattleLogic::AffectedTile(tile, board)->ToString());
    for (const Link<BattleLogic::TerrainEffect> effect : tile.TerrainEffects(board)) {
        const BattleLogic::TerrainEffect& kind = *effect;
        DebugLog::Info("effect={0}", base::ReadableName(typeid(kind).name()));
    }
}

}  // namespace

MovementVisualStep::MovementVisualStep(IUnitViewProvider& unitViewProvider, BattleRunner& battleRunner,
                                       BattleHud& battleHud, Link<BaseUnit> unit, std::vector<TileView*> tiles,
                                       Link<TileView> lookAt, bool isFlying, Ptr<BattleLogic::UnitMovedEvent> move,
                                       bool showStoppers, UnitMovementCallbacks callbacks)
    : _unitViewProvider(unitViewProvider),
      _battleRunner(battleRunner),
      _battleHud(battleHud),
      _movedEvent(std::move(move)),
      _unit(unit),
      _tiles(std::move(tiles)),
      _lookAt(lookAt),
      _isFlying(isFlying),
      _showStoppers(showStoppers),
      _callbacks(std::move(callbacks)) {
    SetOnExecuteStart([this] { ExecuteStart(); });
    SetOnExecuteFinish([this] { ExecuteFinish(); });
}

void MovementVisualStep::ExecuteStart() {
    if (UnitView* view = _unitViewProvider.GetUnitView(*_unit)) view->BITQueue().SpeedupLastBatch();
}

void MovementVisualStep::ExecuteInternal() {
    UnitView* view = _unitViewProvider.GetUnitView(*_unit);
    if (!view) return Finish();
    const Ptr<UnitVisualInfo> info = _battleRunner.GetVisualInfoForUnit(*_unit);
    if (info->IsHindered()) LogHindrance(*_unit->CurrentTile(), _battleRunner.GetBoard());
    _buffs = info->Buffs();

    const CharacterParticlesPivots* pivots = view->GetController<CharacterParticlesPivots>();
    if (_isFlying || (pivots && pivots->UseSmoothCurves))
        ExecuteSmoothMovement(*view);
    else
        ExecuteMovement(*view);
}

void MovementVisualStep::ExecuteMovement(UnitView& view) {
    if (WaitForAnimationFinish) {
        DebugLog::Info("MovementVisualStep({0})", _unit->ToString());
        return view.StartMoving(_tiles, Guard(this, [this, &view] { Arrive(view); }), _lookAt, _callbacks);
    }
    DebugLog::Info("MovementVisualStepNonBlocking({0})", _unit->ToString());
    view.StartMoving(_tiles, nullptr, _lookAt, _callbacks);
    Arrive(view);
}

void MovementVisualStep::ExecuteSmoothMovement(UnitView& view) {
    std::vector<Vec3> points{view.GetTransform()->Transform().Position()};
    for (const TileView* tile : _tiles)
        if (tile) points.push_back(tile->Position());

    view.Animator().SetBool("Idle", false);
    view.Animator().SetBool("Walk", true);
    view.Animator().SetFloat("Variation", 0);
    const auto onFinishMove = [&view] { view.Animator().SetBool("Walk", false); };
    const auto onFinish = [this, &view] {
        view.View3d().OnFinishMoving(AnimationEvents::OnAnimationEnd);
        Arrive(view);
    };
    Link(view.CurveAnimator())
        ->AnimateOnCurve(view.GetRootTransform(), view.GetTransform(), std::move(points),
                         _lookAt ? _lookAt->GetTransform() : nullptr, CurveSpeed, CurveRotationSpeed,
                         CurveFinishRotationSpeed, Guard(&view, onFinishMove), Guard(this, onFinish));
}

void MovementVisualStep::Arrive(UnitView& view) {
    _battleHud.UpdateBuffs(&view, _buffs);
    Finish();
}

void MovementVisualStep::ExecuteFinish() {
    UnitView* view = _unitViewProvider.GetUnitView(*_unit);
    if (!view) return;
    const BattleLogic::Board& board = _battleRunner.GetBoard();
    if (_showStoppers && _unit->MovementType() == BattleLogic::MovementType::Walking &&
        _battleRunner.GetVisualInfoForUnit(*_unit)->IsHindered()) {
        ITile& tile = *_unit->CurrentTile();
        Generators::AddMovementHinderedToQueue(tile, tile.TerrainEffects(board), view->BITQueue());
        view->StartQueue();
    }
    for (const Link<ITile> end : {_movedEvent->Destination, _movedEvent->Source})
        for (const Link<ITile> tile : end->Neighbors()) {
            const Link<BaseUnit> neighbour = BattleLogic::TileHelpers::UnitOn(*tile, board);
            if (!neighbour || neighbour->Owner() != _unit->Owner()) continue;
            if (const UnitView* shown = _unitViewProvider.GetUnitView(*neighbour))
                _battleHud.UpdateBuffs(shown, _battleRunner.GetVisualInfoForUnit(*neighbour)->Buffs());
        }
}

}  // namespace Diza

#include "battle/view/BattleEventVisualizer.h"

#include "assets/IResourcesManager.h"
#include "battle/runner/BattleRunner.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/view/BattleAttacks.h"
#include "battle/view/BattleEffects.h"
#include "battle/view/abilities/AbilityViewManager.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/handlers/EventHandlers.h"
#include "battle/view/steps/EndBattleVisualStep.h"
#include "battle/view/steps/MovementVisualStep.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IAudioService.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/units/StatsModifiers.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

BattleEventVisualizer::BattleEventVisualizer(IViewDataSourceDelegate& unitsDelegate,
                                             ITileViewSourceDelegate& tilesDelegate, Diza::BattleHud& battleHud,
                                             BattleUIStateMachine& uiStateMachine, Ptr<EndBattleVisualStep> ending,
                                             engine::Container& services, BattleRunner& runner,
                                             BattleResultsInfo& resultsInfo, IAudioService& audioService,
                                             IAbilityViewManager& abilityViewManager,
                                             IResourcesManager& resourcesManager, ICameraService& cameraService)
    : _unitsDelegate(unitsDelegate),
      _tilesDelegate(tilesDelegate),
      _runner(runner),
      _battleHud(battleHud),
      _resultsInfo(resultsInfo),
      _uiStateMachine(uiStateMachine),
      _audioService(audioService),
      _abilityViewManager(abilityViewManager),
      _resourcesManager(resourcesManager),
      _cameraService(cameraService),
      _ending(std::move(ending)),
      _attacks(services.Create<BattleAttacks>(*this)),
      _effects(Make<BattleEffects>(*this)) {
    _visualSteps->OnAllShown.Add(this, &BattleEventVisualizer::UpdateAllBuffs);
}

void BattleEventVisualizer::OnGameStateEvent(const GameEvent& gameEvent) {
    Visit(gameEvent);
    _battleHud.RefreshInfoPopups();
}

void BattleEventVisualizer::OnBattleEnd() {
    _visualSteps->Clear();
    // Their owner's memory, which holds them, is only freed at the end of the frame.
    _visualSteps->EndLife();
    _ending->EndLife();
    _attacks->EndLife();
    _effects->EndLife();
}

void BattleEventVisualizer::Visit(const GameEvent& gameEvent) { EventHandlers::Show(gameEvent, *this); }

UnitView* BattleEventVisualizer::ViewOf(Unit unit) const { return unit ? _unitsDelegate.GetUnitView(*unit) : nullptr; }

TileView* BattleEventVisualizer::ViewOf(Tile tile) const { return tile ? _tilesDelegate.GetTileView(*tile) : nullptr; }

void BattleEventVisualizer::PlaySound(const AudioClipAssetReference& audioRef) {
    if (audioRef) _audioService.Play2DSound(audioRef);
}

engine::Routine BattleEventVisualizer::WaitUntilFinishedOrEndOfTurnFinished() {
    const bool awaitsTurnChange = _endOfTurnsEnqueued > 0;
    DebugLog::Info("WaiUntilFinished:wasrunning={0}. EnDOfTurns:{1}", awaitsTurnChange, _endOfTurnsEnqueued);
    while (_visualSteps->IsRunning()) {
        co_yield engine::Seconds{0.5};
        if (awaitsTurnChange && _endOfTurnsEnqueued < 1) break;
    }
}

Ptr<MovementVisualStep> BattleEventVisualizer::MoveStepFromEvent(const Ptr<BattleLogic::UnitMovedEvent>& move,
                                                                 bool showStoppers, UnitMovementCallbacks callbacks) {
    const Unit unit = move->Unit->AsUnit();
    if (!unit) return nullptr;
    const auto textOf = [](Tile tile) { return tile ? tile->ToString() : ""; };
    DebugLog::Info("Queuing a Move from {0} to {1}", textOf(move->Source), textOf(move->Destination));
    std::vector<TileView*> path;
    for (const Tile& tile : move->Path) {
        DebugLog::Info("Move {0}", textOf(tile));
        path.push_back(ViewOf(tile));
    }
    const bool isFlying = unit->MovementType() == BattleLogic::MovementType::Flying;
    return Make<MovementVisualStep>(_unitsDelegate, _runner, _battleHud, unit, std::move(path),
                                    FindBestLookAtTileForUnit(unit), isFlying, move, showStoppers,
                                    std::move(callbacks));
}

TileView* BattleEventVisualizer::FindBestLookAtTileForUnit(Unit unit) const {
    return unit && unit->CurrentTile() ? ViewOf(_runner.findBestLookAtTileForUnit(*unit)) : nullptr;
}

void BattleEventVisualizer::ShowIfMovedWhileCrippled(Unit unit) {
    const auto cripples = [](const auto& modifier) {
        return static_cast<bool>(modifier.template As<BattleLogic::MovementOverrideDebuff>());
    };
    if (std::ranges::none_of(unit->StatModifiers(), cripples)) return;
    const Step step = Make<GenericVisualStep>();
    step->SetOnExecuteFinish([this, unit] {
        UnitView* view = ViewOf(unit);
        if (!view) return;
        Generators::AddRuleToQueue("Debuff_Crippled_Moved", view->BITQueue());
        view->StartQueue();
    });
    QueueVisualStep(step);
}

void BattleEventVisualizer::UpdateBuffs(Unit unit) {
    // The kept information may be older than what the rules have done after their last event.
    if (const UnitView* view = ViewOf(unit)) _battleHud.UpdateBuffs(view, _runner.GetVisualInfoQuery(*unit)->Buffs());
}

void BattleEventVisualizer::UpdateAllBuffs() {
    for (const Unit unit : _runner.AllActiveUnits()) UpdateBuffs(unit);
}

void BattleEventVisualizer::UpdateNeighbouringBuffs(Tile tile) {
    for (const Tile& neighbour : tile->Neighbors())
        UpdateBuffs(_runner.GetContent(*neighbour).As<BattleLogic::BaseUnit>());
}

}  // namespace Diza

#pragma once

#include "assets/references/AssetReference.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/units/unitAnimation.h"
#include "rules/logic/GameStateEventDispatcher.h"

namespace BattleLogic {
class UnitAttackedEvent;
class UnitMovedEvent;
}  // namespace BattleLogic

namespace engine {
class Container;
}

namespace Diza {

class BattleAttacks;
class BattleEffects;
class BattleHud;
class BattleResultsInfo;
class BattleRunner;
class BattleUIStateMachine;
class EndBattleVisualStep;
class IAbilityViewManager;
class IAudioService;
class ICameraService;
class IResourcesManager;
class ITileViewSourceDelegate;
class MovementVisualStep;
class TileView;

/// Turns the events of a battle into visual steps and queues them. EventHandlers decides which steps an event needs;
/// this class, BattleAttacks and BattleEffects build them. The rules run far ahead of the screen, so a builder copies
/// at once what its step will show, but looks up views only when the step runs. A step skips whatever needs a missing
/// view.
class BattleEventVisualizer final : public Object, public BattleLogic::IGameStateEventListener {
public:
    using GameEvent = Ptr<BattleLogic::IGameStateEvent>;
    using Attack = Ptr<BattleLogic::UnitAttackedEvent>;
    using Unit = Link<BattleLogic::BaseUnit>;
    using Tile = Link<BattleLogic::ITile>;
    using Step = Ptr<VisualStep>;

    BattleEventVisualizer(IViewDataSourceDelegate& unitsDelegate, ITileViewSourceDelegate& tilesDelegate,
                          Diza::BattleHud& battleHud, BattleUIStateMachine& uiStateMachine,
                          Ptr<EndBattleVisualStep> ending, engine::Container& services, BattleRunner& runner,
                          BattleResultsInfo& resultsInfo, IAudioService& audioService,
                          IAbilityViewManager& abilityViewManager, IResourcesManager& resourcesManager,
                          ICameraService& cameraService);

    void OnGameStateEvent(const GameEvent& gameEvent) override;
    /// Ends all steps, and whatever an attack or effect has planned for later, even in this frame.
    void OnBattleEnd();
    /// Builds the steps of one event. Handlers also call it for nested events.
    void Visit(const GameEvent& gameEvent);

    BattleRunner& Runner() const { return _runner; }
    BattleResultsInfo& ResultsInfo() const { return _resultsInfo; }
    IViewDataSourceDelegate& UnitsDelegate() const { return _unitsDelegate; }
    ITileViewSourceDelegate& TilesDelegate() const { return _tilesDelegate; }
    IAbilityViewManager& AbilityViewManager() const { return _abilityViewManager; }
    Diza::BattleHud& BattleHud() const { return _battleHud; }
    BattleUIStateMachine& UIStateMachine() const { return _uiStateMachine; }
    IResourcesManager& ResourcesManager() const { return _resourcesManager; }
    ICameraService& CameraService() const { return _cameraService; }
    Diza::VisualSteps& VisualSteps() const { return *_visualSteps; }
    BattleAttacks& Attacks() const { return *_attacks; }
    BattleEffects& Effects() const { return *_effects; }
    const Ptr<EndBattleVisualStep>& Ending() const { return _ending; }
    // Returns null for null, and for an object without a view.
    UnitView* ViewOf(Unit unit) const;
    TileView* ViewOf(Tile tile) const;
    void PlaySound(const AudioClipAssetReference& audioRef);

    // Turns
    /// Counts a queued turn change. Dequeue is called when its step starts.
    void EnqueueEndOfTurn() { ++_endOfTurnsEnqueued; }
    void DequeueEndOfTurn() { --_endOfTurnsEnqueued; }
    /// Waits until the queue is idle, or until the last queued turn change has begun to show.
    engine::Routine WaitUntilFinishedOrEndOfTurnFinished();

    // The queue
    void QueueVisualStep(Ptr<IVisualStep> step) { _visualSteps->AddStep(std::move(step)); }
    void StartParallelizing() { _visualSteps->StartParallelizing(); }
    void StopParallelizing() { _visualSteps->StopParallelizing(); }
    void StartSequencing() { _visualSteps->StartSequencing(); }
    void StopSequencing() { _visualSteps->StopSequencing(); }
    [[nodiscard]] Diza::VisualSteps::Block ParallelBlock() { return _visualSteps->ParallelBlock(); }
    [[nodiscard]] Diza::VisualSteps::Block SequentialBlock() { return _visualSteps->SequentialBlock(); }
    [[nodiscard]] Diza::VisualSteps::Block ForkBlock() { return _visualSteps->ForkBlock(); }

    // Movement and buffs
    /// Returns null for an object that is not a unit.
    Ptr<MovementVisualStep> MoveStepFromEvent(const Ptr<BattleLogic::UnitMovedEvent>& move, bool showStoppers,
                                              UnitMovementCallbacks callbacks = {});
    TileView* FindBestLookAtTileForUnit(Unit unit) const;
    void ShowIfMovedWhileCrippled(Unit unit);
    // These functions act at once, without a step.
    void UpdateBuffs(Unit unit);
    void UpdateNeighbouringBuffs(Tile tile);
    /// Also called whenever everything has been shown, since many events can change what a regiment's portrait tells.
    void UpdateAllBuffs();

    Event<BattleLogic::BaseDizaPlayer&> OnTurnChanged;

private:
    IViewDataSourceDelegate& _unitsDelegate;
    ITileViewSourceDelegate& _tilesDelegate;
    BattleRunner& _runner;
    Diza::BattleHud& _battleHud;
    BattleResultsInfo& _resultsInfo;
    BattleUIStateMachine& _uiStateMachine;
    IAudioService& _audioService;
    IAbilityViewManager& _abilityViewManager;
    IResourcesManager& _resourcesManager;
    ICameraService& _cameraService;
    Ptr<Diza::VisualSteps> _visualSteps = Make<Diza::VisualSteps>();
    Ptr<EndBattleVisualStep> _ending;
    Ptr<BattleAttacks> _attacks;
    Ptr<BattleEffects> _effects;
    int _endOfTurnsEnqueued = 0;
};

}  // namespace Diza

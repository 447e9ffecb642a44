#pragma once

#include "assets/references/AssetReference.h"
#include "battle/definitions/AbilityTypes.h"
#include "battle/logic/GameStateEventDispatcher.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/units/unitAnimation.h"
#include "visuals/characters/characterPivots.h"

namespace BattleLogic {
class ChainLightingEvent;
class GameEndedEvent;
class IMetaGameUnitCollection;
class UnitAttackedEvent;
class UnitMovedEvent;
}  // namespace BattleLogic

namespace Diza {

class APlayableMission;
class AttackVisualStep;
class BattleHud;
class BattleResultsInfo;
class BattleRunner;
class BattleUIStateMachine;
class GetHitVisualStep;
class IAbilityViewManager;
class IAudioService;
class IBattleEndBehaviour;
class ICameraService;
class ICoroutineService;
class IResourcesManager;
class ITileViewSourceDelegate;
class ITutorialService;
class MovementVisualStep;
class SoundsCollection;
class TileView;
class UnitVisualInfo;

/// Turns the events of a battle into visual steps and queues them. EventHandlers decides which steps an event needs;
/// this class builds them. The rules run far ahead of the screen, so a builder copies at once what its step will show,
/// but looks up views only when the step runs. A step skips whatever needs a missing view.
class BattleEventVisualizer final : public Object, public BattleLogic::IGameStateEventListener {
public:
    using GameEvent = Ptr<BattleLogic::IGameStateEvent>;
    using Attack = Ptr<BattleLogic::UnitAttackedEvent>;
    using Unit = Link<BattleLogic::BaseUnit>;
    using Tile = Link<BattleLogic::ITile>;
    using Step = Ptr<VisualStep>;

    BattleEventVisualizer(IViewDataSourceDelegate& unitsDelegate, ITileViewSourceDelegate& tilesDelegate,
                          Diza::BattleHud& battleHud, IBattleEndBehaviour& battleEnd, BattleResultsInfo& resultsInfo,
                          BattleUIStateMachine& uiStateMachine, Link<ITutorialService> tutorialService,
                          Ref<SoundsCollection> sounds, BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection,
                          ICoroutineService& coroutineService, IAudioService& audioService);

    void OnGameStateEvent(const GameEvent& gameEvent) override;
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
    /// Sets the damage that fills the damage meter of a portrait.
    void ChangeHighestDamage(float highestDamage) { _highestDamage = highestDamage; }
    /// Returns true for test accounts outside the live market, which win every battle.
    bool AutoPlayForcesWinAllBattles() const { return _autoPlayForcesWinAllBattles; }
    // Returns null for null, and for an object without a view.
    UnitView* ViewOf(Unit unit) const;
    TileView* ViewOf(Tile tile) const;
    void PlaySound(const AudioClipAssetReference& audioRef);

    // Turns and the end
    /// Counts a queued turn change. Dequeue is called when its step starts.
    void EnqueueEndOfTurn() { ++_endOfTurnsEnqueued; }
    void DequeueEndOfTurn() { --_endOfTurnsEnqueued; }
    /// Waits until the queue is idle, or until the last queued turn change has begun to show.
    engine::Routine WaitUntilFinishedOrEndOfTurnFinished();
    /// A battle ends only once, even if several events report the end.
    bool HasGameEnded() const { return _hasGameEnded; }
    void MarkGameEnded() { _hasGameEnded = true; }
    /// The step never finishes.
    Step CreateEndBattleVisualStep(bool lootNotCollected);
    void FireBattleResultReasonIdentifiedSignal(const BattleLogic::GameEndedEvent& gameEnded);

    // The queue
    void QueueVisualStep(Ptr<IVisualStep> step) { _visualSteps->AddStep(std::move(step)); }
    void StartParallelizing() { _visualSteps->StartParallelizing(); }
    void StopParallelizing() { _visualSteps->StopParallelizing(); }
    void StartSequencing() { _visualSteps->StartSequencing(); }
    void StopSequencing() { _visualSteps->StopSequencing(); }
    [[nodiscard]] Diza::VisualSteps::Block ParallelBlock() { return _visualSteps->ParallelBlock(); }
    [[nodiscard]] Diza::VisualSteps::Block SequentialBlock() { return _visualSteps->SequentialBlock(); }
    [[nodiscard]] Diza::VisualSteps::Block ForkBlock() { return _visualSteps->ForkBlock(); }

    // Attacks, hits and deaths
    Ptr<AttackVisualStep> AttackStepFromEvent(const Attack& attack, int animationId, bool isChaining,
                                              BattleLogic::AbilityTypes ability);
    /// Creates the attack step like AttackStepFromEvent, and queues it.
    Ptr<AttackVisualStep> ChainAttack(const Attack& attack, bool isChaining, int animationId,
                                      BattleLogic::AbilityTypes ability);
    /// Creates a step in which the defender is hit, but no attacker is seen to strike.
    Ptr<GetHitVisualStep> GetHurtUnitStep(const Attack& attack, bool isChaining);
    /// Creates the step of GetHurtUnitStep and queues it.
    void HurtUnit(const Attack& attack, bool isChaining);
    void HurtEverybody(const std::vector<Attack>& attacks, bool isChaining, bool parallelize);
    /// The attacker swings once, and all defenders are hit together.
    void EnqueueAoEEvent(BattleLogic::AbilityTypes abilityUsed, Unit attacker, const std::vector<GameEvent>& events,
                         int animationId);
    void EnqueueChainLightningEvent(const BattleLogic::ChainLightingEvent& gameEvent,
                                    BattleLogic::AbilityTypes originatingAbility, int animationId);
    // These functions act at once, without a step.
    void CalculateAttackStatistics(const BattleLogic::UnitAttackedEvent& attack);
    void RemoveBodyFromBattleField(Unit defender);
    /// Updates the strength shown on the unit's stack display and its portrait.
    void ShowStrength(UnitView& view, const UnitVisualInfo& snapshot);
    void ShowUIXP(Unit defender);
    void ShowImpale(Unit defender);

    // Movement and buffs
    /// Returns null for an object that is not a unit.
    Ptr<MovementVisualStep> MoveStepFromEvent(const Ptr<BattleLogic::UnitMovedEvent>& move, bool showStoppers,
                                              UnitMovementCallbacks callbacks = {});
    TileView* FindBestLookAtTileForUnit(Unit unit) const;
    void ShowIfMovedWhileCrippled(Unit unit);
    // These functions act at once, without a step.
    void UpdateBuffs(Unit unit);
    void UpdateNeighbouringBuffs(Tile tile);

    // Effects. A null reference shows nothing. If the action that ends an effect runs before the effect's step, that
    // step shows nothing. All actions do nothing once the battle is gone.
    Step EfxOnUnitPivotVisualStep(const IAssetReference& source, Unit unit, CharacterPivots pivot);
    Step EfxOnUnitVisualStep(const IAssetReference& source, Unit unit);
    Step EfxOnUnitVisualStepWithEndLoopAction(const IAssetReference& source, Unit unit, Callback& endLoopAction);
    Step EfxOnUnitVisualStepWithDestroyAction(const IAssetReference& source, Unit unit, Callback& destroyAction);
    void QueueEfxOnUnit(const IAssetReference& source, Unit unit);
    void QueueEfxOnUnitWithEndLoopAction(const IAssetReference& source, Unit unit, Callback& endLoopAction);
    void QueueEfxOnUnitWithDestroyAction(const IAssetReference& source, Unit unit, Callback& destroyAction);
    // These three set `action` to a callback that starts the effect, and return the callback that ends it.
    Callback CreateEfxOnUnit(const IAssetReference& source, Unit unit, Callback& action);
    Callback SwapMaterialOnUnit(const IAssetReference& material, Unit unit, Callback& action, float duration = 0,
                                const std::string& materialParam = {});
    Callback HideUnit(Unit unit, Callback& action);
    Step CopyAnimatorToUnit(const IAssetReference& source, Unit unit);
    Step RemoveAnimatorFromUnit(Unit unit);
    Step EfxOnTile(const IAssetReference& source, Tile tile);
    void QueueEfxOnTile(const IAssetReference& source, Tile tile);
    /// Sets the effect that replaces the usual one at the unit's next hit.
    void QueueHitVfxOnUnit(const IAssetReference& source, Unit unit);
    /// Queues an effect that is shown when the unit's body is removed.
    void QueueEfxOnUnitDead(const IAssetReference& source, Unit unit);
    Step CreateMovingObject(const IAssetReference& source, Unit from, Unit target, float duration);
    /// Shows an object between two tiles. A model that is one unit long spans both.
    Step CreateObjectInTheMiddle(const IAssetReference& source, Tile fromTile, Tile targetTile,
                                 std::function<void(engine::SceneObject&)> processObjAction = {});
    Step CreateObjectInTheMiddleWithEndLoopAction(const IAssetReference& source, Tile fromTile, Tile targetTile,
                                                  Callback& endLoopAction);
    Ptr<IUndoableVisualStep> CreateObjectWithAnAngle(const IAssetReference& source, Unit unit, float angle);
    Ptr<IUndoableVisualStep> CreateObjectWithAnSyncAngle(const IAssetReference& source, Unit unit, float angle);

    Event<BattleLogic::BaseDizaPlayer&> OnTurnChanged;

private:
    using Effect = Ref<engine::SceneObject>;

    Effect LoadTemplate(const IAssetReference& source) const;
    /// Returns null without a parent.
    Effect CreateEffect(const Effect& source, const Effect& parent) const;
    std::function<Effect()> EffectOnUnit(const IAssetReference& source, Unit unit) const;
    Effect CreateEffectOnUnit(const Effect& source, Unit unit) const;
    Effect CreateEffectInTheMiddle(const Effect& source, Tile fromTile, Tile targetTile) const;
    Ptr<IUndoableVisualStep> UndoableEffectOnUnit(const IAssetReference& source, Unit unit,
                                                  std::function<void(engine::SceneObject&)> turn);
    struct Hit;
    Ptr<Hit> PrepareHit(const Attack& attack);
    void ShowImpact(const BattleLogic::UnitAttackedEvent& attack, const ParticlePivotInformationBundle* particle);
    void ShowDamage(const Ptr<Hit>& hit);
    engine::Routine ShowXPLater(Unit defender);

    IViewDataSourceDelegate& _unitsDelegate;
    ITileViewSourceDelegate& _tilesDelegate;
    BattleRunner& _runner;
    Diza::BattleHud& _battleHud;
    IBattleEndBehaviour& _battleEnd;
    BattleResultsInfo& _resultsInfo;
    BattleUIStateMachine& _uiStateMachine;
    Link<ITutorialService> _tutorialService;
    Ref<SoundsCollection> _sounds;
    BattleLogic::IMetaGameUnitCollection& _metaGameUnitCollection;
    ICoroutineService& _coroutineService;
    IAudioService& _audioService;
    IAbilityViewManager& _abilityViewManager;
    IResourcesManager& _resourcesManager;
    ICameraService& _cameraService;
    Link<APlayableMission> _mission;
    Ptr<Diza::VisualSteps> _visualSteps = Make<Diza::VisualSteps>();
    std::vector<Subscription> _deathEffects;
    float _highestDamage = 1;
    int _endOfTurnsEnqueued = 0;
    bool _hasGameEnded = false;
    bool _autoPlayForcesWinAllBattles = false;
};

}  // namespace Diza

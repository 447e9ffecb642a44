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

/// Turns the events of a battle into steps, and queues them. EventHandlers says which steps an event needs; they are
/// built here. The rules run far ahead of the screen, so a builder notes at once what its step will show, and looks up
/// views only when the step runs. What needs a view that is missing is left out.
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
    /// Builds the steps of one event. Handlers call it for the events inside theirs.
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
    /// What fills the damage meter of a portrait.
    void ChangeHighestDamage(float highestDamage) { _highestDamage = highestDamage; }
    /// Test accounts win whatever happens, outside the live market.
    bool AutoPlayForcesWinAllBattles() const { return _autoPlayForcesWinAllBattles; }
    // Null for none, and for what has no view.
    UnitView* ViewOf(Unit unit) const;
    TileView* ViewOf(Tile tile) const;
    void PlaySound(const AudioClipAssetReference& audioRef);

    // Turns and the end
    /// A turn change is queued; Dequeue follows when its step starts.
    void EnqueueEndOfTurn() { ++_endOfTurnsEnqueued; }
    void DequeueEndOfTurn() { --_endOfTurnsEnqueued; }
    /// Until the queue is idle, or the last queued turn change has begun to show.
    engine::Routine WaitUntilFinishedOrEndOfTurnFinished();
    /// A battle ends once, however many events say so.
    bool HasGameEnded() const { return _hasGameEnded; }
    void MarkGameEnded() { _hasGameEnded = true; }
    /// It never finishes.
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
    /// The same, queued.
    Ptr<AttackVisualStep> ChainAttack(const Attack& attack, bool isChaining, int animationId,
                                      BattleLogic::AbilityTypes ability);
    /// The defender is hit, but the attacker is not seen to strike.
    Ptr<GetHitVisualStep> GetHurtUnitStep(const Attack& attack, bool isChaining);
    /// The same, queued.
    void HurtUnit(const Attack& attack, bool isChaining);
    void HurtEverybody(const std::vector<Attack>& attacks, bool isChaining, bool parallelize);
    /// The attacker swings once, and all are hit together.
    void EnqueueAoEEvent(BattleLogic::AbilityTypes abilityUsed, Unit attacker, const std::vector<GameEvent>& events,
                         int animationId);
    void EnqueueChainLightningEvent(const BattleLogic::ChainLightingEvent& gameEvent,
                                    BattleLogic::AbilityTypes originatingAbility, int animationId);
    // These act at once.
    void CalculateAttackStatistics(const BattleLogic::UnitAttackedEvent& attack);
    void RemoveBodyFromBattleField(Unit defender);
    /// On its stack and its portrait.
    void ShowStrength(UnitView& view, const UnitVisualInfo& snapshot);
    void ShowUIXP(Unit defender);
    void ShowImpale(Unit defender);

    // Movement and buffs
    /// None for what is no unit.
    Ptr<MovementVisualStep> MoveStepFromEvent(const Ptr<BattleLogic::UnitMovedEvent>& move, bool showStoppers,
                                              UnitMovementCallbacks callbacks = {});
    TileView* FindBestLookAtTileForUnit(Unit unit) const;
    void ShowIfMovedWhileCrippled(Unit unit);
    // Both act at once.
    void UpdateBuffs(Unit unit);
    void UpdateNeighbouringBuffs(Tile tile);

    // Effects. A reference that is not set shows nothing. An action that ends an effect may come before the effect's
    // step, which then shows nothing; all actions do nothing once the battle is gone.
    Step EfxOnUnitPivotVisualStep(const IAssetReference& source, Unit unit, CharacterPivots pivot);
    Step EfxOnUnitVisualStep(const IAssetReference& source, Unit unit);
    Step EfxOnUnitVisualStepWithEndLoopAction(const IAssetReference& source, Unit unit, Callback& endLoopAction);
    Step EfxOnUnitVisualStepWithDestroyAction(const IAssetReference& source, Unit unit, Callback& destroyAction);
    void QueueEfxOnUnit(const IAssetReference& source, Unit unit);
    void QueueEfxOnUnitWithEndLoopAction(const IAssetReference& source, Unit unit, Callback& endLoopAction);
    void QueueEfxOnUnitWithDestroyAction(const IAssetReference& source, Unit unit, Callback& destroyAction);
    // These three fill `action` with what begins the effect, and give what ends it.
    Callback CreateEfxOnUnit(const IAssetReference& source, Unit unit, Callback& action);
    Callback SwapMaterialOnUnit(const IAssetReference& material, Unit unit, Callback& action, float duration = 0,
                                const std::string& materialParam = {});
    Callback HideUnit(Unit unit, Callback& action);
    Step CopyAnimatorToUnit(const IAssetReference& source, Unit unit);
    Step RemoveAnimatorFromUnit(Unit unit);
    Step EfxOnTile(const IAssetReference& source, Tile tile);
    void QueueEfxOnTile(const IAssetReference& source, Tile tile);
    /// Replaces the effect of the unit's next hit.
    void QueueHitVfxOnUnit(const IAssetReference& source, Unit unit);
    /// Shown when the unit's body is removed.
    void QueueEfxOnUnitDead(const IAssetReference& source, Unit unit);
    Step CreateMovingObject(const IAssetReference& source, Unit from, Unit target, float duration);
    /// An object that is one unit long spans both tiles.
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
    /// None without a parent.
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

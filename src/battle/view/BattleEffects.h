#pragma once
#include "assets/references/AssetReference.h"
#include "battle/view/BattleEventVisualizer.h"
#include "visuals/characters/characterPivots.h"

namespace Diza {

/// Builds the steps that show effects, materials and objects on units and tiles. A null reference shows nothing. If the
/// action that ends an effect runs before the effect's step, that step shows nothing. All actions do nothing once the
/// battle is gone.
class BattleEffects final : public Object {
public:
    using Unit = BattleEventVisualizer::Unit;
    using Tile = BattleEventVisualizer::Tile;
    using Step = BattleEventVisualizer::Step;

    explicit BattleEffects(BattleEventVisualizer& visualizer) : _visualizer(visualizer) {}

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

    BattleEventVisualizer& _visualizer;
    std::vector<Subscription> _deathEffects;
};

}  // namespace Diza

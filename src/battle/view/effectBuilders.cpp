// The visualizer's builders for effects on units and tiles.
#include "assets/IResourcesManager.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/UnitView.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/ParticleSystem.h"
#include "visuals/behaviours/lifetimeScripts.h"
#include "visuals/behaviours/rotationScripts.h"
#include "visuals/behaviours/timedScripts.h"

namespace Diza {

namespace {

using EffectMaker = std::function<Ref<engine::SceneObject>()>;
using EffectEnder = void (*)(engine::SceneObject&);

void EndLoops(engine::SceneObject& effect) {
    for (auto* particles : effect.GetAllInChildren<engine::ParticleSystem>()) particles->SetLoop(false);
}

void DestroyEffect(engine::SceneObject& effect) { effect.Destroy(); }

void FadeEffect(engine::SceneObject& effect) { effect.AddComponent<ForceDestroyAfterAllComplete>(); }

/// Returns a callback that starts a lasting effect, and sets `endAction` to one that ends it. The rules run ahead of
/// the screen, so the end may come first; the effect then never starts.
Callback LastingEffect(EffectMaker make, EffectEnder end, Callback& endAction) {
    struct Shared {
        Ref<engine::SceneObject> effect;
        bool hasEnded = false;
    };
    const Ptr<Shared> shared = Make<Shared>();
    endAction = [shared, end] {
        if (!std::exchange(shared->hasEnded, true) && shared->effect) end(*shared->effect);
    };
    return [shared, make = std::move(make)] {
        if (!shared->hasEnded) shared->effect = make();
    };
}

}  // namespace

BattleEventVisualizer::Effect BattleEventVisualizer::LoadTemplate(const IAssetReference& source) const {
    return source ? _resourcesManager.Get<engine::SceneObject>(source) : nullptr;
}

BattleEventVisualizer::Effect BattleEventVisualizer::CreateEffect(const Effect& source, const Effect& parent) const {
    return parent ? engine::Instantiate(source.Get(), parent.Get()) : nullptr;
}

BattleEventVisualizer::Effect BattleEventVisualizer::CreateEffectOnUnit(const Effect& source, Unit unit) const {
    if (const UnitView* view = ViewOf(unit)) return CreateEffect(source, view->GetRootTransform());
    const TileView* tile = unit ? ViewOf(unit->CurrentTile()) : nullptr;
    return tile ? CreateEffect(source, tile->GetTransform()) : nullptr;
}

BattleEventVisualizer::Effect BattleEventVisualizer::CreateEffectInTheMiddle(const Effect& source, Tile fromTile,
                                                                             Tile targetTile) const {
    const TileView *from = ViewOf(fromTile), *target = ViewOf(targetTile);
    if (!source || !from || !target) return nullptr;
    const Vec3 span = from->Position() - target->Position();
    const Effect effect = engine::Instantiate(source.Get(), (from->Position() + target->Position()) * 0.5f,
                                              Quat::LookRotation(span.Normalized()), from->GetTransform()->Parent());
    effect->Transform().SetLocalScale({1, 1, span.Length()});
    return effect;
}

BattleEventVisualizer::Step BattleEventVisualizer::EfxOnUnitPivotVisualStep(const IAssetReference& source, Unit unit,
                                                                            CharacterPivots pivot) {
    return Make<GenericVisualStep>([this, loaded = LoadTemplate(source), unit, pivot] {
        const UnitView* view = ViewOf(unit);
        const Effect point = view ? view->View3d().GetPivotPoint(pivot) : nullptr;
        point ? CreateEffect(loaded, point) : CreateEffectOnUnit(loaded, unit);
    });
}

BattleEventVisualizer::Step BattleEventVisualizer::EfxOnUnitVisualStep(const IAssetReference& source, Unit unit) {
    return Make<GenericVisualStep>(EffectOnUnit(source, unit));
}

std::function<BattleEventVisualizer::Effect()> BattleEventVisualizer::EffectOnUnit(const IAssetReference& source,
                                                                                   Unit unit) const {
    return [this, loaded = LoadTemplate(source), unit] { return CreateEffectOnUnit(loaded, unit); };
}

BattleEventVisualizer::Step BattleEventVisualizer::EfxOnUnitVisualStepWithEndLoopAction(const IAssetReference& source,
                                                                                        Unit unit,
                                                                                        Callback& endLoopAction) {
    return Make<GenericVisualStep>(LastingEffect(EffectOnUnit(source, unit), EndLoops, endLoopAction));
}

BattleEventVisualizer::Step BattleEventVisualizer::EfxOnUnitVisualStepWithDestroyAction(const IAssetReference& source,
                                                                                        Unit unit,
                                                                                        Callback& destroyAction) {
    return Make<GenericVisualStep>(LastingEffect(EffectOnUnit(source, unit), DestroyEffect, destroyAction));
}

void BattleEventVisualizer::QueueEfxOnUnit(const IAssetReference& source, Unit unit) {
    QueueVisualStep(EfxOnUnitVisualStep(source, unit));
}

void BattleEventVisualizer::QueueEfxOnUnitWithEndLoopAction(const IAssetReference& source, Unit unit,
                                                            Callback& endLoopAction) {
    QueueVisualStep(EfxOnUnitVisualStepWithEndLoopAction(source, unit, endLoopAction));
}

void BattleEventVisualizer::QueueEfxOnUnitWithDestroyAction(const IAssetReference& source, Unit unit,
                                                            Callback& destroyAction) {
    QueueVisualStep(EfxOnUnitVisualStepWithDestroyAction(source, unit, destroyAction));
}

Callback BattleEventVisualizer::CreateEfxOnUnit(const IAssetReference& source, Unit unit, Callback& action) {
    Callback stop;
    action = Guard(this, LastingEffect(EffectOnUnit(source, unit), FadeEffect, stop));
    return stop;
}

Callback BattleEventVisualizer::SwapMaterialOnUnit(const IAssetReference& material, Unit unit, Callback& action,
                                                   float duration, const std::string& materialParam) {
    const Ref<engine::Material> loaded = material ? _resourcesManager.Get<engine::Material>(material) : nullptr;
    action = Guard(this, [this, loaded, unit, duration, materialParam] {
        if (const UnitView* view = ViewOf(unit)) view->View3d().SetMaterial(loaded, duration, materialParam);
    });
    return Guard(this, [this, unit] {
        if (const UnitView* view = ViewOf(unit)) view->View3d().RestoreMaterial();
    });
}

Callback BattleEventVisualizer::HideUnit(Unit unit, Callback& action) {
    action = Guard(this, [this, unit] {
        if (const UnitView* view = ViewOf(unit)) view->View3d().SetVisibilities(false);
    });
    return Guard(this, [this, unit] {
        if (const UnitView* view = ViewOf(unit)) view->View3d().RestoreVisibilities();
    });
}

BattleEventVisualizer::Step BattleEventVisualizer::CopyAnimatorToUnit(const IAssetReference& source, Unit unit) {
    const Ref<engine::Animator> animator = source ? _resourcesManager.Get<engine::Animator>(source) : nullptr;
    return Make<GenericVisualStep>([this, animator, unit] {
        if (UnitView* view = ViewOf(unit); view && animator) view->CopyAnimator(*animator);
    });
}

BattleEventVisualizer::Step BattleEventVisualizer::RemoveAnimatorFromUnit(Unit unit) {
    return Make<GenericVisualStep>([this, unit] {
        if (UnitView* view = ViewOf(unit)) view->RemoveAnimator();
    });
}

BattleEventVisualizer::Step BattleEventVisualizer::EfxOnTile(const IAssetReference& source, Tile tile) {
    return Make<GenericVisualStep>([this, loaded = LoadTemplate(source), tile] {
        if (const TileView* view = ViewOf(tile)) CreateEffect(loaded, view->GetTransform());
    });
}

void BattleEventVisualizer::QueueEfxOnTile(const IAssetReference& source, Tile tile) {
    QueueVisualStep(EfxOnTile(source, tile));
}

void BattleEventVisualizer::QueueHitVfxOnUnit(const IAssetReference& source, Unit unit) {
    if (UnitView* view = ViewOf(unit)) view->QueueHitVfx(LoadTemplate(source));
}

void BattleEventVisualizer::QueueEfxOnUnitDead(const IAssetReference& source, Unit unit) {
    const UnitView* view = ViewOf(unit);
    if (!view) return;
    const auto show = [this, loaded = LoadTemplate(source),
                       position = view->GetRootTransform()->Transform().Position()] {
        if (loaded && !_battleEnd.IsFinished())
            engine::Instantiate(loaded.Get(), position, loaded->Transform().Rotation());
    };
    _deathEffects.push_back(
        view->GetRootTransform()->AddComponent<ActionOnDestroy>().HandleOnDestroy.Listen(Guard(this, show)));
}

BattleEventVisualizer::Step BattleEventVisualizer::CreateMovingObject(const IAssetReference& source, Unit from,
                                                                      Unit target, float duration) {
    const Step step = Make<WaitVisualStep>(duration);
    step->SetOnExecuteStart([this, loaded = LoadTemplate(source), from, target, duration] {
        if (!loaded || !ViewOf(from) || !ViewOf(target)) return;
        const Effect start = ViewOf(from)->GetRootTransform(), end = ViewOf(target)->GetRootTransform();
        const Vec3 position = start->Transform().Position();
        const Effect object = engine::Instantiate(
            loaded.Get(), position, Quat::LookRotation((position - end->Transform().Position()).Normalized()),
            start->Parent());
        if (auto* mover = object->Get<PositionInterpolator>()) {
            mover->From = start;
            mover->Target = end;
            mover->Duration = duration;
        }
    });
    return step;
}

BattleEventVisualizer::Step
BattleEventVisualizer::CreateObjectInTheMiddle(const IAssetReference& source, Tile fromTile, Tile targetTile,
                                               std::function<void(engine::SceneObject&)> processObjAction) {
    return Make<GenericVisualStep>([=, this, loaded = LoadTemplate(source)] {
        if (const Effect object = CreateEffectInTheMiddle(loaded, fromTile, targetTile))
            CallIfSet(processObjAction, *object);
    });
}

BattleEventVisualizer::Step
BattleEventVisualizer::CreateObjectInTheMiddleWithEndLoopAction(const IAssetReference& source, Tile fromTile,
                                                                Tile targetTile, Callback& endLoopAction) {
    const auto make = [=, this, loaded = LoadTemplate(source)] {
        return CreateEffectInTheMiddle(loaded, fromTile, targetTile);
    };
    return Make<GenericVisualStep>(LastingEffect(make, EndLoops, endLoopAction));
}

Ptr<IUndoableVisualStep> BattleEventVisualizer::UndoableEffectOnUnit(const IAssetReference& source, Unit unit,
                                                                     std::function<void(engine::SceneObject&)> turn) {
    const auto make = [onUnit = EffectOnUnit(source, unit), turn = std::move(turn)] {
        const Effect object = onUnit();
        if (object) turn(*object);
        return object;
    };
    const Ptr<UndoableVisualStep> step = Make<UndoableVisualStep>(nullptr);
    step->SetOnExecuteStart(LastingEffect(make, DestroyEffect, step->UndoAction));
    return step;
}

Ptr<IUndoableVisualStep> BattleEventVisualizer::CreateObjectWithAnAngle(const IAssetReference& source, Unit unit,
                                                                        float angle) {
    return UndoableEffectOnUnit(source, unit, [angle](engine::SceneObject& object) {
        object.Transform().SetLocalEulerAngles({0, angle, 0});
    });
}

Ptr<IUndoableVisualStep> BattleEventVisualizer::CreateObjectWithAnSyncAngle(const IAssetReference& source, Unit unit,
                                                                            float angle) {
    return UndoableEffectOnUnit(source, unit, [angle](engine::SceneObject& object) {
        if (auto* orbit = object.GetInChildren<SyncRotateAroundCenter>(engine::Search::All))
            orbit->SetOffsetDegree(angle);
    });
}

}  // namespace Diza

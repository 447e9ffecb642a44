#include "battle/view/BattleEffects.h"
#include "assets/IResourcesManager.h"
#include "battle/view/board/TileView.h"
#include "battle/view/steps/EndBattleVisualStep.h"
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

BattleEffects::Effect BattleEffects::LoadTemplate(const IAssetReference& source) const {
    return source ? _visualizer.ResourcesManager().Get<engine::SceneObject>(source) : nullptr;
}

BattleEffects::Effect BattleEffects::CreateEffect(const Effect& source, const Effect& parent) const {
    return parent ? engine::Instantiate(source.Get(), parent.Get()) : nullptr;
}

BattleEffects::Effect BattleEffects::CreateEffectOnUnit(const Effect& source, Unit unit) const {
    if (const UnitView* view = _visualizer.ViewOf(unit)) return CreateEffect(source, view->GetRootTransform());
    const TileView* tile = unit ? _visualizer.ViewOf(unit->CurrentTile()) : nullptr;
    return tile ? CreateEffect(source, tile->GetTransform()) : nullptr;
}

BattleEffects::Effect BattleEffects::CreateEffectInTheMiddle(const Effect& source, Tile fromTile,
                                                             Tile targetTile) const {
    const TileView *from = _visualizer.ViewOf(fromTile), *target = _visualizer.ViewOf(targetTile);
    if (!source || !from || !target) return nullptr;
    const Vec3 span = from->Position() - target->Position();
    const Effect effect = engine::Instantiate(source.Get(), (from->Position() + target->Position()) * 0.5f,
                                              Quat::LookRotation(span.Normalized()), from->GetTransform()->Parent());
    effect->Transform().SetLocalScale({1, 1, span.Length()});
    return effect;
}

BattleEffects::Step BattleEffects::EfxOnUnitPivotVisualStep(const IAssetReference& source, Unit unit,
                                                            CharacterPivots pivot) {
    return Make<GenericVisualStep>([this, loaded = LoadTemplate(source), unit, pivot] {
        const UnitView* view = _visualizer.ViewOf(unit);
        const Effect point = view ? view->View3d().GetPivotPoint(pivot) : nullptr;
        point ? CreateEffect(loaded, point) : CreateEffectOnUnit(loaded, unit);
    });
}

BattleEffects::Step BattleEffects::EfxOnUnitVisualStep(const IAssetReference& source, Unit unit) {
    return Make<GenericVisualStep>(EffectOnUnit(source, unit));
}

std::function<BattleEffects::Effect()> BattleEffects::EffectOnUnit(const IAssetReference& source, Unit unit) const {
    return [this, loaded = LoadTemplate(source), unit] { return CreateEffectOnUnit(loaded, unit); };
}

BattleEffects::Step BattleEffects::EfxOnUnitVisualStepWithEndLoopAction(const IAssetReference& source, Unit unit,
                                                                        Callback& endLoopAction) {
    return Make<GenericVisualStep>(LastingEffect(EffectOnUnit(source, unit), EndLoops, endLoopAction));
}

BattleEffects::Step BattleEffects::EfxOnUnitVisualStepWithDestroyAction(const IAssetReference& source, Unit unit,
                                                                        Callback& destroyAction) {
    return Make<GenericVisualStep>(LastingEffect(EffectOnUnit(source, unit), DestroyEffect, destroyAction));
}

void BattleEffects::QueueEfxOnUnit(const IAssetReference& source, Unit unit) {
    _visualizer.QueueVisualStep(EfxOnUnitVisualStep(source, unit));
}

void BattleEffects::QueueEfxOnUnitWithEndLoopAction(const IAssetReference& source, Unit unit, Callback& endLoopAction) {
    _visualizer.QueueVisualStep(EfxOnUnitVisualStepWithEndLoopAction(source, unit, endLoopAction));
}

void BattleEffects::QueueEfxOnUnitWithDestroyAction(const IAssetReference& source, Unit unit, Callback& destroyAction) {
    _visualizer.QueueVisualStep(EfxOnUnitVisualStepWithDestroyAction(source, unit, destroyAction));
}

Callback BattleEffects::CreateEfxOnUnit(const IAssetReference& source, Unit unit, Callback& action) {
    Callback stop;
    action = Guard(this, LastingEffect(EffectOnUnit(source, unit), FadeEffect, stop));
    return stop;
}

Callback BattleEffects::SwapMaterialOnUnit(const IAssetReference& material, Unit unit, Callback& action, float duration,
                                           const std::string& materialParam) {
    const Ref<engine::Material> loaded =
        material ? _visualizer.ResourcesManager().Get<engine::Material>(material) : nullptr;
    action = Guard(this, [this, loaded, unit, duration, materialParam] {
        if (const UnitView* view = _visualizer.ViewOf(unit))
            view->View3d().SetMaterial(loaded, duration, materialParam);
    });
    return Guard(this, [this, unit] {
        if (const UnitView* view = _visualizer.ViewOf(unit)) view->View3d().RestoreMaterial();
    });
}

Callback BattleEffects::HideUnit(Unit unit, Callback& action) {
    action = Guard(this, [this, unit] {
        if (const UnitView* view = _visualizer.ViewOf(unit)) view->View3d().SetVisibilities(false);
    });
    return Guard(this, [this, unit] {
        if (const UnitView* view = _visualizer.ViewOf(unit)) view->View3d().RestoreVisibilities();
    });
}

BattleEffects::Step BattleEffects::CopyAnimatorToUnit(const IAssetReference& source, Unit unit) {
    const Ref<engine::Animator> animator =
        source ? _visualizer.ResourcesManager().Get<engine::Animator>(source) : nullptr;
    return Make<GenericVisualStep>([this, animator, unit] {
        if (UnitView* view = _visualizer.ViewOf(unit); view && animator) view->CopyAnimator(*animator);
    });
}

BattleEffects::Step BattleEffects::RemoveAnimatorFromUnit(Unit unit) {
    return Make<GenericVisualStep>([this, unit] {
        if (UnitView* view = _visualizer.ViewOf(unit)) view->RemoveAnimator();
    });
}

BattleEffects::Step BattleEffects::EfxOnTile(const IAssetReference& source, Tile tile) {
    return Make<GenericVisualStep>([this, loaded = LoadTemplate(source), tile] {
        if (const TileView* view = _visualizer.ViewOf(tile)) CreateEffect(loaded, view->GetTransform());
    });
}

void BattleEffects::QueueEfxOnTile(const IAssetReference& source, Tile tile) {
    _visualizer.QueueVisualStep(EfxOnTile(source, tile));
}

void BattleEffects::QueueHitVfxOnUnit(const IAssetReference& source, Unit unit) {
    if (UnitView* view = _visualizer.ViewOf(unit)) view->QueueHitVfx(LoadTemplate(source));
}

void BattleEffects::QueueEfxOnUnitDead(const IAssetReference& source, Unit unit) {
    const UnitView* view = _visualizer.ViewOf(unit);
    if (!view) return;
    const auto show = [this, loaded = LoadTemplate(source),
                       position = view->GetRootTransform()->Transform().Position()] {
        if (loaded && !_visualizer.Ending()->IsOver())
            engine::Instantiate(loaded.Get(), position, loaded->Transform().Rotation());
    };
    _deathEffects.push_back(
        view->GetRootTransform()->AddComponent<ActionOnDestroy>().HandleOnDestroy.Listen(Guard(this, show)));
}

BattleEffects::Step BattleEffects::CreateMovingObject(const IAssetReference& source, Unit from, Unit target,
                                                      float duration) {
    const Step step = Make<WaitVisualStep>(duration);
    step->SetOnExecuteStart([this, loaded = LoadTemplate(source), from, target, duration] {
        if (!loaded || !_visualizer.ViewOf(from) || !_visualizer.ViewOf(target)) return;
        const Effect start = _visualizer.ViewOf(from)->GetRootTransform(),
                     end = _visualizer.ViewOf(target)->GetRootTransform();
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

BattleEffects::Step BattleEffects::CreateObjectInTheMiddle(const IAssetReference& source, Tile fromTile,
                                                           Tile targetTile,
                                                           std::function<void(engine::SceneObject&)> processObjAction) {
    return Make<GenericVisualStep>([=, this, loaded = LoadTemplate(source)] {
        if (const Effect object = CreateEffectInTheMiddle(loaded, fromTile, targetTile))
            CallIfSet(processObjAction, *object);
    });
}

BattleEffects::Step BattleEffects::CreateObjectInTheMiddleWithEndLoopAction(const IAssetReference& source,
                                                                            Tile fromTile, Tile targetTile,
                                                                            Callback& endLoopAction) {
    const auto make = [=, this, loaded = LoadTemplate(source)] {
        return CreateEffectInTheMiddle(loaded, fromTile, targetTile);
    };
    return Make<GenericVisualStep>(LastingEffect(make, EndLoops, endLoopAction));
}

Ptr<IUndoableVisualStep> BattleEffects::UndoableEffectOnUnit(const IAssetReference& source, Unit unit,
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

Ptr<IUndoableVisualStep> BattleEffects::CreateObjectWithAnAngle(const IAssetReference& source, Unit unit, float angle) {
    return UndoableEffectOnUnit(source, unit, [angle](engine::SceneObject& object) {
        object.Transform().SetLocalEulerAngles({0, angle, 0});
    });
}

Ptr<IUndoableVisualStep> BattleEffects::CreateObjectWithAnSyncAngle(const IAssetReference& source, Unit unit,
                                                                    float angle) {
    return UndoableEffectOnUnit(source, unit, [angle](engine::SceneObject& object) {
        if (auto* orbit = object.GetInChildren<SyncRotateAroundCenter>(engine::Search::All))
            orbit->SetOffsetDegree(angle);
    });
}

}  // namespace Diza

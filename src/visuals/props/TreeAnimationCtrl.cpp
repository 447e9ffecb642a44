#include "visuals/props/TreeAnimationCtrl.h"
#include "base/Guard.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/animation/AnimationCallbackListener.h"
#include "visuals/animation/AnimationExtensions.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

void SetDisolveOf(const Ref<engine::Renderer>& renderer, float value) {
    engine::Material* material = renderer ? renderer->Material() : nullptr;
    if (!material) return;
    if (!material->Has(TreeAnimationCtrl::DISOLVE_PROPERTY))
        return DebugLog::Notice("Shader does not have disolve property");
    material->SetFloat(TreeAnimationCtrl::DISOLVE_PROPERTY, value);
}

/// The remains of a tree. Its unit may have been destroyed already.
struct DeadTree {
    Ref<engine::SceneObject> visual;
    Ref<engine::Renderer> renderer;
    Ref<engine::Material> dissolving;
    float seconds;
};

engine::Routine Dissolve(DeadTree tree) {
    if (tree.renderer && tree.dissolving) tree.renderer->SetMaterial(tree.dissolving->Copy());
    for (const GameStopwatch watch; watch.Elapsed() < tree.seconds;) {
        SetDisolveOf(tree.renderer, Lerp(0, TreeAnimationCtrl::DISOLVE_MAX_VALUE, watch.Elapsed() / tree.seconds));
        co_yield engine::NextFrame{};
    }
    SetDisolveOf(tree.renderer, TreeAnimationCtrl::DISOLVE_MAX_VALUE);
    co_yield engine::NextFrame{};
    if (tree.visual) tree.visual->Destroy();
}

}  // namespace

void TreeAnimationCtrl::Spawn(Callback onFinish) {
    Anim->Transform().SetEulerAngles({0, 180, 0});
    AnimationExtensions::Play(Anim, GrowAnimation, Guard(this, [this] { Idle(); }));
    if (onFinish) onFinish();
}

void TreeAnimationCtrl::Idle() {
    if (!_dying) AnimationExtensions::Play(Anim, IdleAnimation);
}

void TreeAnimationCtrl::ReceiveHit() {
    if (!_dying) AnimationExtensions::Play(Anim, HitAnimation);
}

void TreeAnimationCtrl::Heal(Callback onHeal) {
    AnimationExtensions::Play(Anim, HealAnimation);
    if (SporesFxTemplate && Anim)
        engine::Instantiate(SporesFxTemplate.Get(), &Anim->Object())->Transform().SetLocalScale(Vec3::One);
    if (onHeal) onHeal();
}

void TreeAnimationCtrl::Die(Callback onDeath) {
    CallIfSetAfter(DieAfter, std::move(onDeath));
    if (std::exchange(_dying, true)) return;
    Anim->Object().SetParent(nullptr);  // the dead tree remains after the unit
    AnimationExtensions::Play(Anim, DeathAnimation,
                              [tree = DeadTree{Anim->Object(), MainRenderer, DisolveMaterial, DisolveTime}] {
                                  if (auto* host = AnimationCallbackListener::Instance())
                                      host->StartRoutine(Dissolve(tree));
                                  else if (tree.visual)
                                      tree.visual->Destroy();
                              });
}

void TreeAnimationCtrl::SetDisolve(float value) { SetDisolveOf(MainRenderer, value); }

void TreeAnimationCtrl::OnDestroyed() {
    if (!_dying) SetDisolve(0);  // resetting a dead tree would make it visible again for a frame
}

}  // namespace Diza

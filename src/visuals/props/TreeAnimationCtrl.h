#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "visuals/animation/AnimationInfo.h"
#include "visuals/props/AnimationCtrl.h"

namespace Diza {

/// A summoned tree. It grows, releases spores to heal, and dissolves after its death.
class TreeAnimationCtrl final : public AnimationCtrl {
public:
    static constexpr std::string_view DISOLVE_PROPERTY = "_DisolveAmount";
    static constexpr float DISOLVE_MAX_VALUE = 1.5f;

    // Both call back at once, not at the end of the clip.
    void Spawn(Callback onFinish) override;
    void Heal(Callback onHeal);

    void Idle();
    void Grow() {}
    void ReceiveHit() override;
    void Die(Callback onDeath) override;
    void SetDisolve(float value);

    void OnDestroyed() override;

    Ref<engine::Animation> Anim;
    AnimationInfo GrowAnimation;
    AnimationInfo IdleAnimation;
    AnimationInfo HitAnimation;
    AnimationInfo HealAnimation;
    AnimationInfo DeathAnimation;
    Ref<engine::SceneObject> SporesFxTemplate;
    float DieAfter = 0.5f;
    float DisolveTime = 1;
    Ref<engine::Renderer> MainRenderer;
    Ref<engine::Material> DisolveMaterial;

    FIELDS(Anim, GrowAnimation, IdleAnimation, HitAnimation, HealAnimation, DeathAnimation, SporesFxTemplate, DieAfter,
           DisolveTime, MainRenderer, DisolveMaterial)

private:
    bool _dying = false;
};

}  // namespace Diza

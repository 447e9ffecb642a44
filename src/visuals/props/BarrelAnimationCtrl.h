#pragma once
#include "visuals/animation/AnimationInfo.h"
#include "visuals/behaviours/FadeAnimator.h"
#include "visuals/particles/particleScripts.h"
#include "visuals/props/AnimationCtrl.h"

namespace Diza {

class ICameraService;

/// A barrel that explodes when it dies.
class BarrelAnimationCtrl final : public AnimationCtrl {
public:
    void ReceiveHit() override {}
    void Die(Callback onDeath) override;
    void Explode();

    void OnCreated() override { ShowBroken(false); }

    Ref<FxParticles> BoomFx;
    Ref<engine::SceneObject> Visual;  // the intact barrel
    Ref<engine::Animation> AnimCtrl;  // the broken barrel
    AnimationInfo DieAnim;
    Ref<FadeAnimator> Fade;
    float DieAfter = 0.5f;
    std::vector<Ref<engine::SceneObject>> Particles;

    FIELDS(BoomFx, Visual, AnimCtrl, DieAnim, Fade, DieAfter, Particles)

private:
    void ShowBroken(bool broken);

    engine::Service<ICameraService> _camera{this};
};

}  // namespace Diza

#pragma once
#include "visuals/props/BarrelAnimationCtrl.h"
#include "visuals/props/CanonBall.h"

namespace Diza {

class ICameraService;

/// Aims and fires a mortar, and launches fragments from the place of impact.
class MortarAnimationCtrl final : public AnimationCtrl {
public:
    using Place = Ref<engine::SceneObject>;

    /// A second call before the shot replaces its target and callback.
    void Fire(Place mainTarget, Callback onExplode);
    void Fragment(const Place& source, const Place& target, Callback onExplode);
    void AimAt(const Place& target, Callback onFinish);
    void ShootNow();
    void ToggleDetonatorFx(bool isActive);

    void ReceiveHit() override;
    void Die(Callback onDeath) override;
    void OnStarted() override;

    Ref<engine::Animation> Anim;
    AnimationInfo FireAnimation;
    AnimationInfo IdleAnimation;
    AnimationInfo HitAnimation;
    float DelayBeforeShooting = 0.5f;
    float AimAtTargetSpeed = 5;  // degrees per second
    float LagBeforeFire = 0.05f;
    Ref<CanonBall> ProjectileTemplate;
    Ref<CanonBall> FragmentTemplate;
    Ref<engine::SceneObject> ProjectileLocator;
    Ref<engine::SceneObject> RotationAnchor;
    Ref<engine::SceneObject> DetonatorFx;
    AnimationInfo DeathAnimation;
    Ref<engine::Animation> DeathAnim;  // on a separate model
    float DieAfter = 0.5f;

    FIELDS(Anim, FireAnimation, IdleAnimation, HitAnimation, DelayBeforeShooting, AimAtTargetSpeed, LagBeforeFire,
           ProjectileTemplate, FragmentTemplate, ProjectileLocator, RotationAnchor, DetonatorFx, DeathAnimation,
           DeathAnim, DieAfter)

private:
    engine::Routine Aim(Vec3 target, Callback onFinish);

    engine::Service<ICameraService> _camera{this};
    Place _fireTarget;
    Callback _onExplode;
};

/// An authoring tool that fires a mortar after a second, and explodes some barrels a second after the impact.
class TestMortarAnimationCtrl final : public engine::Component {
public:
    void OnStarted() override;

    Ref<engine::SceneObject> FakeDestination;
    Ref<MortarAnimationCtrl> Mortar;
    std::vector<Ref<BarrelAnimationCtrl>> Barrels;

    FIELDS(FakeDestination, Mortar, Barrels)

private:
    void ExplodeBarrelsSoon();
};

}  // namespace Diza

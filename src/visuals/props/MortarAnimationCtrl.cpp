#include "visuals/props/MortarAnimationCtrl.h"
#include "base/Guard.h"
#include "visuals/animation/AnimationExtensions.h"
#include "visuals/animation/AnimationUtils.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

void LaunchBall(const CanonBall& source, const Vec3& from, const Vec3& to, Ref<ICameraService> camera,
                AnimationCtrl::Callback onExplode) {
    auto* ball = engine::Instantiate(&source.Object(), from, Quat())->Get<CanonBall>();
    ball->Fire(from, to, [ball, camera = std::move(camera), onExplode = std::move(onExplode)] {
        camera->Shake(CameraSettings::MORTAREXPLODEMAIN);
        ball->Boom(onExplode);
    });
}

}  // namespace

void MortarAnimationCtrl::OnStarted() {
    ToggleDetonatorFx(false);
    AnimationExtensions::Play(Anim, IdleAnimation);
}

void MortarAnimationCtrl::ToggleDetonatorFx(bool isActive) { SetActiveIfSet(DetonatorFx, isActive); }

void MortarAnimationCtrl::AimAt(const Place& target, Callback onFinish) {
    StartRoutine(Aim(PositionOf(target), std::move(onFinish)));
}

engine::Routine MortarAnimationCtrl::Aim(Vec3 target, Callback onFinish) {
    const Quat from = RotationAnchor->Transform().Rotation();
    const Quat to = AnimationUtils::GetLookRotation(Transform().Position(), target, true);
    const float duration = Angle(from, to) / AimAtTargetSpeed;
    for (const GameStopwatch watch; watch.Elapsed() < duration;) {
        RotationAnchor->Transform().SetRotation(Lerp(from, to, watch.Elapsed() / duration));
        co_yield engine::NextFrame{};
    }
    RotationAnchor->Transform().SetRotation(to);
    co_yield engine::Seconds{LagBeforeFire};
    if (onFinish) onFinish();
}

void MortarAnimationCtrl::Fire(Place mainTarget, Callback onExplode) {
    _fireTarget = mainTarget;
    _onExplode = std::move(onExplode);
    AimAt(mainTarget, [this] {
        ToggleDetonatorFx(true);
        AnimationExtensions::Play(Anim, FireAnimation);
        CallAfter(DelayBeforeShooting, [this] { ShootNow(); });
    });
}

void MortarAnimationCtrl::ShootNow() {
    ToggleDetonatorFx(false);
    _camera->Shake(CameraSettings::MORTARSHOOT);
    LaunchBall(*ProjectileTemplate, PositionOf(ProjectileLocator), PositionOf(_fireTarget), _camera, _onExplode);
}

void MortarAnimationCtrl::Fragment(const Place& source, const Place& target, Callback onExplode) {
    LaunchBall(*FragmentTemplate, PositionOf(source), PositionOf(target), _camera, std::move(onExplode));
}

void MortarAnimationCtrl::ReceiveHit() { AnimationExtensions::Play(Anim, HitAnimation); }

void MortarAnimationCtrl::Die(Callback onDeath) {
    CallIfSetAfter(DieAfter, std::move(onDeath));
    Anim->Object().SetActive(false);
    if (!DeathAnim) return;  // the mortar is already dead
    engine::SceneObject* wreck = &DeathAnim->Object();
    wreck->SetActive(true);
    wreck->SetParent(nullptr);  // the wreck remains after the unit
    AnimationExtensions::Play(DeathAnim, DeathAnimation, Guard(wreck, [wreck] { wreck->Destroy(); }));
}

void TestMortarAnimationCtrl::OnStarted() {
    CallAfter(1, [this] { Mortar->Fire(FakeDestination, Guard(this, [this] { ExplodeBarrelsSoon(); })); });
}

void TestMortarAnimationCtrl::ExplodeBarrelsSoon() {
    CallAfter(1, [this] {
        for (const Ref<BarrelAnimationCtrl>& barrel : Barrels) barrel->Explode();
    });
}

}  // namespace Diza

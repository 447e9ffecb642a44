#include "visuals/props/BarrelAnimationCtrl.h"
#include "base/Guard.h"
#include "visuals/animation/AnimationExtensions.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/motion.h"

namespace Diza {

void BarrelAnimationCtrl::ShowBroken(bool broken) {
    SetActiveIfSet(Visual, !broken);
    if (AnimCtrl) AnimCtrl->Object().SetActive(broken);
    for (const Ref<engine::SceneObject>& particles : Particles) SetActiveIfSet(particles, broken);
}

void BarrelAnimationCtrl::Die(Callback onDeath) {
    CallIfSetAfter(DieAfter, std::move(onDeath));
    Explode();
}

void BarrelAnimationCtrl::Explode() {
    _camera->Shake(CameraSettings::BARRELEXPLODE);
    ShowBroken(true);
    if (AnimCtrl) {
        engine::SceneObject* broken = &AnimCtrl->Object();
        broken->SetParent(nullptr);  // the broken barrel remains after the unit
        const float length =
            AnimationExtensions::Play(AnimCtrl, DieAnim, Guard(broken, [broken] { broken->Destroy(); }));
        if (Fade) Fade->Fade(DieAfter, length - DieAfter, nullptr, false);
    }
    if (BoomFx) BoomFx->Spawn(Transform().Position(), &Object());
}

}  // namespace Diza

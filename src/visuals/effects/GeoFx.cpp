/*
 * Plays a clip on an effect object and ties the object's lifetime to the end of that clip or to a
 * fade-out. The fader is looked up on creation, so it is known before the start and before Stop.
 */
#include "visuals/effects/GeoFx.h"
#include "base/Guard.h"
#include "visuals/animation/AnimationExtensions.h"

namespace Diza {

void GeoFx::OnStarted() {
    if (AutoPlay) Play();
    if (ResetTransformOnStart) Transform().SetLocal({}, {}, Vec3::One);
    if (_fader) _fader->Fade(nullptr, false);
}

void GeoFx::OnDestroyed() { AnimationExtensions::StopCallbacks(Anim); }

void GeoFx::Play() {
    std::function<void()> onFinish;
    if (DestroyOnFinish) onFinish = Guard(this, [this] { Object().Destroy(); });
    AnimationExtensions::Play(Anim, FxAnim, std::move(onFinish));
}

void GeoFx::Stop() {
    // Without a fader no fade would ever finish and call back, so the object is destroyed
    // directly.
    if (!_fader) return Object().Destroy();
    _fader->StopAllRoutines();  // stops a fade-in that may still be running
    _fader->Fade([this] { Object().Destroy(); }, true);
}

void ElectrocuteFx::Electrocute(std::function<void()> onChain) {
    if (onChain) CallAfter(ChainAfterTime, std::move(onChain));
}

}  // namespace Diza

/*
 * Runs small effects over time: material values, movement, volume and delayed activation. Most are
 * routines that begin with their component and advance once per frame, while the sound fade works
 * in OnFrame after a delayed call has released it. Several clean up at the end by removing the
 * component or its whole object.
 */
#include "visuals/behaviours/timedScripts.h"
#include "visuals/behaviours/ownMaterial.h"
#include "visuals/motion.h"

namespace Diza {

engine::Routine AnimateMaterialParam::Animate() {
    // Ends early if the material vanishes. A Duration of 0 skips the loop, so nothing is divided
    // by it.
    for (const GameStopwatch watch; watch.Elapsed() < Duration && Material;) {
        Material->SetFloat(Parameter, Clamp01(watch.Elapsed() / Duration));
        co_yield engine::NextFrame{};
    }
    Destroy();
}

engine::Routine PositionInterpolator::Move() {
    for (const GameStopwatch watch; watch.Elapsed() < Duration && From && Target;) {
        // Both positions are read anew in each frame, so the path follows objects that move.
        Transform().SetPosition(Lerp(PositionOf(From), PositionOf(Target), Curve.Evaluate(watch.Elapsed() / Duration)));
        co_yield engine::NextFrame{};
    }
    // The loop stops without a step at the full duration, so the object is put exactly on the
    // target here.
    if (Target) Transform().SetPosition(PositionOf(Target));
    Object().Destroy();
}

engine::Routine LerpColorSwitchShader::Swing() {
    const Ref<engine::Material> material = OwnMaterialOf(*this);
    // Has no exit of its own; OnDisabled stops it.
    for (float from = 0, to = 1, t = 0;;) {
        t += FrameTime() / Speed;
        if (material) material->SetFloat("_Switch", Lerp(from, to, t));
        // Turns only above 1: with Speed 2 and frames of 0.5 seconds, t grows by 0.25 and the
        // fifth step swaps the ends.
        if (t > 1) {
            t = 0;
            std::swap(from, to);
        }
        co_yield engine::NextFrame{};
    }
}

void SoundFadeIn::OnStarted() {
    if (!audioSource) audioSource = Get<engine::AudioSource>();
    audioSource->SetVolume(0);
    // Clears a value of true set beforehand, which would otherwise skip the initial delay.
    fadeIn = false;
    CallAfter(initialDelay, [this] { fadeIn = true; });
}

void SoundFadeIn::OnFrame() {
    if (!fadeIn) return;
    // At 0.05 per second, a target of 0.5 takes 10 seconds.
    if (audioSource->Volume() < targetVolume)
        return audioSource->SetVolume(audioSource->Volume() + FrameTime() * fadeSpeed);
    // The last step can overshoot, so the volume is set back to the exact target.
    audioSource->SetVolume(targetVolume);
    fadeIn = false;
    SetEnabled(false);
}

engine::Routine ActivateAfterTime::Activate() {
    co_yield engine::Seconds{TimeToWait};
    SetActiveIfSet(ObjectToActivate, true);
}

void ActivateAfterTimeFromCode::SetActive(Ref<engine::SceneObject> target, bool state, float timeToWait,
                                          std::function<void()> callbackWhenStateChanged) {
    CallAfter(timeToWait, [this, target, state, callback = std::move(callbackWhenStateChanged)] {
        SetActiveIfSet(target, state);
        const std::function<void()> tell = callback;  // a copy, because destroying the object also destroys this lambda
        Object().Destroy();
        // Runs after the target has been switched and Destroy called, so from here on only the
        // local copy is used.
        if (tell) tell();
    });
}

}  // namespace Diza

#pragma once
#include "visuals/animation/AnimationInfo.h"
#include "visuals/behaviours/FadeAnimator.h"

namespace Diza {

/// An effect made of meshes and a clip. It fades in and out and can destroy itself at the end.
class GeoFx : public engine::Component {
public:
    void Play();
    /// Destroys its object, after fading out if it has a FadeAnimator.
    void Stop();

    void OnCreated() override { _fader = Get<FadeAnimator>(); }
    void OnStarted() override;
    void OnDestroyed() override;

    AnimationInfo FxAnim;
    Ref<engine::Animation> Anim;
    bool AutoPlay = false;
    bool ResetTransformOnStart = false;
    bool DestroyOnFinish = false;

    FIELDS(FxAnim, Anim, AutoPlay, ResetTransformOnStart, DestroyOnFinish)

private:
    Ref<FadeAnimator> _fader;
};

/// The effect on a unit that is hit by lightning.
class ElectrocuteFx final : public GeoFx {
public:
    /// Calls back at the moment when the lightning may jump to the next unit.
    void Electrocute(std::function<void()> onChain);

    float ChainAfterTime = 0.1f;

    FIELDS_OF(GeoFx, ChainAfterTime)
};

}  // namespace Diza

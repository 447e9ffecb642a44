#pragma once
#include "visuals/animation/AnimationInfo.h"
#include "visuals/behaviours/FadeAnimator.h"

namespace Diza {

/// Plays, fades and removes an effect of meshes and a clip.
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

/// The hit of a lightning.
class ElectrocuteFx final : public GeoFx {
public:
    /// Calls back when the lightning may jump on.
    void Electrocute(std::function<void()> onChain);

    float ChainAfterTime = 0.1f;

    FIELDS_OF(GeoFx, ChainAfterTime)
};

}  // namespace Diza

#pragma once
#include "base/Curve.h"
#include "engine/drawing/Material.h"
#include "engine/sound/AudioSource.h"

namespace Diza {

/// Animates a float property of a material from 0 to 1, then removes itself.
class AnimateMaterialParam final : public engine::Component {
public:
    void OnStarted() override { StartRoutine(Animate()); }

    std::string Parameter;
    float Duration = 0;
    Ref<engine::Material> Material;

    FIELDS(Parameter, Duration, Material)

private:
    engine::Routine Animate();
};

/// Moves its object from one object to another, then destroys it.
class PositionInterpolator final : public engine::Component {
public:
    void OnStarted() override { StartRoutine(Move()); }

    Ref<engine::SceneObject> From;
    Ref<engine::SceneObject> Target;
    float Duration = 0;
    base::Curve Curve = base::Curve::Linear();

    FIELDS(From, Target, Duration, Curve)

private:
    engine::Routine Move();
};

/// Animates "_Switch" of its renderer's material back and forth between 0 and 1.
class LerpColorSwitchShader final : public engine::Component {
public:
    void OnEnabled() override { StartRoutine(Swing()); }
    void OnDisabled() override { StopAllRoutines(); }

    float Speed = 1;  // seconds from 0 to 1

    FIELDS(Speed)

private:
    engine::Routine Swing();
};

class SoundFadeIn final : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

    Ref<engine::AudioSource> audioSource;  // by default the one on the same object
    float targetVolume = 0.5f;
    float initialDelay = 0.2f;
    float fadeSpeed = 0.05f;  // volume per second
    bool fadeIn = false;

    FIELDS(audioSource, targetVolume, initialDelay, fadeSpeed, fadeIn)
};

/// Activates an object a given time after its own start.
class ActivateAfterTime final : public engine::Component {
public:
    void OnStarted() override { StartRoutine(Activate()); }

    float TimeToWait = 0;
    Ref<engine::SceneObject> ObjectToActivate;

    FIELDS(TimeToWait, ObjectToActivate)

private:
    engine::Routine Activate();
};

/// Needs an object of its own, which it destroys after switching the target.
class ActivateAfterTimeFromCode final : public engine::Component {
public:
    void SetActive(Ref<engine::SceneObject> target, bool state, float timeToWait,
                   std::function<void()> callbackWhenStateChanged = nullptr);
};

}  // namespace Diza

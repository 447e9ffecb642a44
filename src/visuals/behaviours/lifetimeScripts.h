#pragma once
#include "base/Event.h"
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

class ActionOnDestroy final : public engine::Component {
public:
    void OnDestroyed() override { HandleOnDestroy.Raise(); }

    Event<> HandleOnDestroy;
};

/// Destroys its object when one particle system has run out.
class DestroyAfterComplete final : public engine::Component {
public:
    void OnFrame() override;

    FIELDS(_particleSystem)

private:
    Ref<engine::ParticleSystem> _particleSystem;
};

/// Destroys its object when all listed particle systems have run out.
class DestroyAfterAllComplete : public engine::Component {
public:
    void OnFrame() override;

    FIELDS(_particleSystems)

protected:
    std::vector<Ref<engine::ParticleSystem>> _particleSystems;
};

/// Ends an effect softly: nothing more is emitted, and its object goes with the last particle.
class ForceDestroyAfterAllComplete final : public DestroyAfterAllComplete {
public:
    void OnStarted() override;
};

/// Destroys its object some seconds after its start.
class DestroyAfterTime final : public engine::Component {
public:
    void OnStarted() override { Object().DestroyAfter(Seconds); }

    float Seconds = 0;

    FIELDS(Seconds)
};

/// Destroys an effect after the duration of its particle system, or after its own time, whichever is earlier.
class AutoDestroy final : public engine::Component {
public:
    void OnStarted() override;

    float DestroyAfterTime = -1;  // below 0: off

    FIELDS(DestroyAfterTime)
};

class DestroyOnAnimationEnd final : public engine::Component {
public:
    void DestroyObjectOnAnimationEnd() { Object().Destroy(); }
    ACTIONS(DestroyObjectOnAnimationEnd)
};

}  // namespace Diza

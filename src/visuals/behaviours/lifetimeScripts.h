#pragma once
#include "base/Event.h"
#include "engine/drawing/ParticleSystem.h"

namespace Diza {

class ActionOnDestroy final : public engine::Component {
public:
    void OnDestroyed() override { HandleOnDestroy.Raise(); }

    Event<> HandleOnDestroy;
};

/// Destroys its object when a particle system has finished.
class DestroyAfterComplete final : public engine::Component {
public:
    void OnFrame() override;

    FIELDS(_particleSystem)

private:
    Ref<engine::ParticleSystem> _particleSystem;
};

/// Destroys its object when all listed particle systems have finished.
class DestroyAfterAllComplete : public engine::Component {
public:
    void OnFrame() override;

    FIELDS(_particleSystems)

protected:
    std::vector<Ref<engine::ParticleSystem>> _particleSystems;
};

/// Stops all emitters of an effect, and destroys its object when the last particle is gone.
class ForceDestroyAfterAllComplete final : public DestroyAfterAllComplete {
public:
    void OnStarted() override;
};

/// Destroys its object a given time after its start.
class DestroyAfterTime final : public engine::Component {
public:
    void OnStarted() override { Object().DestroyAfter(Seconds); }

    float Seconds = 0;

    FIELDS(Seconds)
};

/// Destroys an effect after the duration of its particle system or after DestroyAfterTime, whichever is earlier.
class AutoDestroy final : public engine::Component {
public:
    void OnStarted() override;

    float DestroyAfterTime = -1;  // in seconds; not used if it is below 0

    FIELDS(DestroyAfterTime)
};

class DestroyOnAnimationEnd final : public engine::Component {
public:
    void DestroyObjectOnAnimationEnd() { Object().Destroy(); }
    ACTIONS(DestroyObjectOnAnimationEnd)
};

}  // namespace Diza

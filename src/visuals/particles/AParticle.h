#pragma once
#include "base/Event.h"
#include "engine/drawing/ParticleSystem.h"
#include "visuals/particles/ParticlePivotConfiguration.h"

namespace Diza {

/// A short effect in a battle. It loads its template, places and plays a copy, and raises OnFinish at the end. Create
/// it with Make. It keeps itself alive until it finishes, so `Make<NormalParticle>(name)->Load(at, false)` is enough.
/// Add listeners to OnFinish before calling Load, because an effect may finish within that call.
class AParticle : public Object {
public:
    using Parent = Ref<engine::SceneObject>;

    explicit AParticle(std::string name) { _bundle.ParticleName = std::move(name); }
    explicit AParticle(ParticlePivotInformationBundle bundle) : _bundle(std::move(bundle)) {}

    const std::string& GetName() const { return _bundle.ParticleName; }
    bool IsLoaded() const { return static_cast<bool>(_particleObject); }
    bool IsUsed() const { return _used; }
    void Use() { _used = true; }
    /// Stops the effect and marks it as unused.
    void Free();

    /// Without `followParent` the effect stays at the parent's current position.
    void Load(Parent parent, bool followParent);
    /// If the bundle follows its parent, the template is only attached to the parent. It plays by itself and never
    /// finishes.
    void Load(Parent parent, const ParticlePivotInformationBundle& bundle);

    virtual void Play();
    /// Destroys the effect's object, and cancels loading.
    virtual void Stop();
    /// Like Stop, but also destroys the holder of an effect that doesn't follow its parent.
    void Destroy();

    Event<AParticle&> OnFinish;

protected:
    virtual void Reset() {}
    virtual void LoadInternal(engine::SceneObject& object);

    Parent _parent;  // the effect's own holder if it doesn't follow its parent
    Ref<engine::SceneObject> _particleObject;
    bool _used = true;

private:
    void LoadTemplate(std::function<void(engine::SceneObject& source)> loaded);
    void Show(engine::SceneObject& object);

    ParticlePivotInformationBundle _bundle;
    bool _followParent = true;
    int _load = 0;  // counts calls of Load and Stop; only the result of the latest load is used
};

/// An effect with a particle system. It finishes by itself.
class ANormalParticle : public AParticle {
public:
    using AParticle::AParticle;

    void Play() override;

protected:
    void LoadInternal(engine::SceneObject& object) override;
    void Finish();
    /// Can't be cancelled.
    void FinishAfter(float seconds);

    Ref<engine::ParticleSystem> _emitter;
};

/// Finishes after the duration of its particle system, unless that loops.
class NormalParticle final : public ANormalParticle {
public:
    using ANormalParticle::ANormalParticle;

    /// The effect then continues until it is stopped.
    void IgnoreFinishEvent() { _schedulesFinish = false; }

private:
    void LoadInternal(engine::SceneObject& object) override;

    bool _schedulesFinish = true;
};

/// Flies to a target and finishes there.
class MissileParticle final : public ANormalParticle {
public:
    using ANormalParticle::ANormalParticle;

    void Load(Parent parent, Ref<engine::SceneObject> target);
    void Stop() override;

private:
    void Reset() override;
    void LoadInternal(engine::SceneObject& object) override;

    Ref<engine::SceneObject> _target;
};

/// Moves with its parent until it is stopped.
class TrailParticle final : public AParticle {
public:
    using AParticle::AParticle;

private:
    void LoadInternal(engine::SceneObject& object) override;
};

}  // namespace Diza

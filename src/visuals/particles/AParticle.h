#pragma once
#include "base/Event.h"
#include "engine/drawing/ParticleSystem.h"
#include "visuals/particles/ParticlePivotConfiguration.h"

namespace Diza {

/// One short effect of a battle: loads its template, places and plays a copy, and tells when it is over. Made with
/// Make. It keeps itself alive while it loads and until it finishes, so `Make<NormalParticle>(name)->Load(at, false)`
/// is enough. Listen to OnFinish before Load: an effect may be over inside that call.
class AParticle : public Object {
public:
    using Parent = Ref<engine::SceneObject>;

    explicit AParticle(std::string name) { _bundle.ParticleName = std::move(name); }
    explicit AParticle(ParticlePivotInformationBundle bundle) : _bundle(std::move(bundle)) {}

    const std::string& GetName() const { return _bundle.ParticleName; }
    bool IsLoaded() const { return static_cast<bool>(_particleObject); }
    bool IsUsed() const { return _used; }
    void Use() { _used = true; }
    /// Stops it and marks it as not used.
    void Free();

    /// One that doesn't follow stays where the parent is now.
    void Load(Parent parent, bool followParent);
    /// A following bundle only hangs the template under the parent: it plays by itself, and never finishes.
    void Load(Parent parent, const ParticlePivotInformationBundle& bundle);

    virtual void Play();
    /// Destroys the effect's object, and drops a load that is under way.
    virtual void Stop();
    /// The same, and the holder of an effect that doesn't follow goes too.
    void Destroy();

    Event<AParticle&> OnFinish;

protected:
    virtual void Reset() {}
    virtual void LoadInternal(engine::SceneObject& object);

    Parent _parent;  // for an effect that doesn't follow: its holder
    Ref<engine::SceneObject> _particleObject;
    bool _used = true;

private:
    void LoadTemplate(std::function<void(engine::SceneObject& source)> loaded);
    void Show(engine::SceneObject& object);

    ParticlePivotInformationBundle _bundle;
    bool _followParent = true;
    int _load = 0;  // counts loads and stops: only the latest load may arrive
};

/// An effect with an emitter, which ends by itself.
class ANormalParticle : public AParticle {
public:
    using AParticle::AParticle;

    void Play() override;

protected:
    void LoadInternal(engine::SceneObject& object) override;
    void Finish();
    /// It can't be withdrawn.
    void FinishAfter(float seconds);

    Ref<engine::ParticleSystem> _emitter;
};

/// Finishes after the duration of its emitter, unless that loops.
class NormalParticle final : public ANormalParticle {
public:
    using ANormalParticle::ANormalParticle;

    /// It then lives until it is stopped.
    void IgnoreFinishEvent() { _schedulesFinish = false; }

private:
    void LoadInternal(engine::SceneObject& object) override;

    bool _schedulesFinish = true;
};

/// Flies to a target and finishes when it arrives.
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

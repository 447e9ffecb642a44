#include "visuals/particles/AParticle.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/composition/MainGameInstaller.h"
#include "visuals/EffectServices.h"
#include "visuals/behaviours/lifetimeScripts.h"
#include "visuals/motion.h"
#include "visuals/particles/MissileComponent.h"

namespace Diza {

void AParticle::Load(Parent parent, bool followParent) {
    _parent = parent;
    _followParent = followParent;
    if (!followParent) {
        _parent = engine::SceneObject::Make("Particle_" + GetName() + "_root", parent->Parent());
        _parent->Transform().SetPosition(PositionOf(parent));
    }
    if (_particleObject) {
        _particleObject->Transform().SetLocalPosition({});
        return Show(*_particleObject);
    }
    LoadTemplate([this](engine::SceneObject& source) {
        _particleObject = engine::Instantiate(&source, _followParent ? Vec3() : PositionOf(_parent), Quat());
        _particleObject->SetName("Particle_" + GetName());
        Show(*_particleObject);
    });
}

void AParticle::Load(Parent parent, const ParticlePivotInformationBundle& bundle) {
    if (!bundle.FollowParent) return Load(parent, false);
    _parent = parent;
    _followParent = true;
    LoadTemplate([this](engine::SceneObject& source) {
        _particleObject = engine::Instantiate(&source, _parent.Get());
        _particleObject->SetName("New_Particle_" + GetName());
    });
}

void AParticle::LoadTemplate(std::function<void(engine::SceneObject&)> loaded) {
    PrefabAssetReference& reference = _bundle.ParticleReference;
    if (!reference && !GetName().empty()) reference = EffectServices::Particles().GetByName(GetName());
    EffectServices::LoadTemplate(reference, [self = PtrTo(this), load = ++_load, hadParent = static_cast<bool>(_parent),
                                             loaded = std::move(loaded)](engine::SceneObject& source) {
        if (load == self->_load && (self->_parent || !hadParent)) loaded(source);
    });
}

void AParticle::Show(engine::SceneObject& object) {
    LoadInternal(object);
    Play();
}

void AParticle::LoadInternal(engine::SceneObject& object) {
    if (!_parent) return;
    if (_followParent)
        object.SetParent(_parent.Get(), engine::Keep::Local);
    else
        object.Transform().SetPosition(PositionOf(_parent));
}

void AParticle::Play() { SetActiveIfSet(_particleObject, true); }

void AParticle::Stop() {
    ++_load;
    if (!_particleObject) return;
    Reset();
    _particleObject->Destroy();
}

void AParticle::Free() {
    Stop();
    _used = false;
}

void AParticle::Destroy() {
    AParticle::Stop();
    if (_parent && !_followParent) _parent->Destroy();
    _parent = nullptr;
}

void ANormalParticle::Play() {
    AParticle::Play();
    if (_emitter && !_emitter->IsEmitting()) _emitter->Play();  // activating the object may have started it
}

void ANormalParticle::LoadInternal(engine::SceneObject& object) {
    AParticle::LoadInternal(object);
    _emitter = object.Get<engine::ParticleSystem>();
}

void ANormalParticle::Finish() {
    OnFinish.Raise(*this);
    Free();
}

void ANormalParticle::FinishAfter(float seconds) {
    MainGameInstaller::Resolve<ITaskScheduler>().ScheduleEvent(
        seconds, [self = PtrTo(this)] { self->Finish(); }, 0, GetName());
}

void NormalParticle::LoadInternal(engine::SceneObject& object) {
    ANormalParticle::LoadInternal(object);
    if (_emitter && !_emitter->Loops() && _schedulesFinish) FinishAfter(_emitter->Duration());
}

void MissileParticle::Load(Parent parent, Ref<engine::SceneObject> target) {
    _target = target;
    AParticle::Load(parent, false);
}

void MissileParticle::LoadInternal(engine::SceneObject& object) {
    ANormalParticle::LoadInternal(object);
    auto* flight = object.Get<MissileComponent>();
    if (!flight) {
        DebugLog::Error("The missile {0} has no MissileComponent", GetName());
        return FinishAfter(0);  // an attack waits for OnFinish
    }
    object.SetActive(true);
    flight->Shoot(_target, [self = PtrTo(this)] { self->Finish(); });
}

void MissileParticle::Reset() {
    if (_emitter) _emitter->SetStartRotation(0);
}

void MissileParticle::Stop() {
    const auto* flight = _particleObject ? _particleObject->Get<MissileComponent>() : nullptr;
    if (!flight || !flight->OnlyStopEmitter()) return ANormalParticle::Stop();
    if (!flight->Get<ForceDestroyAfterAllComplete>()) _particleObject->AddComponent<ForceDestroyAfterAllComplete>();
}

void TrailParticle::LoadInternal(engine::SceneObject& object) {
    AParticle::LoadInternal(object);
    if (_parent) object.SetParent(_parent.Get());
}

}  // namespace Diza

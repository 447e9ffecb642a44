#include "visuals/particles/ModelParticleSpawner.h"
#include "assets/IResourcesManager.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/EffectServices.h"
#include "visuals/behaviours/lifetimeScripts.h"

namespace Diza {
namespace {

std::span<const ParticlePivotInformationBundle> BundlesOn(const engine::SceneObject* object) {
    if (const auto* configuration = object ? object->Get<ParticlePivotConfiguration>() : nullptr)
        return configuration->ParticleInfoBundles;
    DebugLog::Error("There is no ParticlePivotConfiguration on {0}", object ? object->Path() : "a missing object");
    return {};
}

}  // namespace

std::string ModelParticleSpawner::ParticleConfigHash(const ParticlePivotInformationBundle& bundle, ParticleType type) {
    return std::to_string(static_cast<int>(bundle.PivotPoint)) + bundle.ParticleName + std::string(NameOf(type));
}

std::vector<engine::SceneObject*> ModelParticleSpawner::Spawn(const engine::SceneObject* configuration,
                                                              ParticleType type) const {
    std::vector<engine::SceneObject*> spawned;
    for (const ParticlePivotInformationBundle& bundle : BundlesOn(configuration)) {
        engine::SceneObject* pivot = _pivots ? _pivots->GetPivotPoint(bundle.PivotPoint) : nullptr;
        if (!pivot) continue;
        const auto source = EffectServices::Resources().Load<engine::SceneObject>(bundle.ParticleReference);
        if (!source) continue;
        engine::SceneObject* copy = spawned.emplace_back(engine::Instantiate(source.Get(), pivot));
        copy->Transform().SetLocal({}, pivot->Transform().LocalRotation(), Vec3::One);
        copy->SetName(ParticleConfigHash(bundle, type));
    }
    return spawned;
}

void ModelParticleSpawner::OnTrailStart(engine::SceneObject* configuration) {
    for (engine::SceneObject* trail : Spawn(configuration, ParticleType::Trail))
        if (!_trails.TryAdd(trail->Name(), trail))
            DebugLog::Warning("The particle with name \"{0}\" already exists and was not destroyed yet.",
                              trail->Name());
}

void ModelParticleSpawner::OnTrailEnd(engine::SceneObject* configuration) {
    for (const ParticlePivotInformationBundle& bundle : BundlesOn(configuration)) {
        const std::string key = ParticleConfigHash(bundle, ParticleType::Trail);
        const Ref<engine::SceneObject>* trail = _trails.Find(key);
        if (!trail)
            DebugLog::Error("The trail you want to end was not started :(");
        else if (*trail)
            (*trail)->Destroy();
        _trails.Remove(key);
    }
}

void ModelParticleSpawner::OnSpawnParticleEvent(engine::SceneObject* configuration) {
    for (engine::SceneObject* effect : Spawn(configuration, ParticleType::Particle))
        if (const auto* emitter = effect->Get<engine::ParticleSystem>())
            effect->AddComponent<DestroyAfterTime>().Seconds = emitter->Duration();
}

void ModelParticleSpawner::OnSpawnMissileParticleEvent(engine::SceneObject* configuration) {
    for (engine::SceneObject* missile : Spawn(configuration, ParticleType::Missile)) {
        missile->SetParent(nullptr);
        missile->DestroyAfter(5);
    }
}

}  // namespace Diza

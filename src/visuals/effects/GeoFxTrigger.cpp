/*
 * Loads effect templates and places copies of them under a unit's object. The static methods take
 * shared templates from the particle settings and copy them once loading calls back. The instance
 * methods work on the model's own list: LoadFxListTemplates fills a map by ability, which GetFx
 * and PlayGeoFx then read, so an ability has no effect until its template has arrived.
 */
#include "visuals/effects/GeoFxTrigger.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "base/Guard.h"
#include "foundation/logging/faults.h"
#include "visuals/EffectServices.h"
#include "visuals/LoadOrNone.h"
#include "visuals/effects/GeoFx.h"
#include "visuals/motion.h"
#include <set>

namespace Diza {
namespace {

/// The templates that were already preloaded in this run.
struct WarmedGeoFx {
    std::set<std::string> guids;
};

void PreloadGeoFx(const AssetReference& reference) {
    EffectServices::Resources().PreloadAssetBundlesForAssets({reference});
    // insert().second is true only when the GUID was not yet in the set, so repeated preloads
    // request the template once. The callback is empty because only the loading matters here.
    if (engine::Player::Current().Part<WarmedGeoFx>().guids.insert(reference.GUID).second)
        EffectServices::LoadTemplate(reference, [](engine::SceneObject&) {});
}

void SpawnGeoFx(const AssetReference& reference, GeoFxTrigger::Receiver receiver,
                EffectServices::Loaded onLoad = nullptr) {
    EffectServices::LoadTemplate(reference, [receiver, onLoad = std::move(onLoad)](engine::SceneObject& source) {
        // Tested inside the callback, because the receiver may disappear while the template is
        // loading.
        if (!receiver) return;
        engine::SceneObject* copy = engine::Instantiate(&source, PositionOf(receiver), Quat(), receiver.Get());
        // Replaces the world placement given to Instantiate with local values, so the copy sits at
        // its parent's origin.
        copy->Transform().SetLocal({}, {}, Vec3::One);
        if (onLoad) onLoad(*copy);
    });
}

}  // namespace

void GeoFxTrigger::PreloadLightningHitFx() { PreloadGeoFx(EffectServices::Particles().HitLightning()); }

void GeoFxTrigger::PreloadCripplingShotHitFx() { PreloadGeoFx(EffectServices::Particles().HitCripplingShot()); }

void GeoFxTrigger::SpawnLightningHitFx(Receiver receiver, std::function<void()> onChain) {
    SpawnGeoFx(EffectServices::Particles().HitLightning(), receiver,
               [onChain = std::move(onChain)](engine::SceneObject& hit) {
                   // The delay before onChain starts here, after the copy exists, and not when the
                   // spawn was requested.
                   Ref(hit.Get<ElectrocuteFx>())->Electrocute(onChain);
               });
}

void GeoFxTrigger::SpawnCripplingShotHitFx(Receiver receiver) {
    SpawnGeoFx(EffectServices::Particles().HitCripplingShot(), receiver);
}

void GeoFxTrigger::SpawnImpaleFx(Receiver receiver) {
    SpawnGeoFx(EffectServices::Particles().HitImpaleWoosh(), receiver);
}

void GeoFxTrigger::SpawnImpaleStaticFx(Receiver receiver) {
    SpawnGeoFx(EffectServices::Particles().HitImpaleStaticWoosh(), receiver);
}

void GeoFxTrigger::RemoveGeoFxs(const Receiver& receiver) {
    if (!receiver) return;
    for (GeoFx* effect : receiver->GetAllInChildren<GeoFx>()) effect->Stop();
}

void GeoFxTrigger::LoadFxListTemplates() {
    _templates.Clear();
    for (const FxInfo& info : FXList) {
        if (info.Ability.empty() || !info.Fx) continue;
        // Captures the entry by value, since loading may finish after FXList has been changed and
        // a reference into it would dangle.
        const auto keep = [this, info](Ref<engine::SceneObject> source) {
            if (source)
                _templates.TryAdd(info.Ability, source);
            else
                RecordFault("[GeoFxTrigger]", "GeoFxTrigger: Could not load asset with id " + info.Fx.ToString() + ' ');
        };
        LoadOrNone<engine::SceneObject>(EffectServices::Resources(), info.Fx, Guard(this, keep));
    }
}

engine::SceneObject* GeoFxTrigger::GetFx(std::string_view ability) const {
    const Ref<engine::SceneObject>* source = _templates.Find(ability);
    return source ? source->Get() : nullptr;
}

void GeoFxTrigger::PlayGeoFx(std::string_view ability) {
    // An ability without a template is normal and stays silent. Only a failed copy of a known
    // template is recorded as a fault below.
    if (!_templates.Find(ability)) return;
    engine::SceneObject* copy = engine::Instantiate(GetFx(ability), Transform().Position(), Quat(), &Object());
    if (!copy) return RecordFault("[vfx]", "Could not load fx for " + std::string(ability));
    copy->Transform().SetLocalScale(Vec3::One);
}

}  // namespace Diza

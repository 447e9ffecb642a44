#include "visuals/EffectServices.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/ParticleConstantsSettings.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

IResourcesManager& EffectServices::Resources() { return MainGameInstaller::Resolve<IResourcesManager>(); }

const ParticleConstantsSettings& EffectServices::Particles() {
    return *MainGameInstaller::Resolve<MasterAssetSettings>().LoadingConstantsSettings->Particles();
}

void EffectServices::LoadTemplate(const AssetReference& reference, Loaded loaded) {
    if (!reference) return;
    Resources().LoadAsync<engine::SceneObject>(reference,
                                               [loaded = std::move(loaded)](Ref<engine::SceneObject> source) {
                                                   if (source) loaded(*source);
                                               });
}

}  // namespace Diza

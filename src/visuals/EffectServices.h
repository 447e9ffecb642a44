#pragma once
#include "assets/references/AssetReference.h"
#include "engine/scene/Component.h"

namespace Diza {

class IResourcesManager;
class ParticleConstantsSettings;

/// The services that effects need from the root container. They are resolved at each use, because no container creates
/// effects.
struct EffectServices {
    using Loaded = std::function<void(engine::SceneObject& source)>;

    static IResourcesManager& Resources();
    static const ParticleConstantsSettings& Particles();
    /// Calls back when the template is loaded, perhaps before this call returns. Never calls back if the reference
    /// isn't set or can't be loaded.
    static void LoadTemplate(const AssetReference& reference, Loaded loaded);
};

}  // namespace Diza

#pragma once
#include "assets/references/AssetReference.h"
#include "engine/scene/Component.h"

namespace Diza {

class IResourcesManager;
class ParticleConstantsSettings;

/// What effects need of the root container, asked at each use: no container makes them.
struct EffectServices {
    using Loaded = std::function<void(engine::SceneObject& source)>;

    static IResourcesManager& Resources();
    static const ParticleConstantsSettings& Particles();
    /// Calls back inside the call when the template is in memory, and never when it is not set or doesn't load.
    static void LoadTemplate(const AssetReference& reference, Loaded loaded);
    /// Leaves a non-fatal crash report.
    static void Report(const std::string& tag, const std::string& reason);
};

}  // namespace Diza

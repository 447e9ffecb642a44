#include "features/worldmap/elements/WorldMapElement.h"

#include "assets/IResourcesManager.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"

namespace Diza {

engine::SceneObject* WorldMapElement::CreateIndicator() {
    const AssetReference path = GetIndicatorPath();
    if (!path) return nullptr;
    _indicator = _resources.InstantiatePrefab(_resources.Load<engine::SceneObject>(path));
    return _indicator ? ProcessIndicator(*_indicator) : nullptr;
}

void WorldMapElement::Play() {
    if (auto* animator = _indicator ? _indicator->GetInChildren<engine::Animator>() : nullptr)
        animator->Play("Token_Drop");
}

void WorldMapElement::ChangeIndicatorReachability(bool enable) {
    for (engine::Renderer* renderer : _indicator->GetAllInChildren<engine::Renderer>())
        for (engine::Material* material : renderer->Materials()) {
            if (!material) continue;
            material->SetFloat("_lumin", enable ? 0 : 1);
            material->SetFloat("_lightContrib", enable ? 1 : 0.2f);
        }
}

}  // namespace Diza

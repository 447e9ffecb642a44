#include "features/alliance/crests/CrestStorage.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Renderer.h"

namespace Diza {

Ref<engine::SceneObject> CrestStorage::GetPrefab(const std::string& crestId) const {
    const auto found = _crests.find(crestId);
    return found == _crests.end() ? nullptr : found->second;
}

Ref<engine::SceneObject> ShowCrest(engine::SceneObject& anchor, const Ref<engine::SceneObject>& prefab, float scale) {
    for (engine::SceneObject* old : std::vector(anchor.Children())) UiUtils::Destroy(old);
    const auto crest = UiUtils::ResourcesManager().InstantiatePrefabAt(prefab, Vec3(), anchor);
    if (crest) crest->Transform().SetLocalScale(crest->Transform().LocalScale() * scale);
    return crest;
}

void SetVfxSortOrder(const Ref<engine::SceneObject>& object, int order) {
    if (!object) return;
    if (auto* renderer = object->GetInChildren<engine::Renderer>(engine::Search::All)) renderer->SetSortingOrder(order);
}

}  // namespace Diza

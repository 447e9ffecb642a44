#pragma once
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"

namespace Diza {

/// Makes the first `count` widgets of the pool active children of `parent`. Creates missing widgets, and hides the
/// remaining ones.
template <class Widget>
void UseWidgets(std::vector<Ref<Widget>>& pool, size_t count, engine::SceneObject& parent) {
    while (pool.size() < count) pool.push_back(UiUtils::ResourcesManager().GetInstance<Widget>(parent, Vec3{}));
    for (size_t i = 0; i < pool.size(); ++i) {
        engine::SceneObject& object = pool[i]->Object();
        if (object.Parent() != &parent) object.SetParent(&parent, engine::Keep::Local);
        object.SetActive(i < count);
    }
}

}  // namespace Diza

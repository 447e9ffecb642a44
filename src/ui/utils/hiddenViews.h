#pragma once
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"

namespace Diza {

class IAssetReference;

/// Creates a hidden copy of the template, under the given parent or else under the UI root.
template <class T>
Ref<T> CreateHiddenView(const IAssetReference& source, Ref<engine::SceneObject> parent = {}) {
    IResourcesManager& resources = UiUtils::ResourcesManager();
    const Ref<T> view = resources.CreateInstanceFromPath<T>(source, parent, Vec3{});
    view->Object().SetActive(false);
    return view;
}

}  // namespace Diza

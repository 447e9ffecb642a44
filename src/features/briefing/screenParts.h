#pragma once

#include "assets/IResourcesManager.h"
#include "foundation/Pair.h"
#include "ui/utils/UiUtils.h"

namespace Diza {

class IAssetReference;
struct PointOfInterest;

/// A copy of the template that isn't shown yet: under the UI root, or under this parent.
template <class T>
Ref<T> CreateHiddenView(const IAssetReference& source, Ref<engine::SceneObject> parent = {}) {
    IResourcesManager& resources = UiUtils::ResourcesManager();
    const Ref<T> view = resources.CreateInstanceFromPath<T>(source, parent, Vec3{});
    view->Object().SetActive(false);
    return view;
}

/// For a screen that covers the map: its camera is switched off before it could pan, so it jumps to the site.
void CenterMapOn(const PointOfInterest& poi);

}  // namespace Diza

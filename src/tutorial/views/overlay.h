#pragma once
#include "assets/IResourcesManager.h"
#include "ui/registry/LoadingConstantsSettings.h"
#include "ui/utils/UiUtils.h"

namespace Diza {

/// A copy of one of the tutorial's templates, under the UI root.
template <class View>
View& ShowTutorialView(const IAssetReference& source) {
    return UiUtils::DuplicateIntoUIRoot(*UiUtils::ResourcesManager().Load<View>(source));
}

/// It may have gone with its scene.
template <class View>
void RemoveTutorialView(const Ref<View>& view) {
    if (view) view->Object().Destroy();
}

}  // namespace Diza

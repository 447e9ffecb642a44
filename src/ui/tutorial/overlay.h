#pragma once
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"

namespace Diza {

/// Creates a copy of one of the tutorial's templates below the UI root.
template <class View>
View& ShowTutorialView(const IAssetReference& source) {
    return UiUtils::DuplicateIntoUIRoot(*UiUtils::ResourcesManager().Load<View>(source));
}

/// Does nothing if the view was already destroyed with its scene.
template <class View>
void RemoveTutorialView(const Ref<View>& view) {
    if (view) view->Object().Destroy();
}

}  // namespace Diza

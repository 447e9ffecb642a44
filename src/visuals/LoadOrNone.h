#pragma once
#include "assets/IResourcesManager.h"

namespace Diza {

/// Like LoadAsync, but always calls back. The asset is null if the reference isn't set or can't be loaded.
template <class T>
void LoadOrNone(IResourcesManager& resources, const AssetReference& reference, AssetCallback<T> callback) {
    if (!reference) return callback(nullptr);
    resources.LoadAsync<T>(reference, callback, [callback] { callback(nullptr); });
}

}  // namespace Diza

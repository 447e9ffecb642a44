#pragma once
#include "assets/IResourcesManager.h"

namespace Diza {

/// Like LoadAsync, but it always calls back: with none when the reference is not set or the load fails.
template <class T>
void LoadOrNone(IResourcesManager& resources, const AssetReference& reference, AssetCallback<T> callback) {
    if (!reference) return callback(nullptr);
    resources.LoadAsync<T>(reference, callback, [callback] { callback(nullptr); });
}

}  // namespace Diza

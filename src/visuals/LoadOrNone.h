#pragma once
#include "app/core/routines/ICoroutineService.h"
#include "assets/IResourcesManager.h"

namespace Diza {

/// Like LoadAsync, but it always calls back: with none when the load fails.
template <class T>
void LoadOrNone(IResourcesManager& resources, ICoroutineService& coroutines, const AssetReference& reference,
                AssetCallback<T> callback) {
    if (!reference) return callback(nullptr);
    const auto asset = std::make_shared<Ref<T>>();
    const engine::Routine load = resources.LoadAsyncEnum<T>(reference, [asset](Ref<T> loaded) { *asset = loaded; });
    coroutines.StartCoroutineWithDirectChainPromise(load, 20)
        ->OnSuccess([asset, callback] { callback(*asset); })
        .OnFailure([callback](const PromiseFailureYieldInstruction&) { callback(nullptr); });
}

}  // namespace Diza

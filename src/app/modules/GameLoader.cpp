#include "app/modules/GameLoader.h"

#include "app/flow/GameFlowManager.h"

namespace Diza {

void GameLoader::Init() { GameFlowManager::SetGameLoader(this); }

void GameLoader::RegisterOnFinishedLoading(std::function<void()> callback) {
    _onFinishedLoading.push_back(callback);
    if (_finishedLoading) callback();
}

bool GameLoader::RaiseFinishedLoading() {
    const auto callbacks = _onFinishedLoading;  // one of them may register another
    for (const auto& callback : callbacks) callback();
    return !callbacks.empty();
}

}  // namespace Diza

#include "flow/modules/GameLoader.h"

#include "assets/update/IFileDownloadPackage.h"
#include "flow/GameFlowManager.h"
#include "frame/naming/LoadingConstants.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

void GameLoader::Init() { GameFlowManager::SetGameLoader(this); }

void GameLoader::RegisterOnFinishedLoading(std::function<void()> callback) {
    _onFinishedLoading.push_back(callback);
    if (_finishedLoading) callback();
}

void GameLoader::StartLoading(Ptr<engine::IRoutine> work) { StartRoutine(Supervise(std::move(work))); }

engine::Routine GameLoader::Supervise(Ptr<engine::IRoutine> work) {
    while (!_hasFailed) {
        bool waits = false;
        _hasFailed = !engine::Errors::Try(this, [&] { waits = work->Advance(); });
        if (_hasFailed)
            _popupSender->ShowRetryPopup(
                false, "", [] { GameFlowManager::Instance()->ReloadMetaGame(); }, "loading_failed_title",
                "loading_failed_message", "loading_failed_button", true);
        if (!waits) co_return;

        // Unsupervised, an inner routine's error would only be reported, and the outer routine would continue.
        const auto* inner = work->Current().Find<Ptr<engine::IRoutine>>();
        co_yield inner&&* inner ? engine::Yield(Supervise(*inner)) : work->Current();
    }
}

engine::Routine GameLoader::PreloadAssets() {
    const Ptr<IFileDownloadPackage> package =
        _packages->GetPackageByName(LoadingConstants::PreloadedAssetsPackage, false, false);
    co_yield package->Execute(true);
}

bool GameLoader::RaiseFinishedLoading() {
    const auto callbacks = _onFinishedLoading;  // a copy, since a callback may register another one
    for (const auto& callback : callbacks) callback();
    return !callbacks.empty();
}

}  // namespace Diza

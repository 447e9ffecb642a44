#include "assets/AssetBundleErrorHandlingService.h"
#include "net/INetworkPopupSender.h"
#include "net/networkSignals.h"
#include "support/game/GameStage.h"
#include "ui/localization/LocalizationManager.h"
#include <gmock/gmock.h>

namespace Diza {
namespace {

struct RetryPopupList final : INetworkPopupSender {
    void ShowRetryPopup(bool, const std::string&, std::function<void()> action, const std::string& title,
                        const std::string&, const std::string& button, bool) override {
        shown.push_back(title + "/" + button);
        buttonAction = std::move(action);
    }
    void ShowBadConnectionPopup(const std::string&) override {}
    void HideBadConnectionPopup() override {}
    void SendWithDiff(Ptr<IDizaMessage>, GameModel&, std::function<void()>, int64_t, BackendExceptionHandler) override {
    }
    void Send(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback, BadConnectionInfo, BackendExceptionHandler) override {}
    void SendWithExtendedResponse(Ptr<IDizaMessage>, ReplyType, AnyReplyCallback) override {}

    std::vector<std::string> shown;
    std::function<void()> buttonAction;
};

class AssetErrors : public GameStage {};

TEST_F(AssetErrors, TheFirstOneWaitsForThePopupsAndIsShownAlone) {
    LocalizationManager::ServeFoundation();
    LocalizationManager::ProcessLanguageData(
        R"({"assetservice_file_download_failed_title": "download", "assetservice_btn_restart": "restart"})");
    RetryPopupList popups;
    services.Bind<INetworkPopupSender>().FromInstance(popups);
    engine::SignalBus& signals = services.Signals();
    signals.Declare<AssetBundleErrorSignal>();
    signals.Declare<NetworkPopupSenderInitializedSignal>();
    const auto service = services.Create<AssetBundleErrorHandlingService>();
    AssetBundleErrorHandlingService& errors = *service;
    errors.Init();

    errors.OnAssetBundleDownloadError("ui_1", "404");
    errors.OnAssetProviderSyncWithServerError("no line");
    EXPECT_THAT(popups.shown, testing::IsEmpty());
    signals.Fire(NetworkPopupSenderInitializedSignal{});
    errors.OnAssetProviderInitializationError("damaged");
    signals.Fire(NetworkPopupSenderInitializedSignal{});
    EXPECT_THAT(popups.shown, testing::ElementsAre("download/restart"));

    popups.ShowRetryPopup(true, "", {}, "no line", "", "retry", false);  // replaces the popup
    errors.OnAssetBundleDownloadError("ui_1", "404");
    EXPECT_THAT(popups.shown, testing::ElementsAre("download/restart", "no line/retry", "download/restart"));
}

}  // namespace
}  // namespace Diza

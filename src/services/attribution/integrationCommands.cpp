#include "services/attribution/integrationCommands.h"

#include "assets/update/IAssetDownloadService.h"
#include "base/numbers.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/logging/DebugLog.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/tracking/TrackingService.h"
#include "meta/purchases/PaymentPurchase.h"

namespace Diza {

namespace {

constexpr const char* MarketingFunnelKey = "marketing_funnel";
enum MarketingFunnel { Registered = 0, TutorialSent = 1 };

void StoreMarketingFunnel(MarketingFunnel step) {
    engine::KeyValueStore::SetInt(MarketingFunnelKey, step);
    engine::KeyValueStore::Save();
}

}  // namespace

void UserRegisterSuccessfullyCommand::Execute(const UserRegisterSuccessfullySignal& signal) {
    DebugLog::Info("UserRegisterSuccessfullyCommand : {0} :: {1}", signal.UserVo.UserId, signal.UserVo.PortalId);
    _provider.SetUserId(signal.UserVo.PortalId);
    _provider.SendEvent("guest_success");
    _crashlytics.SetUserId(signal.UserVo.UserId);
    StoreMarketingFunnel(Registered);
}

void AssetsDownloadStartedCommand::Execute() {
    TrackingService::Track("download-start", {{"remaining_mb", _downloads.TotalBytesToDownload() / (1 << 20)}});
}

void AssetsDownloadFinishedCommand::Execute() {
    TrackingService::Track("download-finish");
    if (engine::KeyValueStore::GetInt(MarketingFunnelKey, -1) != Registered) return;
    _provider.SendEvent("tutorial");
    StoreMarketingFunnel(TutorialSent);
}

void TrackInAppPurchaseSucceededCommand::Execute(const InAppPurchaseSuccessfullyCompletedSignal& signal) {
    if (const Ptr<PaymentProduct> product = signal.PaymentPurchase.Product)
        return _provider.SendEvent(
            "purchase", {{"price", FixedText(product->PriceInCents / 100.0, 2)}, {"currency", product->CurrencyCode}});
    _crashlytics.RecordException(AdjustTrackingProvider::ReportName,
                                 "product is null in TrackInAppPurchaseSucceededCommand");
    _provider.SendEvent("purchase");
}

void PlayerReadyToPlayCommand::Execute() {
    if (std::exchange(_wasSent, true)) return;
    TrackingService::Track("ready");
    _provider.SendEvent("guestlogin_success");
}

}  // namespace Diza

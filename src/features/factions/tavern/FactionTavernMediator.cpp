#include "features/factions/tavern/FactionTavernMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "features/factions/tavern/FactionTavernView.h"
#include "features/shop/payment/IPremiumShopService.h"
#include "features/shop/products/IShopService.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Follow.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/signals/factionSignals.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedShopProduct.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/input/keptPicture.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/screenSignals.h"
#include "ui/tooltips/AutoFitTooltipManager.h"

namespace Diza {

namespace {

/// What may change while the player looks at the guests: the day, their campaigns, and which of them serve him.
struct GuestFacts {
    DateTime day;
    bool isStoryLocked = false;
    int regimentsForStory = 0;
    std::vector<int> stagesWon;
    std::vector<std::tuple<std::string, bool, bool>> regiments;  // the id, whether it serves him, and whether it's sold

    bool operator==(const GuestFacts&) const = default;
};

GuestFacts FactsOf(const FactionTavernViewData& data) {
    GuestFacts facts{DizaTime::UtcLastMidnight(), data.HasUnmetUnlockConditions, data.AvailableRegimentAmount, {}, {}};
    for (const auto& faction : data.FactionInfos) {
        facts.stagesWon.push_back(faction.CurrentProgress);
        for (const auto& entry : faction.Regiments)
            facts.regiments.emplace_back(entry.Presenter->Id(), entry.Presenter->IsUnlocked(),
                                         entry.HasFactionReadyProduct);
    }
    return facts;
}

}  // namespace

engine::Routine FactionTavernMediator::OnPreEntry() {
    return _services.resources.PreloadAssetBundlesForAssetsEnum({Assets().Tavern(), Assets().TavernFactionInfo(),
                                                                 Assets().EnergyPurchasePopup(),
                                                                 Assets().SfxEnergyPurchase()});
}

void FactionTavernMediator::OnEntryWithArguments(Ref<IUIExecutor> uiExecutor, Callback onClosed) {
    _uiExecutor = uiExecutor;
    _onClosed = std::move(onClosed);
    StartViewTimeTracking();
    _services.loadingTimes.StartTrackingFor(TrackingLoadingTarget::FactionTavern);
    _firstRefetch = _services.signals.Subscribe<FactionRefetchedSignal>(this, &FactionTavernMediator::CreateViews);
    _subscriptions.clear();
    Listen<ActiveFactionChangedSignal>(this, &FactionTavernMediator::OnActiveFactionChanged);
    Listen<FactionEnergyPurchasedSignal>(this, &FactionTavernMediator::OnFactionEnergyPurchase);
    Listen<PurchaseSuccessFeedbackFinishedSignal>(this, &FactionTavernMediator::OnPurchaseFeedbackFinished);
    KeepPictureUntilAnswered();
    _factionService.RefetchFaction();
}

void FactionTavernMediator::CreateViews() {
    FactionBaseMediator::CreateViews();
    _firstRefetch.End();
    if (!_tavernView) {
        _tavernView = CreateView<FactionTavernView>(Assets().Tavern());
        _tavernView->BeginStoryClicked.Add(this, &FactionTavernMediator::OnBeginStory);
        _tavernView->CloseTavernClicked.Add(this, &FactionTavernMediator::OnCloseTavern);
        _tavernView->DragStarted.Add(this, &FactionTavernMediator::HideTooltip);
        _tavernView->EnergyButtonClicked.Add(this, &FactionTavernMediator::ShowPurchaseEnergyPopupView);
        _tavernView->OnRegimentClicked.Add(this, &FactionTavernMediator::OnRegimentClicked);
        FollowChanges(
            _tavernView.Get(), [this] { return _factionService.GetFactionEnergy(); },
            [this](const FactionEnergyData& energy) { _tavernView->UpdateEnergy(energy); });
        FollowChanges(
            _tavernView.Get(), [this] { return FactsOf(_dataProvider.GetViewData()); },
            [this] {
                // Otherwise the server is being asked for the next guests.
                if (_factionService.GetTimeUntilFactionChange() > TimeSpan()) InitializeView();
            });
    }
    CreateEnergyPopupView();
    ShowSeenEnergy(*_tavernView);
    InitializeView();
    _tavernView->Show();
    ScheduleCountdown();
    _services.loadingTimes.StopTrackingFor(TrackingLoadingTarget::FactionTavern);
    TrackPopup("open", "");
}

void FactionTavernMediator::OnExit(bool isReentry) {
    FactionBaseMediator::OnExit(isReentry);
    if (_firstRefetch.IsActive())
        _services.loadingTimes.StopTrackingFor(TrackingLoadingTarget::FactionTavern);
    else
        RememberSeenEnergy();
    _firstRefetch.End();
    if (isReentry) return;
    if (!_bundlePurchaseInProgress) EndBundlePurchase();  // The products may still be loading.
    HideTooltip();
    if (_tavernView) _tavernView->Hide();
    HideEnergyPopupView();
    CallIfSet(std::exchange(_onClosed, nullptr));
}

void FactionTavernMediator::Dispose() {
    FactionBaseMediator::Dispose();
    _firstRefetch.End();
    TryToDestroy(_tavernView.Get());
}

void FactionTavernMediator::InitializeView() {
    if (!_tavernView) return;
    _tavernView->Initialize(_dataProvider.GetViewData());
    ScheduleCountdown();
}

void FactionTavernMediator::OnActiveFactionChanged() {
    if (_bundlePurchaseInProgress) _services.signals.Fire(CloseShopItemDetailPopupSignal{});
    InitializeView();
}

void FactionTavernMediator::OnFactionEnergyPurchase() {
    if (_tavernView) ShowEnergyFX(_tavernView->EnergyTransform());
}

void FactionTavernMediator::OnPurchaseFeedbackFinished() {
    _factionService.RefetchFaction();
    InitializeView();
}

void FactionTavernMediator::ScheduleCountdown() {
    _taskScheduler.UnScheduleEvent(FactionRefreshTaskSchedulerId);
    const ITaskScheduler::Callback update = Guard(this, [this] { UpdateCountdown(); });
    _taskScheduler.ScheduleRecurringEvent(1, update, FactionRefreshTaskSchedulerId);
    UpdateCountdown();
}

void FactionTavernMediator::UpdateCountdown() {
    if (!_tavernView || !_tavernView->Object().IsActive())
        return _taskScheduler.UnScheduleEvent(FactionRefreshTaskSchedulerId);
    const TimeSpan left = _factionService.GetTimeUntilFactionChange();
    if (left.TotalSeconds() < 0) _taskScheduler.UnScheduleEvent(FactionRefreshTaskSchedulerId);
    const int seconds = Truncate(left.TotalSeconds());
    _tavernView->SetFactionChangeTimerLabel(left.Days() > 0 ? StringUtils::TransformSecondsIntoTimeString2(seconds)
                                                            : StringUtils::TransformSecondsIntoTimeString(seconds));
}

void FactionTavernMediator::OnBeginStory() { _uiExecutor->OpenFactionStory({}); }
void FactionTavernMediator::OnCloseTavern() { _services.signals.Fire(CloseStateSignal{}); }
void FactionTavernMediator::HideTooltip() { _tooltipManager->HideCurrentTooltip(); }

void FactionTavernMediator::OnRegimentClicked(const TavernRegimentTap& tap) {
    if (tap.isPurchasable) {
        _bundleProduct = _shopService.GetFactionReadyBundleProduct(tap.regiment->Id());
        if (!_bundleProduct) _bundleProduct = _shopService.GetStarupBundleProduct(tap.regiment->Id());
        if (_bundleProduct) return OfferBundle();
    }
    _tooltipManager->CreateTooltip<Ptr<IRegimentPresenter>, RewardTooltipWidget>(tap.regiment, tap.portrait);
}

// Buying a regiment's bundle

void FactionTavernMediator::OfferBundle() {
    // OpenShop may fire its signals before it returns.
    _shopSubscriptions.clear();
    _shopSubscriptions.push_back(
        _services.signals.Subscribe<InAppShopItemsReadyToBuySignal>(this, &FactionTavernMediator::ShowBundle));
    _shopSubscriptions.push_back(
        _services.signals.Subscribe<InAppShopItemsLoadingFailedSignal>(this, &FactionTavernMediator::OnProductsFailed));
    _bundlePurchaseInProgress = false;
    _premiumShopService.OpenShop();
    if (!_bundlePurchaseInProgress && _bundleProduct && _premiumShopService.IsInAppItemBuyable(_bundleProduct->iapId))
        ShowBundle();
}

void FactionTavernMediator::ShowBundle() {
    _bundlePurchaseInProgress = true;
    _shopSubscriptions.clear();
    _shopSubscriptions.push_back(
        _services.signals.Subscribe<ShopItemDetailPopupClosedSignal>(this, &FactionTavernMediator::EndBundlePurchase));
    _services.signals.Fire(ShowShopItemDetailPopupSignal{_shopService.CreateShopItemViewData(_bundleProduct), false});
}

void FactionTavernMediator::OnProductsFailed() {
    _crashlytics.RecordException("[FactionTavern]", "InAppProductsLoading failed after opening the shop");
    EndBundlePurchase();
}

void FactionTavernMediator::EndBundlePurchase() {
    if (!_shopSubscriptions.empty()) _premiumShopService.CloseShop();
    _shopSubscriptions.clear();
    _bundleProduct = nullptr;
    _bundlePurchaseInProgress = false;
}

}  // namespace Diza

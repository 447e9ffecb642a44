#pragma once
#include "features/factions/screens/FactionBaseMediator.h"

namespace Diza {

class FactionTavernView;
class IAutoFitTooltipManager;
class ICrashlyticsService;
class IFactionTavernDataProvider;
class IPremiumShopService;
class IShopService;
class ITaskScheduler;
struct ParsedShopProduct;
struct TavernRegimentTap;

/// The tavern, where the faction campaigns start. It stays empty until the server has named today's faction.
class FactionTavernMediator final : public FactionBaseMediator {
public:
    static constexpr const char* FactionRefreshTaskSchedulerId = "FACTION_REFRESH_SCHEDULER";

    FactionTavernMediator(FactionScreenServices& services, IFactionTavernDataProvider& dataProvider,
                          IPremiumShopService& premiumShopService, IShopService& shopService,
                          ITaskScheduler& taskScheduler, ICrashlyticsService& crashlytics,
                          Ptr<IAutoFitTooltipManager> tooltipManager)
        : FactionBaseMediator(services, "factionTavern"),
          _dataProvider(dataProvider),
          _premiumShopService(premiumShopService),
          _shopService(shopService),
          _taskScheduler(taskScheduler),
          _crashlytics(crashlytics),
          _tooltipManager(std::move(tooltipManager)) {}

    engine::Routine OnPreEntry() override;
    void OnEntryWithArguments(Ref<IUIExecutor> uiExecutor, Callback onClosed) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    void CreateViews() override;
    void OnFactionEnergyPurchase() override;
    void OnActiveFactionChanged() override;
    void OnPurchaseFeedbackFinished();
    void InitializeView();
    void ScheduleCountdown();
    void UpdateCountdown();

    void OnBeginStory();
    void OnCloseTavern();
    void HideTooltip();
    void OnRegimentClicked(const TavernRegimentTap& tap);

    // Buying a regiment's bundle
    void OfferBundle();
    void ShowBundle();
    void OnProductsFailed();
    void EndBundlePurchase();

    IFactionTavernDataProvider& _dataProvider;
    IPremiumShopService& _premiumShopService;
    IShopService& _shopService;
    ITaskScheduler& _taskScheduler;
    ICrashlyticsService& _crashlytics;
    Ptr<IAutoFitTooltipManager> _tooltipManager;

    Ref<FactionTavernView> _tavernView;
    Subscription _firstRefetch;
    Ptr<ParsedShopProduct> _bundleProduct;
    std::vector<Subscription> _shopSubscriptions;  // empty while the shop is closed
    bool _bundlePurchaseInProgress = false;
};

}  // namespace Diza

#pragma once
#include "features/events/urns/ZerudEventDataMapper.h"
#include "features/events/urns/views/ZerudEventView.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

class EventCurrencyPopupView;
class EventCurrencyShop;
class IAudioService;
class IDiamondConfirmationService;
class IPopupFactory;
class ITutorialService;
class IViewPresenter;
class ResourceController;
class SemaphoreManager;
class WheelOfFortuneRewardPopupView;
class ZerudEventInfoView;
class ZerudEventSettings;
struct ClaimableRewarded;
struct EventEndSignal;

/// The screen of the urn event. After an urn has opened, it shows the rewards, advances the progress map, pays the
/// reward of a completed map, and resets the urns when all are empty. These stages run one after the other, and the
/// buttons are disabled meanwhile.
class ZerudEventMediator final : public BaseMediator<ZerudEventService, ZerudEventView, ZerudEventDataMapper> {
public:
    // The layout uses the same category for its buttons, and the same identifier for the refresh button.
    static constexpr int EventSemaphoreCategory = 5;
    static constexpr int EventSemaphoreRefreshId = 2;

    ZerudEventMediator(ZerudEventService& service, IResourcesManager& resourcesManager,
                       Ptr<ZerudEventDataMapper> dataMapper, MasterAssetSettings& masterAssetSettings,
                       engine::SignalBus& signalBus, ResourceController& resourceController,
                       IPopupFactory& popupFactory, IDiamondConfirmationService& diamondConfirmationService,
                       SemaphoreManager& semaphoreManager, IAudioService& audioService, IViewPresenter& viewPresenter,
                       ITutorialService& tutorialService);

    engine::Routine OnPreEntry() override;
    void OnPostEntry() override;
    /// The back key closes an open popup of this screen first.
    bool CloseRequest() override;
    void OnExit(bool isReentry) override;

private:
    enum class Stage { Idle, UrnOpening, AwaitingReply, RewardPopup, MapFinishing, MapRewardPopup, Resetting };

    const ViewSettings* Settings() const override;
    void CreateView() override;
    void Initialize() override;
    void Subscribe();
    void UpdateData();

    void SetStage(Stage stage);
    void UpdateSemaphore();
    void ClearSemaphores();
    /// Called at the end of a stage. Starts the next stage if something has arrived meanwhile, otherwise enables the
    /// buttons.
    void Continue();
    size_t ClaimedRewards() const;

    void OnSpinClick(int index);
    void OnGetSpinReward(const OnGetUrnReward& signal);
    void OnWheelStopped();
    void ShowOpenedUrn(const OnGetUrnReward& opened);
    void OnClaimDailySpin(const ClaimableRewarded& signal);
    void ShowRewardPopup(Stage stage, const Ptr<RewardPopupViewData>& data);
    void OnRewardPopupClosed();
    void OnCloseRewardPopup();
    void OnFinishMap();
    void OnCloseMapRewardPopup();

    void OnRefreshClick();
    void OnWheelReseted();
    void OnWheelRefreshed();
    void OnTimeFinished();
    void OnRefetchedData();
    void OnEventEnd(const EventEndSignal& signal);

    void ShowPurchaseCurrencyPopup();
    void OnCloseCurrencyPopup();
    void OnPurchaseCurrencyPopup(const std::string& productId);
    void OnPurchasedEventCurrency();
    void OpenInfo();
    void CloseState();
    void ShowFX(engine::Transform& target, const engine::Transform& source, const IAssetReference& effect);

    Ptr<ZerudEventDataMapper> _ownMapper;
    MasterAssetSettings& _masterAssetSettings;
    const ZerudEventSettings& _settings;
    engine::SignalBus& _signalBus;
    ResourceController& _resourceController;
    SemaphoreManager& _semaphoreManager;
    IAudioService& _audioService;
    IViewPresenter& _viewPresenter;
    ITutorialService& _tutorialService;
    Ptr<EventCurrencyShop> _currencyShop;

    Ref<EventCurrencyPopupView> _currencyPopup;
    Ref<WheelOfFortuneRewardPopupView> _rewardPopup;
    Ref<ZerudEventInfoView> _infoView;
    std::vector<Subscription> _subscriptions;

    Stage _stage = Stage::Idle;
    std::vector<Ptr<Reward>> _rewards;  // shown in the popup of an urn or of the daily claim
    UrnRewards _lastRewards;            // of the map that was completed by the last urn
    // Results that wait to be shown
    std::optional<OnGetUrnReward> _openedUrn;
    Ptr<Reward> _dailyReward;
    bool _isDataStale = false;
};

}  // namespace Diza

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

/// The urn screen. An urn opens, its rewards are shown, the progress map advances, a completed map pays its reward and
/// emptied urns are reset: one after the other, while the buttons are busy.
class ZerudEventMediator final : public BaseMediator<ZerudEventService, ZerudEventView, ZerudEventDataMapper> {
public:
    // The layout gives its buttons this category, and the refresh button this identifier.
    static constexpr int EventSemaphoreCategory = 5;
    static constexpr int EventSemaphoreRefreshId = 2;

    ZerudEventMediator(ZerudEventService& service, IResourcesManager& resourcesManager,
                       Ptr<ZerudEventDataMapper> dataMapper, MasterAssetSettings& masterAssetSettings,
                       engine::SignalBus& signalBus, ResourceController& resourceController,
                       IPopupFactory& popupFactory, IDiamondConfirmationService& diamondConfirmationService,
                       SemaphoreManager& semaphoreManager, IAudioService& audioService, GameModel& gameModel,
                       IViewPresenter& viewPresenter, ITutorialService& tutorialService);

    void OnPostEntry() override { CheckClaimables(); }
    /// The back key closes a popup of this screen first.
    bool CloseRequest() override;
    void OnExit(bool isReentry) override;

private:
    enum class Stage { Idle, UrnOpening, AwaitingReply, RewardPopup, MapFinishing, MapRewardPopup, Resetting };

    const ViewSettings* Settings() const override;
    void CreateView() override;
    void Initialize() override;
    void Subscribe();
    void UpdateData();
    void CheckClaimables();

    void SetStage(Stage stage);
    void UpdateSemaphore();
    void ClearSemaphores();
    /// When a stage has ended: begins with what has arrived meanwhile, or frees the buttons.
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
    GameModel& _gameModel;
    IViewPresenter& _viewPresenter;
    ITutorialService& _tutorialService;
    Ptr<EventCurrencyShop> _currencyShop;

    Ref<EventCurrencyPopupView> _currencyPopup;
    Ref<WheelOfFortuneRewardPopupView> _rewardPopup;
    Ref<ZerudEventInfoView> _infoView;
    std::vector<Subscription> _subscriptions;

    Stage _stage = Stage::Idle;
    std::vector<Ptr<Reward>> _rewards;  // in the popup of an urn or of the daily claim
    UrnRewards _lastRewards;            // of the map that the last urn has completed
    // What waits for its turn
    std::optional<OnGetUrnReward> _openedUrn;
    Ptr<Reward> _dailyReward;
    bool _isDataStale = false;
};

}  // namespace Diza

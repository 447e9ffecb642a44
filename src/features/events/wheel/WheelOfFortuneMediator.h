#pragma once
#include "features/events/lottery/EventCurrencyShop.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/wheel/WheelOfFortuneDataMapper.h"
#include "features/events/wheel/WheelOfFortuneMainView.h"
#include "services/audio/IAudioService.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

class EventCurrencyPopupView;
class IViewPresenter;
class ResourceController;
class WheelOfFortuneInfoView;
class WheelOfFortuneRewardPopupView;
class WheelOfFortuneSettings;
struct EventEndSignal;

/// The screen of the wheel event. It plays one spin or one voyage at a time, from the tap until the last popup closes.
class WheelOfFortuneMediator final : public BaseMediator<WheelOfFortuneService, WheelOfFortuneMainView> {
public:
    // The layouts give each button its semaphore.
    static constexpr int WheelSemaphoreCategory = 5;
    static constexpr int WheelSemaphoreSpinId = 1, WheelSemaphoreStopId = 2, WheelSemaphoreRefreshId = 3,
                         WheelSailId = 4, WheelPurchaseId = 5, InfoButtonId = 6;

    WheelOfFortuneMediator(WheelOfFortuneService& service, engine::SignalBus& signalBus,
                           IResourcesManager& resourcesManager, MasterAssetSettings& masterAssetSettings,
                           SemaphoreManager& semaphoreManager, ResourceController& resourceController,
                           IPopupFactory& popupFactory, IDiamondConfirmationService& diamondConfirmationService,
                           GameModel& gameModel, IAudioService& audioService, IViewPresenter& viewPresenter,
                           Ptr<WheelOfFortuneDataMapper> dataMapper);

    void OnEntry() override;
    void OnPostEntry() override;
    /// The back key closes a popup of this screen first.
    bool CloseRequest() override;
    void OnExit(bool isReentry) override;

private:
    enum class Activity { Closed, Idle, Spinning, Sailing };
    using Step = void (WheelOfFortuneMediator::*)();

    const ViewSettings* Settings() const override;
    const WheelOfFortuneSettings& WheelSettings() const;
    void CreateView() override;
    void Initialize() override;
    void Subscribe();
    void Close();
    void OnEventEnded(const EventEndSignal& signal);

    WheelOfFortuneViewData& Data() const { return *_view->DataContext(); }
    void RefreshData();
    void RefreshWhenIdle();
    void ShowCurrencies();
    void BecomeIdle();
    void ClearSemaphores();
    void SetSemaphores();
    void OnCountdownEnded();

    void Spin();
    void RefreshAndSpin();
    void BeginSpinning();
    void OnSpinResult(const OnGetSpinReward& signal);
    void OnRefreshAndSpinResult(const WheelRefreshedAndSpined& signal);
    void SetSpinReward(Ptr<Reward> reward, bool isWheelNew);
    /// Whether the player's wheel is still the one on the screen, apart from the reward just won.
    bool ShowsSameWheel() const;
    void OnDecelerated();
    void OnWheelStopped();
    void FinishSpin();
    /// The sector that shows `_reward`.
    std::optional<int> FindRewardSector() const;
    void MarkReward(bool claimed);
    void ReloadItems();
    void PlayTurnSound();
    void StopTurnSound();

    void Sail();
    void OnMapProgressed(const WheelMapProgressedSignal& signal);
    void MoveShip();
    void OnMapFinished();
    void ContinueVoyage();

    void ShowRewardPopup(Ptr<RewardPopupViewData> data, Step onClosed);
    void OnRewardPopupClosed();
    void OnClaimed(const ClaimableRewarded& signal);
    /// Once the wheel and the ship rest, and no other popup is open.
    void ShowDailyGift();
    void OpenCurrencyPopup();
    void CloseCurrencyPopup();
    void OnPurchased();

    engine::SignalBus& _signalBus;
    MasterAssetSettings& _masterAssetSettings;
    SemaphoreManager& _semaphoreManager;
    ResourceController& _resourceController;
    GameModel& _gameModel;
    IAudioService& _audioService;
    IViewPresenter& _viewPresenter;
    Ptr<WheelOfFortuneDataMapper> _dataMapper;
    Ptr<EventCurrencyShop> _currencyShop;

    Ref<EventCurrencyPopupView> _currencyPopup;
    Ref<WheelOfFortuneRewardPopupView> _rewardPopup;
    Ref<WheelOfFortuneInfoView> _infoView;
    std::vector<Subscription> _subscriptions;  // of this visit

    Activity _activity = Activity::Closed;
    bool _isStale = false;   // the view gets new data when the spin or the voyage is over
    Ptr<Reward> _reward;     // of this spin or voyage, until its popup closes
    Ptr<Reward> _dailyGift;  // waits for its popup
    Step _onRewardPopupClosed = nullptr;
    WheelMapProgressViewData _shipProgressData;
    Ptr<IAudioHandle> _wheelTurnAudioHandler;
};

}  // namespace Diza

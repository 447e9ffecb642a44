#pragma once
#include "features/events/lottery/EventCurrencyShop.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/wheel/WheelOfFortuneDataMapper.h"
#include "features/events/wheel/WheelOfFortuneMainView.h"
#include "frame/IAudioService.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

class EventCurrencyPopupView;
class IViewPresenter;
class ResourceController;
class WheelOfFortuneInfoView;
class WheelOfFortuneRewardPopupView;
class WheelOfFortuneSettings;
struct EventEndSignal;

/// The screen of the wheel event. It runs one spin or one voyage at a time, from the tap until the last popup is
/// closed.
class WheelOfFortuneMediator final : public BaseMediator<WheelOfFortuneService, WheelOfFortuneMainView> {
public:
    // The layouts assign these semaphores to the buttons.
    static constexpr int WheelSemaphoreCategory = 5;
    static constexpr int WheelSemaphoreSpinId = 1, WheelSemaphoreStopId = 2, WheelSemaphoreRefreshId = 3,
                         WheelSailId = 4, WheelPurchaseId = 5, InfoButtonId = 6;

    WheelOfFortuneMediator(WheelOfFortuneService& service, engine::SignalBus& signalBus,
                           IResourcesManager& resourcesManager, MasterAssetSettings& masterAssetSettings,
                           SemaphoreManager& semaphoreManager, ResourceController& resourceController,
                           IPopupFactory& popupFactory, IDiamondConfirmationService& diamondConfirmationService,
                           IAudioService& audioService, IViewPresenter& viewPresenter,
                           Ptr<WheelOfFortuneDataMapper> dataMapper);

    engine::Routine OnPreEntry() override;
    void OnEntry() override;
    void OnPostEntry() override;
    /// The back key closes an open popup of this screen first. While the wheel spins the screen stays, so that the
    /// player sees the prize.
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
    void CloseUnlessBusy();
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
    /// Whether the player's wheel is the same as the one on the screen, apart from the reward just won.
    bool ShowsSameWheel() const;
    void OnDecelerated();
    void OnWheelStopped();
    void FinishSpin();
    /// Returns the sector that shows `_reward`.
    std::optional<int> FindRewardSector() const;
    void MarkReward(bool claimed);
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
    /// Shows the gift if there is one. Waits until the wheel and the ship have stopped and no other popup is open.
    void ShowDailyGift();
    void OpenCurrencyPopup();
    void CloseCurrencyPopup();
    void OnPurchased();

    engine::SignalBus& _signalBus;
    MasterAssetSettings& _masterAssetSettings;
    SemaphoreManager& _semaphoreManager;
    ResourceController& _resourceController;
    IAudioService& _audioService;
    IViewPresenter& _viewPresenter;
    Ptr<WheelOfFortuneDataMapper> _dataMapper;
    Ptr<EventCurrencyShop> _currencyShop;

    Ref<EventCurrencyPopupView> _currencyPopup;
    Ref<WheelOfFortuneRewardPopupView> _rewardPopup;
    Ref<WheelOfFortuneInfoView> _infoView;
    std::vector<Subscription> _subscriptions;  // for this visit

    Activity _activity = Activity::Closed;
    bool _isStale = false;   // whether the view needs new data after the spin or the voyage
    Ptr<Reward> _reward;     // of this spin or voyage; null after its popup is closed
    Ptr<Reward> _dailyGift;  // null unless its popup still has to be shown
    Step _onRewardPopupClosed = nullptr;
    WheelMapProgressViewData _shipProgressData;
    Ptr<IAudioHandle> _wheelTurnAudioHandler;
};

}  // namespace Diza

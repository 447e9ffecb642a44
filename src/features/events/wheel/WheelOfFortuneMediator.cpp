#include "features/events/wheel/WheelOfFortuneMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "features/events/eventScreenParts.h"
#include "features/events/lottery/views/EventCurrencyPopupView.h"
#include "features/events/lottery/views/WheelOfFortuneRewardPopupView.h"
#include "features/events/wheel/WheelOfFortuneInfoView.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "frame/Follow.h"
#include "meta/economy/ResourceController.h"
#include "meta/rewards/Reward.h"
#include "model/config/lotteryRecords.h"
#include "model/signals/eventSignals.h"
#include "ui/kit/SemaphoreManager.h"
#include "ui/popups/popupCalls.h"
#include "ui/screens/screenSignals.h"
#include "ui/utils/hiddenViews.h"

namespace Diza {

namespace {

constexpr const char* MainWindow = "WheelOfFortuneMainView";
constexpr const char* CurrencyWindow = "WheelOfFortuneCurrencyPopup";

}  // namespace

WheelOfFortuneMediator::WheelOfFortuneMediator(WheelOfFortuneService& service, engine::SignalBus& signalBus,
                                               IResourcesManager& resourcesManager,
                                               MasterAssetSettings& masterAssetSettings,
                                               SemaphoreManager& semaphoreManager,
                                               ResourceController& resourceController, IPopupFactory& popupFactory,
                                               IDiamondConfirmationService& diamondConfirmationService,
                                               IAudioService& audioService, IViewPresenter& viewPresenter,
                                               Ptr<WheelOfFortuneDataMapper> dataMapper)
    : BaseMediator(service, resourcesManager),
      _signalBus(signalBus),
      _masterAssetSettings(masterAssetSettings),
      _semaphoreManager(semaphoreManager),
      _resourceController(resourceController),
      _audioService(audioService),
      _viewPresenter(viewPresenter),
      _dataMapper(std::move(dataMapper)),
      _currencyShop(Make<EventCurrencyShop>(service, resourceController, popupFactory, diamondConfirmationService)) {}

// Entry and exit

const ViewSettings* WheelOfFortuneMediator::Settings() const { return &WheelSettings(); }

const WheelOfFortuneSettings& WheelOfFortuneMediator::WheelSettings() const {
    return *_masterAssetSettings.WheelOfFortuneSettings;
}

void WheelOfFortuneMediator::OnEntry() {
    BaseMediator::OnEntry();
    _audioService.Play2DSound(WheelSettings().ViewOpenSound);
}

engine::Routine WheelOfFortuneMediator::OnPreEntry() {
    co_yield BaseMediator::OnPreEntry();
    co_yield _service.AwaitData();
}

void WheelOfFortuneMediator::CreateView() {
    BaseMediator::CreateView();
    if (!_currencyPopup) _currencyPopup = CreateHiddenView<EventCurrencyPopupView>(WheelSettings().CurrencyPopup());
    if (!_rewardPopup) _rewardPopup = CreateHiddenView<WheelOfFortuneRewardPopupView>(WheelSettings().RewardPopup());
    if (!_infoView) _infoView = CreateHiddenView<WheelOfFortuneInfoView>(WheelSettings().Info());
}

void WheelOfFortuneMediator::Initialize() {
    _activity = Activity::Idle;
    _view->Object().SetActive(true);
    Subscribe();
    TrackPopup(MainWindow, "open");
    RefreshData();
    SetSemaphores();
    _view->ShowSpinButtons(true);
    _signalBus.Fire(EnableTooltipSignal{true});
}

void WheelOfFortuneMediator::Subscribe() {
    using Self = WheelOfFortuneMediator;
    _subscriptions.clear();
    const auto keep = [this](Subscription subscription) { _subscriptions.push_back(std::move(subscription)); };
    keep(_signalBus.Subscribe<OnGetSpinReward>(this, &Self::OnSpinResult));
    keep(_signalBus.Subscribe<WheelRefreshedAndSpined>(this, &Self::OnRefreshAndSpinResult));
    keep(_signalBus.Subscribe<WheelRefetched>(this, &Self::RefreshWhenIdle));
    keep(_signalBus.Subscribe<WheelMapProgressedSignal>(this, &Self::OnMapProgressed));
    keep(_signalBus.Subscribe<EventCurrencyPurchasedSignal>(this, &Self::OnPurchased));
    keep(_signalBus.Subscribe<ClaimableRewarded>(this, &Self::OnClaimed));
    keep(_signalBus.Subscribe<EventEndSignal>(this, &Self::OnEventEnded));

    const std::pair<Event<>&, Step> steps[] = {
        {_view->OnClose, &Self::CloseUnlessBusy},
        {_view->OnSpin, &Self::Spin},
        {_view->OnRefreshAndSpin, &Self::RefreshAndSpin},
        {_view->OnWheelRefresh, &Self::OnCountdownEnded},
        {_view->OnPurchaseCurrency, &Self::OpenCurrencyPopup},
        {_view->OnSailClick, &Self::Sail},
        {_view->OnSailStart, &Self::MoveShip},
        {_view->OnSailReward, &Self::OnMapFinished},
        {_view->OnSailFinish, &Self::BecomeIdle},
        {_currencyPopup->CloseClicked, &Self::CloseCurrencyPopup},
        {_rewardPopup->CloseClicked, &Self::OnRewardPopupClosed},
    };
    for (const auto& step : steps) keep(step.first.Listen([this, run = step.second] { (this->*run)(); }));

    keep(_view->OnInfo.Listen([this] { _infoView->Show(); }));
    keep(_infoView->OnClose.Listen([this] { _infoView->Hide(); }));
    keep(_view->OnStopWheel.Listen(
        [this] { _semaphoreManager.RaiseSemaphore(WheelSemaphoreCategory, WheelSemaphoreStopId); }));
    keep(_view->OnShipSink.Listen([this] { _audioService.Play2DSound(WheelSettings().WaterSplashSound); }));
    keep(_view->OnCannonShot.Listen([this] { _audioService.Play2DSound(WheelSettings().CannonFireSound); }));
    keep(_currencyPopup->PurchaseClicked.Listen([this](const std::string& itemId) {
        _currencyPopup->Hide();
        _currencyShop->Buy(itemId);
    }));
}

void WheelOfFortuneMediator::OnPostEntry() {
    // The next day's gift comes while the screen is open.
    _subscriptions.push_back(Follow(
        _view.Get(), [this] { return _service.DailyGift(); }, [this] { _service.ClaimDailyGift(); }));
    _subscriptions.push_back(_dataMapper->FollowSales(*_currencyPopup));
    // The player may also spin and sail on another device.
    const auto standing = [this] {
        std::vector<bool> claimed;
        if (const auto wheel = _service.GetData())
            for (const auto& reward : wheel->rewards) claimed.push_back(reward->isClaimed);
        return std::tuple(claimed, _service.GetEventCurrency(), _service.GetProgressCurrency(),
                          _service.GetMapNumber());
    };
    _subscriptions.push_back(FollowChanges(_view.Get(), standing, [this] { RefreshWhenIdle(); }));
}

void WheelOfFortuneMediator::Close() { _signalBus.Fire(CloseStateSignal{}); }

void WheelOfFortuneMediator::OnEventEnded(const EventEndSignal& signal) {
    if (signal.EventType == _service.EventType()) Close();
}

void WheelOfFortuneMediator::CloseUnlessBusy() {
    if (CloseRequest()) Close();
}

bool WheelOfFortuneMediator::CloseRequest() {
    if (_activity == Activity::Closed) return true;
    if (_activity == Activity::Spinning && !_rewardPopup->Object().IsActive()) return false;
    if (_rewardPopup->Object().IsActive())
        _rewardPopup->Close();
    else if (_currencyPopup->Object().IsActive())
        CloseCurrencyPopup();
    else if (_infoView->Object().IsActive())
        _infoView->Hide();
    else
        return true;
    return false;
}

void WheelOfFortuneMediator::OnExit(bool) {
    if (std::exchange(_activity, Activity::Closed) == Activity::Closed) return;
    _subscriptions.clear();
    TrackPopup(MainWindow, "close");
    _resourceController.SetPausedResourceNotifications(false);
    StopTurnSound();
    ClearSemaphores();
    _onRewardPopupClosed = nullptr;
    _dailyGift = nullptr;
    _reward = nullptr;
    if (!_view) return;  // the views were destroyed with their scene

    _view->Reset();
    _view->ShowSpinButtons(true);
    _view->Object().SetActive(false);
    _rewardPopup->Hide();
    _infoView->Hide();
    _currencyPopup->Hide();
}

// View data

void WheelOfFortuneMediator::RefreshData() {
    _isStale = false;
    _view->SetDataContext(_dataMapper->MapData(_service.GetData()));
}

void WheelOfFortuneMediator::RefreshWhenIdle() {
    _isStale = true;
    if (_activity == Activity::Idle) BecomeIdle();
}

void WheelOfFortuneMediator::ShowCurrencies() {
    Data().EventCurrency.SetValue(_service.GetEventCurrency());
    Data().ProgressData->CurrentProgressCurrency.SetValue(_service.GetProgressCurrency());
}

void WheelOfFortuneMediator::BecomeIdle() {
    _activity = Activity::Idle;
    ShowCurrencies();
    if (_isStale) RefreshData();
    SetSemaphores();
    ShowDailyGift();
}

void WheelOfFortuneMediator::ClearSemaphores() {
    for (int id = 0; id <= InfoButtonId; ++id) _semaphoreManager.ClearIfActive(WheelSemaphoreCategory, id);
}

void WheelOfFortuneMediator::SetSemaphores() {
    const bool isWheelEmpty = std::ranges::all_of(Data().WheelDataContext->Rewards,
                                                  [](const auto& reward) { return reward->Claimed.Value(); });
    ClearSemaphores();
    if (isWheelEmpty) _semaphoreManager.RaiseSemaphore(WheelSemaphoreCategory, WheelSemaphoreSpinId);
    if (Data().ProgressData->CurrentProgressCurrency.Value() < 1)
        _semaphoreManager.RaiseSemaphore(WheelSemaphoreCategory, WheelSailId);
}

void WheelOfFortuneMediator::OnCountdownEnded() {
    // After the end of the event, each reply would start a countdown that is over at once.
    if (_service.GetEventStatus() == DavorudadEventStatus::Active) _service.RefetchWheel();
}

// Spins

void WheelOfFortuneMediator::Spin() {
    if (!_service.HasEnoughCurrencyToSpin()) return OpenCurrencyPopup();
    BeginSpinning();
    _service.RequestSpin({}, std::nullopt);
}

void WheelOfFortuneMediator::RefreshAndSpin() {
    if (!_service.HasEnoughCurrencyToSpin()) return OpenCurrencyPopup();
    BeginSpinning();
    _service.RequestRefreshAndSpin();
}

void WheelOfFortuneMediator::BeginSpinning() {
    _activity = Activity::Spinning;
    _reward = nullptr;
    _signalBus.Fire(EnableTooltipSignal{false});
    _resourceController.SetPausedResourceNotifications(true);
    _view->Wheel().StartWheelRotation({});
    _view->ShowSpinButtons(false);
    ClearSemaphores();
    for (const int id : {WheelSemaphoreSpinId, WheelSemaphoreRefreshId, WheelSailId, InfoButtonId})
        _semaphoreManager.RaiseSemaphore(WheelSemaphoreCategory, id);
    PlayTurnSound();
}

void WheelOfFortuneMediator::OnSpinResult(const OnGetSpinReward& signal) { SetSpinReward(signal.Reward, false); }

void WheelOfFortuneMediator::OnRefreshAndSpinResult(const WheelRefreshedAndSpined& signal) {
    SetSpinReward(signal.Reward, true);
}

void WheelOfFortuneMediator::SetSpinReward(Ptr<Reward> reward, bool isWheelNew) {
    if (_activity != Activity::Spinning) return RefreshWhenIdle();  // The spin belongs to an earlier visit.
    _reward = std::move(reward);
    Data().EventCurrency.SetValue(_service.GetEventCurrency());
    // The wheel is also new after a plain spin that was the first request of the day.
    if (isWheelNew || !ShowsSameWheel()) {
        RefreshData();
        MarkReward(false);
    }
    _view->Wheel().StartWheelDecelerate(Guard(this, [this] { OnDecelerated(); }));
}

bool WheelOfFortuneMediator::ShowsSameWheel() const {
    const auto isSame = [this](const auto& shown, const auto& now) {
        return shown->Shows(*now->Reward) &&
               (shown->Claimed.Value() == now->Claimed.Value() || (_reward && shown->Shows(*_reward)));
    };
    return std::ranges::equal(Data().WheelDataContext->Rewards, _dataMapper->MapRewards(_service.GetData()), isSame);
}

void WheelOfFortuneMediator::OnDecelerated() {
    _view->Wheel().StopWheel(FindRewardSector().value_or(0), Guard(this, [this] { OnWheelStopped(); }));
    PlayTurnSound();
}

void WheelOfFortuneMediator::OnWheelStopped() {
    _signalBus.Fire(EnableTooltipSignal{true});
    StopTurnSound();
    _view->ShowSpinButtons(true);
    if (!_reward) return FinishSpin();
    ShowRewardPopup(_dataMapper->GetRewardPopupData({_reward, _service.CreateProgressCurrencyReward(1)}, false),
                    &WheelOfFortuneMediator::FinishSpin);
}

void WheelOfFortuneMediator::FinishSpin() {
    _resourceController.SetPausedResourceNotifications(false);
    MarkReward(true);
    _reward = nullptr;
    BecomeIdle();
}

std::optional<int> WheelOfFortuneMediator::FindRewardSector() const {
    const WheelRewards& rewards = Data().WheelDataContext->Rewards;
    for (int sector = 0; _reward && sector < std::ssize(rewards); ++sector)
        if (rewards[sector]->Shows(*_reward)) return sector;
    return std::nullopt;
}

void WheelOfFortuneMediator::MarkReward(bool claimed) {
    if (const auto sector = FindRewardSector()) Data().WheelDataContext->Rewards[*sector]->Claimed.SetValue(claimed);
}

void WheelOfFortuneMediator::PlayTurnSound() {
    StopTurnSound();
    _wheelTurnAudioHandler = _audioService.Play2DSound(WheelSettings().WheelTurn, {.Loop = true});
}

void WheelOfFortuneMediator::StopTurnSound() {
    if (const auto sound = std::exchange(_wheelTurnAudioHandler, nullptr)) sound->Invalidate();
}

// Voyages

void WheelOfFortuneMediator::Sail() {
    _activity = Activity::Sailing;
    _semaphoreManager.RaiseSemaphore(WheelSemaphoreCategory);
    _service.ProgressMap();
}

void WheelOfFortuneMediator::OnMapProgressed(const WheelMapProgressedSignal& signal) {
    if (_activity != Activity::Sailing) return RefreshWhenIdle();  // The move belongs to an earlier visit.
    _shipProgressData = {signal.CurrentStep, signal.CurrentStep + signal.Amount, signal.TotalSteps};
    _reward = signal.Reward;
    ShowCurrencies();
    if (signal.Amount == 0) return BecomeIdle();  // There is no mortar shot for 0 steps.
    _view->ShowDiceRoll(_shipProgressData.OldStep, _shipProgressData.NewStep, false);
}

void WheelOfFortuneMediator::MoveShip() {
    _view->MoveShip(_shipProgressData.OldStep, _shipProgressData.NewStep, _shipProgressData.MaxSteps);
}

void WheelOfFortuneMediator::OnMapFinished() {
    _isStale = true;  // The next map has different rewards.
    if (!_reward) return ContinueVoyage();
    ShowRewardPopup(_dataMapper->GetMapRewardPopupData({_reward}, _viewPresenter),
                    &WheelOfFortuneMediator::ContinueVoyage);
}

void WheelOfFortuneMediator::ContinueVoyage() {
    _reward = nullptr;
    ShowCurrencies();
    Data().ProgressData->Level.SetValue(_service.GetMapNumber());
    if (_activity == Activity::Sailing) _view->ContinueShipProgress();
}

// Popups

void WheelOfFortuneMediator::ShowRewardPopup(Ptr<RewardPopupViewData> data, Step onClosed) {
    _onRewardPopupClosed = onClosed;
    _rewardPopup->SetDataContext(std::move(data));
    _rewardPopup->Show();
    _audioService.Play2DSound(WheelSettings().WheelPrizeSound);
}

void WheelOfFortuneMediator::OnRewardPopupClosed() {
    _service.NoteSeenRewards();
    if (const Step step = std::exchange(_onRewardPopupClosed, nullptr)) (this->*step)();
    ShowDailyGift();
}

void WheelOfFortuneMediator::OnClaimed(const ClaimableRewarded& signal) {
    if (signal.reward) _dailyGift = signal.reward;
    RefreshWhenIdle();
}

void WheelOfFortuneMediator::ShowDailyGift() {
    if (!_dailyGift || _activity != Activity::Idle || _onRewardPopupClosed) return;
    ShowRewardPopup(_dataMapper->GetRewardPopupData({std::exchange(_dailyGift, nullptr)}, true),
                    &WheelOfFortuneMediator::BecomeIdle);
}

void WheelOfFortuneMediator::OpenCurrencyPopup() {
    _currencyPopup->SetDataContext(_dataMapper->GetCurrencyPopupData());
    _currencyPopup->Show();
    TrackPopup(CurrencyWindow, "open");
}

void WheelOfFortuneMediator::CloseCurrencyPopup() {
    _currencyPopup->Hide();
    TrackPopup(CurrencyWindow, "close");
}

void WheelOfFortuneMediator::OnPurchased() {
    Data().EventCurrency.SetValue(_service.GetEventCurrency());
    if (_activity == Activity::Idle) SetSemaphores();
}

}  // namespace Diza

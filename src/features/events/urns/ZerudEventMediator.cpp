#include "features/events/urns/ZerudEventMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "features/events/eventScreenParts.h"
#include "features/events/lottery/EventCurrencyShop.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/lottery/views/EventCurrencyPopupView.h"
#include "features/events/lottery/views/WheelOfFortuneRewardPopupView.h"
#include "features/events/urns/ZerudEventSettings.h"
#include "features/events/urns/views/ZerudEventInfoView.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "frame/Follow.h"
#include "frame/IAudioService.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/economy/ResourceController.h"
#include "meta/rewards/Reward.h"
#include "model/signals/eventSignals.h"
#include "ui/kit/SemaphoreManager.h"
#include "ui/popups/popupCalls.h"
#include "ui/rewards/feedback/ParticleVelocityAttractor.h"
#include "ui/rewards/feedback/RewardsFeedbackView.h"
#include "ui/screens/screenSignals.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

ZerudEventMediator::ZerudEventMediator(ZerudEventService& service, IResourcesManager& resourcesManager,
                                       Ptr<ZerudEventDataMapper> dataMapper, MasterAssetSettings& masterAssetSettings,
                                       engine::SignalBus& signalBus, ResourceController& resourceController,
                                       IPopupFactory& popupFactory,
                                       IDiamondConfirmationService& diamondConfirmationService,
                                       SemaphoreManager& semaphoreManager, IAudioService& audioService,
                                       IViewPresenter& viewPresenter, ITutorialService& tutorialService)
    : BaseMediator(service, resourcesManager, *dataMapper),
      _ownMapper(std::move(dataMapper)),
      _masterAssetSettings(masterAssetSettings),
      _settings(*masterAssetSettings.ZerudEventSettings),
      _signalBus(signalBus),
      _resourceController(resourceController),
      _semaphoreManager(semaphoreManager),
      _audioService(audioService),
      _viewPresenter(viewPresenter),
      _tutorialService(tutorialService),
      _currencyShop(Make<EventCurrencyShop>(service, resourceController, popupFactory, diamondConfirmationService)) {}

const ViewSettings* ZerudEventMediator::Settings() const { return &_settings; }

engine::Routine ZerudEventMediator::OnPreEntry() {
    co_yield BaseMediator::OnPreEntry();
    co_yield _service.AwaitData();
}

void ZerudEventMediator::CreateView() {
    BaseMediator::CreateView();
    if (!_currencyPopup) _currencyPopup = CreateHiddenView<EventCurrencyPopupView>(_settings.CurrencyPopupView);
    if (!_rewardPopup) _rewardPopup = CreateHiddenView<WheelOfFortuneRewardPopupView>(_settings.RewardPopupView);
    if (!_infoView) _infoView = CreateHiddenView<ZerudEventInfoView>(_settings.InfoView);
}

void ZerudEventMediator::Initialize() {
    _audioService.Play2DSound(_masterAssetSettings.WheelOfFortuneSettings->ViewOpenSound);
    _view->Object().SetActive(true);
    Subscribe();
    TrackPopup("ZerudEventView", "open");
    UpdateData();
}

void ZerudEventMediator::Subscribe() {
    using Self = ZerudEventMediator;
    const auto on = [this](auto& event, auto handler) {
        _subscriptions.push_back(event.Listen(std::bind_front(handler, this)));
    };
    _subscriptions.push_back(_signalBus.Subscribe<EventCurrencyPurchasedSignal>(this, &Self::OnPurchasedEventCurrency));
    _subscriptions.push_back(_signalBus.Subscribe<OnGetUrnReward>(this, &Self::OnGetSpinReward));
    _subscriptions.push_back(_signalBus.Subscribe<WheelRefetched>(this, &Self::OnRefetchedData));
    _subscriptions.push_back(_signalBus.Subscribe<ClaimableRewarded>(this, &Self::OnClaimDailySpin));
    _subscriptions.push_back(_signalBus.Subscribe<WheelReseted>(this, &Self::OnWheelReseted));
    _subscriptions.push_back(_signalBus.Subscribe<EventEndSignal>(this, &Self::OnEventEnd));
    on(_view->OnClose, &Self::CloseState);
    on(_view->OnInfo, &Self::OpenInfo);
    on(_view->OnPurchaseCurrency, &Self::ShowPurchaseCurrencyPopup);
    on(_view->OnSpin, &Self::OnSpinClick);
    on(_view->OnRefresh, &Self::OnRefreshClick);
    on(_view->OnSpinFinished, &Self::OnWheelStopped);
    on(_view->OnFinishMap, &Self::OnFinishMap);
    on(_view->OnTimeFinished, &Self::OnTimeFinished);
    on(_view->OnWheelRefreshed, &Self::OnWheelRefreshed);
    on(_currencyPopup->CloseClicked, &Self::OnCloseCurrencyPopup);
    on(_currencyPopup->PurchaseClicked, &Self::OnPurchaseCurrencyPopup);
    on(_rewardPopup->CloseClicked, &Self::OnRewardPopupClosed);
    _subscriptions.push_back(_infoView->OnClose.Listen([this] { _infoView->Hide(); }));
}

bool ZerudEventMediator::CloseRequest() {
    if (_subscriptions.empty()) return true;
    if (_rewardPopup->Object().IsActive())
        _rewardPopup->Close();
    else if (_currencyPopup->Object().IsActive())
        OnCloseCurrencyPopup();
    else if (_infoView->Object().IsActive())
        _infoView->Hide();
    else
        return true;
    return false;
}

void ZerudEventMediator::OnExit(bool) {
    _subscriptions.clear();
    TrackPopup("ZerudEventView", "close");
    SetActiveOf(_view, false);
    SetActiveOf(_currencyPopup, false);
    SetActiveOf(_rewardPopup, false);
    SetActiveOf(_infoView, false);

    // The server has granted everything already. Only the presentation is interrupted.
    _stage = Stage::Idle;
    _rewards.clear();
    _lastRewards.reset();
    _openedUrn.reset();
    _dailyReward = nullptr;
    ClearSemaphores();
    if (_resourceController.PausedResourceNotifications()) _resourceController.SetPausedResourceNotifications(false);
}

void ZerudEventMediator::UpdateData() {
    _isDataStale = false;
    _view->SetDataContext(_dataMapper.MapData(_service.GetData()));
    UpdateSemaphore();
}

void ZerudEventMediator::OnPostEntry() {
    // The next day's gift comes while the screen is open.
    _subscriptions.push_back(Follow(
        _view.Get(), [this] { return _service.DailyGift(); }, [this] { _service.ClaimDailyGift(); }));
    _subscriptions.push_back(_dataMapper.FollowSales(*_currencyPopup));
    // The player may open urns on another device.
    const auto opened = [this] { return std::pair(_service.GetClaimedPositions(), _service.GetCurrentMapStep()); };
    _subscriptions.push_back(FollowChanges(_view.Get(), opened, [this] {
        if (_stage == Stage::Idle) OnRefetchedData();
    }));
}

// Stages

void ZerudEventMediator::SetStage(Stage stage) {
    _stage = stage;
    UpdateSemaphore();
}

void ZerudEventMediator::UpdateSemaphore() {
    ClearSemaphores();
    if (_stage != Stage::Idle)
        _semaphoreManager.RaiseSemaphore(EventSemaphoreCategory);
    else if (ClaimedRewards() == 0)
        _semaphoreManager.RaiseSemaphore(EventSemaphoreCategory, EventSemaphoreRefreshId);
}

void ZerudEventMediator::ClearSemaphores() {
    _semaphoreManager.ClearIfActive(EventSemaphoreCategory);
    _semaphoreManager.ClearIfActive(EventSemaphoreCategory, EventSemaphoreRefreshId);
}

void ZerudEventMediator::Continue() {
    if (_openedUrn) return ShowOpenedUrn(*std::exchange(_openedUrn, std::nullopt));
    if (_isDataStale) UpdateData();
    if (_dailyReward) {
        _rewards = {std::exchange(_dailyReward, nullptr)};
        return ShowRewardPopup(Stage::RewardPopup, _dataMapper.GetRewardPopupData(_rewards, true));
    }
    SetStage(Stage::Idle);
    if (ClaimedRewards() == _view->DataContext()->Rewards.size()) OnRefreshClick();
}

size_t ZerudEventMediator::ClaimedRewards() const {
    return std::ranges::count_if(_view->DataContext()->Rewards,
                                 [](const Ptr<WheelRewardViewData>& reward) { return reward->Claimed.Value(); });
}

// Urns and rewards

void ZerudEventMediator::OnSpinClick(int index) {
    if (_stage != Stage::Idle) return;
    if (!_service.HasEnoughCurrencyToSpin()) return ShowPurchaseCurrencyPopup();
    _resourceController.SetPausedResourceNotifications(true);
    _view->StartSpin(index);
    SetStage(Stage::UrnOpening);
    _service.RequestSpin({index}, std::nullopt);
}

void ZerudEventMediator::OnGetSpinReward(const OnGetUrnReward& signal) {
    _view->DataContext()->EventCurrency->EventCurrency.SetValue(_service.GetEventCurrency());
    _openedUrn = signal;
    if (!signal.SpinRewards) _isDataStale = true;  // another device has opened that urn
    if (_stage == Stage::AwaitingReply || _stage == Stage::Idle) Continue();
}

void ZerudEventMediator::OnWheelStopped() {
    if (_stage != Stage::UrnOpening) return;
    _openedUrn ? Continue() : SetStage(Stage::AwaitingReply);
}

void ZerudEventMediator::ShowOpenedUrn(const OnGetUrnReward& opened) {
    _lastRewards = opened.MapRewards;
    if (!opened.SpinRewards) return OnCloseRewardPopup();
    _rewards = *opened.SpinRewards;
    std::erase_if(_rewards,
                  [this](const Ptr<Reward>& reward) { return reward->Id() == _service.EventProgressCurrency(); });
    _rewards.push_back(_service.CreateProgressCurrencyReward(opened.Amount));
    ShowRewardPopup(Stage::RewardPopup, _dataMapper.GetRewardPopupData(_rewards, false));
}

void ZerudEventMediator::OnClaimDailySpin(const ClaimableRewarded& signal) {
    if (signal.reward) _tutorialService.CancelCurrentTutorial();
    _dailyReward = signal.reward;
    OnRefetchedData();
}

void ZerudEventMediator::ShowRewardPopup(Stage stage, const Ptr<RewardPopupViewData>& data) {
    SetStage(stage);
    _rewardPopup->SetDataContext(data);
    _rewardPopup->Show();
    _audioService.Play2DSound(_masterAssetSettings.WheelOfFortuneSettings->WheelPrizeSound);
}

void ZerudEventMediator::OnRewardPopupClosed() {
    // The popup of the map's rewards may follow.
    _service.NoteSeenRewards(_lastRewards ? ZerudEventService::SpinRedeemableId : "");
    if (_stage == Stage::RewardPopup) return OnCloseRewardPopup();
    if (_stage == Stage::MapRewardPopup) OnCloseMapRewardPopup();
}

void ZerudEventMediator::OnCloseRewardPopup() {
    _resourceController.SetPausedResourceNotifications(false);
    const Ptr<ZerudEventViewData> data = _view->DataContext();
    const auto rewards = std::exchange(_rewards, {});
    for (const Ptr<Reward>& reward : rewards)
        for (const Ptr<WheelRewardViewData>& shown : data->Rewards)
            if (shown->Shows(*reward)) shown->Claimed.SetValue(true);
    data->UrnsData->ClaimedPositions.SetValue(_service.GetClaimedPositions());
    data->ProgressData->CurrentStep.SetValue(_service.GetCurrentMapStep());
    if (!rewards.empty())  // else no popup was shown from which they could fly
        ShowFX(_view->CharacterTransform(), _rewardPopup->ProgressCurrencyReward(), _settings.TorchesFX);

    if (_view->IsMapCompleting())
        SetStage(Stage::MapFinishing);
    else if (_lastRewards)
        OnFinishMap();  // The map is too short for the view to notice its end.
    else
        Continue();
    constexpr const char* lesson = "Zerud_Event_Currency";
    if (!_tutorialService.IsTutorialFinished(lesson)) _tutorialService.StartTutorial(lesson, false);
    _tutorialService.TryStartingTutorial(TutorialEntryPoint::Any);  // the daily claim has cancelled the event's story
}

void ZerudEventMediator::OnFinishMap() {
    const UrnRewards rewards = std::exchange(_lastRewards, std::nullopt);
    if (!rewards) return OnCloseMapRewardPopup();

    ShowRewardPopup(Stage::MapRewardPopup, _dataMapper.GetMapRewardPopupData(*rewards, _viewPresenter));
}

void ZerudEventMediator::OnCloseMapRewardPopup() {
    UpdateData();  // The next map has a different reward.
    _view->PlayLastStep();
    Continue();
}

// Resets

void ZerudEventMediator::OnRefreshClick() {
    if (_stage != Stage::Idle || ClaimedRewards() == 0) return;
    SetStage(Stage::Resetting);
    _service.RequestRefreshAndSpin();
}

void ZerudEventMediator::OnWheelReseted() {
    if (_stage == Stage::Resetting) return _view->RefreshWheel();
    OnRefetchedData();  // The reset was requested during an earlier visit.
}

void ZerudEventMediator::OnWheelRefreshed() {
    UpdateData();
    if (ClaimedRewards() > 0) return SetStage(Stage::Idle);  // Another reset wouldn't help either.
    Continue();
}

void ZerudEventMediator::OnTimeFinished() {
    if (_service.GetEventStatus() == DavorudadEventStatus::Active) _service.RefetchWheel();
}

void ZerudEventMediator::OnRefetchedData() {
    _isDataStale = true;
    if (_stage == Stage::Idle) Continue();
}

void ZerudEventMediator::OnEventEnd(const EventEndSignal& signal) {
    if (signal.EventType == _service.EventType()) CloseState();
}

// Currency and information

void ZerudEventMediator::ShowPurchaseCurrencyPopup() {
    _currencyPopup->SetDataContext(_dataMapper.GetCurrencyPopupData());
    _currencyPopup->Show();
    TrackPopup("ZerudEventCurrencyPopup", "open");
}

void ZerudEventMediator::OnCloseCurrencyPopup() {
    _currencyPopup->Hide();
    TrackPopup("ZerudEventCurrencyPopup", "close");
}

void ZerudEventMediator::OnPurchaseCurrencyPopup(const std::string& productId) {
    _currencyPopup->Hide();
    _currencyShop->Buy(productId);
}

void ZerudEventMediator::OnPurchasedEventCurrency() {
    BindableField<int>& counter = _view->DataContext()->EventCurrency->EventCurrency;
    const int gain = _service.GetEventCurrency() - counter.Value();
    counter.SetValue(_service.GetEventCurrency());
    if (gain >= 2) ShowFX(_view->EventCurrencyTransform(), _currencyPopup->Transform(), _settings.CurrencyFX);
}

void ZerudEventMediator::OpenInfo() {
    _infoView->Show();
    _infoView->SetDataContext(_dataMapper.MapInfoData());
}

void ZerudEventMediator::CloseState() { _signalBus.Fire(CloseStateSignal{}); }

void ZerudEventMediator::ShowFX(engine::Transform& target, const engine::Transform& source,
                                const IAssetReference& effect) {
    const auto show = [this, goal = Ref<engine::SceneObject>(target.Object()),
                       start = source.Position()](Ref<engine::SceneObject> loaded) {
        const auto particles = _resourcesManager.InstantiatePrefabAt(loaded, {}, _view->Object());
        particles->Transform().SetPosition(start);
        particles->Transform().SetLocalPosition(
            RewardsFeedbackView::AdjustByFxZOffset(particles->Transform().LocalPosition()));
        ParticleVelocityAttractor& attractor = *particles->Get<ParticleVelocityAttractor>();
        attractor.FixSortOrder();
        attractor.SetTarget(goal);
    };
    _resourcesManager.LoadAsync<engine::SceneObject>(effect, Guard(_view.Get(), show));
}

}  // namespace Diza

#include "features/factions/story/FactionStoryMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/drawing/Drawing.h"
#include "features/factions/briefing/FactionBattleBriefingView.h"
#include "features/factions/briefing/FactionStoryView.h"
#include "features/factions/campaigns/CampaignSettings.h"
#include "features/factions/map/FactionMapView.h"
#include "features/factions/results/FactionBattleResults.h"
#include "features/factions/story/FactionInfoPopup.h"
#include "features/factions/story/FactionMainView.h"
#include "frame/Follow.h"
#include "frame/lookups.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/rewards/RewardToken.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/player/MissedRewards.h"
#include "model/signals/factionSignals.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/input/keptPicture.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"

namespace Diza {

namespace {

constexpr double ChapterInstantiationDelay = 0.3;  // in seconds

const AssetReference& MapTemplateOf(const ICampaignSettings& campaign) {
    return campaign.BakedMap().IsNone() ? campaign.Map() : campaign.BakedMap();
}

engine::Routine ShowRewardScreenAsync(Ref<FactionBattleResults> screen, std::vector<Ptr<Reward>> rewards,
                                      std::string missedId) {
    co_yield engine::EndOfFrame{};
    if (!screen) co_return;
    screen->OnRewardsShown = [missedId] { MissedRewards::Forget(missedId); };
    screen->OnRewardsReceived(rewards);
    screen->SetFarmState();
}

}  // namespace

FactionStoryMediator::FactionStoryMediator(
    FactionScreenServices& services, IFactionMainViewDataProvider& mainViewDataProvider,
    ICampaignMapViewDataProvider& mapViewDataProvider, IFactionBattleBriefingDataProvider& briefingDataProvider,
    IStartNewBattleService& startNewBattleService, ICoroutineService& coroutineService,
    engine::Lazy<ITutorialService> tutorialService, Ptr<ITooltipPool> tooltipPool, const Reward::Factory& rewardFactory)
    : FactionBaseMediator(services, "factionStory"),
      _mainViewDataProvider(mainViewDataProvider),
      _factionMapViewDataProvider(mapViewDataProvider),
      _battleBriefingViewDataProvider(briefingDataProvider),
      _startNewBattleService(startNewBattleService),
      _coroutineService(coroutineService),
      _tutorialService(tutorialService),
      _rewardFactory(rewardFactory),
      _regimentTooltips(Make<DownTooltipManager>(tooltipPool)),
      _rewardTooltips(Make<BattleBriefingTooltipManager>(tooltipPool)) {}

// Entry and exit

engine::Routine FactionStoryMediator::OnPreEntry() {
    const ICampaignSettings& campaign = Campaign();
    co_yield _services.resources.PreloadAssetBundlesForAssetsEnum({campaign.LoadingPrefab()});
    ShowOrHideLoadingPopup(true);
    std::vector<AssetReference> assets = {
        Assets().MainScreen(),        Assets().BattleBriefing(),      Assets().FactionArmyConnectionAnimation(),
        Assets().FactionInfoPopup(),  Assets().EnergyPurchasePopup(), Assets().Story(),
        Assets().SfxEnergyPurchase(), MapTemplateOf(campaign)};
    assets.insert(assets.end(), campaign.Chapters().begin(), campaign.Chapters().end());
    co_yield _services.resources.PreloadAssetBundlesForAssetsEnum(assets);
}

void FactionStoryMediator::OnEntryWithArguments(Ref<IUIExecutor> executor, Callback onClosed) {
    _uiExecutor = executor;
    _onClosed = std::move(onClosed);
    if (const FactionId faction = _factionService.GetActiveFaction(); std::exchange(_lastFactionId, faction) != faction)
        _selectedStageId = _lastStageId = "";  // these were of another campaign
    _services.loadingTimes.StartTrackingFor(TrackingLoadingTarget::FactionStory);
    TrackPopup("open", "");
    _rotations =
        _services.signals.Subscribe<ActiveFactionChangedSignal>(this, &FactionStoryMediator::OnActiveFactionChanged);
    _subscriptions.clear();
    Listen<FactionAutoFarmResultSignal>(this, &FactionStoryMediator::OnFactionAutoFarmResult);
    Listen<FactionAutoFarmErrorSignal>(this, &FactionStoryMediator::OnFactionAutoFarmError);
    Listen<FactionStageProgressionSignal>(this, &FactionStoryMediator::OnFactionStageProgression);
    Listen<FactionEnergyPurchasedSignal>(this, &FactionStoryMediator::OnFactionEnergyPurchase);
    CreateViews();
}

void FactionStoryMediator::OnExit(bool isReentry) {
    FactionBaseMediator::OnExit(isReentry);
    RememberSeenEnergy();
    _rotations.End();
    _services.loadingTimes.StopTrackingFor(TrackingLoadingTarget::FactionStory);
    if (isReentry) return;
    DestroyViews();
    CallIfSet(std::exchange(_onClosed, nullptr));
}

void FactionStoryMediator::Dispose() { DestroyViews(); }

void FactionStoryMediator::CreateViews() {
    FactionBaseMediator::CreateViews();
    if (!_factionMainView) CreateMainView();
    CreateMapView();
    if (!_battleBriefingView) CreateBattleBriefingView();
    CreateEnergyPopupView();

    ShowSeenEnergy(*_factionMainView);
    InitializeMainView();
    _factionMainView->Show();
    _mapView->Show();
    _mapView->Initialize(MapViewData());
}

void FactionStoryMediator::CreateMainView() {
    _factionMainView = CreateView<FactionMainView>(Assets().MainScreen());
    _factionMainView->CloseButtonClicked.Add(this, &FactionStoryMediator::OnCloseMainView);
    _factionMainView->InfoButtonClicked.Add(this, &FactionStoryMediator::OnShowInfoView);
    _factionMainView->JumpToButtonClicked.Add(this, &FactionStoryMediator::FocusStage);
    _factionMainView->EnergyButtonClicked.Add(this, &FactionStoryMediator::ShowPurchaseEnergyPopupView);
    FollowChanges(
        _factionMainView.Get(), [this] { return _factionService.GetFactionEnergy(); },
        [this](const FactionEnergyData& energy) { _factionMainView->UpdateEnergy(energy); });
    const auto stages = [this] {
        std::vector<FactionStageCompletionStatus> statuses;
        for (const auto& stage : _factionService.GetFactionConfig(_lastFactionId)->stages)
            statuses.push_back(_factionService.GetStageCompletionStatus(_lastFactionId, stage->stageId));
        return statuses;
    };
    FollowChanges(_factionMainView.Get(), stages, [this] { ShowProgress(); });
}

/// The player may win a stage on another device.
void FactionStoryMediator::ShowProgress() {
    if (_factionService.GetActiveFaction() != _lastFactionId) return;  // the tavern opens
    InitializeMainView();
    _mapView->Initialize(MapViewData());
    if (_battleBriefingView->Object().IsActive()) ShowBattleBriefingView(_selectedStageId);
}

void FactionStoryMediator::CreateMapView() {
    TryToDestroy(_mapView.Get());  // The old map still exists after a re-entry.
    _mapView = CreateView<FactionMapView>(MapTemplateOf(Campaign()), &_factionMainView->MapContainer());
    for (const auto& panel : _mapView->ContentPanels()) panel->Object().SetActive(true);
    for (const auto& layer : _mapView->Layers())
        if (layer->LayerType() == CampaignLayerType::PathLayer || layer->LayerType() == CampaignLayerType::StageLayer)
            layer->Object().SetActive(true);
    _mapView->OnInitializeFinished.Add(this, &FactionStoryMediator::OnInitializeFinished);
    _mapView->StageSelected.Add(this, &FactionStoryMediator::StageSelected);
}

void FactionStoryMediator::CreateBattleBriefingView() {
    _battleBriefingView = CreateView<FactionBattleBriefingView>(Assets().BattleBriefing());
    _battleBriefingView->StartFarming.Add(this, &FactionStoryMediator::StartFarming);
    _battleBriefingView->StartBattle.Add(this, &FactionStoryMediator::StartBattle);
    _battleBriefingView->CloseBriefing.Add(this, &FactionStoryMediator::HideBattleBriefingView);
    _battleBriefingView->OnRegimentClicked.Add(this, &FactionStoryMediator::ShowBattleBriefingRegimentTooltip);
    _battleBriefingView->ToggleStory.Add(this, &FactionStoryMediator::ToggleStory);
    _storyView = CreateView<FactionStoryView>(Assets().Story(), &_battleBriefingView->Object());
    HideBattleBriefingView();
}

// The map is destroyed with the main view, and the story panel with the briefing.
void FactionStoryMediator::DestroyViews() {
    FactionBaseMediator::Dispose();
    _rotations.End();
    _keptPicture.End();
    HideBattleBriefingView();
    TryToDestroy(_factionMainView.Get());
    TryToDestroy(_battleBriefingView.Get());
    UiUtils::Destroy(_loadingPopup.Get());
    DestroyInfoView();
}

void FactionStoryMediator::ShowOrHideLoadingPopup(bool show) {
    // Most campaigns open within the time that a picture can be kept, so nothing flashes up.
    _keptPicture = show ? engine::Drawing::Current().KeepPictureMeanwhile() : Subscription();
    if (_loadingPopup) return _loadingPopup->SetActive(show);
    if (!show || Campaign().LoadingPrefab().IsNone()) return;
    _services.resources.LoadAsync<engine::SceneObject>(
        Campaign().LoadingPrefab(), Guard(this, [this](Ref<engine::SceneObject> source) {
            if (_keptPicture.IsActive() && !_loadingPopup)
                _loadingPopup = _services.resources.InstantiatePrefabAt(source, {}, UiUtils::RootPanel().Object());
        }));
}

// The map

const ICampaignSettings& FactionStoryMediator::Campaign() const {
    return _factionService.GetCampaignSettings(_factionService.GetActiveFaction());
}

Ptr<CampaignViewData> FactionStoryMediator::MapViewData() const {
    return _factionMapViewDataProvider.GetViewData(Campaign(), _selectedStageId);
}

int FactionStoryMediator::GetChapterCount(FactionId factionId) const {
    const Ptr<ParsedConfigFaction> faction = _factionService.GetFactionConfig(factionId);
    std::set<std::string> chapters;
    for (const auto& stage : faction->stages) chapters.insert(stage->chapterId);
    return static_cast<int>(chapters.size());
}

std::string FactionStoryMediator::GetStageIdOnInitialization() const {
    if (!_selectedStageId.empty()) return _selectedStageId;
    return _lastStageId.empty() ? _factionService.GetLastUnlockedStageId(_factionService.GetActiveFaction())
                                : _lastStageId;
}

std::string FactionStoryMediator::GetCurrentStageId() const {
    if (_factionService.GetStageCompletionStatus(_lastFactionId, _lastStageId) == FactionStageCompletionStatus::None)
        return _lastStageId;
    const auto stages = _factionService.GetFactionConfig(_lastFactionId)->stages;
    const size_t last =
        std::ranges::find_if(stages, [&](const auto& stage) { return stage->stageId == _lastStageId; }) -
        stages.begin();
    return stages.at(std::min(last + 1, stages.size() - 1))->stageId;
}

void FactionStoryMediator::InitializeMainView() {
    _factionMainView->Initialize(_mainViewDataProvider.GetViewData(
        GetChapterCount(_factionService.GetActiveFaction()), _mapView->GetStageView(GetStageIdOnInitialization())));
}

void FactionStoryMediator::OnInitializeFinished() {
    _mapView->OnInitializeFinished.Remove(this, &FactionStoryMediator::OnInitializeFinished);
    _factionMainView->InitializeJumpButton();
    _mapView->StartRoutine(LazyInstantiate(FirstChapters()));
    if (PlayerHasProgressedSinceLastVisit()) SetMapPosition(GetCurrentStageId());
}

std::vector<int> FactionStoryMediator::FirstChapters() const {
    if (!PlayerHasProgressedSinceLastVisit()) return {0};
    const FactionStageView* stage = _mapView->GetStageView(_selectedStageId);
    if (!stage) return {0};
    const float x = stage->Object().Parent()->Transform().LocalPosition().x + stage->Transform().LocalPosition().x;
    return ChaptersInView(Campaign(), GetChapterCount(_lastFactionId), x,
                          Ref(_mapView->Get<engine::UIPanel>())->Width());
}

std::vector<int> FactionStoryMediator::ChaptersInView(const ICampaignSettings& campaign, int chapterCount, float x,
                                                      float viewWidth) {
    const float left = std::max(static_cast<float>(campaign.LeftCorner()), x - viewWidth / 2);
    const float right = std::min(static_cast<float>(campaign.RightCorner()), x + viewWidth / 2);
    std::vector<int> chapters;
    for (int chapter = 0; chapter < chapterCount; ++chapter) {
        const int width = campaign.Width() / chapterCount;
        const float start = static_cast<float>(campaign.LeftCorner() + chapter * width),
                    end = start + static_cast<float>(width);
        if ((left >= start && left <= end) || (right >= start && right <= end)) chapters.push_back(chapter);
    }
    return chapters;
}

// Runs on the map, so it ends when the map is destroyed.
engine::Routine FactionStoryMediator::LazyInstantiate(std::vector<int> firstChapters) {
    const ICampaignSettings& campaign = Campaign();
    const int chapterCount = GetChapterCount(_factionService.GetActiveFaction());
    for (const int chapter : firstChapters)
        InstantiateAsset(campaign.GetStageAssetByIndex(chapter), &_mapView->StagesContainer());
    ShowOrHideLoadingPopup(false);
    for (int chapter = 0; chapter < chapterCount; ++chapter) {
        if (IsListed(firstChapters, chapter)) continue;
        InstantiateAsset(campaign.GetStageAssetByIndex(chapter), &_mapView->StagesContainer());
        co_yield engine::Seconds{ChapterInstantiationDelay};
    }
    _tutorialService->TryStartingTutorial(TutorialEntryPoint::FactionStoryShown, "");
}

void FactionStoryMediator::FocusStage(std::string stageId) {
    _mapView->ActivateStage(stageId);
    // The id must be stored before the map is updated, because the update may select the same stage again.
    if (std::exchange(_selectedStageId, stageId) == stageId) return SetMapPosition(stageId);
    InitializeMainView();
    _mapView->Initialize(MapViewData());
}

void FactionStoryMediator::StageSelected(CampaignStageEventArgs stage) {
    FocusStage(stage.StageId);
    _factionService.SetTargetBriefingStageId("");
    _services.signals.Fire(FactionStageProgressionSignal{stage.StageId});
    ShowBattleBriefingView(stage.StageId);
    const engine::UIWidget& briefing = _battleBriefingView->MainWidget();
    ScrollToStage(stage.StageId, (briefing.Width() + std::abs(briefing.rightAnchor.absolute)) / 2);
}

void FactionStoryMediator::OnFactionStageProgression() { _mapView->UpdateView(MapViewData()); }

void FactionStoryMediator::ScrollToStage(const std::string& stageId, int offsetX) {
    if (const FactionStageView* stage = _mapView ? _mapView->GetStageView(stageId) : nullptr)
        _mapView->ScrollTo(stage->Widget(), offsetX, 0, true);
}

// The briefing

void FactionStoryMediator::ShowBattleBriefingView(const std::string& stageId) {
    const auto data = _battleBriefingViewDataProvider.GetViewData(stageId);
    data->RewardsTooltipManager = _rewardTooltips;
    _storyView->Hide();
    _battleBriefingView->Initialize(data);
    _battleBriefingView->Show();
    _affordableFarms = Follow(
        _battleBriefingView.Get(),
        [this, stageId, faction = _factionService.GetActiveFaction()] {
            return _factionService.GetFarmMaxAmountWithEnergy(faction, stageId);
        },
        [this](int amount) { _battleBriefingView->SetFarmAmountWithEnergy(amount); });
}

void FactionStoryMediator::HideBattleBriefingView() {
    if (!_battleBriefingView) return;
    _rewardTooltips->HideCurrentTooltip();
    _storyView->Hide();
    _battleBriefingView->Hide();
}

void FactionStoryMediator::ToggleStory(bool shouldBeActive) {
    if (!shouldBeActive) return _storyView->Hide();
    _storyView->Initialize(_battleBriefingViewDataProvider.GetViewData(_selectedStageId));
    _storyView->Show();
}

void FactionStoryMediator::ShowBattleBriefingRegimentTooltip(Ptr<IBattleBriefingRegimentPresenter> presenter,
                                                             const engine::Transform& portrait) {
    _regimentTooltips->CreateTooltipIfNecessary(presenter, portrait.Position());
}

void FactionStoryMediator::StartBattle(CampaignStageEventArgs stage) {
    const FactionId faction = _factionMainView->DisplayedFaction();
    if (ShowPurchaseEnergyPopupIfNecessary(_factionService.GetFarmCost(faction, stage.StageId),
                                           FactionEnergyPopupSource::Battle))
        return;
    _lastStageId = stage.StageId;
    _rotations.End();  // A rotation during the loading of the battle must not open the tavern.
    _startNewBattleService.StartBattle(_factionService.GetMission(faction, stage.StageId), false);
}

void FactionStoryMediator::StartFarming(FactionFarmEventArgs farm) {
    const int cost = _factionService.GetFarmCost(_factionService.GetActiveFaction(), farm.StageId) * farm.Amount;
    if (ShowPurchaseEnergyPopupIfNecessary(cost, FactionEnergyPopupSource::Farm)) return;
    // The briefing stays until the troops are back, so the player sees whose answer he awaits.
    _factionService.FarmStage(farm.StageId, farm.Amount);
}

void FactionStoryMediator::OnFactionAutoFarmResult(const FactionAutoFarmResultSignal& signal) {
    KeepPictureUntilAnswered();  // the spoils take a frame to load
    HideBattleBriefingView();
    RewardToken token(_rewardFactory);
    token.LoadTokenFromConfig("", *signal.Reward, true);
    token.RedeemRewards();
    _services.resources.LoadAsync<FactionBattleResults>(
        Assets().RewardsScreen(),
        Guard(this, [this, rewards = token.Rewards(),
                     missedId = MissedRewards::Keep("farming", signal.Reward)](Ref<FactionBattleResults> source) {
            if (_factionMainView)
                _coroutineService.StartCoroutine(
                    ShowRewardScreenAsync(UiUtils::DuplicateIntoUIRoot(*source), rewards, missedId));
        }));
}

void FactionStoryMediator::OnFactionAutoFarmError() { _battleBriefingView->HideAutoFarm(); }

// The frame

void FactionStoryMediator::OnCloseMainView() { _uiExecutor->OpenFactionTavern({}); }

void FactionStoryMediator::OnShowInfoView() {
    if (_factionInfoView) return;
    _factionInfoView = CreateView<FactionInfoPopup>(Assets().FactionInfoPopup());
    _factionInfoView->CloseButtonClicked.Add(this, &FactionStoryMediator::DestroyInfoView);
    _factionInfoView->SetFactionCoinIcon(Assets().GetFactionCoinIcon(_factionService.GetActiveFaction()));
}

void FactionStoryMediator::DestroyInfoView() { TryToDestroy(_factionInfoView.Get()); }

void FactionStoryMediator::OnFactionEnergyPurchase() { ShowEnergyFX(_factionMainView->EnergyTransform()); }

}  // namespace Diza

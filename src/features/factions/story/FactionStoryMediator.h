#pragma once
#include "features/factions/screens/FactionBaseMediator.h"
#include "meta/rewards/Reward.h"

namespace Diza {

class FactionBattleBriefingView;
class FactionInfoPopup;
class FactionMainView;
class FactionMapView;
class FactionStoryView;
class IBattleBriefingRegimentPresenter;
class ICampaignMapViewDataProvider;
class ICoroutineService;
class IFactionBattleBriefingDataProvider;
class IFactionMainViewDataProvider;
class IStartNewBattleService;
class ITooltipManager;
class ITooltipPool;
class ITutorialService;
struct CampaignStageEventArgs;
struct CampaignViewData;
struct FactionAutoFarmResultSignal;
struct FactionFarmEventArgs;

/// The active faction's campaign, with its map and the briefing of a stage. Battles and farm runs start here. It
/// remembers the selected stage and the last battle between visits.
class FactionStoryMediator final : public FactionBaseMediator {
public:
    FactionStoryMediator(FactionScreenServices& services, IFactionMainViewDataProvider& mainViewDataProvider,
                         ICampaignMapViewDataProvider& mapViewDataProvider,
                         IFactionBattleBriefingDataProvider& briefingDataProvider,
                         IStartNewBattleService& startNewBattleService, ICoroutineService& coroutineService,
                         engine::Lazy<ITutorialService> tutorialService, Ptr<ITooltipPool> tooltipPool,
                         const Reward::Factory& rewardFactory);

    engine::Routine OnPreEntry() override;
    void OnEntryWithArguments(Ref<IUIExecutor> executor, Callback onClosed) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void HideBattleBriefingView();
    /// Ignores a stage that is not on the map.
    void SetMapPosition(const std::string& stageId) { ScrollToStage(stageId, 0); }

    /// Returns the chapters at the left and right edges of the window when it is centred on x.
    static std::vector<int> ChaptersInView(const ICampaignSettings& campaign, int chapterCount, float x,
                                           float viewWidth);

private:
    void CreateViews() override;
    void CreateMainView();
    void CreateMapView();
    void CreateBattleBriefingView();
    void DestroyViews();
    void ShowOrHideLoadingPopup(bool show);

    // The map
    const ICampaignSettings& Campaign() const;
    Ptr<CampaignViewData> MapViewData() const;
    int GetChapterCount(FactionId factionId) const;
    bool PlayerHasProgressedSinceLastVisit() const { return !_lastStageId.empty(); }
    std::string GetStageIdOnInitialization() const;
    /// Returns the stage of the last battle, or the next stage if that one is won.
    std::string GetCurrentStageId() const;
    void ShowProgress();
    void InitializeMainView();
    void OnInitializeFinished();
    std::vector<int> FirstChapters() const;
    engine::Routine LazyInstantiate(std::vector<int> firstChapters);
    void FocusStage(std::string stageId);
    void StageSelected(CampaignStageEventArgs stage);
    void ScrollToStage(const std::string& stageId, int offsetX);

    // The briefing
    void ShowBattleBriefingView(const std::string& stageId);
    void ToggleStory(bool shouldBeActive);
    void ShowBattleBriefingRegimentTooltip(Ptr<IBattleBriefingRegimentPresenter> presenter,
                                           const engine::Transform& portrait);
    void StartBattle(CampaignStageEventArgs stage);
    void StartFarming(FactionFarmEventArgs farm);

    void OnCloseMainView();
    void OnShowInfoView();
    void DestroyInfoView();
    void OnActiveFactionChanged() override { OnCloseMainView(); }
    void OnFactionEnergyPurchase() override;
    void OnFactionAutoFarmResult(const FactionAutoFarmResultSignal& signal);
    void OnFactionAutoFarmError();
    void OnFactionStageProgression();

    IFactionMainViewDataProvider& _mainViewDataProvider;
    ICampaignMapViewDataProvider& _factionMapViewDataProvider;
    IFactionBattleBriefingDataProvider& _battleBriefingViewDataProvider;
    IStartNewBattleService& _startNewBattleService;
    ICoroutineService& _coroutineService;
    engine::Lazy<ITutorialService> _tutorialService;
    const Reward::Factory& _rewardFactory;
    Ptr<ITooltipManager> _regimentTooltips, _rewardTooltips;

    // What the player has selected and fought in the campaign that was open last
    FactionId _lastFactionId = FactionId::None;
    std::string _selectedStageId, _lastStageId;

    Ref<FactionMainView> _factionMainView;
    Ref<FactionInfoPopup> _factionInfoView;
    Ref<FactionMapView> _mapView;
    Ref<FactionBattleBriefingView> _battleBriefingView;
    Subscription _affordableFarms;
    Ref<FactionStoryView> _storyView;
    Ref<engine::SceneObject> _loadingPopup;
    Subscription _keptPicture, _rotations;
};

}  // namespace Diza

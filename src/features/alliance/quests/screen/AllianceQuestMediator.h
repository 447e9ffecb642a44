#pragma once
#include "engine/container/Container.h"
#include "features/alliance/quests/screen/AllianceQuestViewDataProvider.h"
#include "meta/rewards/Reward.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class AllianceQuestSettings;
class AssetReference;
class IRegimentsModel;
class IResourcesManager;
class ITaskScheduler;
class LeaderboardsController;
class MasterAssetSettings;
class MemberProfileView;
class NamePlateIndicatorWidget;
struct AllianceQuestProgressSignal;
struct PlayerProfile;

/// The quest screen. It is built when the alliance, the quests and all templates have arrived. While the screen is
/// closed, the mediator also shows progress after battles, and lights the East Gate while a reward is ready.
class AllianceQuestMediator final : public BaseUI,
                                    public IUIStateHandler<Ptr<PointOfInterest>>,
                                    public engine::IInitializable {
public:
    static constexpr const char* AllianceQuestRefreshTaskSchedulerId = "ALLIANCEQUEST_REFRESH_SCHEDULER";

    AllianceQuestMediator(IAllianceQuestService& quests, MasterAssetSettings& settings, ITaskScheduler& scheduler,
                          GameModel& gameModel, IResourcesManager& resources, engine::SignalBus& signalBus,
                          IAllianceService& alliances, IRegimentsModel& regiments, LeaderboardsController& leaderboards,
                          const Reward::Factory& rewardFactory);

    void Initialize() override;
    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;
    void CloseState();
    void ShowMemberProfile(const std::string& playerId);

    /// Shows a panel for each quest that has progressed since the last call, one after the other.
    void CreateNotificationView();

    void SetPOIWidget(NamePlateIndicatorWidget* widget, Ptr<PointOfInterest> poi);
    void UpdatePOINamePlate();

private:
    using Quests = std::vector<Ptr<ParsedAllianceQuestDynamicData>>;

    const AllianceQuestSettings& Settings() const;

    void CreateView();
    void HideView();
    void LoadTemplates();
    bool IsReadyToShow() const;
    Ref<engine::SceneObject> Template(const AssetReference& reference) const;
    void AwaitRefresh();
    void RequestDataUpdate();
    void DataRefreshed();
    void CreateOrUpdateView();
    void CreateMainView();
    void UpdateView();
    AllianceQuestTaskSubviewData GetTaskSubviewData() const;

    void UpdateAndShowQuestList();
    void UpdateAndShowMembersList();
    void UpdateTabVisibility(AllianceQuestTab tab);
    void TrackOpen();
    void TrackHide();

    void ScheduleTimerUpdate();
    void OnRefreshTimeUpdate();
    void SaveLastSeenProgressPoints() const;

    void OnReroll(const std::string& questId, int slotId, int cost);
    void OnRerollCompleted(int slotId);
    void OnClaim();
    void OnRedeemablesUserStateChange();
    void CreateAndShowRewardInfoView();
    void FillRewardInfoView();
    void ShowProfile(const PlayerProfile& profile, const std::string& playerId);

    void OnQuestProgress(const AllianceQuestProgressSignal& signal);
    void CreateNotificationPanel(Ref<engine::SceneObject> source, Quests changes);

    IAllianceQuestService& _quests;
    MasterAssetSettings& _settings;
    ITaskScheduler& _scheduler;
    GameModel& _gameModel;
    IResourcesManager& _resources;
    engine::SignalBus& _signalBus;
    IAllianceService& _alliances;
    IRegimentsModel& _regiments;
    LeaderboardsController& _leaderboards;
    const Reward::Factory& _rewardFactory;
    AllianceQuestViewDataProvider _data;

    std::vector<Subscription> _visit;      // empty while the screen is closed
    std::optional<Subscription> _refresh;  // set while a reply with the quests is awaited
    bool _isCreatingView = false;
    std::map<std::string, Ref<engine::SceneObject>> _templates;  // by GUID; null while a template loads
    std::optional<bool> _isSeasonActive;                         // as it was shown last
    AllianceQuestTab _lastOpenTab = AllianceQuestTab::Quests;
    std::optional<double> _trackedSince;  // in real seconds

    Ref<AllianceQuestMainView> _mainView;
    Ref<AllianceQuestRewardInfoPopupView> _rewardInfoPopup;
    Ref<MemberProfileView> _memberProfile;
    Ptr<ITooltipManager> _profileTooltips;
    Subscription _merits, _rewardInfo;

    Subscription _progress;
    Quests _lastChangedQuests;
    Ref<NamePlateIndicatorWidget> _nameplate;
    Ptr<PointOfInterest> _poi;
};

}  // namespace Diza

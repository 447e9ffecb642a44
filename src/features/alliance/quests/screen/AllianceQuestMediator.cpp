#include "features/alliance/quests/screen/AllianceQuestMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceQuestSettings.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/Player.h"
#include "engine/container/SignalBus.h"
#include "features/alliance/members/MemberProfileView.h"
#include "features/alliance/quests/notifications/AllianceQuestNotificationView.h"
#include "features/alliance/quests/rewardChest.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Follow.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/TrackingService.h"
#include "meta/contracts/IAllianceQuestService.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/map/PointOfInterest.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/signals/questSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/screens/screenSignals.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

void TrackQuestTab(const char* action, AllianceQuestTab tab, const std::string& duration = {}) {
    TrackingData data = {{"window_name", "alliance-quest"}, {"action", action}, {"element", Format("{0}", {tab})}};
    if (!duration.empty()) data.Set("duration", duration);
    TrackingService::Track("popup", std::move(data));
}

}  // namespace

AllianceQuestMediator::AllianceQuestMediator(IAllianceQuestService& quests, MasterAssetSettings& settings,
                                             ITaskScheduler& scheduler, GameModel& gameModel,
                                             IResourcesManager& resources, engine::SignalBus& signalBus,
                                             IAllianceService& alliances, IRegimentsModel& regiments,
                                             LeaderboardsController& leaderboards, const Reward::Factory& rewardFactory)
    : _quests(quests),
      _settings(settings),
      _scheduler(scheduler),
      _gameModel(gameModel),
      _resources(resources),
      _signalBus(signalBus),
      _alliances(alliances),
      _regiments(regiments),
      _leaderboards(leaderboards),
      _rewardFactory(rewardFactory),
      _data(gameModel, quests, alliances) {}

const AllianceQuestSettings& AllianceQuestMediator::Settings() const { return *_settings.AllianceQuestSettings; }

void AllianceQuestMediator::Initialize() {
    _progress = _signalBus.Subscribe<AllianceQuestProgressSignal>(this, &AllianceQuestMediator::OnQuestProgress);
}

void AllianceQuestMediator::OnEntryWithArguments(Ptr<PointOfInterest>) {
    CreateView();
    TrackOpen();
}

void AllianceQuestMediator::OnExit(bool) {
    TrackHide();
    SaveLastSeenProgressPoints();
    HideView();
    if (_mainView) _mainView->TaskSubview().ResetCardAnimations();
}

void AllianceQuestMediator::Dispose() {
    HideView();
    if (_mainView) _mainView->Object().Destroy();
    if (_rewardInfoPopup) _rewardInfoPopup->Object().Destroy();
    if (_memberProfile) _memberProfile->Object().Destroy();
    if (const auto tooltips = std::exchange(_profileTooltips, nullptr)) tooltips->Dispose();
}

void AllianceQuestMediator::CloseState() { _signalBus.Fire(CloseStateSignal{}); }

// Loading

void AllianceQuestMediator::CreateView() {
    using Self = AllianceQuestMediator;
    if (_isCreatingView) return;
    _visit.clear();
    _visit.push_back(_signalBus.Subscribe<AllianceQuestRerolledSignal>(this, &Self::CreateOrUpdateView));
    _visit.push_back(_signalBus.Subscribe<AllianceFetchedSignal>(this, &Self::CreateOrUpdateView));
    // Without the alliance's data the screen would stay empty, and have no close button.
    _visit.push_back(_signalBus.Subscribe<AllianceErrorSignal>(this, &Self::CloseState));
    _visit.push_back(_signalBus.Subscribe<AllianceLeftSignal>(this, &Self::CloseState));
    _visit.push_back(
        _signalBus.Subscribe<RedeemablesUserStateUpdatedSignal>(this, &Self::OnRedeemablesUserStateChange));
    if (_refresh) return CreateOrUpdateView();  // The requests of the last visit are still under way.

    _isCreatingView = true;
    const Scope created([this] { _isCreatingView = false; });
    _alliances.FetchAlliance(_gameModel.User().State()->player->allianceId, AllianceProfile::Self);
    LoadTemplates();
    RequestDataUpdate();
}

void AllianceQuestMediator::HideView() {
    _visit.clear();
    if (_mainView) _mainView->Hide();
    if (_rewardInfoPopup) _rewardInfoPopup->Hide();
    if (_memberProfile) _memberProfile->Hide();
}

void AllianceQuestMediator::LoadTemplates() {
    const AllianceQuestSettings& settings = Settings();
    std::vector<PrefabAssetReference> required = {settings.MainScreen(),
                                                  settings.QuestCard(),
                                                  settings.RewardInfoPopup(),
                                                  settings.RewardInfoPopupReward(),
                                                  settings.RewardInfoPopupRewardMythical(),
                                                  settings.BonusObjectiveTooltip()};
    std::ranges::copy(_alliances.AllianceSettings().MemberListItemItemViews, std::back_inserter(required));

    _templates.clear();
    for (const auto& reference : required) _templates[reference.GUID] = nullptr;
    for (const auto& reference : required) {
        const auto keep = [this, guid = reference.GUID](Ref<engine::SceneObject> source) {
            _templates[guid] = source;
            CreateOrUpdateView();
        };
        _resources.LoadAsync<engine::SceneObject>(reference, Guard(this, keep));
    }
}

Ref<engine::SceneObject> AllianceQuestMediator::Template(const AssetReference& reference) const {
    return _templates.at(reference.GUID);
}

bool AllianceQuestMediator::IsReadyToShow() const {
    return !_visit.empty() && _alliances.OwnAlliance() &&
           std::ranges::all_of(_templates, [](const auto& entry) { return static_cast<bool>(entry.second); });
}

void AllianceQuestMediator::AwaitRefresh() {
    if (!_refresh)
        _refresh = _signalBus.Subscribe<AllianceQuestRefreshedSignal>(this, &AllianceQuestMediator::DataRefreshed);
}

void AllianceQuestMediator::RequestDataUpdate() {
    AwaitRefresh();
    _quests.RefreshData();
}

void AllianceQuestMediator::DataRefreshed() {
    _refresh.reset();
    CreateOrUpdateView();
}

// Views

void AllianceQuestMediator::CreateOrUpdateView() {
    if (_refresh || _isCreatingView || !IsReadyToShow()) return;
    if (!_mainView) CreateMainView();
    UpdateView();
    _mainView->ProgressView().Show();
    // The bar counts up from what the player has seen last, which may be a moment ago.
    const auto lastSeen = LastSeenProgressData::Load(_alliances.OwnAlliance()->id, _data.Season().nextReset);
    _mainView->ProgressView().Initialize(_data.GetProgressViewData(lastSeen));
    SaveLastSeenProgressPoints();
    UpdatePOINamePlate();
    ScheduleTimerUpdate();
}

void AllianceQuestMediator::CreateMainView() {
    using Self = AllianceQuestMediator;
    _mainView = UiUtils::DuplicateIntoUIRoot(*Template(Settings().MainScreen())).Get<AllianceQuestMainView>();
    _mainView->OnMembersClicked.Add(this, &Self::UpdateAndShowMembersList);
    _mainView->OnQuestsClicked.Add(this, &Self::UpdateAndShowQuestList);
    _mainView->OnClose.Add(this, &Self::CloseState);
    _mainView->OnShowPlayerProfile.Add(this, &Self::ShowMemberProfile);
    _mainView->ProgressView().OnClaimButtonClicked.Add(this, &Self::OnClaim);
    _mainView->ProgressView().OnShipClicked.Add(this, &Self::CreateAndShowRewardInfoView);
    _mainView->TaskSubview().OnRerollClicked.Add(this, &Self::OnReroll);
    _mainView->TaskSubview().OnRerollCompleted.Add(this, &Self::OnRerollCompleted);
    FollowChanges(
        _mainView.Get(), [this] { return _quests.CanCollectSeasonReward(); }, [this] { CreateOrUpdateView(); });
    FollowChanges(
        _mainView.Get(), [this] { return _data.GetQuestCardData(); },
        [this] {
            if (_lastOpenTab == AllianceQuestTab::Quests) _mainView->UpdateQuestList(GetTaskSubviewData());
        });
}

void AllianceQuestMediator::UpdateView() {
    AllianceQuestMainViewData viewData = _data.GetMainViewData();
    for (const auto& reference : _alliances.AllianceSettings().MemberListItemItemViews)
        viewData.AllianceMemberPrefabs.emplace_back(Template(reference)->Get<AllianceMemberListItemView>());
    viewData.TaskSubviewData = GetTaskSubviewData();
    const bool isSeasonActive = viewData.SeasonActive;
    // New quests don't take the player from the list that he reads.
    const bool keepsTab = IsOnScreen(_mainView) && _isSeasonActive == isSeasonActive;
    const bool showsQuests = keepsTab ? _lastOpenTab == AllianceQuestTab::Quests : isSeasonActive;
    _isSeasonActive = isSeasonActive;
    _mainView->Initialize(std::move(viewData));
    _mainView->Show();
    showsQuests ? UpdateAndShowQuestList() : UpdateAndShowMembersList();
}

AllianceQuestTaskSubviewData AllianceQuestMediator::GetTaskSubviewData() const {
    return {_data.GetQuestCardData(), Template(Settings().QuestCard())};
}

void AllianceQuestMediator::UpdateAndShowQuestList() {
    UpdateTabVisibility(AllianceQuestTab::Quests);
    _mainView->UpdateQuestList(GetTaskSubviewData());
}

void AllianceQuestMediator::UpdateAndShowMembersList() {
    UpdateTabVisibility(AllianceQuestTab::Members);
    _mainView->UpdateMemberList();
}

void AllianceQuestMediator::UpdateTabVisibility(AllianceQuestTab tab) {
    _mainView->SelectTab(tab);
    if (tab == _lastOpenTab) return;
    TrackHide();
    _lastOpenTab = tab;
    TrackOpen();
}

void AllianceQuestMediator::TrackOpen() {
    TrackQuestTab("open", _lastOpenTab);
    _trackedSince = engine::Player::Clock().RealTime();
}

void AllianceQuestMediator::TrackHide() {
    const std::optional<double> since = std::exchange(_trackedSince, {});
    TrackQuestTab("hide", _lastOpenTab,
                  since ? std::to_string(FloorToInt((engine::Player::Clock().RealTime() - *since) * 1000)) : "");
}

void AllianceQuestMediator::OnReroll(const std::string& questId, int slotId, int cost) {
    _quests.RerollQuest(questId, slotId, cost);
}

void AllianceQuestMediator::OnRerollCompleted(int slotId) { _quests.CompleteRerollRequest(slotId); }

// The season

void AllianceQuestMediator::ScheduleTimerUpdate() {
    _mainView->SetTimerLabel(_data.GetTimerText());
    _scheduler.UnScheduleEvent(AllianceQuestRefreshTaskSchedulerId);
    _scheduler.ScheduleRecurringEvent(1, ITaskScheduler::Callback(Guard(this, [this] { OnRefreshTimeUpdate(); })),
                                      AllianceQuestRefreshTaskSchedulerId);
}

void AllianceQuestMediator::OnRefreshTimeUpdate() {
    if (!IsOnScreen(_mainView)) return _scheduler.UnScheduleEvent(AllianceQuestRefreshTaskSchedulerId);
    const auto quests = _data.Quests();
    if (std::min(quests->nextReset, quests->nextSpawn) < DizaTime::UtcNowUnix()) {
        _scheduler.UnScheduleEvent(AllianceQuestRefreshTaskSchedulerId);
        // The alliance's record contains the tier that can be collected.
        _alliances.FetchAlliance(_gameModel.User().State()->player->allianceId, AllianceProfile::Self);
        RequestDataUpdate();
    }
    _mainView->SetTimerLabel(_data.GetTimerText());
}

void AllianceQuestMediator::SaveLastSeenProgressPoints() const {
    const auto alliance = _alliances.OwnAlliance();
    if (!alliance || !alliance->allianceQuest) return;
    LastSeenProgressData{alliance->id, _data.Season().questPoints, _data.GetTier(), _data.Season().nextReset}.Save();
}

void AllianceQuestMediator::OnClaim() {
    AwaitRefresh();
    _quests.CollectAllianceQuestReward();
}

void AllianceQuestMediator::OnRedeemablesUserStateChange() {
    OpenAllianceChest(*_gameModel.User().State(), _rewardFactory, _signalBus);
}

void AllianceQuestMediator::CreateAndShowRewardInfoView() {
    const auto plain = Template(Settings().RewardInfoPopupReward());
    const auto mythical = Template(Settings().RewardInfoPopupRewardMythical());
    if (!_rewardInfoPopup) {
        _rewardInfoPopup = UiUtils::DuplicateIntoUIRoot(*Template(Settings().RewardInfoPopup()))
                               .Get<AllianceQuestRewardInfoPopupView>();
        _rewardInfoPopup->OnClose = [popup = _rewardInfoPopup] { popup->Hide(); };
        _rewardInfoPopup->OnCreateRewardBracket = [plain] { return Ref(engine::Instantiate(plain.Get())); };
        _rewardInfoPopup->OnCreateMythicalRewardBracket = [mythical] {
            return Ref(engine::Instantiate(mythical.Get()));
        };
    }
    _rewardInfo = Follow(
        _rewardInfoPopup.Get(), [this] { return std::pair(_data.GetTier(), _data.GetShipTextKey()); },
        [this] { FillRewardInfoView(); });
}

void AllianceQuestMediator::FillRewardInfoView() {
    const auto plain = Template(Settings().RewardInfoPopupReward());
    const auto mythical = Template(Settings().RewardInfoPopupRewardMythical());
    AllianceQuestRewardInfoPopupViewData viewData = _data.GetRewardInfoViewData();
    viewData.TierColor = _mainView->ProgressView().GetColorForTier(viewData.CurrentTier);
    viewData.WidgetHeight = Ref(plain->Get<engine::UIWidget>())->Height();
    viewData.ExtendedWidgetHeight = Ref(mythical->Get<engine::UIWidget>())->Height();
    _rewardInfoPopup->Initialize(std::move(viewData));
    _rewardInfoPopup->Show();
    _rewardInfoPopup->ScrollView().Reload(false);
}

// Member profiles

void AllianceQuestMediator::ShowMemberProfile(const std::string& playerId) {
    const auto show = [this, playerId](const Ptr<PlayerProfile>& profile, const std::string&) {
        if (profile) ShowProfile(*profile, playerId);
    };
    _leaderboards.GetPlayerProfile(playerId, Guard(this, show), {});
}

void AllianceQuestMediator::ShowProfile(const PlayerProfile& profile, const std::string& playerId) {
    MemberProfileViewData viewData;
    viewData.ParseData(_gameModel.User().PlayerState()->uuid, profile, _alliances.MyRole(), playerId, false, false,
                       false, _alliances.OwnAlliance());
    const auto show = [this, viewData](Ref<MemberProfileView> source) {
        if (_visit.empty()) return;
        if (!_memberProfile) {
            _memberProfile = UiUtils::DuplicateIntoUIRoot(*source);
            _memberProfile->adminPanel->UpdateAdminPanelStatus(false, false, false);
            _memberProfile->adminPanel->EnableAcceptingOfNewMembers(false);
        }
        if (!_profileTooltips) _profileTooltips = Make<DownTooltipManager>(Make<TooltipPool>());
        _memberProfile->SetTooltipManager(_profileTooltips);
        _memberProfile->Initialize(viewData);
        _memberProfile->Show();
        _merits =
            _leaderboards.ListenForMerits(*_memberProfile, [this, id = viewData.PlayerId] { ShowMemberProfile(id); });
    };
    _resources.LoadAsync<MemberProfileView>(_alliances.AllianceSettings().MemberProfileView, Guard(this, show));
}

// After a battle

void AllianceQuestMediator::OnQuestProgress(const AllianceQuestProgressSignal& signal) {
    _lastChangedQuests = signal.ChangedQuests;
}

void AllianceQuestMediator::CreateNotificationView() {
    if (_lastChangedQuests.empty()) return;
    const auto show = [this, changes = std::exchange(_lastChangedQuests, {})](Ref<engine::SceneObject> source) {
        CreateNotificationPanel(source, changes);
    };
    _resources.LoadAsync<engine::SceneObject>(Settings().Notification(), Guard(this, show));
}

void AllianceQuestMediator::CreateNotificationPanel(Ref<engine::SceneObject> source, Quests changes) {
    while (!changes.empty()) {
        const Ptr<ParsedAllianceQuestDynamicData> quest = changes.front();
        changes.erase(changes.begin());
        const auto definition = _quests.GetConfigForDynamicQuestData(*quest);
        const auto regiment = _regiments.GetRegimentPresenter(quest->regiment);
        if (!definition || !regiment) continue;

        const Ref<AllianceQuestNotificationView> panel =
            UiUtils::DuplicateIntoUIRoot(*source).Get<AllianceQuestNotificationView>();
        panel->Initialize({*definition, *quest, _data.GetBonusObjectiveViewData(*quest), *regiment});
        panel->OnDismiss = Guard(this, [this, source, changes] { CreateNotificationPanel(source, changes); });
        return;
    }
}

// On the world map

void AllianceQuestMediator::SetPOIWidget(NamePlateIndicatorWidget* widget, Ptr<PointOfInterest> poi) {
    _nameplate = widget;
    _poi = std::move(poi);
}

void AllianceQuestMediator::UpdatePOINamePlate() {
    const char* trigger = _quests.CanCollectSeasonReward() ? "Enable" : "Disable";
    if (_nameplate)
        _nameplate->SetText(Localized(NamingConventions::Localization::PointOfInterestTitle(_poi->Id)), true);
    // Before its battle is won, the gate has a nameplate of another class.
    if (const auto gate = _nameplate.As<EastGateNamePlateIndicatorWidget>()) gate->ShowRewardAnimation(trigger);
    if (const auto* lighthouse = WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject::EastGatePOILightHouse))
        if (auto* animator = lighthouse->Get<engine::Animator>()) animator->SetTrigger(trigger);
}

}  // namespace Diza

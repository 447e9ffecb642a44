#include "features/alliance/hall/AllianceMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/alliance/crests/CrestSelectionView.h"
#include "features/alliance/crests/IAllianceUiService.h"
#include "features/alliance/hall/AllianceViewDataProvider.h"
#include "features/alliance/members/MemberProfileView.h"
#include "features/alliance/quests/questMessages.h"
#include "features/alliance/screens/AllianceIntroView.h"
#include "features/alliance/screens/AllianceProfilePopupView.h"
#include "features/alliance/screens/CreateOrEditAllianceView.h"
#include "features/alliance/screens/alliancePopups.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/Follow.h"
#include "frame/features/IFeatureController.h"
#include "meta/contracts/IAllianceService.h"
#include "meta/presenters/CostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedAllianceConfig.h"
#include "model/signals/questSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "ui/input/keptPicture.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/popups/popupCalls.h"
#include "ui/screens/screenSignals.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/plainLine.h"

namespace Diza {

AllianceMediator::AllianceMediator(GameModel& gameModel, IResourcesManager& resourcesManager,
                                   IAllianceService& allianceService, LeaderboardsController& leaderboardsController,
                                   IFeatureController& featureController, IPopupFactory& popupFactory,
                                   IAllianceUiService& allianceUiService, AllianceViewDataProvider& viewDataProvider,
                                   engine::SignalBus& signalBus, INetworkPopupSender& networkPopupSender)
    : _gameModel(gameModel),
      _resourcesManager(resourcesManager),
      _allianceService(allianceService),
      _leaderboardsController(leaderboardsController),
      _featureController(featureController),
      _popupFactory(popupFactory),
      _allianceUiService(allianceUiService),
      _viewDataProvider(viewDataProvider),
      _signalBus(signalBus),
      _networkPopupSender(networkPopupSender) {}

template <class Action>
auto AllianceMediator::DuringVisit(Action action) {
    return Guard(this, [this, action, visit = _visit](const auto&... arguments) {
        if (visit == _visit) action(arguments...);
    });
}

template <class View, class Action>
void AllianceMediator::WithView(Ref<View>& view, const PrefabAssetReference& source, Action action) {
    if (view) return action();
    _resourcesManager.LoadAsync<View>(source, DuringVisit([this, &view, action](const Ref<View>& loaded) {
                                          if (!view) {
                                              view = UiUtils::DuplicateIntoUIRoot(*loaded);
                                              view->Hide();
                                              Connect(*view);
                                          }
                                          action();
                                      }));
}

void AllianceMediator::Connect(AllianceIntroView& view) {
    view.SetTooltipManager(_tooltipManagerUp);
    view.OnCloseView.Add(this, &Self::OnAllianceEntryViewClosed);
    view.OnAllianceListEntryClick.Add(this, &Self::OnAllianceListEntryClick);
    view.OnCreateAllianceClick.Add(this, &Self::ShowCreateAlliancePopup);
    view.OnSearchForAllianceSubmitted.Add(this, &Self::OnSearchForAlliance);
    // An application may be accepted while the player still searches.
    Follow(
        &view, [this] { return _allianceService.IsInAlliance(); },
        [this](bool isMember) {
            if (isMember && IsOnScreen(_introView)) EnterHall();
        });
}

void AllianceMediator::Connect(AllianceMainView& view) {
    Follow(
        &view, [this] { return _allianceService.IsRaidOver(); },
        [this](bool isOver) {
            if (isOver && IsOnScreen(_mainView)) ShowSearchOrJoinAlliance();
        });
    // The leader edits the alliance, the others read about it. Somebody else may lead it from now on.
    FollowChanges(
        &view, [this] { return _allianceService.MyRole(); },
        [this] {
            HideCreateOrEditAlliancePopup();
            if (_profilePopup && _profilePopup->ViewData().IsOwnAlliance) HideAllianceProfilePopup();
        });
    // The rankings are of one season, and name the own alliance, too.
    const auto ranked = [this] {
        const auto season = _leaderboardsController.CurrentSeason();
        const auto own = _allianceService.OwnAlliance();
        return std::tuple(season ? season->id : "", own ? own->name : "", own ? own->tag : "");
    };
    Follow(&view, ranked, [this] {
        using enum AllianceMainView::AllianceTab;
        _allianceService.RemoveAllianceRanking();
        if (_mainView->SelectedTab() == Ranking) ShowPowerRank();
        if (_mainView->SelectedTab() == RankingPvP) ShowPvPRank();
        if (_mainView->SelectedTab() == RankingSeasonPvP) ShowSeasonPvPRank();
    });
    view.OnClose.Add(this, &Self::OnAllianceMainViewClosed);
    view.OnShowPlayerOrAllianceProfile.Add(this, &Self::OnShowPlayerOrAllianceProfile);
    view.OnAllianceRankClicked.Add(this, &Self::ShowPowerRank);
    view.OnAlliancePvPRankClicked.Add(this, &Self::ShowPvPRank);
    view.OnAllianceSeasonPvPRankClicked.Add(this, &Self::ShowSeasonPvPRank);
    view.OnMembersClicked.Add(this, &Self::ShowAllianceMembers);
    view.OnRaidClicked.Add(this, &Self::ShowAllianceRaid);
    view.OnApplicationsClicked.Add(this, &Self::ShowPendingApplications);
    view.OnEditAllianceInfoClicked.Add(this, &Self::OnEditAllianceInfo);
}

void AllianceMediator::Connect(AllianceProfilePopupView& view) {
    view.OnClose.Add(this, &Self::HideAllianceProfilePopup);
    view.OnApply.Add(this, &Self::OnApplyToAlliance);
    view.OnJoin.Add(this, &Self::OnJoinAlliance);
    view.OnLeave.Add(this, &Self::OnLeaveOrEditAlliance);
    view.OnMemberListClick.Add(this, &Self::ShowMemberProfile);
    view.OnImpeach.Add(this, &Self::OnImpeachLeader);
}

void AllianceMediator::Connect(CreateOrEditAllianceView& view) {
    view.SetTooltipManager(_tooltipManagerDown);
    view.OnCreateAlliance.Add(this, &Self::OnCreateAlliance);
    view.OnEditAlliance.Add(this, &Self::OnEditAlliance);
    view.OnShowAllianceCrestSelectionView.Add(this, &Self::OnShowOrEditAllianceCrestSelection);
    view.OnLeave.Add(this, &Self::OnLeaveOrEditAlliance);
}

void AllianceMediator::Connect(CrestSelectionView& view) { view.OnCrestSelected.Add(this, &Self::OnCrestSelected); }

void AllianceMediator::Connect(MemberProfileView& view) {
    view.SetTooltipManager(_tooltipManagerDown);
    view.adminPanel->SetTooltipManager(_tooltipManagerUp);
    view.adminPanel->OnAccept.Add(this, &Self::OnAcceptAnAllianceMember);
    view.adminPanel->OnDecline.Add(this, &Self::OnDeclineAnAllianceMember);
    view.adminPanel->OnKick.Add(this, &Self::OnKickAnAllianceMember);
    view.adminPanel->OnTransferLeadership.Add(this, &Self::OnTransferLeadership);
}

void AllianceMediator::SubscribeToSignals() {
    const auto on = [this]<class Signal>(const Signal&, auto handler) {
        _signals.push_back(_signalBus.Subscribe<Signal>(this, handler));
    };
    _signals.clear();
    on(AllianceFetchedSignal(), &Self::OnAllianceFetched);
    on(MatchingAlliancesFetchedSignal(), &Self::ShowAllianceIntroScreen);
    on(MatchingAllianceUpdatedSignal(), &Self::OnMatchingAllianceUpdated);
    on(SearchForAlliancesSuccessSignal(), &Self::OnSearchForAllianceSuccess);
    on(SearchForAllianceFailSignal(), &Self::OnSearchForAllianceFailed);
    on(ApplyToAllianceSuccessSignal(), &Self::OnApplyToAllianceSuccess);
    on(AllianceJoinSuccessSignal(), &Self::OnAllianceJoined);
    on(AllianceInsufficientGoldSignal(), &Self::OnInsufficientGold);
    on(AllianceCreationFailSignal(), &Self::OnAllianceCreationFail);
    on(AllianceEditSuccessSignal(), &Self::OnAllianceEditedSuccessfuly);
    on(AllianceRankingReceivedSignal(), &Self::OnAllianceRankingReceived);
    on(AllianceApplicationsReceivedSignal(), &Self::OnApplicationReceived);
    on(MemberListChangeSignal(), &Self::OnMemberListChanged);
    on(AllianceLeftSignal(), &Self::OnAllianceLeft);
    on(AllianceErrorSignal(), &Self::OnAllianceError);
    on(AllianceWelcomeScreenClosedSignal(), &Self::CloseState);
}

void AllianceMediator::OnEntryWithArguments(Ptr<PointOfInterest>, Ref<IUIExecutor> uiExecutor) {
    _uiExecutor = uiExecutor;
    if (!_tooltipManagerDown) {
        _tooltipManagerDown = Make<DownTooltipManager>(Make<TooltipPool>());
        _tooltipManagerUp = Make<BaseTooltipManager>(Make<TooltipPool>());
    }
    SubscribeToSignals();
    if (!_gameModel.User().State()->player->name.empty()) return ShowSearchOrJoinAlliance();
    _popupFactory.ShowNameInputPopup(DuringVisit([this] { ShowSearchOrJoinAlliance(); }),
                                     DuringVisit([this] { CloseState(); }), Localized("popuptutorial_button_confirm"));
}

void AllianceMediator::EndVisit() {
    ++_visit;
    _isHallAwaited = false;
    _signals.clear();
}

void AllianceMediator::OnExit(bool isReentry) {
    EndVisit();
    if (isReentry) return;
    HideAllianceMainScreen();
    HideCreateOrEditAlliancePopup();
    HideAllianceIntroScreen();
    HideAllianceProfilePopup();
    HideMemberProfileView();
    ShowOrHideLoadingPopup(false);
    if (_errorPopup) _errorPopup->Destroy();
    if (_confirmationPopup) _confirmationPopup->Close();
    for (const auto& tooltips : {_tooltipManagerDown, _tooltipManagerUp})
        if (tooltips) tooltips->HideCurrentTooltip();
}

void AllianceMediator::Dispose() {
    EndVisit();
    for (const auto& tooltips :
         {std::exchange(_tooltipManagerDown, nullptr), std::exchange(_tooltipManagerUp, nullptr)})
        if (tooltips) tooltips->TooltipPool()->Destroy();
    for (const engine::Component* view : std::initializer_list<const engine::Component*>{
             _introView.Get(), _mainView.Get(), _profilePopup.Get(), _memberProfileView.Get(), _createOrEditView.Get(),
             _crestSelectionView.Get(), _confirmationPopup.Get()})
        if (view) UiUtils::Destroy(&view->Object());
    UiUtils::Destroy(_loadingPopup.Get());
}

void AllianceMediator::CloseState() { _signalBus.Fire(CloseStateSignal{}); }

void AllianceMediator::ShowSearchOrJoinAlliance() {
    _isHallAwaited = _allianceService.IsInAlliance();
    if (_isHallAwaited)
        return _allianceService.FetchAlliance(_gameModel.User().State()->player->allianceId, AllianceProfile::Self);
    ShowOrHideLoadingPopup(true);
    _allianceService.FetchMatchingAlliances(true);
}

void AllianceMediator::EnterHall() {
    HideCreateOrEditAlliancePopup();
    HideAllianceProfilePopup();
    ShowSearchOrJoinAlliance();
}

void AllianceMediator::OnAllianceFetched(const AllianceFetchedSignal& signal) {
    if (signal.AllianceProfile != AllianceProfile::Self) {
        if (IsOnScreen(_introView) && _allianceService.IsInAlliance()) return;  // the hall is about to open
        return ShowAllianceProfilePopup(signal.ParsedAllianceData, signal.AllianceProfile);
    }
    // The alliance is also fetched when the server tells of a change, for instance while the player is welcomed.
    if (!std::exchange(_isHallAwaited, false) && !IsOnScreen(_mainView)) return;
    // The reply's diff may contain the news that the player was removed, and then there is no own alliance.
    if (signal.ParsedAllianceData != _allianceService.OwnAlliance()) return;
    ShowAllianceMainScreen(signal.ParsedAllianceData);
    if (IsOnScreen(_profilePopup) && _profilePopup->ViewData().IsOwnAlliance)
        ShowAllianceProfilePopup(signal.ParsedAllianceData, AllianceProfile::Self);
}

// Finding an alliance

void AllianceMediator::ShowAllianceIntroScreen(const MatchingAlliancesFetchedSignal& signal) {
    const auto show = [this](const AllianceIntroViewData& viewData) {
        _introView->UpdateViewData(viewData);
        _introView->Show();
        _introView->ReloadScrollView();
        TrackPopup("alliance_list_view", "open", "");
    };
    WithView(_introView, _allianceService.AllianceSettings().IntroScreen, [=, this] {
        _viewDataProvider.GetIntroViewData(signal.ParsedAllianceData, false, false, DuringVisit(show));
        ShowOrHideLoadingPopup(false);
    });
}

void AllianceMediator::HideAllianceIntroScreen() {
    if (!_introView) return;
    _introView->Hide();
    TrackPopup("alliance_list_view", "hide", "");
}

void AllianceMediator::OnAllianceEntryViewClosed() {
    TrackPopup("alliance_list_view", "hide", "");
    CloseState();
}

void AllianceMediator::UpdateIntroView(const Alliances& alliances, bool moreWasFound, bool isSearchingForAlliance) {
    const auto show = [this](const AllianceIntroViewData& viewData) {
        _introView->UpdateViewData(viewData);
        _introView->ReloadScrollView();
    };
    if (_introView)
        _viewDataProvider.GetIntroViewData(alliances, moreWasFound, isSearchingForAlliance, DuringVisit(show));
}

void AllianceMediator::OnMatchingAllianceUpdated(const MatchingAllianceUpdatedSignal& signal) {
    UpdateIntroView(signal.ParsedAllianceData, false, false);
}

void AllianceMediator::OnSearchForAlliance(const std::string& allianceName) {
    if (allianceName.empty()) return _allianceService.FetchMatchingAlliances(false);
    ShowOrHideLoadingPopup(true);
    _allianceService.SearchForAlliance(allianceName);
}

void AllianceMediator::OnSearchForAllianceSuccess(const SearchForAlliancesSuccessSignal& signal) {
    UpdateIntroView(signal.ParsedAllianceDatas, signal.MoreWasFound, true);
    ShowOrHideLoadingPopup(false);
}

void AllianceMediator::OnSearchForAllianceFailed(const SearchForAllianceFailSignal& signal) {
    ShowOrHideLoadingPopup(false);
    if (_introView)
        _introView->HighlightErroneousFields(signal.ParsedAllianceErrorType, signal.ParsedAllianceErrorDetails);
}

void AllianceMediator::OnAllianceListEntryClick(const std::string& allianceId) {
    const Ptr<ParsedAllianceData> own = _allianceService.OwnAlliance();
    if (own && own->id == allianceId) return ShowAllianceProfilePopup(own, AllianceProfile::Self);
    _allianceService.FetchAlliance(allianceId, AllianceProfile::other);
}

void AllianceMediator::ShowAllianceProfilePopup(const Ptr<ParsedAllianceData>& allianceData,
                                                AllianceProfile allianceProfileFor) {
    const auto show = [this, isUpdate = IsOnScreen(_profilePopup)](const AllianceProfileViewData& viewData) {
        if (isUpdate && !IsOnScreen(_profilePopup)) return;  // the player has closed it meanwhile
        _profilePopup->Initialize(viewData);
        _profilePopup->Show();
    };
    WithView(_profilePopup, _allianceService.AllianceSettings().AllianceProfilePopup,
             [=, this] { _viewDataProvider.GetProfileViewData(allianceData, allianceProfileFor, DuringVisit(show)); });
}

void AllianceMediator::HideAllianceProfilePopup() {
    if (_profilePopup) _profilePopup->Hide();
}

// Joining and leaving

void AllianceMediator::OnApplyToAlliance(const std::string& allianceId) {
    _allianceService.Apply(allianceId);
    HideAllianceProfilePopup();
}

void AllianceMediator::OnApplyToAllianceSuccess(const ApplyToAllianceSuccessSignal& signal) {
    auto& popup = _popupFactory.ShowGenericPopupShort<ShowApplyToAllianceConfirmationPopup>();
    popup.SetExpirationDate(signal.ApplyToAllianceVo.ExpiresInHours);
    popup.RefreshLabels();
}

void AllianceMediator::OnJoinAlliance(const std::string& allianceId) { _allianceService.Join(allianceId); }

void AllianceMediator::OnAllianceJoined(const AllianceJoinSuccessSignal& signal) {
    // He may have been sent away before a repeated call was answered.
    if (!_allianceService.IsInAlliance()) return _signalBus.Fire(AllianceLeftSignal{});
    KeepPictureUntilAnswered();
    HideCreateOrEditAlliancePopup();
    HideAllianceProfilePopup();
    HideAllianceIntroScreen();
    const auto welcome = [this, isNew = signal.IsNewlyCreatedAlliance] {
        _signalBus.Fire(ShowWelcomeToAllianceScreenSignal{isNew});
        _signalBus.Fire(AllianceQuestRefreshedSignal{});
    };
    _networkPopupSender.SendWithDiff(Make<Network::RefetchAllianceQuest>(), _gameModel, Guard(this, welcome));
}

void AllianceMediator::OnLeaveOrEditAlliance(const std::string& allianceId) {
    const int hours = _viewDataProvider.Config().minHoursBeforePvPContributing;
    ShowConfirmationPopup(Localized("alliance_confirmation_leave_alliance_pvp_cooldown", hours), [=, this] {
        HideCreateOrEditAlliancePopup();
        _allianceService.LeaveAlliance(allianceId);
    });
}

void AllianceMediator::OnAllianceLeft() {
    KeepPictureUntilAnswered();
    HideMemberProfileView();
    HideCreateOrEditAlliancePopup();
    HideAllianceProfilePopup();
    HideAllianceMainScreen();
    ShowSearchOrJoinAlliance();
}

// Founding and editing

void AllianceMediator::ShowCreateAlliancePopup() {
    _viewDataProvider.GetCreateAllianceViewData(
        _gameModel.User().State()->settings->matchedLocale,
        DuringVisit([this](const auto& viewData) { InitializeAllianceCreateOrEditView(viewData); }));
    TrackPopup("alliance_create_view", "open", "");
}

void AllianceMediator::ShowEditTheAlliance() {
    _viewDataProvider.GetEditAllianceViewData(
        _allianceService.OwnAlliance()->language,
        DuringVisit([this](const auto& viewData) { InitializeAllianceCreateOrEditView(viewData); }));
    TrackPopup("alliance_edit_view", "open", "");
}

void AllianceMediator::InitializeAllianceCreateOrEditView(const CreateOrEditAllianceViewData& viewData) {
    WithView(_createOrEditView, _allianceService.AllianceSettings().CreateOrModifyAlliance, [=, this] {
        _createOrEditView->Initialize(viewData);
        _createOrEditView->Show();
        _formClosedByPlayer = _createOrEditView->OnHide.Listen([this](bool inEditMode) {
            TrackPopup(inEditMode ? "alliance_edit_view" : "alliance_create_view", "hide", "");
            _formClosedByPlayer.End();
        });
    });
}

void AllianceMediator::HideCreateOrEditAlliancePopup() {
    _formClosedByPlayer.End();
    if (_createOrEditView) _createOrEditView->Hide();
    if (_crestSelectionView) _crestSelectionView->Hide();
}

void AllianceMediator::OnCreateAlliance(const Ptr<CreateOrEditAlliancePayload>& payload) {
    _allianceService.CreateAlliance(payload, false);
}

void AllianceMediator::OnEditAlliance(const Ptr<CreateOrEditAlliancePayload>& payload) {
    _allianceService.EditAlliance(payload);
}

void AllianceMediator::OnInsufficientGold(const AllianceInsufficientGoldSignal& signal) {
    const auto found = [this, payload = signal.CreateOrEditAlliancePayload] {
        _allianceService.CreateAlliance(payload, true);
    };
    _popupFactory.ShowSubstituteResourcePopup(signal.CostPresenter, DuringVisit(found), {});
}

void AllianceMediator::OnAllianceCreationFail(const AllianceCreationFailSignal& signal) {
    const ParsedAllianceErrorType error = signal.ParsedAllianceErrorType;
    if (error == ParsedAllianceErrorType::not_enough_resources) {
        const ParsedAllianceConfig& config = _viewDataProvider.Config();
        const Ptr<ParsedCost> cost = _allianceService.IsInAlliance() ? config.editCost : config.creationCost;
        _popupFactory.ShowNotEnoughResourcesPopup(Make<CostPresenter>(cost), "replace");
    } else if (error != ParsedAllianceErrorType::invalid_input) {
        OnAllianceError({error});
    } else if (_createOrEditView) {
        _createOrEditView->HighlightErroneousFields(error, signal.ParsedAllianceErrorDetails);
    }
}

void AllianceMediator::OnAllianceEditedSuccessfuly(const AllianceEditSuccessSignal& signal) {
    HideCreateOrEditAlliancePopup();
    if (_mainView) _mainView->SelectMembers();
    ShowAllianceMainScreen(signal.ParsedAllianceData);
}

void AllianceMediator::OnShowOrEditAllianceCrestSelection() {
    const auto fill = [this](const CrestSelectionViewData& viewData) {
        _crestSelectionView->Initialize(viewData);
        _crestSelectionView->HideLoadingSpinner();
    };
    WithView(_crestSelectionView, _allianceService.AllianceSettings().AllianceCrestSelectionPrefab, [=, this] {
        _crestSelectionView->Show();
        _crestSelectionView->ShowLoadingSpinner();
        _viewDataProvider.GetCrestSelectionViewData(DuringVisit(fill));
    });
}

void AllianceMediator::OnCrestSelected(const std::string& crestId) {
    const int order = _allianceService.AllianceSettings().GetCustomRenderOrder(CustomVfxViewClass::CreateAlliance,
                                                                               CustomVfxLayerReceiver::Crest);
    const auto show = [=, this](const CrestStorage& crests) { _createOrEditView->UpdateCrest(crests, crestId, order); };
    _allianceUiService.LoadSingleCrest(crestId, DuringVisit(show));
}

// The player's alliance

void AllianceMediator::ShowAllianceMainScreen(const Ptr<ParsedAllianceData>& allianceData) {
    const auto show = [this](const AllianceMainViewData& viewData) {
        if (!_allianceService.OwnAlliance()) return;
        if (IsOnScreen(_introView)) HideAllianceIntroScreen();
        _mainView->Initialize(viewData);
        _mainView->ShowRaidButton(_featureController.IsFeatureUnlocked(FeatureType::AllianceRaid) &&
                                  !_featureController.IsFeatureUnlocked(FeatureType::AllianceRaidPreviewComplete));
        _mainView->Show();
        if (_mainView->SelectedTab() == AllianceMainView::AllianceTab::Applications) {
            if (viewData.AmIAllianceLeader)
                _allianceService.FetchPendingApplications(viewData.AllianceId);
            else
                _mainView->SelectMembers();
        }
        ShowAllianceMembers();
        TrackPopup("alliance_over_view", "open", "");
    };
    WithView(_mainView, _allianceService.AllianceSettings().AllianceMainScreen,
             [=, this] { _viewDataProvider.GetMainViewData(allianceData, DuringVisit(show)); });
}

void AllianceMediator::HideAllianceMainScreen() {
    if (!_mainView) return;
    _mainView->Hide();
    TrackPopup("alliance_over_view", "hide", "");
    _allianceService.RemoveAllianceRanking();
}

void AllianceMediator::OnAllianceMainViewClosed() {
    TrackPopup("alliance_over_view", "hide", "");
    CloseState();
}

void AllianceMediator::ShowAllianceMembers() {
    const Ptr<ParsedAllianceData> own = _allianceService.OwnAlliance();
    const auto rows = [this, own] { return _viewDataProvider.GetAllianceMemberViewData(own->members); };
    // Members come online and leave while the player reads the list.
    _members = Follow(_mainView.Get(), rows, [this](const auto& members) {
        if (_mainView->SelectedTab() == AllianceMainView::AllianceTab::Members)
            _mainView->RefreshScrollViewData(members);
    });
    _mainView->UpdateMemberCount(own->MemberCount(), _allianceService.MaxAllowedMembers());
}

void AllianceMediator::ShowAllianceRaid() { _uiExecutor->OpenAllianceRaid(nullptr); }

void AllianceMediator::OnEditAllianceInfo() {
    if (_allianceService.MyRole() == AllianceRole::Leader) return ShowEditTheAlliance();
    ShowAllianceProfilePopup(_allianceService.OwnAlliance(), AllianceProfile::Self);
}

void AllianceMediator::OnShowPlayerOrAllianceProfile(const std::string& id, AllianceMainView::AllianceTab tab) {
    using enum AllianceMainView::AllianceTab;
    if (tab == Members || tab == Applications) return ShowMemberProfile(id);
    _allianceService.FetchAlliance(id, AllianceProfile::Rank);
}

void AllianceMediator::ShowAllianceRanks(AllianceRankingType rankType) {
    ShowOrHideLoadingPopup(true);
    _allianceService.FetchAllianceRanking(rankType);
}

void AllianceMediator::OnAllianceRankingReceived(const AllianceRankingReceivedSignal& signal) {
    ShowOrHideLoadingPopup(false);
    if (!IsOnScreen(_mainView) || !_mainView->IsRankingSelected()) return;
    std::vector<Ptr<ParsedAllianceRankingData>> ranking;
    if (const Ptr<AllianceRankings>& lists = signal.ParsedAllianceRankingData) {
        if (signal.AllianceRanking == AllianceRankingType::Power) ranking = lists->AllianceRanking;
        if (signal.AllianceRanking == AllianceRankingType::PvP) ranking = lists->AlliancePvPRanking;
        if (signal.AllianceRanking == AllianceRankingType::SeasonPvP) ranking = lists->AllianceSeasonPvPRanking;
    }
    _mainView->RefreshScrollViewData(
        _viewDataProvider.GetAllianceRankData(ranking, signal.AllianceRanking != AllianceRankingType::Power));
}

void AllianceMediator::ShowPendingApplications(const std::string& allianceId) {
    if (_allianceService.MyRole() != AllianceRole::Leader)
        return _mainView->ShowTooltipOnRequestTab(*_tooltipManagerDown, Localized("alliance_tooltip_leader_only"));
    ShowOrHideLoadingPopup(true);
    _allianceService.FetchPendingApplications(allianceId);
}

void AllianceMediator::OnApplicationReceived(const AllianceApplicationsReceivedSignal& signal) {
    ShowOrHideLoadingPopup(false);
    if (!IsOnScreen(_mainView)) return;
    const auto rows = [this, applications = signal.ParsedApplications] {
        return _viewDataProvider.GetAlliancApplicationsData(applications);
    };
    _applications = Follow(
        _mainView.Get(), [rows] { return rows().size(); },
        [this, rows] {
            if (_mainView->SelectedTab() == AllianceMainView::AllianceTab::Applications)
                _mainView->RefreshScrollViewData(rows());
        });
    _mainView->UpdateMemberCount(_allianceService.OwnAlliance()->MemberCount(), _allianceService.MaxAllowedMembers());
}

// Members

void AllianceMediator::ShowMemberProfile(const std::string& playerId) {
    const auto show = [this](const Ptr<PlayerProfile>& profile, const std::string& id) {
        if (!profile) return;
        WithView(_memberProfileView, _allianceService.AllianceSettings().MemberProfileView, [=, this] {
            _memberProfileView->Initialize(_viewDataProvider.GetMemberProfileViewData(*profile, id));
            _memberProfileView->Show();
            FollowStanding(*profile, id);
            _merits =
                _leaderboardsController.ListenForMerits(*_memberProfileView, [=, this] { ShowMemberProfile(id); });
        });
    };
    _leaderboardsController.GetPlayerProfile(playerId, DuringVisit(show), [](const Ptr<GameError>& error) {
        CoreLogger::Exception(LoggerDavorudad::Davorudad_Alliance, *error);
    });
}

void AllianceMediator::FollowStanding(const PlayerProfile& profile, const std::string& playerId) {
    const auto standing = [this, playerId] {
        return std::pair(_allianceService.IsMemberOfOwnAlliance(playerId),
                         _allianceService.HasOpenApplication(playerId));
    };
    _standing = FollowChanges(_memberProfileView.Get(), standing, [this] {
        HideMemberProfileView();  // the player has come or gone
        if (_confirmationPopup) _confirmationPopup->Close();
    });
    const auto rights = [this] { return std::pair(_allianceService.MyRole(), _allianceService.CanAcceptNewMembers()); };
    _rights = Follow(_memberProfileView.Get(), rights, [this, profile, playerId] {
        MemberProfileAdminPanel& panel = *_memberProfileView->adminPanel;
        panel.Initialize(_viewDataProvider.GetMemberProfileViewData(profile, playerId));
        panel.Toggle();
    });
}

void AllianceMediator::HideMemberProfileView() {
    if (_memberProfileView) _memberProfileView->Hide();
}

void AllianceMediator::OnMemberListChanged() {
    HideMemberProfileView();
    HideAllianceProfilePopup();
    if (!IsOnScreen(_mainView)) return;
    _mainView->SelectMembers();
    ShowAllianceMembers();
    _mainView->UpdateRequestTab(_allianceService.MyRole() == AllianceRole::Leader);
}

void AllianceMediator::OnAcceptAnAllianceMember(const std::string& playerId) {
    if (_allianceService.CanAcceptNewMembers()) return _allianceService.Accept(playerId);
    _memberProfileView->adminPanel->ShowCantAcceptNewMembersTooltip();
}

void AllianceMediator::OnDeclineAnAllianceMember(const std::string& playerId) { _allianceService.Decline(playerId); }

void AllianceMediator::OnKickAnAllianceMember(const std::string& playerId, const std::string& playerName) {
    ShowConfirmationPopup(Localized("alliance_confirmation_kick_player", PlainName(playerName)),
                          [=, this] { _allianceService.Kick(playerId); });
}

void AllianceMediator::OnTransferLeadership(const std::string& playerId, const std::string& playerName) {
    ShowConfirmationPopup(Localized("alliance_confirmation_transfer_leadership", PlainName(playerName)),
                          [=, this] { _allianceService.TransferLeadership(playerId); });
}

void AllianceMediator::OnImpeachLeader(const std::string& allianceId) {
    const std::string question = Localized("alliance_confirmation_impeach_leader");
    ShowConfirmationPopup(question + "\n\n" + ImpeachmentRequirementsText(_allianceService), [=, this] {
        HideAllianceProfilePopup();
        if (_allianceService.ImpeachmentRequirementsAreMet()) return _allianceService.Impeach(allianceId);
        _signalBus.Fire(AllianceErrorSignal{ParsedAllianceErrorType::no_impeachment_active_leader});
    });
}

// Popups

void AllianceMediator::OnAllianceError(const AllianceErrorSignal& signal) {
    ShowOrHideLoadingPopup(false);
    if (_errorPopup) _errorPopup->Destroy();
    _errorPopup = _popupFactory.ShowGenericPopup<AllianceErrorPopup>();
    _errorPopup->SetError(signal.ParsedAllianceErrorType);
    _errorPopup->OnDismissed.Add(this, &Self::OnErrorDismissed);
    if (!IsOnScreen(_profilePopup)) return;
    HideAllianceProfilePopup();  // what it shows is no longer so
    _allianceService.FetchAlliance(_profilePopup->ViewData().AllianceId, _profilePopup->ViewData().AllianceProfileFor);
}

/// What was refused in the hall was offered by an old view of it. The screen closes if no view with a close button is
/// shown, because the own alliance could not be fetched.
void AllianceMediator::OnErrorDismissed() {
    if (IsOnScreen(_mainView)) return _allianceService.RefreshOwnAlliance();
    if (!IsOnScreen(_introView)) CloseState();
}

void AllianceMediator::ShowConfirmationPopup(std::string description, std::function<void()> onConfirm) {
    if (_confirmationPopup) _confirmationPopup->Close();
    auto& popup = _popupFactory.ShowGenericPopupShort<AllianceConfirmationPopup>();
    _confirmationPopup = popup;
    _confirmed = popup.OnConfirmation.Listen(std::move(onConfirm));
    popup.SetDescription(std::move(description));
    // All questions are about the own alliance. Others may send the player away or change his role meanwhile.
    const auto standing = [this] {
        return std::pair(_allianceService.OwnAlliance() != nullptr, _allianceService.MyRole());
    };
    FollowChanges(&popup, standing, [&popup] { popup.Close(); });
}

void AllianceMediator::ShowOrHideLoadingPopup(bool show) {
    _isLoading = show;
    if (_loadingPopup) return _loadingPopup->SetActive(show);
    const PrefabAssetReference& source = _allianceService.AllianceSettings().LoadingPrefab;
    if (!show || AssetReference::IsNotSet(source)) return;
    const auto loaded = [this](Ref<engine::SceneObject> prefab) {
        if (!_loadingPopup) _loadingPopup = UiUtils::DuplicateIntoUIRoot(*prefab);
        _loadingPopup->SetActive(_isLoading);
    };
    _resourcesManager.LoadAsync<engine::SceneObject>(source, DuringVisit(loaded));
}

}  // namespace Diza

/*
 * Runs the alliance screens as one state of the UI, entered with a point of interest and an
 * executor and lasting until the exit. Input from the views and signals from the bus arrive in
 * private handlers. A request and its answer are often separate handlers, as with
 * OnSearchForAlliance and the two that receive its success or failure. Work that finishes late is
 * tied to the visit that began it. Views, popups and subscriptions are fields, so the handlers
 * share them and must leave them in a state that the next one can use.
 */
#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/SignalBus.h"
#include "features/alliance/screens/AllianceMainView.h"
#include "model/alliance/allianceSignals.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

// A name is enough for types used here by reference, as a parameter or inside a Ref.
// AllianceMainView is included in full instead, because its nested AllianceTab appears in a
// signature and a nested type can't be named from a forward declaration.
class AllianceErrorPopup;
class AllianceIntroView;
class AllianceProfilePopupView;
class AllianceViewDataProvider;
class CreateOrEditAllianceView;
class CrestSelectionView;
class GameModel;
class GenericPopupBase;
class IAllianceService;
class IAllianceUiService;
class IFeatureController;
class INetworkPopupSender;
class IPopupFactory;
class IResourcesManager;
class LeaderboardsController;
class MemberProfileView;
struct CreateOrEditAllianceViewData;
struct PlayerProfile;

/// The alliance hall. A player without an alliance can find or found one here. A member can view, lead or leave it.
/// Each view is created at its first use, and stays hidden between visits.
class AllianceMediator final : public BaseUI, public IUIStateHandler<Ptr<PointOfInterest>, Ref<IUIExecutor>> {
public:
    AllianceMediator(GameModel& gameModel, IResourcesManager& resourcesManager, IAllianceService& allianceService,
                     LeaderboardsController& leaderboardsController, IFeatureController& featureController,
                     IPopupFactory& popupFactory, IAllianceUiService& allianceUiService,
                     AllianceViewDataProvider& viewDataProvider, engine::SignalBus& signalBus,
                     INetworkPopupSender& networkPopupSender);

    void OnEntryWithArguments(Ptr<PointOfInterest> poi, Ref<IUIExecutor> uiExecutor) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    using Self = AllianceMediator;
    using Alliances = std::vector<Ptr<ParsedAllianceData>>;

    /// Wraps a callback so that it does nothing after the end of this visit.
    template <class Action>
    auto DuringVisit(Action action);
    /// Loads the view if necessary, and then runs the action if this visit still lasts.
    template <class View, class Action>
    void WithView(Ref<View>& view, const PrefabAssetReference& source, Action action);
    // There is one overload for each view type, so template code that knows a view only as its
    // type parameter, as WithView does, can have the right one chosen at compile time. A new kind
    // of view needs its own overload to be connected that way.
    void Connect(AllianceIntroView& view);
    void Connect(AllianceMainView& view);
    void Connect(AllianceProfilePopupView& view);
    void Connect(CreateOrEditAllianceView& view);
    void Connect(CrestSelectionView& view);
    void Connect(MemberProfileView& view);

    void SubscribeToSignals();
    void EndVisit();
    void CloseState();
    void ShowSearchOrJoinAlliance();
    void EnterHall();
    void OnAllianceFetched(const AllianceFetchedSignal& signal);

    // Finding an alliance

    void ShowAllianceIntroScreen(const MatchingAlliancesFetchedSignal& signal);
    void HideAllianceIntroScreen();
    void OnAllianceEntryViewClosed();
    // The flags describe the result and do not filter it: the data provider copies both into the
    // view data unchanged, next to all the alliances passed in.
    void UpdateIntroView(const Alliances& alliances, bool moreWasFound, bool isSearchingForAlliance);
    void OnMatchingAllianceUpdated(const MatchingAllianceUpdatedSignal& signal);
    void OnSearchForAlliance(const std::string& allianceName);
    void OnSearchForAllianceSuccess(const SearchForAlliancesSuccessSignal& signal);
    void OnSearchForAllianceFailed(const SearchForAllianceFailSignal& signal);
    void OnAllianceListEntryClick(const std::string& allianceId);
    // The second argument decides more than the look. The data provider treats the alliance as the
    // player's own only if this is Self and the ids also match, and only then looks up which
    // members are online.
    void ShowAllianceProfilePopup(const Ptr<ParsedAllianceData>& allianceData, AllianceProfile allianceProfileFor);
    void HideAllianceProfilePopup();

    // Joining and leaving

    void OnApplyToAlliance(const std::string& allianceId);
    void OnApplyToAllianceSuccess(const ApplyToAllianceSuccessSignal& signal);
    void OnJoinAlliance(const std::string& allianceId);
    void OnAllianceJoined(const AllianceJoinSuccessSignal& signal);
    void OnLeaveOrEditAlliance(const std::string& allianceId);
    void OnAllianceLeft();

    // Founding and editing

    void ShowCreateAlliancePopup();
    void ShowEditTheAlliance();
    // Serves both founding and editing. The data provider sets IsInEditMode, AllianceId and Status
    // only for an edit, so these fields tell the two uses apart.
    void InitializeAllianceCreateOrEditView(const CreateOrEditAllianceViewData& viewData);
    void HideCreateOrEditAlliancePopup();
    void OnCreateAlliance(const Ptr<CreateOrEditAlliancePayload>& payload);
    void OnEditAlliance(const Ptr<CreateOrEditAlliancePayload>& payload);
    void OnInsufficientGold(const AllianceInsufficientGoldSignal& signal);
    void OnAllianceCreationFail(const AllianceCreationFailSignal& signal);
    void OnAllianceEditedSuccessfuly(const AllianceEditSuccessSignal& signal);
    void OnShowOrEditAllianceCrestSelection();
    void OnCrestSelected(const std::string& crestId);

    // The player's alliance

    void ShowAllianceMainScreen(const Ptr<ParsedAllianceData>& allianceData);
    void HideAllianceMainScreen();
    void OnAllianceMainViewClosed();
    void ShowAllianceMembers();
    void ShowAllianceRaid();
    void OnEditAllianceInfo();
    // The id has no fixed meaning without the tab: the provider puts an alliance id into ranking
    // rows, but a user id into application rows.
    void OnShowPlayerOrAllianceProfile(const std::string& id, AllianceMainView::AllianceTab tab);
    // The ranking type is fixed here, which gives three handlers without parameters over one
    // shared implementation.
    void ShowPowerRank() { ShowAllianceRanks(AllianceRankingType::Power); }
    void ShowPvPRank() { ShowAllianceRanks(AllianceRankingType::PvP); }
    void ShowSeasonPvPRank() { ShowAllianceRanks(AllianceRankingType::SeasonPvP); }
    void ShowAllianceRanks(AllianceRankingType rankType);
    void OnAllianceRankingReceived(const AllianceRankingReceivedSignal& signal);
    void ShowPendingApplications(const std::string& allianceId);
    // Fewer rows than received records is normal, since the provider drops applications that have
    // expired by the time the rows are built.
    void OnApplicationReceived(const AllianceApplicationsReceivedSignal& signal);

    // Members

    void ShowMemberProfile(const std::string& playerId);
    void FollowStanding(const PlayerProfile& profile, const std::string& playerId);
    void HideMemberProfileView();
    void OnMemberListChanged();
    void OnAcceptAnAllianceMember(const std::string& playerId);
    void OnDeclineAnAllianceMember(const std::string& playerId);
    void OnKickAnAllianceMember(const std::string& playerId, const std::string& playerName);
    void OnTransferLeadership(const std::string& playerId, const std::string& playerName);
    void OnImpeachLeader(const std::string& allianceId);

    // Popups

    void OnAllianceError(const AllianceErrorSignal& signal);
    void OnErrorDismissed();
    // The action runs only on a later confirmation, after the caller may have returned, so
    // whatever it captures must still be valid then.
    void ShowConfirmationPopup(std::string description, std::function<void()> onConfirm);
    void ShowOrHideLoadingPopup(bool show);

    // The collaborators are held by reference and can't be rebound, so each must outlive the
    // mediator.
    GameModel& _gameModel;
    IResourcesManager& _resourcesManager;
    IAllianceService& _allianceService;
    LeaderboardsController& _leaderboardsController;
    IFeatureController& _featureController;
    IPopupFactory& _popupFactory;
    IAllianceUiService& _allianceUiService;
    AllianceViewDataProvider& _viewDataProvider;
    engine::SignalBus& _signalBus;
    INetworkPopupSender& _networkPopupSender;

    Ref<IUIExecutor> _uiExecutor;
    // Work started while this is 3 can tell that its visit is over once it reads 4, even if the
    // hall has been entered again since. A plain open or closed flag could not show that.
    int _visit = 0;               // incremented at each exit
    bool _isHallAwaited = false;  // until the alliance with which it opens has been fetched
    std::vector<Subscription> _signals;
    Ptr<ITooltipManager> _tooltipManagerDown, _tooltipManagerUp;

    Ref<AllianceIntroView> _introView;
    Ref<AllianceMainView> _mainView;
    Ref<AllianceProfilePopupView> _profilePopup;
    Ref<MemberProfileView> _memberProfileView;
    Ref<CreateOrEditAllianceView> _createOrEditView;
    // Each of these has its own slot, so one can be replaced or ended without touching the others
    // or the list in _signals.
    Subscription _members, _applications, _merits, _standing, _rights;
    Subscription _formClosedByPlayer;
    Ref<CrestSelectionView> _crestSelectionView;
    Ref<engine::SceneObject> _loadingPopup;
    // Kept apart from _loadingPopup, because a popup that exists may still be hidden.
    bool _isLoading = false;
    Ref<AllianceErrorPopup> _errorPopup;
    Ref<GenericPopupBase> _confirmationPopup;
    // A single slot holds at most one subscription, so a new confirmation takes the place of the
    // former one.
    Subscription _confirmed;
};

}  // namespace Diza

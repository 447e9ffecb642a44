/*
 * Runs the screen of a permanent stronghold, choosing between an undiscovered view and a mission
 * view, and counts down to the next series. OnEntryWithArguments serves both as the entry and as
 * the redraw: OnRefreshed calls it again after a reset or a change of level. Activate starts the
 * repeating Tick and sets the close callback, and Deactivate takes both back. The free reset from
 * Tick and the paid one from the button meet in RefreshStronghold, whose answer leads to
 * OnRefreshed. Views are created at first use and kept hidden between visits until Dispose.
 */
#include "features/events/strongholds/site/StrongholdsMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/container/SignalBus.h"
#include "engine/ui/UIButton.h"
#include "features/briefing/missions/MissionService.h"
#include "features/events/strongholds/site/StrongholdBestResultView.h"
#include "features/events/strongholds/site/strongholdViews.h"
#include "features/events/strongholds/strongholdRequests.h"
#include "features/worldmap/model/ReloadWorldmapCommand.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Follow.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "model/GameModel.h"
#include "model/map/IMissionCacheService.h"
#include "model/map/PointOfInterest.h"
#include "model/signals/eventlogSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

// Members are initialised in the order of their declaration, so _tooltipPool must stay declared
// before _tooltipManager, which is built from it.
StrongholdsMediator::StrongholdsMediator(IResourcesManager& resourcesManager, GameModel& gameModel,
                                         ITaskScheduler& taskScheduler, INetworkPopupSender& networkPopupSender,
                                         IViewPresenter& viewPresenter, IPopupFactory& popupFactory,
                                         WorldMapController& worldMapController,
                                         IDiamondConfirmationService& diamondConfirmationService,
                                         engine::SignalBus& signalBus, IMissionCacheService& missionCacheService,
                                         IUIExecutor& uiExecutor, MissionService& missionService,
                                         MasterAssetSettings& settings, ReloadWorldmapCommand& reloadWorldmap)
    : _resourcesManager(resourcesManager),
      _gameModel(gameModel),
      _uiExecutor(uiExecutor),
      _settings(*settings.StrongholdSettings),
      _missionService(missionService),
      _taskScheduler(taskScheduler),
      _networkPopupSender(networkPopupSender),
      _viewPresenter(viewPresenter),
      _worldMapController(worldMapController),
      _reloadWorldmap(reloadWorldmap),
      _diamondConfirmationService(diamondConfirmationService),
      _signalBus(signalBus),
      _missionCacheService(missionCacheService),
      _popupFactory(popupFactory),
      _tooltipPool(Make<TooltipPool>()),
      _tooltipManager(Make<DownTooltipManager>(_tooltipPool)) {}

void StrongholdsMediator::OnEntryWithArguments(Ptr<IMissionPresenter> mission, Ptr<PointOfInterest> poi) {
    _mission = std::move(mission);
    _poi = std::move(poi);
    // Both screens and the check read _mission and _poi, so these have to be stored first.
    IsUndiscovered() ? ShowUndiscoveredScreen() : ShowMissionScreen();

    // The player may win the shown battle on another device.
    const auto level = [this] {
        const Ptr<ParsedStrongholdDetail> detail = Detail();
        return detail ? detail->currentLevel : 0;
    };
    // Must follow the showing of the screen, because Activate may call Deactivate, which ends
    // _progress.
    _progress = FollowChanges(this, level, [this] { OnRefreshed(_poi->ShireId); });
}

void StrongholdsMediator::OnExit(bool isReentry) {
    // On re-entry the view stays up and _refreshedFor is kept, so an expired series isn't
    // requested again.
    if (isReentry) return;
    Deactivate();
    _refreshedFor.reset();
    if (_briefingWidget) _missionService.CleanUpPreviousIfAny();
}

void StrongholdsMediator::Dispose() {
    Deactivate();
    // Comes after Deactivate, which still needs the pool to hide the tooltip. The null left behind
    // makes a later Deactivate skip the tooltip and a second Dispose skip the pool.
    if (const Ptr<TooltipPool> pool = std::exchange(_tooltipPool, nullptr)) pool->Destroy();
    DestroyView(_missionView);
    DestroyView(_undiscoveredView);
}

// A missing mission counts as undiscovered too, so an unlocked stronghold whose series is won
// shows that screen until the reset.
bool StrongholdsMediator::IsUndiscovered() const { return !_mission || !_worldMapController.IsPoiUnlocked(*_poi); }

void StrongholdsMediator::ShowUndiscoveredScreen() {
    if (!_undiscoveredView)
        _undiscoveredView = CreateHiddenView<PointOfInterestScreenView>(_settings.UndiscoveredScreen);
    SetActiveOf(_undiscoveredView->BattleButton, false);
    Activate(_undiscoveredView);
    ShowOnly(_poiBackgroundImages, Customization().BackgroundImage, *_undiscoveredView->ImageWidget);
}

void StrongholdsMediator::ShowMissionScreen() {
    const Ptr<ParsedStrongholdDetail> detail = Detail();
    if (!detail) throw GameError("the player has no record of the stronghold on " + _poi->ShireId);
    if (!_missionView) CreateMissionViews();
    Activate(_missionView);  // without a picture, since the stronghold itself stands there on the map

    StrongholdBattleBriefingViewData briefing;
    briefing.ResetCost = detail->resetCost;
    // Level 1 means that nothing is won yet, so there is nothing to reset. At level 4 the labels
    // get battle 4 and 3 wins, and the reset is offered.
    briefing.CanReset = detail->currentLevel > 1;
    briefing.UiFrameColorTint = Customization().UiFrameColorTint;
    briefing.NextBattleLabelText = Localized("battle", detail->currentLevel);
    briefing.BattlesWonLabelText = Localized("battles_won", detail->currentLevel - 1);
    // Has to precede InitAndShowMission, since the widget's Show reads this data.
    _briefingWidget->UpdateViewData(std::move(briefing));
    // A redraw comes here without passing through OnExit, so the previous mission is cleaned up
    // here as well.
    _missionService.CleanUpPreviousIfAny();
    _missionService.InitAndShowMission(*_briefingWidget, _mission);

    _strongholdBestResultView->UpdateViewData(StrongholdBestResultsViewData::Of(detail->maxLevel, _settings));
    _strongholdBestResultView->Show();
    ShowOnly(_poiHeaders, Customization().Title, _briefingWidget->HeadlineAnchor())
        .Get<StrongholdTitleView>()
        ->SetTitle(Localized(Customization().StrongholdNameVimtKey));
}

void StrongholdsMediator::CreateMissionViews() {
    // The order follows the nesting: the briefing goes onto an anchor of the mission view, and the
    // plate onto an anchor of the briefing.
    _missionView = CreateHiddenView<StrongholdMissionView>(_settings.MissionView);
    _briefingWidget = _resourcesManager.CreateInstanceFromPath<StrongholdBattleBriefingWidget>(
        _settings.BriefingWidget, _missionView->SettingsWidgetAnchor(), Vec3{});
    _briefingWidget->OnRefreshButton = Guard(this, [this] { OnRefreshButton(); });
    _strongholdBestResultView =
        CreateHiddenView<StrongholdBestResultView>(_settings.ResultPlate, _briefingWidget->BestResultAnchor());
    _strongholdBestResultView->SetTooltipManager(_tooltipManager);
}

void StrongholdsMediator::Activate(Ref<IPointOfInterestView> view) {
    PointOfInterestViewData data;
    data.typeString = "Stronghold";
    data.poiId = _poi->Id;
    data.Title = Localized(Customization().StrongholdNameVimtKey);
    data.FlavorText = Localized(Customization().FlavorTextVimtKey);

    if (_activeView.Get() != view.Get()) Deactivate();  // A reset may change which of the views is shown.
    _activeView = view;
    view->Initialize();
    view->UpdateViewData(std::move(data));
    view->Show();
    view->SetOnClose(Guard(this, [this] { _uiExecutor.OpenWorldMap(); }));

    // When the same view is redrawn, Deactivate is skipped and the old event is still scheduled
    // under this id.
    _taskScheduler.UnScheduleEvent(StrongholdBriefingRefreshTimeId);
    _taskScheduler.ScheduleRecurringEvent(1, Guard(this, [this] { Tick(); }), StrongholdBriefingRefreshTimeId);
    // Fills the timer label at once, without waiting for the first scheduled call.
    Tick();
}

void StrongholdsMediator::Deactivate() {
    _progress.End();
    _taskScheduler.UnScheduleEvent(StrongholdBriefingRefreshTimeId);
    if (_tooltipPool) _tooltipManager->HideCurrentTooltip();
    // OnRefreshed takes the null as the sign that the screen is closed. It also makes a repeated
    // Deactivate end at the next line.
    const Ref<IPointOfInterestView> view = std::exchange(_activeView, nullptr);
    if (!view) return;
    view->SetOnClose(nullptr);
    view->Hide();
}

engine::SceneObject& StrongholdsMediator::ShowOnly(ObjectByShire& cache, const IAssetReference& source,
                                                   engine::SceneObject& parent) {
    Ref<engine::SceneObject> shown = cache.Get(_poi->ShireId);
    if (!shown) {
        shown = _resourcesManager.InstantiatePrefabAt(_resourcesManager.Load<engine::SceneObject>(source), {}, parent);
        cache.Set(_poi->ShireId, shown);
    }
    // Done for cached objects as well, so the copy moves to whichever parent this call names. Its
    // local placement is kept.
    shown->SetParent(&parent, engine::Keep::Local);
    for (const auto& [shireId, object] : cache) SetActiveOf(object, shireId == _poi->ShireId);
    return *shown;
}

void StrongholdsMediator::Tick() {
    // A series that is won has no mission until it is reset.
    const Ptr<ParsedStrongholdDetail> detail = Detail();
    // Checks the unlocked state and not the mission, so the countdown also runs on the
    // undiscovered screen of a won series.
    if (!detail || !_worldMapController.IsPoiUnlocked(*_poi)) return;
    const double seconds = detail->resetAt - DizaTime::UtcNowUnixFractionalSeconds();
    // The widget is null until a mission has been shown. With resetAt 1000 and the time at 998.4,
    // the label gets 1 second; past the reset it stays at 0.
    if (_briefingWidget)
        _briefingWidget->SetTimerLabel(StringUtils::TransformSecondsIntoTimeString(Truncate(std::max(seconds, 0.0))));
    if (seconds > 0) return;
    _taskScheduler.UnScheduleEvent(StrongholdBriefingRefreshTimeId);
    // Without this check the screen could send requests in a loop: the answer redraws it, Activate
    // calls Tick, and a record that still has the old resetAt would count as expired again.
    if (std::exchange(_refreshedFor, detail->resetAt) != detail->resetAt) RefreshStronghold(true);
}

void StrongholdsMediator::OnRefreshButton() {
    // The next series comes by itself, and for free.
    const auto price = [self = Ref(this), series = Detail()->resetAt] {
        const Ptr<ParsedStrongholdDetail> detail = self->Detail();
        // The price is worked out whenever it is asked for, not fixed at the click. If series is
        // 1000 and the cost 50, it is 50 until the record's resetAt moves on, and 0 from then on,
        // also while the popup is open.
        return detail && detail->resetAt == series ? detail->resetCost : 0;
    };
    const Ptr<ICostPresenter> cost = Make<CostPresenter>("hardCurrency", price);
    if (!_viewPresenter.CanAfford(cost, false)) return _popupFactory.ShowNotEnoughResourcesPopup(cost, "replace");
    // The paid request is sent from the confirmation callback, not from the click itself.
    _diamondConfirmationService.ShowConfirmationPopup(cost, Guard(this, [this] { RefreshStronghold(false); }));
}

void StrongholdsMediator::RefreshStronghold(bool forFree) {
    const std::string userId = IdentityPreferences::UserId();
    // The free reset names just the user, while the paid one below also names the stronghold.
    Ptr<IDizaMessage> message = Make<Network::StrongholdTimeoutReset>(userId);
    if (!forFree) message = Make<Network::StrongholdReset>(userId, _poi->ShireId);
    _networkPopupSender.SendWithDiff(message, _gameModel,
                                     Guard(this, [this, shireId = _poi->ShireId] { OnRefreshed(shireId); }));
}

void StrongholdsMediator::OnRefreshed(const std::string& shireId) {
    // The map and the mission cache are renewed before GetMission, which could otherwise return
    // the mission of the old series.
    _reloadWorldmap.Execute();
    _missionCacheService.ClearAllCachedMissions();
    // Redraws the stronghold on screen, which need not be the one that was refreshed. The signal
    // below carries the refreshed one.
    if (_activeView) OnEntryWithArguments(_missionCacheService.GetMission(_poi->ShireId), _poi);
    _signalBus.Fire(RefreshStrongholdSignal{shireId});
}

// Reads the game state anew at each call, so callers see the values of the latest update.
Ptr<ParsedStrongholdDetail> StrongholdsMediator::Detail() const {
    return _gameModel.User().State()->world->strongholdDetails.Get(_poi->ShireId);
}

// Both screens need this entry, so opening a stronghold without one throws.
const StrongholdSettings::Customization& StrongholdsMediator::Customization() const {
    const StrongholdSettings::Customization* customization = _settings.GetCustomizationForShire(_poi->ShireId);
    if (!customization) throw GameError("StrongholdSettings has no customization for " + _poi->ShireId);
    return *customization;
}

}  // namespace Diza

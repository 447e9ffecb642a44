#include "features/briefing/expeditions/ExpeditionsScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/briefing/expeditions/ExpeditionRewardsWidget.h"
#include "features/briefing/expeditions/ExpeditionService.h"
#include "features/briefing/expeditions/ExpeditionsScreenView.h"
#include "features/briefing/expeditions/ExpeditionsSlotsGrid.h"
#include "features/briefing/expeditions/IExpeditionActions.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Follow.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/metaGameSignals.h"
#include "meta/rewards/RewardToken.h"
#include "model/map/PointOfInterest.h"
#include "model/player/MissedRewards.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/rewardRecords.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/world/IWorldMap3DActions.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

constexpr const char* ExpeditionTimerId = "ExpeditionsScreen.remaining_time";

}  // namespace

void ExpeditionsScreen::OnEntryWithArguments(Ptr<PointOfInterest> poi) {
    _expeditions = _viewPresenter.GetExpeditions();
    CreateViewIfNull();
    _view->Show();
    _map.PanToShire(*poi, false);
    Hook();
    if (_expeditions->State() == ExpeditionState::Claimable) ShowClaimScreen();
}

void ExpeditionsScreen::CreateViewIfNull() {
    if (_view) return;
    _view = UiUtils::ResourcesManager().CreateInstanceFromPath<ExpeditionsScreenView>(
        UiUtils::Templates().SCREEN_POI_EXPEDITIONS);
    _view->Init();
    _view->OnClose = Guard(this, [this] { _executor.CloseState(); });
    _view->OnCancel = Guard(this, [this] { OnCancelExpedition(); });
    _view->OnConfirm = Guard(this, [this] { HandleExpeditionButtonAction(); });
}

void ExpeditionsScreen::OnExit(bool) {
    Unhook();
    _viewPresenter.WorldMap3DActions().DeselectCurrent3DIndicator();
    if (!IsOnScreen(_view)) return;
    _view->Hide();
    const Ptr<ITooltipManager> tooltips = _screenServices.TooltipManager();
    tooltips->HideCurrentTooltip();
}

void ExpeditionsScreen::Dispose() { DestroyView(_view); }

void ExpeditionsScreen::Hook() {
    Unhook();
    // Regiments are sent out, called back and rewarded here or on another device.
    _stateFollowed = Follow(
        this, [this] { return std::pair(_expeditions->State(), _expeditions->EndTime()); },
        &ExpeditionsScreen::ReloadExpeditions);
    _taskScheduler.ScheduleRecurringEvent(1,
                                          Guard(this,
                                                [this] {
                                                    if (_view) _view->RefreshTime();
                                                }),
                                          ExpeditionTimerId);
}

void ExpeditionsScreen::Unhook() {
    _stateFollowed.End();
    _taskScheduler.UnScheduleEvent(ExpeditionTimerId);
}

void ExpeditionsScreen::ReloadExpeditions() {
    if (IsOnScreen(_view)) _view->UpdateExpeditionState();
}

void ExpeditionsScreen::HandleExpeditionButtonAction() {
    switch (_expeditions->State()) {
    case ExpeditionState::Available:
        return StartExpedition();
    case ExpeditionState::Claimable:
        DebugLog::Info("Starting Claim");
        return ShowClaimScreen();
    default:
        return DebugLog::Warning("There should be no button if running");
    }
}

void ExpeditionsScreen::StartExpedition() {
    const ExpeditionsSlotsGrid& slots = *_view->SlotsGrid;
    std::vector<std::string> ids;
    for (const Ptr<IRegimentPresenter>& regiment : slots.GetSelectedRegiments()) {
        if (regiment->IsRecovering()) {
            _popupFactory.ShowGenericPopupShort<ExpeditionRecoveryWarningPopup>().KeepWhile(
                [regiment] { return regiment->IsRecovering(); });
            return;
        }
        ids.push_back(regiment->Id());
    }
    if (ids.empty() || !_view->SelectedExpedition()) return;

    DebugLog::Info("Starting Expedition");
    const std::string expeditionId = _view->SelectedExpedition()->Id();
    const auto onStarted = Guard(this, [this] { _signalBus.Fire(ExpeditionStartedSignal{_expeditions->EndTime()}); });
    const auto onFailed = Guard(this, [this] {
        if (_expeditions->State() != ExpeditionState::Available) return;  // the page shows who is on the road
        _popupFactory.ShowNetworkOperationFailedPopup("Start_Expedition_Failed_Title",
                                                      "Start_Expedition_Failed_Subtitle", [] {});
    });
    _viewPresenter.ExpeditionActions().StartExpedition(expeditionId, ids, onStarted, onFailed);

    std::ranges::sort(ids);
    const auto tracking = _viewPresenter.Tracking().createPurchaseCall();
    tracking->Item = TrackPurchaseData::START_EXPEDITION;
    tracking->Card = expeditionId;
    tracking->Details = Join(ids, ",");
    tracking->send();
}

void ExpeditionsScreen::OnCancelExpedition() {
    auto& question = _popupFactory.ShowGenericPopupShort<CancelExpeditionConfirmationPopup>();
    question.PlayerAcceptCanceling = Guard(this, [this] { _viewPresenter.ExpeditionActions().CancelExpedition(); });
    question.KeepWhile([expeditions = _expeditions] { return expeditions->State() == ExpeditionState::Running; });
}

void ExpeditionsScreen::ShowClaimScreen() {
    const Ptr<IExpeditionPresenter> expedition = _expeditions->RunningExpedition();
    std::vector<std::string> ids;
    AmountByRegiment unitXPs, xpGained, stackSizes;
    for (const Ptr<ParsedStatefulRegiment>& regiment : _expeditionService.GetAllRegimentsOnExpedition()) {
        ids.push_back(regiment->name);
        unitXPs[regiment->name] = regiment->xp;
        xpGained[regiment->name] = expedition->Xp();
        stackSizes[regiment->name] = regiment->stackSize;
    }
    const auto results = _popupFactory.ShowExpeditionRewardsPopup(ids, unitXPs, xpGained, stackSizes, [] {})
                             .As<ExpeditionRewardsWidget>();
    results->Expedition = expedition;

    const auto onFailed = Guard(this, [this, results] {
        if (results) results->OnConfirm();                                // Close() would wait for the spoils
        if (_expeditions->State() != ExpeditionState::Claimable) return;  // it was welcomed on another device
        _popupFactory.ShowNetworkOperationFailedPopup("Collect_Expedition_Failed_Title",
                                                      "Collect_Expedition_Failed_Subtitle", [] {});
    });
    _viewPresenter.ExpeditionActions().CollectRewards(
        Guard(this, [this, results](const Ptr<ParsedRewardToken>& token) { OnCollected(token, results); }), onFailed);
}

void ExpeditionsScreen::OnCollected(const Ptr<ParsedRewardToken>& token, const Ref<ExpeditionRewardsWidget>& results) {
    if (results && token) {
        RewardToken rewards(_rewardFactory);
        rewards.LoadTokenFromConfig({}, *token);
        results->OnAnimationsFinish = [id = MissedRewards::Keep("expedition", token)] { MissedRewards::Forget(id); };
        results->OnRewardsReceived(rewards.Rewards());
    } else if (results) {
        results->OnConfirm();
    }
    _signalBus.Fire(ExpeditionCollectedSuccessfullySignal{});
}

}  // namespace Diza

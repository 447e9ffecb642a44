#include "features/briefing/expeditions/ExpeditionsScreenView.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIButton.h"
#include "features/briefing/expeditions/ExpeditionsSlotsGrid.h"
#include "features/briefing/expeditions/ExpeditionsTabsWidget.h"
#include "features/briefing/expeditions/IExpeditionActions.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/lookups.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/regiments/IRegimentsModel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/rewards/previews/RewardsGridWidget.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

namespace {

constexpr const char* DurationKey = "SkyArchDuration";
constexpr int RememberedSlots = 5;

std::string GetRegimentPlayerPrefsKey(int slotId) { return "SkyArch_" + std::to_string(slotId); }

}  // namespace

void ExpeditionsScreenView::Init() {
    _expeditions = _presenter->GetExpeditions();
    ExpeditionButtonsGrid->Init(_expeditions);
    ExpeditionButtonsGrid->OnTabActivated = [this](ExpeditionButton& tab) { HandleTabSelectionChanged(tab); };
    RewardsGrid->Init();
    SlotsGrid->OnBuySlot = [this](Ptr<IExpeditionSlotPresenter> slot) { HandleOnBuySlotTapped(slot); };
    SlotsGrid->OnRegimentPutIntoSlot = [this](int slotId, Ptr<IRegimentPresenter> regiment) {
        HandleRegimentPutInSlot(slotId, regiment);
    };
    for (const auto& button : {ConfirmButton, ResetButton}) {
        button->Init({});
        button->HideCost();
    }
    ResetButton->Label->SetText(Localized("Button_Reset_Expedition"));
    const auto places = [this] {
        std::vector<std::pair<ExpeditonSlotState, int>> places;
        for (const auto& slot : _expeditions->Slots()) places.emplace_back(slot->State(), slot->NeededExpeditions());
        return places;
    };
    // They are earned and bought here or on another device.
    FollowChanges(this, places, [this] { SlotsGrid->UpdateSlots(_expeditions->Slots()); });
}

void ExpeditionsScreenView::OnHide() {
    ScreenViewAggregate::OnHide();
    SlotsGrid->Hide();
}

void ExpeditionsScreenView::UnLock() {
    ScreenViewAggregate::UnLock();
    if (_expeditions) EnableButtons();
}

void ExpeditionsScreenView::UpdateExpeditionState() {
    RewardsGrid->Clear();
    SlotsGrid->Init(_expeditions->Slots());
    switch (_expeditions->State()) {
    case ExpeditionState::Running:
        return ShowRunningState();
    case ExpeditionState::Claimable:
        return ShowClaimableState();
    default:
        return ShowAvailableState();
    }
}

void ExpeditionsScreenView::ShowAvailableState() {
    DebugLog::Info("Expedition: Showing Available State");
    _expeditions->ResetRegimentsAndRewards();
    if (_selectedExpedition)
        ExpeditionButtonsGrid->SelectExpedition(_selectedExpedition->Id());
    else
        SelectExpedition(GetPreselectedExpedition());
    ConfirmButton->Label->SetText(Localized("Button_Start_Expedition"));
    SlotsGrid->ShowAllSlots();
    ExpeditionButtonsGrid->ShowAllExpeditions();
    ExpeditionButtonsGrid->Enable();
    ShowRoad(false, "Expedition_Regiments");
    ShowCountdown(false);
    SetActiveOf(ExperienceRewardLabel, false);
    SetRegimentsFromSettings();
}

void ExpeditionsScreenView::ShowRunningState() {
    DebugLog::Info("Expedition: Showing Running State");
    SelectExpedition(_expeditions->RunningExpedition());
    SlotsGrid->ShowOnExpedition();
    ExpeditionButtonsGrid->ShowOnlyExpedition(*_expeditions->RunningExpedition());
    ExpeditionButtonsGrid->Hide();
    ShowRoad(true, "Expedition_Regiments_Away");
    ShowCountdown(true);
    RefreshTime();
}

void ExpeditionsScreenView::ShowClaimableState() {
    DebugLog::Info("Expedition: Showing Claimable State");
    const auto expedition = _expeditions->ClaimableExpedition();
    ShowExpeditionRewards(*expedition);
    SlotsGrid->ShowOnExpedition();
    ExpeditionButtonsGrid->ShowOnlyExpedition(*expedition);
    ConfirmButton->Label->SetText(Localized("Button_Collect_Expedition"));
    ShowRoad(true, "Expedition_Regiments_Back");
    ShowCountdown(false);
}

void ExpeditionsScreenView::ShowRoad(bool isShown, std::string_view heading) {
    SetActiveOf(Road, isShown);
    SetTextOf(RegimentsHeading, Localized(heading));
}

void ExpeditionsScreenView::ShowCountdown(bool isRunning) {
    TimerObject->SetActive(isRunning);
    SetActiveOf(CancelButton, isRunning);
    SetActiveOf(ConfirmButton, !isRunning);
    SetActiveOf(ResetButton, !isRunning);
    EnableButtons();
}

void ExpeditionsScreenView::EnableButtons() {
    const bool hasRegiments = !SlotsGrid->GetSelectedRegiments().empty();
    const bool isBack = _expeditions->State() == ExpeditionState::Claimable;
    ConfirmButton->Button->SetEnabled(hasRegiments || isBack);
    ResetButton->Button->SetEnabled(hasRegiments && !isBack);
}

void ExpeditionsScreenView::RefreshTime() {
    if (_expeditions->State() != ExpeditionState::Running) return;
    const int left = _expeditions->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds());
    TimeLeftLabel->SetText(Localized("Expedition_Timer_Label", StringUtils::TransformSecondsIntoTimeString(left)));
}

Ptr<IExpeditionPresenter> ExpeditionsScreenView::GetPreselectedExpedition() const {
    const auto expeditions = _expeditions->Expeditions();
    for (const auto& expedition : expeditions)
        if (expedition->Duration() == PlayerPrefsService::GetInt(DurationKey)) return expedition;
    return expeditions.empty() ? nullptr : expeditions.front();
}

void ExpeditionsScreenView::SelectExpedition(const Ptr<IExpeditionPresenter>& expedition) {
    if (!expedition) return;
    PlayerPrefsService::SetInt(DurationKey, expedition->Duration());
    PlayerPrefsService::Flush();
    ExpeditionButtonsGrid->SelectExpedition(expedition->Id());
}

void ExpeditionsScreenView::HandleTabSelectionChanged(ExpeditionButton& tab) {
    ExpeditionButtonsGrid->RefreshButtons();
    _selectedExpedition = tab.Expedition;
    ShowExpeditionRewards(*_selectedExpedition);
    ExperienceFlash->ResetToBeginning();
    ExperienceFlash->PlayForward();
}

void ExpeditionsScreenView::ShowExpeditionRewards(const IExpeditionPresenter& expedition) {
    RewardsGrid->ShowRewards(expedition.RewardPreviews());
    SetActiveOf(ExperienceRewardLabel, expedition.Xp() != 0);
    SetTextOf(ExperienceRewardLabel, Localized("Expedition_XP_Reward", expedition.Xp()));
}

void ExpeditionsScreenView::SetRegimentsFromSettings() {
    for (int slotId = 0; slotId < RememberedSlots; ++slotId) {
        const std::string key = GetRegimentPlayerPrefsKey(slotId);
        const std::string id = PlayerPrefsService::GetString(key).value_or("");
        if (id.empty()) continue;
        // The device may have stored the plan of another account.
        const auto slot = SlotsGrid->GetSlot(slotId);
        if (slot && slot->State() == ExpeditonSlotState::Unlocked && _regiments->IsRegimentUnlocked(id))
            SlotsGrid->PutRegimentInSlot(slot, _regiments->GetRegimentPresenter(id));
        else
            PlayerPrefsService::SetString(key, "");
    }
    PlayerPrefsService::Flush();
}

void ExpeditionsScreenView::HandleRegimentPutInSlot(int slotId, const Ptr<IRegimentPresenter>& regiment) {
    _expeditions->UpdateRegimentAndRewards(slotId, regiment);
    PlayerPrefsService::SetString(GetRegimentPlayerPrefsKey(slotId), regiment->Id());
    SelectExpedition(_selectedExpedition);
    EnableButtons();
}

void ExpeditionsScreenView::OnResetClicked() {
    for (int slotId = 0; slotId < RememberedSlots; ++slotId)
        PlayerPrefsService::SetString(GetRegimentPlayerPrefsKey(slotId), "");
    if (const auto expeditions = _expeditions->Expeditions(); !expeditions.empty())
        SelectExpedition(expeditions.front());
    SlotsGrid->ClearAllSelectedRegiments();
    ShowAvailableState();
}

void ExpeditionsScreenView::HandleOnBuySlotTapped(const Ptr<IExpeditionSlotPresenter>& slot) {
    DebugLog::Info("HandleOnBuySlotTapped{0}", slot->Id());
    const auto tracking = _presenter->Tracking().createPurchaseCall();
    tracking->Item = TrackPurchaseData::EXPEDITION_SLOT;
    tracking->Card = slot->Id();
    const auto buy = Guard(this, [this, slot, tracking] {
        DebugLog::Info("HandleOnBuySlotConfirm{0}", slot->Id());
        _purchases->PurchaseWithCost(
            slot->Cost(), Guard(this, [this, slot] { UnlockSlot(slot->Id()); }), [] {}, tracking);
    });
    const auto isLocked = [expeditions = _expeditions, id = slot->Id()] {
        return AnyOf(expeditions->Slots(), [&](const IExpeditionSlotPresenter& each) {
            return each.Id() == id && each.State() == ExpeditonSlotState::Locked;
        });
    };
    _popups->ShowBuySlotPopup(slot, buy, {})->KeepWhile(isLocked);
}

void ExpeditionsScreenView::UnlockSlot(const std::string& slotId) {
    const auto onFailed = Guard(this, [this] {
        _popups->ShowNetworkOperationFailedPopup("Unlock_Slot_Failed_Title", "Unlock_Slot_Failed_Subtitle", [] {});
    });
    _presenter->ExpeditionActions().UnlockSlot(slotId, {}, onFailed);
}

}  // namespace Diza

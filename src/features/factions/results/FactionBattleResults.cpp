#include "features/factions/results/FactionBattleResults.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/BattleResultsShownSignal.h"
#include "battle/ui/results/SequencedBattleResults.h"
#include "engine/ui/UIKit.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/IAudioService.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IFactionService.h"
#include "meta/rewards/Reward.h"
#include "model/config/questRecords.h"
#include "model/missions/FactionMission.h"
#include "model/signals/questSignals.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BattleResultTooltipManager.h"
#include "ui/tutorial/backKey.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

void TrackFactionLoot(Reward& reward, IViewPresenter& presenter) {
    const auto call = presenter.Tracking().createLootCallForReward(reward);
    const bool isThing = reward.RewardType() == RewardType::Item || reward.RewardType() == RewardType::RegimentUpgrade;
    if (!isThing) call->Item = reward.SupplyType();
    call->ItemType = NameOf(reward.RewardType());
    call->Source = FactionBattleResults::RewardSource;
    call->Category = reward.Category();
    call->Quantity = std::max(1, reward.Amount());
    call->send();
}

}  // namespace

FactionStageCompletionStatus FactionBattleResults::CompletionStatusOf(const BattleResultsInfo& info) {
    using enum FactionStageCompletionStatus;
    if (info.EndReason() != BattleLogic::GameEndReason::Won) return None;
    const bool hasNoLoss = info.UnitsLost() == 0;
    if (info.IsCrushingVictory() && hasNoLoss) return Gold;
    return info.IsCrushingVictory() || hasNoLoss ? Silver : Bronze;
}

void FactionBattleResults::OnCreated() {
    _mission = _battles->ActiveMission();
    // Read the status now: the server's reply changes it before this screen is shown.
    if (const auto* stage = dynamic_cast<const FactionMission*>(_mission.Get()))
        _statusBefore = _factions->GetStageCompletionStatus(stage->StageId());
    _defaultMaxRewardsPerLine = _winRewardGrid->MaxPerLine();
    _signals->Subscribe<AllianceQuestProgressSignal>(this, &FactionBattleResults::OnAllianceQuestSignal);
    for (const auto& part : {_winShardWidget, _winPanel, _lossPanel}) part->SetActive(false);
    SetActiveOf(_winShardSprite, false);
}

bool FactionBattleResults::IsVictory() const {
    return _resultInfo && _resultInfo->EndReason() == BattleLogic::GameEndReason::Won;
}

void FactionBattleResults::Show(Ptr<BattleResultsInfo> info, Callback onFinished) {
    OnRewardsShown = std::move(onFinished);
    const Callback show = Guard(this, [this, info] {
        _resultInfo = info;
        _audio->FadeMusicOut();
        if (IsVictory())
            SetWinState();
        else
            SetLossState();
    });
    // Load the milestone's widget first, because the reward screen needs it.
    const auto& milestone = _settings->FactionAssetSettings->MilestoneRewardWidget();
    if (milestone.IsNone()) return show();
    UiUtils::ResourcesManager().LoadAsync(
        milestone, [show](const auto&) { show(); }, show);
}

void FactionBattleResults::SetFarmState() {
    _isAutoFarm = true;
    _resultInfo = Make<BattleResultsInfo>();
    _resultInfo->SetEndReason(BattleLogic::GameEndReason::Won);
    SetWinState();
}

void FactionBattleResults::SetWinState() {
    const auto status = _isAutoFarm ? FactionStageCompletionStatus::Gold : CompletionStatusOf(*_resultInfo);
    _winPanel->SetActive(true);
    _winTitleLabel->SetText(Localized(SequencedBattleResults::TitleKey(*_resultInfo)));
    _winInfoLabel->SetText(WinInfoText());
    _winShardSprite->SetSpriteName(std::string(NameOf(status)) + "_Progress");
    if (_winAnimator) return _winAnimator->SetBool("Start", true);
    AnimatorShowBadgeWidget();
    AnimatorShowBadge();
    AnimatorShowRewards();
}

std::string FactionBattleResults::WinInfoText() const {
    if (_isAutoFarm) return Localized("faction_battle_result_info_auto_farm");
    const FactionStageCompletionStatus status = CompletionStatusOf(*_resultInfo);
    return status > _statusBefore ? Localized("faction_battle_result_info_" + std::string(NameOf(status))) : "";
}

void FactionBattleResults::SetLossState() {
    const bool isLost = _resultInfo->EndReason() == BattleLogic::GameEndReason::Lost;
    _lossPanel->SetActive(true);
    _lossTitleLabel->SetText(Localized(SequencedBattleResults::TitleKey(*_resultInfo)));
    _lossInfoLabel->SetText(
        Localized(isLost ? "faction_battle_result_info_loss" : "faction_battle_result_info_retreat"));
    AnimatorShowRewards();
    if (_lossAnimator) _lossAnimator->SetBool("Start", true);
}

void FactionBattleResults::OnRewardsReceived(std::vector<Ptr<Reward>> rewards) {
    std::ranges::stable_partition(
        rewards, [](const auto& reward) { return reward->Category() != RewardScreen::MilestoneRewardCategory; });
    _tutorials->SetRewards(rewards);
    for (const auto& reward : rewards) TrackFactionLoot(*reward, *_presenter);
    RewardScreen::AddQuestGold(rewards, std::exchange(_questGold, 0));

    DisposeRewards();
    CreateRewardContainers(rewards.size());
    _rewardWidgets = _rewardScreen->CreateRewardWidgets(rewards, 0, true);
    ShowRewards();
}

void FactionBattleResults::AnimatorShowRewards() {
    _shouldShowRewards = true;
    ShowRewards();
}

void FactionBattleResults::ShowRewards() {
    if (!_shouldShowRewards || !_rewardScreen) return;
    _signals->TryFire(BattleResultsShownSignal{});
    for (const auto& widget : _rewardWidgets) {
        widget->Show();
        widget->HideCracks();
    }
    _winRewardGrid->Reposition();
    CallIfSet(std::exchange(OnRewardsShown, nullptr));
}

void FactionBattleResults::CreateRewardContainers(size_t count) {
    // Lines of the same length keep the milestones, which come last, beside each other below their heading.
    const int last = static_cast<int>(count) - 1, lines = Divide(last, _defaultMaxRewardsPerLine) + 1;
    _winRewardGrid->SetMaxPerLine(last / lines + 1);
    for (size_t number = 1; number <= count; ++number) {
        auto& cell =
            engine::UIKit::AddChild<engine::UIWidget>(_winRewardGrid->Object(), "Reward_" + std::to_string(number));
        cell.SetWidth(Truncate(_winRewardGrid->CellWidth()));
        cell.SetHeight(Truncate(_winRewardGrid->CellHeight()));
        _rewardContainers.emplace_back(static_cast<engine::Component&>(cell).Object());
    }
    _winRewardGrid->Reposition();
    _rewardScreen = Make<RewardScreen>(Make<BattleResultTooltipManager>(Make<TooltipPool>()), _rewardContainers);
}

void FactionBattleResults::DisposeRewards() {
    if (_rewardScreen) _rewardScreen->Destroy();
    for (const auto& cell : std::exchange(_rewardContainers, {})) UiUtils::Destroy(cell.Get());
}

void FactionBattleResults::OnAllianceQuestSignal(const AllianceQuestProgressSignal& signal) {
    int gold = 0;
    for (const auto& quest : signal.ChangedQuests)
        for (const auto& reward : quest->rewards)
            if (quest->isCompleted && reward->name == "gold") gold += reward->amount;
    if (gold > 0) _questGold = gold;
}

void FactionBattleResults::OnFrame() {
    if (!TakeBackKey()) return;
    DebugLog::Info("Android Back Button pressed");
    if (_popups->IsPopupActive()) return _popups->CloseCurrentPopup();
    for (const auto& button : {_winButton, _lossButton})
        if (_rewardScreen && IsOnScreen(button) && CanBeTapped(button->Object())) return OnConfirm();
}

void FactionBattleResults::OnConfirm() {
    // After farming, the active mission still belongs to an earlier battle.
    if (_mission && !_isAutoFarm) {
        _mission->Cleanup();
        if (IsVictory()) OnrampFunnel::TrackConfirmRewardsMission(_mission->ShireId());
    }
    Close();
}

void FactionBattleResults::Close() {
    _scheduler->UnScheduleEvent("WaitVisualStep");
    if (OnClosed) OnClosed();
    if (!_isAutoFarm) {
        _signals->Fire(BattleEndSignal{});
        _signals->Fire(ChangeGameModuleSignal{GameModule::WorldMap});
    }
    Object().Destroy();
}

}  // namespace Diza

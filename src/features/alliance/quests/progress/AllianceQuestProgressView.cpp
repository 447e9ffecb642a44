#include "features/alliance/quests/progress/AllianceQuestProgressView.h"
#include "foundation/time/DizaTime.h"
#include "frame/lookups.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/localization/questTexts.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

namespace {

constexpr float HoursOfASeason = 144;
constexpr float SecondsBeforeLanding = 1;

}  // namespace

void AllianceQuestProgressView::OnCreated() {
    _barAnimator->OnTierChange.Add(this, &AllianceQuestProgressView::ShowTier);
}

void AllianceQuestProgressView::Initialize(AllianceQuestProgressViewData viewData) {
    const bool isUnchanged = _viewData && Bar().CurrentPoints == viewData.ProgressBarViewData.CurrentPoints &&
                             Bar().CurrentBonusGold == viewData.ProgressBarViewData.CurrentBonusGold;
    _viewData = std::move(viewData);
    UpdateBackgroundProgressByRemainingTimeInSeason(_viewData->RewardAt);
    isUnchanged ? SettleOnCurrentTier(0) : UpdateRunningProgress();
}

void AllianceQuestProgressView::UpdateRunningProgress() {
    ShowTier(Bar().LastTier);
    ShowRewardState(false);

    std::vector<Color> colors;
    for (const QuestProgressTierData& tier : _tierData) colors.push_back(tier.ProgressbarTint);
    std::vector<int> points = {0};
    for (const auto& reward : _viewData->SeasonRewards) points.push_back(reward->questPointsRequired);
    _viewData->ProgressBarViewData.SetDisplayValues(std::move(colors), std::move(points), _viewData->SeasonRewards);

    _barAnimator->Initialize(Bar());
    _barAnimator->AnimateTo(Bar().CurrentPoints, Guard(this, [this] { SettleOnCurrentTier(SecondsBeforeLanding); }));
}

void AllianceQuestProgressView::SettleOnCurrentTier(float delay) {
    ShowTier(Bar().CurrentTier);
    StartRoutine(UpdatePanelRewardState(delay));
}

engine::Routine AllianceQuestProgressView::UpdatePanelRewardState(float delay) {
    if (_viewData->CanCollect) co_yield engine::Seconds{delay};
    ShowRewardState(_viewData->CanCollect);
}

void AllianceQuestProgressView::ShowRewardState(bool canCollect) {
    _claimButton->SetClickable(canCollect);
    _collectRoot->SetActive(canCollect);
    _progressRoot->SetActive(!canCollect);
    _infoButton->Object().SetActive(!canCollect);
    _shipAnimator->SetBool("LandShip", canCollect);
}

void AllianceQuestProgressView::OnClaimButton() {
    _claimButton->SetClickable(false);
    _infoButton->Object().SetActive(true);
    OnClaimButtonClicked.Raise();
}

// Tiers

void AllianceQuestProgressView::ShowTier(int tier) {
    UpdateRewardNameLabel(tier);
    UpdateBorderTint(tier);
    _shipPanelView->UpdateShipAlpha(tier);
}

Color AllianceQuestProgressView::GetColorForTier(int tier) const {
    return At(_tierData, std::ranges::find(_tierData, tier, &QuestProgressTierData::Tier) - _tierData.begin())
        .ProgressbarTint;
}

void AllianceQuestProgressView::UpdateBorderTint(int tier) {
    for (const auto& border : _borderSprites) border->SetColor(At(_tierData, tier).ProgressbarTint);
}

void AllianceQuestProgressView::UpdateRewardNameLabel(int tier) {
    _rewardNameLabel->SetText(Localized(tier != 0 ? "alliance_quest_current_reward" : "alliance_quest_next_reward",
                                        GetLocalizedRewardName(tier)));
}

std::string AllianceQuestProgressView::GetLocalizedRewardName(int tier) const {
    std::string rarity;
    for (const auto& reward : _viewData->SeasonRewards)
        if (reward->tier == (tier != 0 ? tier : 1)) rarity = reward->rarity;
    return GetTranslatedRewardName(rarity);
}

void AllianceQuestProgressView::UpdateDividers() {
    const int width = _dividerContainer->Width();
    if (!_viewData || std::exchange(_lastDividerWidth, width) == width) return;
    const float share = 1 / static_cast<float>(Bar().MaxPointsInSeason);
    for (int index = 0; index < std::ssize(_dividers); ++index) {
        const auto reward = FirstWith(_viewData->SeasonRewards, &ParsedAllianceQuestSeasonReward::tier, index + 1);
        const auto points = static_cast<float>(reward ? reward->questPointsRequired : 0);
        _dividers[index]->UpdatePosition(RoundToInt(share * points * static_cast<float>(width)), width);
    }
}

// The sun and the sky

void AllianceQuestProgressView::UpdateBackgroundProgressByRemainingTimeInSeason(int rewardAt) {
    PlaceSun(static_cast<float>(DizaTime::CalculateRemainingTime(rewardAt)) / 3600);
}

void AllianceQuestProgressView::PlaceSun(float hoursLeft) {
    const float right = _sunAnchorRight->Transform().LocalPosition().x;
    const float span = std::abs(right - _sunAnchorLeft->Transform().LocalPosition().x);
    Vec3 position = _background->Transform().LocalPosition();
    position.x = right - span / HoursOfASeason * Clamp(hoursLeft, 0, HoursOfASeason) - _backgroundOffset;
    _background->Transform().SetLocalPosition(position);
}

engine::Routine AllianceQuestProgressView::MoveSun(int maxHours, int secondsPerHour) {
    PlaceSun(static_cast<float>(maxHours));
    co_yield engine::Seconds{5};
    for (int hours = maxHours; hours >= 0; --hours) {
        PlaceSun(static_cast<float>(hours));
        co_yield engine::Seconds{static_cast<float>(secondsPerHour)};
    }
}

void AllianceQuestProgressView::ShowShipTooltip(ITooltipManager& tooltipManager, const std::string& description) const {
    tooltipManager.CreateTooltipIfNecessary(description, _infoButton->Transform().Position(), "");
}

void AllianceQuestProgressView::ShowShipTooltipCollect(ITooltipManager& tooltipManager, const std::string& title,
                                                       const std::string& description) const {
    ShowShipTooltip(tooltipManager, "[b]" + title + "[/b]\n\n" + description);
}

}  // namespace Diza

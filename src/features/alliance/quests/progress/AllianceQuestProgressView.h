#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIButton.h"
#include "features/alliance/quests/progress/AllianceQuestProgressBarAnimator.h"
#include "features/alliance/quests/progress/AllianceQuestProgressBarDivider.h"
#include "features/alliance/quests/progress/AllianceQuestShipPanelView.h"

namespace Diza {

class ITooltipManager;

struct QuestProgressTierData {
    int Tier = 0;
    Color ProgressbarTint;

    FIELDS(Tier, ProgressbarTint)
};

/// The alliance's season, with the bar of its points, the sun that moves towards the reward day, and the ship that
/// arrives on that day.
class AllianceQuestProgressView final : public engine::Component, public IView<AllianceQuestProgressViewData> {
public:
    Event<> OnClaimButtonClicked;
    Event<> OnShipClicked;

    /// Counts up from the points that were seen last, unless the view has shown the current points already.
    void Initialize(AllianceQuestProgressViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    void Show() { Object().SetActive(true); }
    Color GetColorForTier(int tier) const;
    /// Tier 0 has the name of the first ship.
    std::string GetLocalizedRewardName(int tier) const;

    void ShowShipTooltip(ITooltipManager& tooltipManager, const std::string& description) const;
    void ShowShipTooltipCollect(ITooltipManager& tooltipManager, const std::string& title,
                                const std::string& description) const;
    /// Animates the sun's movement of the last `maxHours` hours, in about `duration` seconds.
    void AnimateSunProgression(int maxHours, int duration) {
        StartRoutine(MoveSun(maxHours, Divide(duration, maxHours)));
    }

    void OnClaimButton();
    void OnShipButton() { OnShipClicked.Raise(); }
    void OnAnimationEventShipLanded() {}

    void OnCreated() override;
    void OnFrame() override { UpdateDividers(); }

    FIELDS(_collectRoot, _progressRoot, _claimButton, _infoButton, _tierData, _borderSprites, _barAnimator, _background,
           _dividers, _dividerContainer, _backgroundOffset, _rewardNameLabel, _shipAnimator, _shipPanelView,
           _sunAnchorLeft, _sunAnchorRight)
    ACTIONS(OnClaimButton, OnShipButton, OnAnimationEventShipLanded)

private:
    const AllianceQuestProgressBarViewData& Bar() const { return _viewData->ProgressBarViewData; }
    void UpdateRunningProgress();
    void ShowTier(int tier);
    void UpdateBorderTint(int tier);
    void UpdateRewardNameLabel(int tier);
    void SettleOnCurrentTier(float delay);
    engine::Routine UpdatePanelRewardState(float delay);
    void ShowRewardState(bool canCollect);
    void UpdateBackgroundProgressByRemainingTimeInSeason(int rewardAt);
    void PlaceSun(float hoursLeft);
    engine::Routine MoveSun(int maxHours, int secondsPerHour);
    void UpdateDividers();

    Ref<engine::SceneObject> _collectRoot, _progressRoot, _background, _sunAnchorLeft, _sunAnchorRight;
    Ref<engine::UIButton> _claimButton, _infoButton;
    std::vector<QuestProgressTierData> _tierData;  // from tier 0 on
    std::vector<Ref<engine::UISprite>> _borderSprites;
    Ref<AllianceQuestProgressBarAnimator> _barAnimator;
    std::vector<Ref<AllianceQuestProgressBarDivider>> _dividers;
    Ref<engine::UIWidget> _dividerContainer;
    float _backgroundOffset = 200;
    Ref<engine::UILabel> _rewardNameLabel;
    Ref<engine::Animator> _shipAnimator;
    Ref<AllianceQuestShipPanelView> _shipPanelView;

    std::optional<AllianceQuestProgressViewData> _viewData;
    int _lastDividerWidth = 0;
};

}  // namespace Diza

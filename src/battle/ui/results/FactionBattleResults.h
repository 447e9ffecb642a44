#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/factions/model/FactionId.h"
#include "features/rewards/results/IBattleResultScreen.h"
#include "features/rewards/results/RewardScreen.h"

namespace Diza {

class APlayableMission;
struct AllianceQuestProgressSignal;

/// The result of a faction stage, fought or farmed: its medal and rewards, or why it was lost.
class FactionBattleResults final : public ABattleResultScreen {
public:
    static constexpr const char* RewardSource = "Battle";

    Callback OnClosed;

    /// Gold takes a crushing victory without a loss; silver one of the two.
    static FactionStageCompletionStatus CompletionStatusOf(const BattleResultsInfo& info);

    void Load() override {}
    void Show(Ptr<BattleResultsInfo> info, Callback onFinished) override;
    void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) override;
    /// In place of Show, for a stage that was won without a battle.
    void SetFarmState();

    void AnimatorShowBadgeWidget() { _winShardSprite->Object().SetActive(true); }
    void AnimatorShowBadge() { _winShardWidget->SetActive(true); }
    void AnimatorShowRewards();
    void OnConfirm();
    void Close();

    void OnCreated() override;
    void OnFrame() override;

    FIELDS_OF(ABattleResultScreen, _winPanel, _winButton, _winTitleLabel, _winInfoLabel, _winAnimator, _winShardWidget,
              _winShardSprite, _winRewardGrid, _lossPanel, _lossButton, _lossTitleLabel, _lossInfoLabel, _lossAnimator)
    ACTIONS(AnimatorShowBadgeWidget, AnimatorShowBadge, AnimatorShowRewards, OnConfirm)

private:
    bool IsVictory() const;
    void SetWinState();
    void SetLossState();
    std::string WinInfoText() const;
    void ShowRewards();
    void CreateRewardContainers(size_t count);
    void DisposeRewards();
    void OnAllianceQuestSignal(const AllianceQuestProgressSignal& signal);

    Ref<engine::SceneObject> _winPanel, _winShardWidget, _lossPanel;
    Ref<engine::UIButton> _winButton, _lossButton;
    Ref<engine::UILabel> _winTitleLabel, _winInfoLabel, _lossTitleLabel, _lossInfoLabel;
    Ref<engine::Animator> _winAnimator, _lossAnimator;  // may be absent
    Ref<engine::UISprite> _winShardSprite;
    Ref<engine::UIGrid> _winRewardGrid;

    Ptr<APlayableMission> _mission;
    Ptr<BattleResultsInfo> _resultInfo;
    FactionStageCompletionStatus _statusBefore = FactionStageCompletionStatus::None;
    bool _isAutoFarm = false;
    bool _shouldShowRewards = false;
    Ptr<Reward> _allianceQuestReward;  // waits to be shown with the rewards
    Ptr<RewardScreen> _rewardScreen;   // none until the rewards have come
    RewardScreen::Widgets _rewardWidgets;
    std::vector<Ref<engine::SceneObject>> _rewardContainers;
    int _defaultMaxRewardsPerLine = 0;
};

}  // namespace Diza

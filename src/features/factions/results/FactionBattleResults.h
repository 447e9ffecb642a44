#pragma once
#include "battle/ui/results/IBattleResultScreen.h"
#include "engine/animation/Animator.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "model/config/FactionId.h"
#include "ui/rewards/screens/RewardScreen.h"

namespace Diza {

class APlayableMission;
class IAudioService;
class IFactionService;
class IPopupFactory;
class IStartNewBattleService;
class ITaskScheduler;
class ITutorialService;
class IViewPresenter;
class MasterAssetSettings;
struct AllianceQuestProgressSignal;

/// The results screen of a faction stage that was fought or farmed. It shows the medal and rewards, or the reason for
/// the defeat.
class FactionBattleResults final : public ABattleResultScreen {
public:
    static constexpr const char* RewardSource = "Battle";

    Callback OnClosed;
    Callback OnRewardsShown;

    /// Returns Gold for a crushing victory without losses, Silver if only one of the two is true, and Bronze for any
    /// other victory.
    static FactionStageCompletionStatus CompletionStatusOf(const BattleResultsInfo& info);

    void Load() override {}
    void Show(Ptr<BattleResultsInfo> info, Callback onFinished) override;
    void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) override;
    /// Called in place of Show for a stage that was won without a battle.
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

    engine::Service<IAudioService> _audio{this};
    engine::Service<IStartNewBattleService> _battles{this};
    engine::Service<IFactionService> _factions{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<ITaskScheduler> _scheduler{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<ITutorialService> _tutorials{this};
    Ref<engine::SceneObject> _winPanel, _winShardWidget, _lossPanel;
    Ref<engine::UIButton> _winButton, _lossButton;
    Ref<engine::UILabel> _winTitleLabel, _winInfoLabel, _lossTitleLabel, _lossInfoLabel;
    Ref<engine::Animator> _winAnimator, _lossAnimator;  // may be null
    Ref<engine::UISprite> _winShardSprite;
    Ref<engine::UIGrid> _winRewardGrid;

    Ptr<APlayableMission> _mission;
    Ptr<BattleResultsInfo> _resultInfo;
    FactionStageCompletionStatus _statusBefore = FactionStageCompletionStatus::None;
    bool _isAutoFarm = false;
    bool _shouldShowRewards = false;
    int _questGold = 0;               // kept until the rewards are shown
    Ptr<RewardScreen> _rewardScreen;  // null until the rewards have arrived
    RewardScreen::Widgets _rewardWidgets;
    std::vector<Ref<engine::SceneObject>> _rewardContainers;
    int _defaultMaxRewardsPerLine = 0;
};

}  // namespace Diza

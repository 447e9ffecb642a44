#pragma once
#include "base/OrderedMap.h"
#include "battle/ui/portraits/BattleResultsPortrait.h"
#include "battle/ui/results/IBattleResultScreen.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "ui/rewards/screens/RewardScreen.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class APlayableMission;
class BattleResultTooltipManager;
class GameModel;
class IAudioService;
class IBoosterService;
class IPopupFactory;
class IRegimentsModel;
class IStartNewBattleService;
class ITrackingController;
class IViewPresenter;
class IVisualStep;
class VisualSteps;
struct AllianceQuestProgressSignal;
enum class RankUpXPSource;

/// The screen at the end of a battle. It shows, one after the other, the outcome, the regiments with their experience,
/// their new ranks, the rewards, and the button to leave.
class BattleResults : public ABattleResultScreen {
public:
    using ByRegiment = OrderedMap<std::string, int>;

    Callback OnClosed;
    Callback OnAnimationsFinish;
    bool IsVictory = false;
    bool IsAnimating() const { return _isAnimating; }

    void Load() override;
    void Show(Ptr<BattleResultsInfo> info, Callback onFinished) override;
    void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) override;
    /// Shows only the regiments, with their former experience, their gains and their current number of soldiers.
    void ShowSimple(const std::vector<std::string>& regiments, bool showXP, const ByRegiment& unitXPs,
                    const ByRegiment& xpGained, const ByRegiment& currentStackSizes, bool isRaidBattle);

    virtual void Close();
    virtual void OnConfirm();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    Ref<engine::UILabel> LabelWin, LabelLose, RaidDamageLabel, RaidCooldownLabel;
    Ref<engine::SceneObject> VictoryWidget, DefeatWidget, RaidWidget;
    Ref<engine::SceneObject> Victory, Crushing, Defeat, Retreat;
    Ref<engine::SceneObject> PivotPortraitVictory, PivotPortraitDefeat, PivotPortraitRaid;
    Ref<BattleResultsPortrait> BattlePortraitPrototype;
    Ref<engine::UIGrid> RewardsGrid;
    Ref<engine::UIWidget> VictoryPanelWidget;  // the background of the rewards; hidden when there are none
    Ref<engine::SceneObject> RewardsTitleContainer, VictoryButton, DefeatButton, RaidButton;

    FIELDS_OF(ABattleResultScreen, LabelWin, LabelLose, RaidDamageLabel, RaidCooldownLabel, VictoryWidget, DefeatWidget,
              RaidWidget, Victory, Crushing, Defeat, Retreat, PivotPortraitVictory, PivotPortraitDefeat,
              PivotPortraitRaid, BattlePortraitPrototype, RewardsGrid, VictoryPanelWidget, RewardsTitleContainer,
              VictoryButton, DefeatButton, RaidButton)
    ACTIONS(OnConfirm)

protected:
    // For analytics
    virtual RankUpXPSource RankupSource() const;
    virtual std::string GetSource() const { return "Battle"; }
    virtual std::string GetCategory(const Reward& reward) const;

private:
    using Steps = std::vector<Ptr<IVisualStep>>;

    /// The results of one regiment.
    struct Gain {
        std::optional<int> xpBefore;
        int xp = 0;
        std::optional<int> soldiers;
        bool showsXP = false;
    };

    void ShowOutcome(const BattleResultsInfo& info);
    void AddPortrait(const std::string& regimentId, const Gain& gain, engine::SceneObject& pivot, Steps& unitSteps,
                     Steps& levelUpSteps);
    bool WasEstimateRight() const;
    /// Shows what the server has really given. The player's own level may have risen, which lets regiments learn more.
    void ShowRegimentsAgain();
    void QueueWithPauses(const Steps& steps, float seconds);
    void QueueRewards();
    void TrackLoot(Reward& reward) const;
    void OnQuestProgress(const AllianceQuestProgressSignal& signal);

    engine::Service<IAudioService> _audio{this};
    engine::Service<IStartNewBattleService> _battles{this};
    engine::Service<const IBoosterService> _boosters{this};
    engine::Service<GameModel> _gameModel{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<ITrackingController> _tracking{this};
    Ptr<VisualSteps> _steps;
    Steps _rewardsSteps;
    int _questGold = 0;  // shown with the next rewards
    Ptr<BattleRewardScreen> _rewardScreen;
    Ptr<BattleResultTooltipManager> _battleResultTooltipManager;
    Ptr<APlayableMission> _mission;  // null after an expedition
    std::function<void()> _showAgain;
    std::vector<Ref<BattleResultsPortrait>> _portraits;
    ByRegiment _estimates;  // the experience that was estimated before the server has answered
    bool _rewardsReceived = false;
    bool _readyToShow = false;
    bool _isAnimating = false;
};

}  // namespace Diza

#pragma once
#include "ui/rewards/widgets/BattleRewardWidget.h"

namespace Diza {

/// The first milestone reward of a faction stage. It has a name, and the heading for all milestone rewards.
class FactionMilestoneBattleReward final : public BattleRewardWidget {
public:
    void ConfigureMilestoneRewardCount(int numberOfMilestoneRewards) {
        _milestoneRewardTitle->SetWidth(numberOfMilestoneRewards * _factionRewardWidget->Width());
    }

    void ShowItem(const Ptr<StatefulItem>& item, Ptr<ITooltipManager> tooltipManager,
                  const std::string& category) override;
    void ShowRegimentUpgrade(const std::string& upgradeId, const std::string& category) override;
    void ShowResource(Ptr<IResourcePresenter> resource, const std::string& category,
                      engine::SceneObject& parent) override;

    FIELDS_OF(BattleRewardWidget, _rewardTitle, _milestoneRewardTitle, _factionRewardWidget)

private:
    Ref<engine::UILabel> _rewardTitle, _milestoneRewardTitle;
    Ref<engine::UIWidget> _factionRewardWidget;  // its width is that of one reward
};

}  // namespace Diza

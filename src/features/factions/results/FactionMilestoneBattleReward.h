#pragma once
#include "features/rewards/widgets/BattleRewardWidget.h"

namespace Diza {

/// The first of a faction stage's milestone rewards. It is named, and carries the heading of them all.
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
    Ref<engine::UIWidget> _factionRewardWidget;  // as wide as one reward
};

}  // namespace Diza
